/*
 * FrameStep carries the fish along by its own speed until Jump hands it to the physics body. Two
 * timers set in Jump then change its picture and call Dive, which gives it back to the steady
 * climb. Two flags keep these phases apart: jumping halts the climb while the body moves the fish,
 * and mid, once set, stays set and so bars a second leap.
 */
namespace Plinder;

/// <summary>Swims up behind the tower, leaps out once, and is gone when it is far above the player.</summary>
public sealed class Fish : Component
{
    private const int SPLASHES = 6, ORDER_IN_AIR = -3, ORDER_IN_WATER = -4;
    /// <summary>
    /// Seconds until the second picture; the dive follows after twice as long, 0.6.
    /// </summary>
    private const float HALF_JUMP = 0.3f;

    public bool shouldJump;
    public Look jumpSprite1, jumpSprite2, hiddenSprite;
    public Vector2 speed;
    public float jumpX, jumpY, jumpHeight, killHeight;
    public Particles? splash;
    private bool left, mid, jumping;

    public bool Left { get => left; set => left = value; }

    protected override void FrameStep()
    {
        if (!jumping) Object.LocalPosition += speed * Clock.Delta;
        float height = Object.LocalPosition.Y;
        // Removal is tested first, so a fish beyond the limit does not leap any more. Without a
        // player it is not removed here.
        if (Player.instance is { } player && height > player.Position.Y + killHeight) Object.Destroy();
        else if (shouldJump && !mid && height > jumpHeight) Jump();
    }

    private void Jump()
    {
        mid = jumping = true;
        if (Get<Body>() is { } body)
        {
            // A fish marked as left leaps by +jumpX, the others by -jumpX.
            body.Velocity = new Vector2(left ? jumpX : -jumpX, jumpY);
            body.Type = BodyType.Dynamic;
        }
        Splash(0, 2);
        Show(jumpSprite1, ORDER_IN_AIR);
        After(HALF_JUMP, () => Show(jumpSprite2, ORDER_IN_AIR));
        After(2 * HALF_JUMP, Dive);
    }

    private void Dive()
    {
        Splash(-16, -10);
        Show(hiddenSprite, ORDER_IN_WATER);
        if (Get<Body>() is { } body) body.Type = BodyType.Kinematic;
        jumping = false;
    }

    private void Show(Look look, int order)
    {
        if (Get<SpriteRenderer>() is not { } picture) return;
        picture.Show(look);
        picture.Order = order;
    }

    private void Splash(float low, float high)
        => splash?.Burst(SPLASHES, Position, x: (-2, 2), y: (low, high), xSpeed: (-40, 40), ySpeed: (20, 40),
            scale: 1, lifeTime: 1);
}
