using System.Globalization;

namespace Plinder;

/// <summary>A short text in sign letters around, left of or right of its object.</summary>
public sealed class TextComponentImage(int order = 0) : Component
{
    public string text = "";
    public bool alignLeft, alignRight;
    /// <summary>Room after each letter; -1 lets neighbours share their outline.</summary>
    public float kerning = 1;
    /// <summary>Width of a blank.</summary>
    public int spaceSize = 5;
    private readonly Label label = new("", Face.Sign, order: order);

    protected override void Created() => Object.Add(new SceneObject("text").Add(label));

    protected override void Started()
    {
        if (text != "") SetText(text);
    }

    public void SetText(string text)
    {
        label.Pivot = new(alignRight ? 1 : alignLeft ? 0 : 0.5f, 1);
        label.Spacing = kerning + 1;        // by themselves, sign letters overlap by one
        label.BlankWidth = spaceSize;
        label.Text = text;
        // The dollar's stroke sticks out below the line.
        foreach (ref var letter in label.Letters)
            if (letter.Character == '$') letter.Shift = Vector2.UnitY;
    }

    public void SetNumber(int value) => SetText(value < 0 ? "" : value.ToString(CultureInfo.InvariantCulture));
    public void clearChildren() => SetText("");
    public void setColor(Rgba colour) => label.Tint = colour;
}
