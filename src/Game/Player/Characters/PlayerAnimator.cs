/*
 * Chooses and draws the player's pictures, with a base that other characters can override and a
 * default for the rest. Init binds the player and calls RefreshCharacter, which loads his lists
 * into his animations; after that UpdateGraphics picks one of them by his state. The animations
 * themselves live on the player, so the animator keeps little more than a reference to him.
 */
namespace Plinder;

/// <summary>
/// Decides each step which of the player's pictures shows. Special characters bring their own; the player has one at a time.
/// </summary>
public abstract class PlayerAnimatorBase
{
    /// <summary>
    /// Null until Init has run, and nearly all the methods read it, so Init has to come first.
    /// </summary>
    protected Player player = null!;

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

    /// <summary>
    /// This and the methods below reach the player's shared animations; a character with its own
    /// pictures for a move overrides them.
    /// </summary>
    public virtual void ResetRollingAnimation() => PlayerResetAnimation(player.rolling);
    public virtual void ResetDeathAnimation() => PlayerResetAnimation(player.death);
    public virtual void ResetRespawnAnimation() => PlayerResetAnimation(player.respawn);
    public virtual void ResetFinishAnimation() => PlayerResetAnimation(player.finish);
    public virtual void UpdateDeathAnimation() => PlayerUpdateAnimation(player.death);
    public virtual void UpdateRespawnAnimation() => PlayerUpdateAnimation(player.respawn);
    public virtual void UpdateFinishAnimation() => PlayerUpdateAnimation(player.finish);
    public virtual bool IsPlayerRollingFinished() => player.rolling.IsFinished();
    public virtual bool IsPlayerDeathFinished() => player.death.IsFinished();
    public virtual bool IsPlayerRespawnFinished() => player.respawn.IsFinished();

    /// <summary>For characters whose every jump begins a pose anew.</summary>
    public virtual void ExtraResetRollingAnimation() { }
    /// <summary>
    /// Empty here so that the attacks can call it on whichever animator is in use, without asking
    /// for its type. The same goes for the transformations.
    /// </summary>
    public virtual void ResetAttackAnimations() { }
    public virtual void ResetTransformationAnimations() { }

    protected virtual void PlayerResetAnimation(FrameAnimation animation) => animation.Reset();

    /// <summary>Draws by time, or holds the given frame.</summary>
    protected virtual void PlayerUpdateAnimation(FrameAnimation animation, int holdFrame = -1)
        => animation.UpdateAnimation(player.playerRenderer, holdFrame);
}

/// <summary>Everybody who is nothing special.</summary>
public class PlayerAnimatorDefault : PlayerAnimatorBase
{
    private const int iceSlideFrame = 7;

    public override void RefreshCharacter()
    {
        // The last argument is true for moves that go on as long as their state does, and false
        // for those that come to an end, such as rolling and death, which are asked through
        // IsFinished.
        player.running.Init(player.runningSprites, 26, true);
        player.slide.Init(player.slideSprites, 20, true);
        player.jump.Init(player.jumpSprites, 20, true);
        player.fall.Init(player.fallSprites, 20, true);
        player.rolling.Init(player.rollingSprites, 30, false);
        player.death.Init(player.deathSprites, player.deathFPS, false);
        player.respawn.Init(player.respawnSprites, player.respawnFPS, false);
        player.finish.Init(player.finishSprites, player.finishFPS, false);
    }

    public override void UpdateGraphics()
    {
        // Touching the floor is not enough. Just after take-off he may still touch it, but his
        // jump allowance is no longer full, so he doesn't run.
        if (player.bottomColliding && player.IsJumpAllowanceAtMax() && !player.stuck)
        {
            player.ResetJumpPitch();
            player.UpdateAnim(player.running);
        }
        else if (player.IsSliding()) player.UpdateAnim(player.slide);
        else if (!IsPlayerRollingFinished() && player.PlayRollingAnimation) player.UpdateAnim(player.rolling);
        else player.UpdateAnim(player.IsVelocityAscending() ? player.jump : player.fall);
        // Done on each call, whichever picture was chosen.
        player.DeathColliderToOriginalSize();
    }

    public override void UpdateThisAnimation(FrameAnimation animation) => PlayerUpdateAnimation(animation);
    public override void SetStickySlimeSprite() => PlayerUpdateAnimation(player.running, 0);
    /// <summary>
    /// Borrows a frame of the run, so the running list has to be long enough to contain it.
    /// </summary>
    public override void SetIceSlideSprite() => PlayerUpdateAnimation(player.running, iceSlideFrame);
}
