namespace Plinder;

/// <summary>
/// The flippers that chunks place, four cells long from their cell to the right or down. A lying one is named for the side of
/// its tip, a hanging one for the way it throws. Whatever is called "flipper..." never crushes.
/// </summary>
public static class FlipperTemplates
{
    private const float length = 64, thickness = 16, tipThickness = 11;
    /// <summary>From the hub to the middle of the paddle.</summary>
    private const float toMiddle = (length - thickness) / 2;
    /// <summary>A tap on a paddle that is not back yet is lost, so it is quick.</summary>
    private const float swingTime = 0.08f, returnTime = 0.16f;
    private const float swingAngle = 40, sweptDepth = 20;
    /// <summary>Eleven rows up; and eight rows up while he crosses the shaft.</summary>
    private static readonly Vector2 lyingForce = new(200, 600), hangingForce = new(260, 520);

    public static readonly Template[] Templates =
    [
        new("flipper_right", o => Lying(o, 1)),
        new("flipper_left", o => Lying(o, -1)),
        new("flipper_vertical_right", o => Hanging(o, VerticalFlipper.VerticalDirection.RIGHT)),
        new("flipper_vertical_left", o => Hanging(o, VerticalFlipper.VerticalDirection.LEFT)),
    ];

    private static void Lying(SceneObject root, float tip)
    {
        // The throw is measured from the left, wherever the hub is.
        var leftEnd = new SceneObject("left end").At(tip * toMiddle - HorizontalFlipper.SPRITE_WIDTH / 2, 0);
        var flipper = new HorizontalFlipper { flipForce = lyingForce, pivotPoint = leftEnd };
        var swept = new BoxCollider(length, sweptDepth, tip * toMiddle, (thickness + sweptDepth) / 2);
        root.Add(Hub(flipper, "flipper.lying", tip, swept).At(length / 2 - tip * toMiddle, -thickness / 2)
            .Add(leftEnd)
            .Add(new BoxCollider(length / 2, thickness, tip * (toMiddle - length / 4), 0))
            .Add(new BoxCollider(length / 2, tipThickness, tip * (toMiddle + length / 4), (thickness - tipThickness) / 2)));
    }

    private static void Hanging(SceneObject root, VerticalFlipper.VerticalDirection direction)
    {
        float facing = direction == VerticalFlipper.VerticalDirection.RIGHT ? 1 : -1;
        var flipper = new VerticalFlipper { flipForce = hangingForce, flipDirection = direction };
        var swept = new BoxCollider(sweptDepth, length, facing * (thickness + sweptDepth) / 2, -toMiddle);
        flipper.pivotPoint = Hub(flipper, "flipper.hanging", facing, swept).At(thickness / 2, -thickness / 2)
            .Add(new BoxCollider(thickness, length, 0, -toMiddle));
        root.Add(flipper.pivotPoint);
    }

    /// <param name="side">1 as it is drawn, -1 mirrored.</param>
    private static SceneObject Hub(Flipper flipper, string sprite, float side, BoxCollider swept)
    {
        swept.IsTrigger = true;
        flipper.flipperTrigger = new FlipperTrigger();
        flipper.targetTransform = new SceneObject("paddle").Add(new SpriteRenderer(sprite, order: 4) { FlipX = side < 0 });
        flipper.flipAction = new(side * swingAngle, swingTime);
        flipper.flipReset = new(0, returnTime);
        return new SceneObject("flipper").Tagged("Default").In(Layers.scenery)
            .Add(flipper.targetTransform)
            .Add(new SceneObject("hub").Add(new SpriteRenderer("flipper.hub", order: 5)))
            .Add(new SceneObject("flipper sweep").In(Layers.IgnoreRaycast).Add(swept).Add(flipper.flipperTrigger))
            .Add(flipper);
    }
}
