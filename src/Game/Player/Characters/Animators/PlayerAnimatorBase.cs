namespace Plinder;

/// <summary>
/// Decides each step which of the player's pictures shows. Special characters bring their own; the player has one at a time.
/// </summary>
public abstract class PlayerAnimatorBase
{
    /// <summary>What an animation is for, whoever plays it and in whatever size.</summary>
    public enum AnimState
    {
        NONE, RUNNING, JUMP_UP, JUMP_DOWN, ROLLING, SLIDE, DEATH, RESPAWN, FINISH, DROP, FIREBLAST, DROPKICK, PUNCH, PILEDRIVER,
        TRANSFORMATION_BIG_START, TRANSFORMATION_BIG_FALLING, TRANSFORMATION_BIG_GROUNDED,
        TRANSFORMATION_SMALL_HIT, TRANSFORMATION_SMALL_FALLING, TRANSFORMATION_SMALL_GROUNDED,
        Length,
    }

    protected Player player = null!;
    private readonly Dictionary<FrameAnimation, AnimState> states = [];

    public void Init(Player player)
    {
        this.player = player;
        RefreshCharacter();
    }

    /// <summary>Takes the player's lists of pictures, which the character in play has filled.</summary>
    public abstract void RefreshCharacter();
    public abstract void UpdateGraphics();
    public abstract void UpdateThisAnimation(FrameAnimation animation);
    public abstract void SetStickySlimeSprite();
    public abstract void SetIceSlideSprite();
    public virtual void SetGrapplingHookSprite() => PlayerUpdateAnimation(player.running, 0);

    public AnimState GetAnimStateByFrameAnimation(FrameAnimation animation) => states.GetValueOrDefault(animation);

    protected void PlayerInitAnimation(AnimState state, FrameAnimation animation, Look[] sprites, float fps, bool loop)
    {
        states[animation] = state;
        animation.Init(sprites, fps, loop);
    }

    public virtual void ResetRollingAnimation() => PlayerResetAnimation(player.rolling);
    public virtual void ResetDeathAnimation() => PlayerResetAnimation(player.death);
    public virtual void ResetRespawnAnimation() => PlayerResetAnimation(player.respawn);
    public virtual void ResetFinishAnimation() => PlayerResetAnimation(player.finish);
    public virtual void UpdateDeathAnimation() => PlayerUpdateAnimation(player.death);
    public virtual void UpdateRespawnAnimation() => PlayerUpdateAnimation(player.respawn);
    public virtual void UpdateFinishAnimation() => PlayerUpdateAnimation(player.finish);
    public bool IsPlayerRollingFinished() => InHisSize(player.rolling).IsFinished();
    public bool IsPlayerDeathFinished() => InHisSize(player.death).IsFinished();
    public bool IsPlayerRespawnFinished() => InHisSize(player.respawn).IsFinished();

    /// <summary>He has landed, or holds on to a wall: his roll must not go on as soon as he falls.</summary>
    public void EndRolling() => InHisSize(player.rolling).End();

    /// <summary>For characters whose every jump begins a pose anew.</summary>
    public virtual void ExtraResetRollingAnimation() { }
    /// <summary>A blow, a shot or a gift begins.</summary>
    public virtual void ResetAttackAnimations() { }
    public virtual void ResetTransformationAnimations() { }
    /// <summary>
    /// Ends every physics step, also those in which others choose his picture: for characters whose head is drawn apart.
    /// </summary>
    public virtual void CheckHead() { }

    /// <summary>The pictures that one of the player's animations shows just now.</summary>
    public Look[] SpritesOf(FrameAnimation animation) => InHisSize(animation).sprites;

    /// <summary>The one to show for one of the player's animations: who changes his size has two of each.</summary>
    protected virtual FrameAnimation InHisSize(FrameAnimation animation) => animation;

    protected virtual void PlayerResetAnimation(FrameAnimation animation) => animation.Reset();

    /// <summary>Draws by time, or holds the given frame.</summary>
    protected void PlayerUpdateAnimation(FrameAnimation animation, int holdFrame = -1)
    {
        animation = InHisSize(animation);
        animation.UpdateAnimation(player.playerRenderer, holdFrame);
        // A one-shot draws only changes, and another picture may have been shown since its last.
        if (animation.sprites.Length > 0) animation.Animate(player.playerRenderer, animation.index);
    }
}
