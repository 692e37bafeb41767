namespace Plinder;

/// <summary>A whole number in drawn digits, laid from the units to the left. A negative one stays unseen.</summary>
public sealed class NumberComponent : Component
{
    public enum Alignment { LEFT, RIGHT, CENTER }

    /// <summary>A sprite whose frames are the digits 0 to 9.</summary>
    public string digits = "digits";
    public int order = 20;
    /// <summary>Room after each digit; -1 lets neighbours share their outline.</summary>
    public float kerning = 1;
    public Alignment alignment = Alignment.CENTER;
    /// <summary>So many digits at least.</summary>
    public int leadingZeros;
    /// <summary>Each number gets new digits in place of those of the last one.</summary>
    public bool forceReset;
    /// <summary>Each number begins with digits of their own size, whoever scaled them.</summary>
    public bool maintainScale;
    /// <summary>The units first. Those of longer numbers stay, hidden.</summary>
    public readonly List<SceneObject> sprites = [];

    /// <summary>The number shown now: counters set theirs every frame, and most stay the same.</summary>
    private int? shown;

    private IEnumerable<SpriteRenderer> Pictures => sprites.Select(digit => digit.Get<SpriteRenderer>()!);

    public void Init(int value, Rgba colour)
    {
        SetNumber(value);
        setColor(colour);
    }

    public void SetNumber(int value)
    {
        if (value == shown) return;
        if (forceReset) DestroyDigits();
        var count = Math.Max(leadingZeros, value < 0 ? 0 : HalvernUtils.NumberOfDigits(value));
        while (sprites.Count < count) AddDigit();
        HideDigits();
        shown = value;
        float x = 0;
        foreach (var picture in Pictures.Take(count))
        {
            (picture.Frame, picture.Visible) = (Math.Max(0, value % 10), true);
            x -= picture.LocalBounds.Width + kerning;
            picture.Object.LocalPosition = new(x, 0);
            value /= 10;
        }
        var shift = new Vector2(alignment switch { Alignment.CENTER => -x / 2, Alignment.LEFT => -x, _ => 0 }, 0);
        foreach (var digit in sprites.Take(count)) digit.LocalPosition += shift;
        if (maintainScale) sprites.ForEach(digit => digit.LocalScale = Vector2.One);
    }

    private void DestroyDigits()
    {
        foreach (var digit in sprites) digit.Destroy();
        sprites.Clear();
    }

    /// <summary>The new digit takes the colour of those that are there.</summary>
    private void AddDigit()
    {
        var tint = Pictures.FirstOrDefault()?.Tint ?? Rgba.White;
        sprites.Add(new SceneObject("digit").Add(new SpriteRenderer(digits, order) { Tint = tint }));
        Object.Add(sprites[^1]);
    }

    public void setColor(Rgba colour)
    {
        foreach (var picture in Pictures) picture.Tint = colour;
    }

    public void setAlpha(float a)
    {
        foreach (var picture in Pictures) picture.Alpha = a;
    }

    public void HideDigits()
    {
        shown = null;
        foreach (var picture in Pictures) picture.Visible = false;
    }
}
