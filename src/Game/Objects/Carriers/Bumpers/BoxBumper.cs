namespace Plinder;

/// <summary>A bumper with straight sides, each of which throws its own way.</summary>
public abstract class BoxBumper : BaseBumper
{
    public float _bumpForce = 200;

    public override void StartBounce(Collider playerCollider, BumperPart.Side side)
    {
        base.StartBounce(playerCollider, side);
        Bounce(GetPlayerVelocity(side == BumperPart.Side.btm ? UndersideOrFlank(Player.instance!) : side));
    }

    /// <summary>
    /// A player on the floor whose head meets the end of the underside is thrown sideways: down, he would run on the spot.
    /// </summary>
    private static BumperPart.Side UndersideOrFlank(Player player)
        => !player.bottomColliding ? BumperPart.Side.btm
            : player.currentHorizontalVelocity > 0 ? BumperPart.Side.left
            : BumperPart.Side.right;

    public abstract Vector2 GetPlayerVelocity(BumperPart.Side _side);

    public virtual void Bounce(Vector2 _velocity) => Throw(_velocity, "bumper_hit_1");

    /// <summary>What bars and corners do alike. A side that is none of theirs leaves him his speed.</summary>
    protected Vector2 VelocityOffFlank(BumperPart.Side side)
    {
        var velocity = Player.instance!.rb.Velocity;
        return side switch
        {
            BumperPart.Side.btm => velocity with { Y = -0.5f * _bumpForce },
            BumperPart.Side.left => new Vector2(-1, 0.5f) * _bumpForce,
            BumperPart.Side.right => new Vector2(1, 0.5f) * _bumpForce,
            _ => velocity,
        };
    }
}
