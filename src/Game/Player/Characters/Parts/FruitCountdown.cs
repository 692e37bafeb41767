namespace Plinder;

/// <summary>The number over the player's head that tells for a moment how many fruit he still needs.</summary>
public sealed class FruitCountdown(NumberComponent fruitNumText) : Component
{
    private const float fruitNumDelayTime = 1, fruitNumFadeTime = 0.5f;
    /// <summary>So far from the middle of the view it is still seen whole.</summary>
    private const float reach = 82;

    private Tween? fruitCountdownSequence;

    /// <summary>A fruit, the number, and what the fruit become, as the selector shows the trade.</summary>
    public static SceneObject Make(float above, string? prize = null)
    {
        var number = new NumberComponent { kerning = -1 };
        var countdown = new SceneObject("countdown").At(0, above)
            .Add(number)
            .Add(new FruitCountdown(number))
            .Add(new ShareTag())
            .Add(Sign("fruit.strawberry", -15));
        return prize == null ? countdown : countdown.Add(Sign(prize, 15));

        SceneObject Sign(string sprite, float x)
            => new SceneObject("sign").At(x, -5).Add(new SpriteRenderer(sprite, number.order) { Alpha = 0 });
    }

    /// <summary>Neither all that is needed nor nothing is worth telling.</summary>
    public static bool IsFruitCoundownNumberValid(int remaining, int need) => remaining > 0 && remaining < need;

    public void Show(int remaining, int need)
    {
        if (fruitCountdownSequence is { Done: false }) fruitCountdownSequence.Complete();
        if (!IsFruitCoundownNumberValid(remaining, need)) return;
        fruitNumText.Init(remaining, Rgba.White);
        SetAlpha(1);
        fruitCountdownSequence = Scene.Tweens.Run(this, fruitNumFadeTime, part => SetAlpha(1 - part))
            .Delay(fruitNumDelayTime)
            .Ease(Ease.InQuad);
    }

    private void SetAlpha(float alpha)
    {
        foreach (var picture in Object.GetAll<SpriteRenderer>()) picture.Alpha = alpha;
    }

    /// <summary>Mirrored once more than he is, it stays readable; and it does not follow him over the edge of the view.</summary>
    protected override void LateStep()
    {
        float side = MathF.CopySign(1, Object.Parent!.Scale.X), his = Object.Parent.Position.X;
        float middle = GameCamera.instance?.Position.X ?? his;
        Object.LocalScale = new Vector2(side, 1);
        float seen = Math.Clamp(his, middle - reach, middle + reach);
        Object.LocalPosition = new Vector2((seen - his) * side, Object.LocalPosition.Y);
    }
}
