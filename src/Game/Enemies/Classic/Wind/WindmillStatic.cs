/*
 * Builds a windmill that answers idle whenever its move state is asked.
 */
namespace Plinder;

/// <summary>The mill that stands between two blows.</summary>
public sealed class WindmillStatic : WindmillBase
{
    public static readonly Template Template = new("WindmillStatic", o =>
    {
        new WindmillStatic().Build(o, "windmill.stand");
        // Only after Build is there a body; height stays free.
        o.Get<Body>()!.Freeze = Freeze.X | Freeze.Angle;
    });

    public override State GetMoveState() => State.IDLE;
}
