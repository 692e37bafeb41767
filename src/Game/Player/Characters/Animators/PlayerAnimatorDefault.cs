namespace Plinder;

/// <summary>Everybody who is nothing special.</summary>
public class PlayerAnimatorDefault : PlayerAnimatorBase
{
    private const int iceSlideFrame = 7;

    public override void RefreshCharacter()
    {
        player.running.Init(player.runningSprites, 26, true);
        player.slide.Init(player.slideSprites, 20, true);
        player.jump.Init(player.jumpSprites, 20, true);
        player.fall.Init(player.fallSprites, 20, true);
        player.rolling.Init(player.rollingSprites, 30, false);
        player.death.Init(player.deathSprites, player.deathFPS, false);
        player.respawn.Init(player.respawnSprites, player.respawnFPS, false);
        player.finish.Init(player.finishSprites, player.finishFPS, false);
    }

    protected bool IsRunning => player.bottomColliding && player.IsJumpAllowanceAtMax() && !player.stuck;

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

    protected virtual FrameAnimation InTheAir()
        => !IsPlayerRollingFinished() && player.PlayRollingAnimation ? player.rolling
        : player.IsVelocityAscending() ? player.jump
        : player.fall;

    public override void UpdateThisAnimation(FrameAnimation animation) => PlayerUpdateAnimation(animation);
    public override void SetStickySlimeSprite() => PlayerUpdateAnimation(player.running, 0);
    public override void SetIceSlideSprite() => PlayerUpdateAnimation(player.running, iceSlideFrame);
}
