/*
 * Runs a pooled nut through fall, burst and repair. Init places it and restarts its clock; a floor
 * or too long a fall calls HitFloor, which frees the pieces, hides the nut and starts
 * _DisableAfterHit. That routine gathers the pieces, makes the nut whole and gives it back. The
 * collider's On doubles as the sign that the nut is still whole.
 */
namespace Plinder;

/// <summary>What a palm drops. It kills while it falls, bursts on the ground, and goes back to its pool.</summary>
public sealed class Coconut : Component
{
    private const float Gravity = 60;
    /// <summary>Seconds. Where the tower sleeps there is no floor to end its fall.</summary>
    private const float LongestFall = 3;
    /// <summary>
    /// Shorter than disableAfterHitTime, 0.5 against 0.6, so the pieces have had their time before
    /// they are gathered.
    /// </summary>
    private const float PieceTime = 0.5f;

    public required List<ExplosionPart> breakPieces;
    /// <summary>Seconds from the burst until it is back in the pool.</summary>
    public float disableAfterHitTime = 0.6f;
    private SpriteRenderer spriteRenderer = null!;
    private Collider coll2D = null!;
    private Body rb2D = null!;
    private ObjectPool? parentPool;
    private float fallTime;

    public static readonly Template Template = new("Coconut", o =>
    {
        List<ExplosionPart> pieces =
        [
            AddPiece(o, "coconut.shell.left", new(-2500, 7000)),
            AddPiece(o, "coconut.shell.right", new(2800, 6000)),
            AddPiece(o, "coconut.milk", new(300, 9000)),
        ];
        o.In(Layers.missile)
            .Harmful()
            .Add(new Body { GravityScale = Gravity, Freeze = Freeze.Angle })
            .Add(new CircleCollider(4) { IsTrigger = true })
            .Add(new SpriteRenderer("coconut", EnemyParts.ShotOrder))
            .Add(new AnimatedElement("coconut"))
            .Add(new Coconut { breakPieces = pieces });
    });

    private static ExplosionPart AddPiece(SceneObject nut, string sprite, Vector2 force)
    {
        var piece = new ExplosionPart { explosionForce = force, deactivateTime = PieceTime };
        nut.Add(new SceneObject(sprite).Off()
            .Add(new Body { GravityScale = Gravity })
            .Add(new SpriteRenderer(sprite, EnemyParts.ShotOrder))
            .Add(piece));
        return piece;
    }

    protected override void Created() => (spriteRenderer, coll2D, rb2D) =
        (Get<SpriteRenderer>()!, Get<Collider>()!, Get<Body>()!);

    public void Init(ObjectPool pool, Vector2 pos)
    {
        Position = pos;
        Object.SkipBlending();
        parentPool ??= pool;
        // A nut from the pool still carries the time of its last fall, which would cut the new one
        // short.
        fallTime = 0;
    }

    public void FlipSprite() => spriteRenderer.FlipX = true;

    protected override void PhysicsStep()
    {
        fallTime += Clock.Step;
        // The clock runs on after the burst, so without the collider's check a late burst would
        // repeat at each step.
        if (coll2D.On && fallTime > LongestFall) HitFloor();
    }

    protected override void TriggerEntered(Collider other)
    {
        // Between two tiles it meets both in one step.
        if (coll2D.On && other.Object.Layer is Layers.scenery or Layers.CloudPlatform) HitFloor();
    }

    public void HitFloor()
    {
        foreach (var piece in breakPieces)
        {
            // The pieces leave the nut for its parent while they fly, and _DisableAfterHit has to
            // bring them back.
            piece.Object.SetParent(Object.Parent);
            piece.Object.Active = true;
            piece.Explode(deactivateLater: true);
        }
        SoundManager.instance.playSoundInRange("palmtree_coconutbreak", Position);
        SetWhole(false);
        StartRoutine(_DisableAfterHit(), restsWhileOff: true);
    }

    private IEnumerator<Wait> _DisableAfterHit()
    {
        yield return Wait.Seconds(disableAfterHitTime);
        foreach (var piece in breakPieces)
        {
            piece.Object.SetParent(Object);
            piece.Deactivate();
            piece.ResetExplode();
            // Must follow SetParent, as the zero is meant from the nut's own middle.
            piece.Object.LocalPosition = default;
        }
        SetWhole(true);
        // FlipSprite can only set this, so uncleared it would pass to the nut's next fall.
        spriteRenderer.FlipX = false;
        parentPool?.AddObject(Object);
    }

    private void SetWhole(bool whole)
    {
        spriteRenderer.Visible = coll2D.On = whole;
        // Kinematic, so that gravity doesn't pull the hidden nut on while its pieces fly. Zeroing
        // the velocity stops it there, and lets the next fall start from rest.
        rb2D.Type = whole ? BodyType.Dynamic : BodyType.Kinematic;
        rb2D.Velocity = default;
    }
}
