namespace Plinder;

/// <summary>
/// The blue flower: it turns a jump into a shot straight out of its face, eighteen rows up or across the shaft.
/// </summary>
public sealed class WallFlower : WallFlowerBase
{
    public const float JUMP_SPEED = 750, SPRING_ANIM_TIME = 0.25f;

    protected override (string, float) Action => ("Spring", SPRING_ANIM_TIME);

    public bool ShouldTrySpringPlayer() => ShouldTryToAct();
    public bool ShouldDisableGravity() => Directions.IsHorizontal(direction);

    public void SpringPlayer()
        => Player.instance?.FlowerJump(Directions.GetVectorValue(direction) * JUMP_SPEED, ShouldDisableGravity());

    protected override void EnterState(State state)
    {
        if (state == State.STOMP) Player.instance?.AddTouchingWallFlower(this);
        if (state != State.SPRING) return;
        Play("wallflower_launch");
        SpringPlayer();
    }

    protected override void ExitState(State state)
    {
        if (state == State.STOMP) Player.instance?.RemoveTouchingWallFlower(this);
    }
}
