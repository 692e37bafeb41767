using System.Globalization;

namespace Plinder;

/// <summary>A short text in sign letters around, left of or right of its object.</summary>
public sealed class TextComponentImage(int order = 0) : Component
{
    public string text = "";
    public bool alignLeft, alignRight;
    private readonly Label label = new("", Face.Sign, order: order);

    protected override void Created() => Object.Add(new SceneObject("text").Add(label));

    protected override void Started()
    {
        if (text != "") SetText(text);
    }

    public void SetText(string text)
    {
        label.Pivot = new(alignRight ? 1 : alignLeft ? 0 : 0.5f, 1);
        label.Text = text;
    }

    public void SetNumber(int value) => SetText(value < 0 ? "" : value.ToString(CultureInfo.InvariantCulture));
    public void clearChildren() => SetText("");
    public void setColor(Rgba colour) => label.Tint = colour;
}
