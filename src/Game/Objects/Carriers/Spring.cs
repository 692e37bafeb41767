namespace Plinder;

/// <summary>A coil that throws the player the way it points, then rests for a moment.</summary>
public sealed class Spring : Component
{
    public float horizontalMomentum = 120;
    public Vector2 springPowerUP = new(0, 495), springPowerLEFT = new(-160, 300);
    public Vector2 springPowerRIGHT = new(160, 300), springPowerDOWN = new(0, -100);
    public Vector2 direction;
    public AnimatedElement? animator;
    public float cooldown = 0.5f;
    private bool springable = true;

    public static readonly Template[] Templates =
    [
        Make("spring_up", 0), Make("spring_right", -90), Make("spring_down", 180), Make("spring_left", 90),
    ];

    private static Template Make(string name, float turn) => new(name, o =>
    {
        var coil = new AnimatedElement("spring") { looping = false, started = false };
        // The picture stands on the middle of its foot, so that a turned one stays at its wall.
        // Not "Default": he would take it for a wall, and turn round where it should throw him.
        o.Tagged("Spring").In(Layers.scenery)
            .Add(new SceneObject("coil") { LocalAngle = turn }.At(TileMap.CellMiddle)
                .Add(new SpriteRenderer("spring", order: 1))
                .Add(coil))
            .Add(new BoxCollider(14, 14, 8, -8) { IsTrigger = true })
            .Add(new Spring { direction = HalvernUtils.RotateVec2(Vector2.UnitY, turn), animator = coil });
    });

    protected override void Enabled() => springable = true;

    protected override void TriggerEntered(Collider other)
    {
        if (!springable || !other.Tag.Contains("Player")) return;
        StartRoutine(StartCooldown());
        SoundManager.instance.playSound("spring", 0.8f);
        var player = other.Object.Root;
        player.Get<Player>()?.ReplenishJumpCount();
        player.Get<Body>()!.Velocity = LaunchVelocity(player.LocalScale.X);
        animator?.start();
    }

    private Vector2 LaunchVelocity(float facing)
        => direction.Y > 0.9f ? new Vector2(facing * horizontalMomentum, springPowerUP.Y)
        : direction.X > 0.9f ? springPowerRIGHT
        : direction.X < -0.9f ? springPowerLEFT
        : springPowerDOWN;

    private IEnumerator<Wait> StartCooldown()
    {
        springable = false;
        yield return Wait.Seconds(cooldown);
        springable = true;
    }

    protected override void Received(string message, object? value)
    {
        if (message == "SetDirection") SetDirection((float)value!);
    }

    /// <summary>The block that carries it turns by a quarter.</summary>
    public void SetDirection(float angle)
    {
        var turned = HalvernUtils.RotateVec2(direction, angle);
        direction = new Vector2(MathF.Round(turned.X), MathF.Round(turned.Y));
    }
}
