namespace Plinder.Engine;

/// <summary>
/// A line or a few to write in, on an object with a <see cref="Panel"/> or another picture; a child shows the text.
/// </summary>
public sealed class TextField(int longest = 32, bool lines = false) : Component
{
    private Label label = null!;
    private string text = "";
    private bool active;

    public event Action<string>? Changed;
    /// <summary>The enter key, in a field of one line.</summary>
    public event Action<string>? Entered;

    public string Text
    {
        get => text;
        set
        {
            if (text == value) return;
            text = value;
            Changed?.Invoke(text);
        }
    }

    /// <summary>Takes what is typed. A press on the field starts it, one elsewhere ends it.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value) return;
            active = Scene.Keys.Taken = value;
        }
    }

    protected override void Created()
        => label = Object.GetInChildren<Label>(alsoInactive: true)
            ?? throw new InvalidOperationException("a text field needs a label below it");

    protected override void FrameStep()
    {
        if (active && Scene.Pointer.Pressed && !Scene.Pointer.IsOn(Object)) Active = false;
        if (active)
            foreach (char c in Scene.Keys.Typed)
            {
                if (c == '\b')
                    Text = text[..Math.Max(0, text.Length - (text.Length > 1 && char.IsLowSurrogate(text[^1]) ? 2 : 1))];
                else if (c == '\n' && !lines) Entered?.Invoke(text);
                else if (text.Length < longest) Text += c;
            }
        label.Text = active && Scene.Clock.Real % 1 < 0.5f ? text + "_" : text;
    }

    protected override void Tapped() => Active = true;
    protected override void Disabled() => Active = false;
}
