namespace Plinder;

/// <summary>One solid side of a bumper. Who stays pressed against it is thrown a second time.</summary>
public sealed class BumperPart : Component
{
    public enum Side { none, btm, left, right, top_right, top_left, top }

    private const int stepsToSecondBounce = 20;

    public required BaseBumper parentBumper;
    public Side side;
    private int frameDelay;

    protected override void CollisionBegan(Collision collision)
    {
        if (collision.Object.Tag != "Player") return;
        parentBumper.StartBounce(collision.Other, side);
        frameDelay = stepsToSecondBounce;
    }

    protected override void CollisionStays(Collision collision)
    {
        if (frameDelay >= 1 && collision.Object.Tag == "Player" && --frameDelay == 0)
            parentBumper.StartBounce(collision.Other, side);
    }
}
