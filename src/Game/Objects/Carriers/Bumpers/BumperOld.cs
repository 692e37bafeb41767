namespace Plinder;

/// <summary>The older round bumper: a third stronger, without a limit sideways, and its own collider.</summary>
public sealed class BumperOld : CircleBumper
{
    public BumperOld() => _maxPlayerVelocityX = float.PositiveInfinity;

    protected override float RatioOfOneCell => 40;

    protected override void CollisionBegan(Collision collision)
    {
        if (collision.Other.Tag == "Player") StartBounce(collision.Other, BumperPart.Side.none);
    }
}
