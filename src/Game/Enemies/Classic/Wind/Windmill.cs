namespace Plinder;

/// <summary>The mill that paces its floor between two blows. One stomp ends it, and the wind with it.</summary>
public sealed class Windmill : WindmillBase
{
    /// <summary>Nothing but the floor stops it when it ceases to walk.</summary>
    private const float Grip = 0.05f;

    public static readonly Template Template = new("Windmill", o =>
    {
        new Windmill { velocity = 30, halfWidth = 9, shouldJumpOffCliffs = false }.Build(o, "windmill.walk");
        o.Get<Collider>()!.Friction = Grip;
    });

    public override State GetMoveState() => State.WALK;

    protected override void PhysicsStep()
    {
        if (currentState == State.WALK) ExecuteMovement();
        else base.PhysicsStep();
    }
}
