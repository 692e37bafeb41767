namespace Plinder;

/// <summary>His pictures: lists that the character in play fills, and the animations made of them.</summary>
public sealed partial class Player
{
    public Look[] runningSprites = Look.All("hero.run"),
    slideSprites = Look.All("hero.slide"), jumpSprites = Look.All("hero.jump"),
        fallSprites = Look.All("hero.fall"), rollingSprites = Look.All("hero.roll"), deathSprites = Look.All("hero.dead"),
        respawnSprites = Look.All("hero.back"), finishSprites = Look.All("hero.up");
    public float deathFPS = 25, respawnFPS = 25, finishFPS = 25;
    public readonly FrameAnimation running = new(), slide = new(), jump = new(), fall = new(), rolling = new(),
        death = new(), respawn = new(), finish = new();

    public PlayerAnimatorBase currentPlayerAnimator = null!;

    /// <summary>The character in play has new pictures.</summary>
    public void RefreshCharacter()
    {
        currentPlayerAnimator.RefreshCharacter();
        ReplaceStillPicture();
    }

    /// <summary>
    /// In slime, pipe, bubble and suit no animator draws, nor while the climb rests, and the last character would stay on show.
    /// </summary>
    private void ReplaceStillPicture()
    {
        if (stuck || pipeStuck || inBubble || IsPowerupActive(Power.ironsuit)) ShowFirst(jump);
        else if (Clock.Paused && IsAlive()) ShowFirst(bottomColliding ? running : jump);
    }

    /// <summary>He moves like everybody who is nothing special.</summary>
    public void InitPlayerAnimator() => ChangePlayerAnimator(SpecialCharactersController.SpecialCharacter.NONE);

    /// <summary>Each special character brings an animator of its own.</summary>
    public void ChangePlayerAnimator(SpecialCharactersController.SpecialCharacter kind)
    {
        currentPlayerAnimator = GetPlayerAnimator(kind);
        currentPlayerAnimator.Init(this);
        ReplaceStillPicture();
    }

    public static PlayerAnimatorBase GetPlayerAnimator(SpecialCharactersController.SpecialCharacter kind) => kind switch
    {
        SpecialCharactersController.SpecialCharacter.SUPER_YOLK => new PlayerAnimatorGoldenYolk(),
        SpecialCharactersController.SpecialCharacter.ROBOT_YOLK => new PlayerAnimatorRobotYolk(),
        SpecialCharactersController.SpecialCharacter.MUSCLE_YOLK => new PlayerAnimatorMuscleYolk(),
        SpecialCharactersController.SpecialCharacter.LICK => new PlayerAnimatorLick(),
        SpecialCharactersController.SpecialCharacter.HOODIE => new PlayerAnimatorMagicYolk(),
        SpecialCharactersController.SpecialCharacter.MAUL => new PlayerAnimatorNewHelmet(),
        _ => new PlayerAnimatorDefault(),
    };

    public void UpdateAnim(FrameAnimation animation)
    {
        if (stuck) return;
        if (_iceSkid || looksOn && bottomColliding) currentPlayerAnimator.SetIceSlideSprite();
        else currentPlayerAnimator.UpdateThisAnimation(animation);
    }

    public void rollingReset() => currentPlayerAnimator.ResetRollingAnimation();
    public void SetAnimatorStickySlime() => currentPlayerAnimator.SetStickySlimeSprite();
    public void ToggleSpriteRendererVisible(bool visible) => playerRenderer.Visible = visible;
    internal void ResetJumpPitch() => pitchCount = 0;
}
