/*
 * Turns a falling egg into four shells when it lands on scenery, a cloud platform or the player.
 * The shells are there from the start as hidden, still children; Break hides the egg, stops it and
 * sets them flying. A chain of timers then shrinks them and destroys the egg's object.
 */
namespace Plinder;

/// <summary>An egg that breaks where it lands, and kills the player on whom it falls.</summary>
public sealed class ShellFragments : Component
{
    private const float lieTime = 1, shrinkTime = 0.2f, afterwards = 0.5f;

    public required SceneObject[] fragments;

    public static readonly Template Template = new("egg", o =>
    {
        // The array makes the shells once, so the children added below are the same objects that
        // Explode throws.
        var pieces = Enumerable.Range(0, 4).Select(Shell).ToArray();
        // No higher than the bird that it comes out of: who lands on her must not meet it too.
        o.In(Layers.missile)
            .Add(new Body { Freeze = Freeze.Angle })
            .Add(new BoxCollider(10, 10, 0, -1))
            .Add(new SpriteRenderer("egg", order: 6));
        foreach (var piece in pieces) o.Add(piece);
        o.Add(new ShellFragments { fragments = pieces });
    });

    /// <summary>One quarter of the egg, unseen and still until it breaks.</summary>
    private static SceneObject Shell(int quarter) => new SceneObject("shell")
        .At(quarter % 2 * 6 - 3, quarter / 2 * 6 - 3)
        .In(Layers.debris)
        .Add(new Body { Type = BodyType.Kinematic })
        .Add(new BoxCollider(3, 3) { On = false })
        .Add(new SpriteRenderer("egg.shell", order: 7) { Frame = quarter, Visible = false });

    protected override void CollisionBegan(Collision collision)
    {
        var other = collision.Other.Object;
        if (other.Layer is Layers.CloudPlatform or Layers.scenery) Break();
        if (other.Tag != "Player" || Player.instance is not { } player) return;
        Break();
        // Break only hides the egg, so its object is still there to be passed as the cause.
        player.StartDeathBy(Object, bumped: true);
    }

    private void Break()
    {
        Explode();
        After(lieTime, DelayedLayerSwap);
        Get<SpriteRenderer>()!.Visible = false;
        Get<BoxCollider>()!.On = false;
        var body = Get<Body>()!;
        (body.Type, body.Velocity) = (BodyType.Kinematic, default);
        SoundManager.instance.playSoundInRange("egg_break", Position);
    }

    private void Explode()
    {
        foreach (var piece in fragments)
        {
            // X may go either way but Y is at least 100, so each shell jumps up first.
            var body = piece.Get<Body>()!;
            (body.Type, body.Velocity) = (BodyType.Dynamic, new Vector2(Chance.Range(-100, 100), Chance.Range(100, 200)));
            piece.Get<BoxCollider>()!.On = piece.Get<SpriteRenderer>()!.Visible = true;
        }
    }

    private void DelayedLayerSwap()
    {
        // Despite the method's name no layer changes here: the shells shrink to almost nothing.
        foreach (var piece in fragments) Scene.Tweens.Scale(piece, 0.001f, shrinkTime).InGameTime();
        // The wait of 0.5 s outlasts the 0.2 s of shrinking; the egg is gone 1.5 s after it broke.
        After(afterwards, Object.Destroy);
    }
}
