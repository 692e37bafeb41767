/*
 * Loads the common moves with their pictures and rates, then picks one move to show at each
 * UpdateGraphics. Ground comes first, then sliding, and whatever is left goes to InTheAir. Derived
 * animators replace InTheAir, or handle their own cases and hand the rest back to the base.
 */
namespace Plinder;

/// <summary>Everybody who is nothing special.</summary>
public class PlayerAnimatorDefault : PlayerAnimatorBase
{
    private const int iceSlideFrame = 7;

    public override void RefreshCharacter()
    {
        PlayerInitAnimation(AnimState.RUNNING, player.running, player.runningSprites, 26, loop: true);
        PlayerInitAnimation(AnimState.SLIDE, player.slide, player.slideSprites, 20, loop: true);
        PlayerInitAnimation(AnimState.JUMP_UP, player.jump, player.jumpSprites, 20, loop: true);
        PlayerInitAnimation(AnimState.JUMP_DOWN, player.fall, player.fallSprites, 20, loop: true);
        PlayerInitAnimation(AnimState.ROLLING, player.rolling, player.rollingSprites, 30, loop: false);
        PlayerInitAnimation(AnimState.DEATH, player.death, player.deathSprites, player.deathFPS, loop: false);
        PlayerInitAnimation(AnimState.RESPAWN, player.respawn, player.respawnSprites, player.respawnFPS, loop: false);
        PlayerInitAnimation(AnimState.FINISH, player.finish, player.finishSprites, player.finishFPS, loop: false);
    }

    /// <summary>
    /// Touching the floor is not enough: while he is stuck, or his jump allowance is below its
    /// maximum, the slide and air cases decide.
    /// </summary>
    protected bool IsRunning => player is { bottomColliding: true, stuck: false } && player.IsJumpAllowanceAtMax();

    public override void UpdateGraphics()
    {
        if (IsRunning)
        {
            player.ResetJumpPitch();
            player.UpdateAnim(player.running);
        }
        else if (player.IsSliding()) player.UpdateAnim(player.slide);
        else player.UpdateAnim(InTheAir());
        player.DeathColliderToOriginalSize();
    }

    /// <summary>
    /// An unfinished roll hides both rising and falling, but only while PlayRollingAnimation is
    /// set; after it, the direction of his velocity decides.
    /// </summary>
    protected virtual FrameAnimation InTheAir()
        => !IsPlayerRollingFinished() && player.PlayRollingAnimation ? player.rolling
        : player.IsVelocityAscending() ? player.jump
        : player.fall;

    public override void UpdateThisAnimation(FrameAnimation animation) => PlayerUpdateAnimation(animation);
    public override void SetStickySlimeSprite() => PlayerUpdateAnimation(player.running, 0);
    public override void SetIceSlideSprite() => PlayerUpdateAnimation(player.running, iceSlideFrame);
}
