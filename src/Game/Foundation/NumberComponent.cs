namespace Plinder;

/// <summary>A whole number in drawn digits, laid from the units to the left.</summary>
public sealed class NumberComponent : Component
{
    public enum Alignment { LEFT, RIGHT, CENTER }

    /// <summary>A sprite whose frames are the digits 0 to 9.</summary>
    public string digits = "digits";
    public int order = 20;
    public float kerning = 1;
    public Alignment alignment = Alignment.CENTER;
    /// <summary>So many digits at least.</summary>
    public int leadingZeros;
    /// <summary>The units first. Those of longer numbers stay, hidden.</summary>
    public readonly List<SceneObject> sprites = [];
    private float labelSize;

    public void SetNumber(int value)
    {
        labelSize = 0;
        foreach (var digit in sprites) digit.Get<SpriteRenderer>()!.Visible = false;
        int k = 0;
        for (int rest = value; rest > 0 || k == 0 && value == 0; rest /= 10) SetDigitSprite(k++, rest % 10);
        while (k < leadingZeros) SetDigitSprite(k++, 0);
        float shift = alignment switch { Alignment.CENTER => -0.5f, Alignment.LEFT => -1, _ => 0 } * labelSize;
        foreach (var digit in sprites) digit.LocalPosition += new Vector2(shift, 0);
    }

    private void SetDigitSprite(int k, int digit)
    {
        if (k == sprites.Count)
        {
            sprites.Add(new SceneObject("digit").Add(new SpriteRenderer(digits, order)));
            Object.Add(sprites[k]);
        }
        var picture = sprites[k].Get<SpriteRenderer>()!;
        (picture.Frame, picture.Visible) = (digit, true);
        labelSize -= picture.Bounds.Width + kerning;
        sprites[k].LocalPosition = new Vector2(labelSize, 0);
    }
}
