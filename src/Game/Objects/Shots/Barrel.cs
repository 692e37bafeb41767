/*
 * Runs a barrel from its launch to its explosion. It starts unarmed; a short clock or leaving
 * scenery arms it, and from then on a floor contact sets ReadyToRoll, which lets FrameStep drive
 * it sideways and turn it at walls. A spike or too deep a fall ends it through ExplodeAndDestroy.
 * SetChunkBaseHeight measures the depth limit from where the barrel is at the call, so the moment
 * of that call matters.
 */
namespace Plinder;

/// <summary>A powder keg that a cannon lobs: it rolls along floors, turns at walls and blows up on thorns.</summary>
public sealed class Barrel : Component
{
    private const float armingTime = 0.25f;
    private const float wallReach = 14;

    public required SpriteRenderer SpriteRen;
    public required Template ExplodeEffect;
    public required ConstantParticles Smoke;
    public required Template Left, Middle, Right;
    /// <summary>Negative while it rolls to the left.</summary>
    public float RollSpeed = 60;
    public required Collider DeadlyTrigger;
    /// <summary>Armed: it kills, and the next floor that it meets sets it rolling.</summary>
    public bool ReadyToBounce;
    public bool ReadyToRoll;
    private Camera? cachedCamera;
    private float lowestHeight;
    private float chunkHeight;
    private bool exploded;

    private static readonly Template blast = Spawning.OneShot("barrel_explosion", "blast.small");
    private static readonly Template leftStave = Shells.Piece("barrel.stave", 540);
    private static readonly Template rightStave = Shells.Piece("barrel.stave", -540);
    private static readonly Template lid = Shells.Piece("barrel.lid", 360);

    public static readonly Template Template = new("barrel", o =>
    {
        var picture = new SpriteRenderer("barrel.roll", Shells.Order);
        // Off until Arm, so it cannot kill right after the launch.
        var deadly = new CircleCollider(6) { IsTrigger = true, On = false };
        // As debris it meets only the ground; armed, its feeler notices thorns too.
        o.In(Layers.debris)
            .Add(new Body { Freeze = Freeze.Angle })
            .Add(new CircleCollider(7))
            .Add(new CircleCollider(8) { IsTrigger = true })
            .Add(new LayerSwap(Layers.passableEnemy, 0))
            .Add(picture)
            .Add(new AnimatedElement("barrel.roll"))
            .Add(new SceneObject("deadly trigger").Tagged("Spike").In(Layers.deadly).Add(deadly))
            .Add(new Barrel
            {
                SpriteRen = picture,
                ExplodeEffect = blast,
                Smoke = Shells.AddSmoke(o, -7, -4),
                Left = leftStave,
                Middle = lid,
                Right = rightStave,
                DeadlyTrigger = deadly,
            });
    });

    protected override void Received(string message, object? value)
    {
        // The value has to be a float: the cast throws on null or another number type.
        if (message == "SetChunkBaseHeight") SetChunkBaseHeight((float)value!);
    }

    /// <summary>The barrel may fall this far from where it is now.</summary>
    public void SetChunkBaseHeight(float height)
    {
        chunkHeight = height;
        // Sent at height 200 with a value of 150, the limit is 50.
        lowestHeight = Position.Y - chunkHeight;
    }

    protected override void Started()
    {
        cachedCamera = Scene.Drawing.MainCamera;
        // The sign of the scale gives the direction, and it is read once: a barrel mirrored before
        // Started rolls at -60.
        RollSpeed = MathF.Abs(RollSpeed) * (Object.LocalScale.X >= 0 ? 1 : -1);
        StartRoutine(ReadyClock(), restsWhileOff: true);
    }

    /// <summary>Sleep has taken its layer back.</summary>
    protected override void Enabled()
    {
        // Switched off and on before the clock ends, it is still unarmed and goes on waiting.
        if (ReadyToBounce) Arm();
    }

    private IEnumerator<Wait> ReadyClock()
    {
        yield return Wait.Seconds(armingTime);
        Arm();
    }

    private void Arm()
    {
        // May run more than once: by the clock, on leaving scenery and on waking. Each call starts
        // the layer timer too.
        ReadyToBounce = true;
        Get<LayerSwap>()?.StartTimer();
        DeadlyTrigger.On = true;
    }

    protected override void TriggerEntered(Collider other)
    {
        // The two layers form one pattern, so ReadyToBounce is needed for both.
        if (ReadyToBounce && other.Object.Layer is Layers.scenery or Layers.CloudPlatform) ReadyToRoll = true;
        if (other.Tag == "Spike") ExplodeAndDestroy();
    }

    protected override void TriggerLeft(Collider other)
    {
        if (other.Object.Layer == Layers.scenery) Arm();
    }

    protected override void FrameStep()
    {
        // Before the first floor neither walls nor the lowest height are checked.
        if (!ReadyToRoll) return;
        var ahead = new Vector2(RollSpeed >= 0 ? 1 : -1, 0);
        // The ray starts at the centre, so it sees a wall up to 7 beyond the body's radius of 7.
        if (Scene.Physics.Ray(Position, ahead, wallReach, Layers.Mask(Layers.scenery)))
        {
            RollSpeed = -RollSpeed;
            Object.LocalScale = new Vector2(RollSpeed >= 0 ? 1 : -1, 1);
        }
        var body = Get<Body>()!;
        // Only X is driven; falling stays with the physics.
        body.Velocity = body.Velocity with { X = RollSpeed };
        if (Position.Y <= lowestHeight) ExplodeAndDestroy();
    }

    public void ExplodeAndDestroy()
    {
        if (exploded) return;       // both of its triggers may meet the same thorn
        exploded = true;
        Explode();
        Object.Destroy();
    }

    /// <summary>Only for the eye: it hurts nobody.</summary>
    public void Explode()
    {
        // Above the view the effect and the pieces are spared, but the smoke is cleared all the
        // same.
        if (this.IsBelowTopOf(cachedCamera))
        {
            ExplodeEffect.CopyInWorld(null, Position);
            Left.Launch(Position + new Vector2(-10, 0), new(-100, 150));
            Middle.Launch(Position + new Vector2(0, 15), new(0, 150));
            Right.Launch(Position + new Vector2(10, 0), new(100, 150));
        }
        Smoke.HardClear();
    }
}
