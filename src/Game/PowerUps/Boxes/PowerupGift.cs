/*
 * Draws a power-up at creation, shows it inside a bubble and lets both swell until a timer makes
 * the gift ripe. From then on the first entry of the player starts two things side by side: the
 * bubble pops, and a GrantFlight carries an icon to the slot. The gift itself has to live until
 * the icon arrives, because Arrived fills the slot and removes both icon and gift.
 */
namespace Plinder;

/// <summary>A bubble with a power-up in it, conjured by the magic yolk. It floats up, and grows until it is ripe.</summary>
public sealed class PowerupGift : Component
{
    private const float ripeAfter = 2, bud = 0.25f, unripe = 0.6f, ripens = 0.25f, radius = 14;
    private const int order = 7;

    public required Animator animatorBubble;
    public required SpriteRenderer spriteRenderer;
    public required SceneObject spriteObjectToDisable;
    public EmptySlot.PowerUp currentPowerUp;
    public bool pickupIsActivated, powerupGranted;

    private SceneObject? powerUpGO;

    public static readonly Template Template = new("PowerupGift", o =>
    {
        var inside = new SpriteRenderer { Order = order };
        var bubble = new SceneObject("bubble").Add(new SpriteRenderer("gift.bubble", order + 1));
        var animator = new Animator { Child = bubble.Name }
            .Clip("floats", "gift.bubble")
            .Clip("pops", "gift.bubble.pop").OnEnd<PowerupGift>(gift => gift.Disappear())
            .Go("floats", "pops", "Pop");
        o.In(Layers.IgnoreRaycast)
            .Add(new Body { GravityScale = 0, Drag = 3, Freeze = Freeze.Angle })
            .Add(new CircleCollider(radius, 0, 0) { IsTrigger = true })
            // The gift stops below a ceiling, where the player can get at it.
            .Add(new SceneObject("skin").In(Layers.debris).Add(new CircleCollider(radius / 2, 0, 0)))
            .Add(bubble)
            .Add(new SceneObject("power-up").Add(inside))
            .Add(animator)
            .Add(new PowerupGift { animatorBubble = animator, spriteRenderer = inside, spriteObjectToDisable = bubble });
    });

    protected override void Created()
    {
        Scene.Tweens.After(this, ripeAfter, ActivatePickup);
        spriteObjectToDisable.LocalScale = spriteRenderer.Object.LocalScale = new Vector2(bud);
        // Growth from 0.25 to 0.6 lasts just as long as the ripening; ActivatePickup then takes a
        // quarter of a second to full size.
        Grow(unripe, ripeAfter);
        SelectRandomPowerUp();
        spriteRenderer.Show(FruitMachinePowerUpPrize.GetSprite(currentPowerUp, 0));
    }

    private void Grow(float size, float seconds, Func<float, float>? ease = null)
    {
        // Only the two pictures are scaled, so the touch area has its full radius of 14 from the
        // start.
        foreach (var picture in (SceneObject[])[spriteObjectToDisable, spriteRenderer.Object])
            Scene.Tweens.Scale(picture, size, seconds).Ease(ease ?? Ease.Linear);
    }

    public void SelectRandomPowerUp() => currentPowerUp = EmptySlot.GetRandomPowerUp();
    /// <summary>
    /// Hides the bubble alone, since the gift is still needed while the icon flies.
    /// </summary>
    public void Disappear() => spriteObjectToDisable.Active = false;

    public void ActivatePickup()
    {
        pickupIsActivated = true;
        Grow(1, ripens, Ease.OutBack);
    }

    protected override void TriggerEntered(Collider other)
    {
        // Once granted, a second collider of his or a second entry must not send another icon.
        if (other.Tag != "Player" || !pickupIsActivated || powerupGranted) return;
        Scene.Log.Line("ontriggerenter2d");
        powerupGranted = true;
        GrantPowerUp();
        animatorBubble.Trigger("Pop");
    }

    public void GrantPowerUp()
    {
        powerUpGO = GrantFlight.Begin(currentPowerUp, Position, Arrived);
        spriteRenderer.Name = null;
    }

    private void Arrived()
    {
        EmptySlot.instance?.addPowerUp(currentPowerUp, 0);
        // GrantFlight calls back from a later frame step, so Begin has returned and the field is
        // set.
        powerUpGO!.Destroy();
        Object.Destroy();
    }
}
