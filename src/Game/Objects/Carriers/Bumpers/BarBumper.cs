namespace Plinder;

/// <summary>A bumper whose top lifts him three rows and lets him keep his pace.</summary>
public class BarBumper : BoxBumper
{
    public override Vector2 GetPlayerVelocity(BumperPart.Side _side)
        => _side == BumperPart.Side.top ? Player.instance!.rb.Velocity with { Y = 1.5f * _bumpForce } : VelocityOffFlank(_side);
}
