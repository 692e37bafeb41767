namespace Plinder;

/// <summary>
/// Makes an idle walker watch the middle of the tower, and set off once the player comes level with it. No wall hides him.
/// </summary>
public sealed class BeastTrigger : Component
{
    private const float Middle = 112, Sight = 500;
    private const float WindUpTime = 0.4f;
    private const int WindUpFPS = 15;

    public required Look[] windingUpSprites;
    /// <summary>It has seen him, and never waits again.</summary>
    public bool triggered;
    private EnemyWalking walker = null!;
    private EnemyAnimWalking controller = null!;

    protected override void Started()
    {
        walker = Get<EnemyWalking>()!;
        controller = Get<EnemyAnimWalking>()!;
        walker.goingRight = Position.X <= Middle;
    }

    protected override void FrameStep()
    {
        if (triggered || walker.dead) return;
        var seen = Scene.Physics.Ray(Position, new Vector2(walker.Facing, 0), Sight, Layers.Mask(Layers.death));
        if (!seen) return;
        triggered = true;
        controller.SwapIdleSprites(windingUpSprites, WindUpFPS);
        walker.goingRight = seen.Point.X > Position.X;
        StartRoutine(SwapToRoll(), restsWhileOff: true);
        SoundManager.instance.playSoundInRange("beast_trigger", Position);
    }

    private IEnumerator<Wait> SwapToRoll()
    {
        yield return Wait.Seconds(WindUpTime);
        controller.SwapIdleSprites(controller.idleSprites, controller.idleFPS);
        walker.state = EnemyBase.STATE.WALKING;
    }
}
