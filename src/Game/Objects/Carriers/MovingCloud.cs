/*
 * Places a cloud anew in each physics step, from its path or else from where it started, plus an
 * offset. For the crumbling kind, makePlatformFall sets preFalling and starts a chain of timers:
 * fall, then restore. While falling is set, PhysicsStep lowers the cloud itself and skips both
 * placing and animation. Restore only clears the flags and restarts path and animation; the next
 * physics step puts the cloud back.
 */
namespace Plinder;

/// <summary>
/// A cloud that rides its path, or a thin grey one that crumbles under the player's feet, drops after a second and is back
/// five seconds later.
/// </summary>
public sealed class MovingCloud : Component
{
    private const float crumbleTime = 1, goneTime = 5, heavier = 0.3f;

    public bool fallingPlatform;
    public Vector2 offset;
    public SceneObject? appearElement;
    public Look[] appearingSprites = [];
    public int appearingFPS = 12;
    private readonly FrameAnimation appearing = new();
    private bool falling, preFalling;
    /// <summary>
    /// Set once in Started, not when a fall begins; it is the place of a cloud without a path.
    /// </summary>
    private Vector2 initialLocalPositionWhenFalling;
    private float speed;

    public static readonly Template[] Templates = [Make("moving_cloud", falls: false), Make("falling_cloud", falls: true)];

    private static Template Make(string name, bool falls) => new(name, o =>
    {
        var sprite = falls ? "cloud.thin" : "cloud.riding";
        var frames = Look.All(sprite);
        var picture = new SceneObject("cloud") { Depth = TilePath.RiderDepth }.At(8, 0)
            .Add(new SpriteRenderer(sprite, TilePath.Order) { Frame = frames.Length - 1 });
        o.Tagged("Cloud").In(Layers.CloudPlatform)
            .Add(new BoxCollider(46, 8, 8, -4) { OneWay = true })
            .Add(new OnPath())
            .Add(new CloudPlatform())
            .Add(picture)
            .Add(new MovingCloud { fallingPlatform = falls, appearElement = picture, appearingSprites = frames });
        if (falls) o.Add(new FallTile());
    });

    protected override void Started()
    {
        initialLocalPositionWhenFalling = Object.LocalPosition;
        appearing.Init(appearingSprites, appearingFPS, loop: false);
    }

    protected override void PhysicsStep()
    {
        var path = Get<OnPath>()?.path;
        // Done in every step as long as there is a path, even one whose speed is 0.
        if (path != null) Object.LetGoOfHook(HookRelease.Reach.MeAndChildren, "block is on the move");
        if (preFalling) Crumble();
        if (falling)
        {
            // Speed is in units per step and grows after the move: 0, 0.3, 0.6 and so on, which
            // makes 13.5 units after ten steps.
            Object.LocalPosition -= new Vector2(0, speed);
            speed += heavier;
            return;
        }
        // Assigned, not added to, so nothing of an earlier fall remains.
        Object.LocalPosition = (OnPath.PlaceOf(Object) ?? initialLocalPositionWhenFalling) + offset;
        if (appearElement?.Get<SpriteRenderer>() is not { } picture) return;
        appearing.UpdateAnimation(picture);
        // While the third picture shows, a moving path is held at its start time.
        if (appearing.index == 2 && path is { speed: not 0 }) path.resetStartTime();
    }

    private void Crumble()
    {
        Player.instance?.EmitParticleExt(Player.instance.dust, count: 1, x: (-5, 5), y: (-5, 5), xSpeed: (-1, 1), ySpeed: (-1, 1),
            scale: 1, lifeTime: 1, Position + new Vector2(8, -5), accy: 0);
        // preFalling stays set during the fall, so the dust goes on, but this call then ends the
        // trembling.
        appearElement?.Tremble(!falling);
    }

    /// <summary>Somebody stands on it.</summary>
    public void makePlatformFall()
    {
        // Further calls are ignored until restore, or each would start timers of its own.
        if (!fallingPlatform || falling || preFalling) return;
        preFalling = true;
        After(crumbleTime, fall);
    }

    public void fall()
    {
        falling = true;
        speed = 0;
        After(goneTime, restore);
    }

    public void restore()
    {
        falling = preFalling = false;
        Get<OnPath>()?.path?.resetStartTime();
        if (fallingPlatform) appearing.Reset();
        Object.SkipBlending();
    }
}
