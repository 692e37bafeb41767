namespace Plinder.Engine;

/// <summary>
/// A button of the user interface: the object's sprite shows its second frame while pressed, and what lies on it, its
/// children, sinks along.
/// </summary>
public sealed class UiButton : Component
{
    private const float Sinks = 2;
    private bool pressed, grey;
    private string? look;

    public event Action? Clicked;

    /// <summary>Not now: it shows grey and does nothing, but still keeps presses from what lies below.</summary>
    public bool Grey
    {
        get => grey;
        set
        {
            if (grey == value) return;
            grey = value;
            if (Object != null) Paint();
        }
    }

    protected override void Created() => Paint();

    private void Paint()
    {
        var picture = Get<SpriteRenderer>()!;
        if (!grey)
        {
            picture.Name = look ?? picture.Name;
            look = null;
            return;
        }
        look ??= picture.Name!;     // one that was made grey is painted again when it enters the scene
        picture.Name = string.Join('.', look.Split('.').Take(2)) + ".grey";      // ui.round.blue and ui.round share one
        Press(false);
    }

    private void Press(bool down)
    {
        if (pressed == down) return;
        pressed = down;
        Get<SpriteRenderer>()!.Frame = down ? 1 : 0;
        foreach (var child in Object.Children) child.LocalPosition += new Vector2(0, down ? -Sinks : Sinks);
    }

    protected override void PointerPressed() => Press(!grey);
    protected override void PointerLeft() => Press(false);
    protected override void PointerReleased() => Press(false);
    protected override void Disabled() => Press(false);

    protected override void Tapped()
    {
        if (!grey) Clicked?.Invoke();
    }
}
