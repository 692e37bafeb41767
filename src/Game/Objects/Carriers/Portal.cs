namespace Plinder;

/// <summary>
/// One of a pair, which throws whoever enters it out of the other; or a piece of the tower's edge, which puts him on the
/// other side of the shaft. Drawn with its opening to the left.
/// </summary>
public sealed class Portal : Component
{
    private const float leftSide = 25, rightSide = 198, upwards = 300;

    /// <summary>From the portal to where one comes out, as the portal is turned.</summary>
    public Vector2 offset;
    public required SceneObject warpAnim;
    public bool connected, greenPortal;
    /// <summary>The swirl begins only when the whole chunk stands, in step with those of the other portals.</summary>
    public bool delayAnimStart;
    private OnConnection? conn;
    private Vector2 warpPoint, warpNormal;

    public static readonly Template[] Templates =
    [
        Pair("portal", "portal", green: false),
        Pair("portal_green", "portal.green", green: true),
        new("portal_edge", o => Edge(o, right: false)),
        new("portal_edge_right", o => Edge(o, right: true)),
    ];

    private static Template Pair(string name, string sprite, bool green) => new(name, o =>
    {
        var flash = Flash("portal.flash");
        o.In(Layers.IgnoreRaycast)
            .Add(new BoxCollider(8, 14, 12, -8) { IsTrigger = true })
            .Add(new SpriteRenderer(sprite, order: 5))
            .Add(new AnimatedElement(sprite))
            .Add(flash.At(TileMap.CellMiddle))
            .Add(new OnConnection())
            .Add(new Portal { connected = true, greenPortal = green, warpAnim = flash, offset = new Vector2(-2, -8) });
    });

    /// <summary>The wall behind it stays: a player who floats in a bubble is not let through.</summary>
    private static void Edge(SceneObject o, bool right)
    {
        var flash = Flash("portal.flash");
        o.In(Layers.IgnoreRaycast)
            .Add(new BoxCollider(8, 16, right ? 4 : 12, -8) { IsTrigger = true })
            .Add(new SceneObject("field").At(TileMap.CellMiddle)
                .Add(new SpriteRenderer("portal.edge", order: 5) { FlipX = right })
                .Add(new AnimatedElement("portal.edge")))
            .Add(flash.At(right ? 4 : 12, -8))
            .Add(new Portal { warpAnim = flash })
            .Add(new SceneObject("wall").Tagged("Default").In(Layers.scenery).Add(new BoxCollider(8, 16, right ? 12 : 4, -8)));
    }

    private static SceneObject Flash(string sprite) => new SceneObject("flash")
        .Add(new SpriteRenderer(sprite, order: 11) { Visible = false })
        .Add(new AnimatedElement(sprite) { started = false, disableOnFinish = true });

    protected override void Started()
    {
        if (connected) conn = Get<OnConnection>()?.other;
        if (delayAnimStart) Get<AnimatedElement>()?.start();
        PlaceWarpPoint();
        warpNormal = HalvernUtils.RotateVec2(-Vector2.UnitX, Object.LocalAngle);
    }

    protected override void FrameStep()
    {
        if (!connected) return;
        if (conn != null) PlaceWarpPoint();
        else conn = Get<OnConnection>()?.other;
    }

    private void PlaceWarpPoint() => warpPoint = Position + HalvernUtils.RotateVec2(offset, Object.Angle);

    protected override void TriggerEntered(Collider other)
    {
        if (other.Tag != "Player" || Player.instance is not { } player) return;
        if (player.inBubble)
        {
            if (!greenPortal || other.Object.Get<Body>() is not { } body) return;
            Scene.Log.Line("In bubble > teleport");
            body.Velocity *= new Vector2(-1, 1);
            return;
        }
        var traveller = other.Object.Root;
        traveller.Position = connected && conn != null ? Send(player, conn.Get<Portal>()!) : Wrap(traveller.Position.Y);
        traveller.SkipBlending();
    }

    /// <summary>Keeps his speed and turns it to where the other portal points.</summary>
    private Vector2 Send(Player player, Portal exit)
    {
        SoundManager.instance.playSound("portal", 1.5f);
        var (vx, vy) = (player.rb.Velocity.X, player.rb.Velocity.Y);
        var way = exit.warpNormal;
        if (MathF.Abs(way.Y) <= 0.001f) vx = MathF.Abs(vx) * SignOf(way.X);
        else vy = way.Y is >= 0.99f and <= 1.1f ? upwards : MathF.Abs(vy) * SignOf(way.Y);
        player.rb.Velocity = new Vector2(MathF.Abs(player.currentHorizontalVelocity) * SignOf(vx), vy);
        player.currentHorizontalVelocity = player.rb.Velocity.X;
        PlayAnim();
        exit.PlayAnim();
        return ClearOfCeiling(exit.warpPoint, player.halfHeight);

        static float SignOf(float speed) => speed >= 0 ? 1 : -1;
    }

    /// <summary>
    /// He is a hair higher than a cell. Out in the air below a ceiling he would take that for a wall on both sides, and turn back.
    /// </summary>
    private Vector2 ClearOfCeiling(Vector2 place, float halfHeight)
    {
        const float hair = 0.5f;
        return IsSolid(1) && !IsSolid(-1) ? place - new Vector2(0, hair) : place;

        bool IsSolid(int way)
            => Scene.Physics.Ray(place + new Vector2(0, way * halfHeight), new Vector2(0, way), hair, Layers.Mask(Layers.scenery));
    }

    private Vector2 Wrap(float height)
    {
        foreach (var portal in (Object.Parent ?? Object).GetAll<Portal>()) portal.PlayAnim();
        if (!SoundManager.instance.isSFXPlaying("wrapper")) SoundManager.instance.playSound("wrapper", 1);
        return new Vector2(Object.LocalPosition.X > 0 ? leftSide : rightSide, height);
    }

    public void PlayAnim()
    {
        warpAnim.Get<SpriteRenderer>()!.Visible = true;
        warpAnim.Get<AnimatedElement>()!.start();
    }
}
