namespace Plinder;

/// <summary>
/// The soap bubble in which he bounces about for ten seconds, out of all harm. The tower takes it for him: it has his tag,
/// his layer and his width.
/// </summary>
public sealed class InvincibleBubble() : Ricochet(magnetiseRadius: 20)
{
    private const float radius = 7.9f, enemyKillRadius = 14, maxLinearVelocity = 260;
    private const float lifeTime = 10, flashesFor = 3;
    private const int mudDelay = 5;
    private static readonly string[] BOUNCES_SFX = ["manhole_bounce1", "manhole_bounce2", "manhole_bounce3"];

    public required SceneObject picture;
    public bool popped;
    public float timeTillSelfDestruct = lifeTime;
    /// <summary>Frames until mud can turn it back again.</summary>
    private int delay;
    /// <summary>How it flew when a talk took his button.</summary>
    private Vector2? flight;

    public static readonly Template Template = new("InvincibleBubble", o =>
    {
        var picture = new SceneObject("picture").Add(new SpriteRenderer("soap.appear", PlayerGear.InFront));
        WithBody(o, radius).Tagged("Player").In(Layers.player)
            .Add(picture)
            .Add(new InvincibleBubble { picture = picture })
            .Add(new Animator()
                .Clip("appear", "soap.appear")
                .Clip("float", "soap.float")
                .Clip("flash", "soap.flash")
                .Clip("pop", "soap.pop").OnEnd<InvincibleBubble>(bubble => bubble.DestroyObject())
                .Go("appear", "float")
                .Go("float", "flash", "Flash"));
    });

    public bool IsGoingRight() => rb.Velocity.X > 0;

    protected override void Started() => SoundManager.instance.playSoundInRange("shield_start", Position);

    protected override void FrameStep()
    {
        if (!Clock.Runs) return;
        base.FrameStep();
        Scene.Physics.Circle(Position, enemyKillRadius, found, Pet.PreyLayers);
        foreach (var enemy in found) Pet.KillEnemy(enemy.Object);
        if (popped || WaitsForTalk()) return;

        MeetMudAndLasers();
        player.ChangeDirection(IsGoingRight() ? Player.Direction.RIGHT : Player.Direction.LEFT);
        if (rb.Velocity.Length() > maxLinearVelocity) rb.Velocity = rb.Velocity.Normalized() * maxLinearVelocity;
        if (player.gameCamera is { isOnOtherScreen: true }) return;
        timeTillSelfDestruct -= Clock.Delta;
        if (timeTillSelfDestruct < flashesFor) Get<Animator>()!.Trigger("Flash");
        if (timeTillSelfDestruct < 0) player.TemporaryPopInvincibleBubble();
    }

    /// <summary>He could not leave it, and would find himself far off, or dead, at the end of the talk.</summary>
    private bool WaitsForTalk()
    {
        if (!player.TakesOrders)
        {
            flight ??= rb.Velocity;
            rb.Velocity = default;
            return true;
        }
        if (flight is { } speed) rb.Velocity = speed;
        flight = null;
        return false;
    }

    /// <summary>The player follows the bubble's body a step later; its picture stays round him.</summary>
    protected override void LateStep()
    {
        if (!popped) picture.LocalPosition = player.Object.ShownPosition - Object.ShownPosition;
    }

    private void MeetMudAndLasers()
    {
        if (delay > 0) delay--;
        Scene.Physics.Circle(Position, radius, found, Layers.Mask(Layers.IgnoreRaycast, Layers.deadly));
        foreach (var thing in found)
        {
            if (thing.Get<LaserEmitterLaser>() != null) player.TemporaryPopInvincibleBubble();
            // One that is blown inside the mud is on its way out already.
            if (thing.Tag != "Mud" || delay > 0 || Vector2.Dot(rb.Velocity, WayOutOf(thing)) > 0) continue;
            rb.Velocity = -rb.Velocity;
            delay = mudDelay;
        }
    }

    private Vector2 WayOutOf(Collider pool)
    {
        var way = Position - Vector2.Clamp(Position, pool.Min, pool.Max);
        return way == default ? rb.Velocity : way;
    }

    protected override void CollisionBegan(Collision collision)
    {
        if (popped) return;
        var layer = collision.Other.Object.Layer;
        bool turns = layer == Layers.scenery || layer == Layers.CloudPlatform && rb.Velocity.Y < 0;
        if (!collision.Held && turns) rb.Velocity *= new Vector2(1, -1);
        Pet.KillEnemy(collision.Other.Object);
        SoundManager.instance.playSoundInRange(BOUNCES_SFX[Chance.Range(0, BOUNCES_SFX.Length)], Position);
    }

    protected override void TriggerEntered(Collider other)
    {
        if (Scene.Log.Loud) Scene.Log.Line("collision with trigger:" + other.Object.Name);
    }

    /// <summary>Said by the player as he leaves it.</summary>
    public void PopBubble()
    {
        popped = true;
        Halt();
        Get<Animator>()!.Play("pop");
        SoundManager.instance.playSoundInRange("bubble_pop", Position);
    }

    public void DestroyObject() => Object.Destroy();
}
