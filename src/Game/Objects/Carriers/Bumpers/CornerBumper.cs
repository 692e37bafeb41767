namespace Plinder;

/// <summary>A three-cornered bumper that throws him up and away at a slant.</summary>
public class CornerBumper : BoxBumper
{
    /// <summary>Where its right angle lies.</summary>
    public enum CornerType { ne, nw, se, sw }

    public CornerType _type;

    public override Vector2 GetPlayerVelocity(BumperPart.Side _side) => _side switch
    {
        BumperPart.Side.top_right => new(_bumpForce, _bumpForce),
        BumperPart.Side.top_left => new(-_bumpForce, _bumpForce),
        _ => VelocityOffFlank(_side),
    };
}
