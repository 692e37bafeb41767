namespace Plinder;

/// <summary>
/// A block of two by two cells that turns by a quarter, rests and turns again, with the springs or the cannon on it.
/// </summary>
public sealed class RotatingBlockTrap : Component
{
    private const float size = 32, quarter = 90;
    /// <summary>A cannon on it fires once in each rest.</summary>
    private const float cannonBeat = 0.6f;

    public float m_RotationDuration = 0.3f;
    /// <summary>Seconds of rest between two turns.</summary>
    public float m_RotationInterval = 1.1f;
    /// <summary>The block's angle grows. On the screen that is against the clock.</summary>
    public bool m_Clockwise = true;
    public required Template m_PinPrefab;
    private bool m_Rotating;
    private float m_Clock;
    private SceneObject? m_Pin;

    private static readonly Template leftPin = Pin(mirrored: true), rightPin = Pin(mirrored: false);

    /// <summary>Named for what they carry, and for the side to which their top goes.</summary>
    public static readonly Template[] Templates =
    [
        .. BothWays("spring", block => AddSprings(block, up: true)),
        .. BothWays("spring_below", block => AddSprings(block, up: false)),
        .. BothWays("springs", block => AddSprings(AddSprings(block, up: true), up: false)),
        .. BothWays("fire", block => AddCannon(block, CannonTemplates.Fire)),
        .. BothWays("bullet", block => AddCannon(block, CannonTemplates.Bullets)),
        .. BothWays("barrel", block => AddCannon(block, CannonTemplates.Barrels, height: 14)),      // they burst where they land
    ];

    private static Template Pin(bool mirrored)
        => new("rotating block pin", o => o.Add(new SpriteRenderer("turnblock.pin", order: 9) { FlipX = mirrored }));

    private static Template[] BothWays(string cargo, Action<SceneObject> load)
        => [Make($"rotating_{cargo}_left", toTheLeft: true, load), Make($"rotating_{cargo}_right", toTheLeft: false, load)];

    private static Template Make(string name, bool toTheLeft, Action<SceneObject> load) => new(name, o =>
    {
        // With a body: along a wall that has none he is set on the grid, which may lie inside a block that stands askew.
        var block = new SceneObject("rotating block").At(size / 2, -size / 2).Tagged("Default").In(Layers.scenery)
            .Add(new Body { Type = BodyType.Kinematic })
            .Add(new BoxCollider(size, size))
            .Add(new SpriteRenderer("turnblock", order: 8))
            .Add(new RotatingBlockTrap { m_Clockwise = toTheLeft, m_PinPrefab = toTheLeft ? leftPin : rightPin });
        load(block);
        o.Add(block);
    });

    /// <summary>Two, side by side: they cover the face.</summary>
    private static SceneObject AddSprings(SceneObject block, bool up)
    {
        var spring = Array.Find(Spring.Templates, template => template.Name == (up ? "spring_up" : "spring_down"))!;
        float top = up ? size : -size / 2;
        return block
            .Add(spring.Build().At(-size / 2, top))
            .Add(spring.Build().At(0, top));
    }

    /// <summary>Sunk into the upper face up to its muzzle.</summary>
    private static void AddCannon(SceneObject block, CannonTemplates.Load load, float height = 8)
        => block.Add(CannonTemplates.Build(
            new SceneObject("cannon"), load with { Beat = cannonBeat }, quarter, new(0, height)));

    protected override void Created() => m_Pin = m_PinPrefab.CopyInWorld(null, Position);

    protected override void Enabled()
    {
        m_Pin!.Position = Position;
        m_Pin.Active = true;
    }

    /// <summary>A turn that is under way still comes to its end.</summary>
    protected override void Disabled()
    {
        m_Clock = 0;
        m_Rotating = false;
        if (m_Pin.Exists()) m_Pin.Active = false;
    }

    protected override void Destroyed()
    {
        if (m_Pin.Exists()) m_Pin.Destroy();
    }

    protected override void FrameStep()
    {
        m_Pin!.Position = Position;
        if (m_Rotating)
        {
            Object.LetGoOfHook(HookRelease.Reach.MeAndSiblings, "block is rotating");
            return;
        }
        m_Clock += Clock.Delta;
        if (m_Clock <= m_RotationInterval) return;
        StartTurn();
        m_Clock = 0;
    }

    private void StartTurn()
    {
        m_Rotating = true;
        float turn = m_Clockwise ? quarter : -quarter;
        Object.LocalAngle = MathF.Round(Object.LocalAngle / quarter) % 4 * quarter;
        Object.Broadcast("SetDirection", turn);
        Object.Broadcast("ToggleFiring", false);
        SoundManager.instance.playSoundInRange("rotate_block", Position);
        Scene.Tweens.Turn(Object, Object.Angle + turn, m_RotationDuration).Ease(Ease.InQuad).RestingInPause().Then(EndTurn);
    }

    private void EndTurn()
    {
        m_Rotating = false;
        Object.Broadcast("ToggleFiring", true);
        Object.Broadcast("ResetShotClock");
    }
}
