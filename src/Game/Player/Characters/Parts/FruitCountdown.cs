namespace Plinder;

/// <summary>The number over the player's head that tells for a moment how many fruit he still needs.</summary>
public sealed class FruitCountdown(NumberComponent fruitNumText) : Component
{
    private const float fruitNumDelayTime = 1, fruitNumFadeTime = 0.5f;

    private Tween? fruitCountdownSequence;

    public static SceneObject Make(float above)
    {
        var number = new NumberComponent { kerning = -1 };
        return new SceneObject("countdown").At(0, above)
            .Add(number)
            .Add(new FruitCountdown(number));
    }

    /// <summary>Neither all that is needed nor nothing is worth telling.</summary>
    private static bool IsFruitCoundownNumberValid(int remaining, int need) => remaining > 0 && remaining < need;

    public void Show(int remaining, int need)
    {
        if (fruitCountdownSequence is { Done: false }) fruitCountdownSequence.Complete();
        if (!IsFruitCoundownNumberValid(remaining, need)) return;
        fruitNumText.Init(remaining, Rgba.White);
        fruitCountdownSequence = Scene.Tweens.Run(this, fruitNumFadeTime, part => fruitNumText.setAlpha(1 - part))
            .Delay(fruitNumDelayTime)
            .Ease(Ease.InQuad);
    }

    /// <summary>Mirrored once more than he is, it stays readable.</summary>
    protected override void LateStep() => Object.LocalScale = new Vector2(MathF.CopySign(1, Object.Parent!.Scale.X), 1);
}
