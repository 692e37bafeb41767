namespace Plinder;

// Small behaviours to lay beside a button, or to use in place of one.

/// <summary>A picture that can be pressed although nothing there listens to the pointer: it looks for itself.</summary>
public sealed class BasicButton : Component
{
    public Look up_sprite, over_sprite;
    public Action? myevent;
    public bool unavailable;
    private bool click;

    protected override void FrameStep()
    {
        if (unavailable) return;
        var (pointer, picture) = (Scene.Pointer, Get<SpriteRenderer>()!);
        bool over = picture.Bounds.Holds(pointer.Seen(Scene.Drawing.Cameras[^1]));
        if (pointer.Pressed) click = over;
        picture.Show(over && pointer.Down ? over_sprite : up_sprite);
        if (!pointer.Released) return;
        if (click && over) myevent?.Invoke();
        click = false;
    }
}

/// <summary>Two side pieces of a bar that slide apart, and bounce together again.</summary>
public sealed class ButtonBackground : Component
{
    private const float way = 35, opens = 0.5f, closes = 0.05f, end = 10;

    public required SceneObject left, right;
    private float leftX, rightX, progress;
    private bool expanding;

    protected override void Created() => (leftX, rightX) = (left.LocalPosition.X, right.LocalPosition.X);

    public void clicked()
    {
        expanding = !expanding;
        progress = expanding ? 0 : end;
    }

    public void shrink()
    {
        if (expanding) clicked();
    }

    protected override void FrameStep()
    {
        float rest = end - progress;
        float off = expanding ? way * MathF.Sin(progress / end * MathF.PI / 2)
            : MathF.Abs(way * MathF.Exp(-0.85f * rest) * MathF.Cos(1.95f * MathF.PI * rest));
        progress = expanding ? MathF.Min(end, progress + opens) : MathF.Max(0, progress - closes);
        left.LocalPosition = left.LocalPosition with { X = leftX - off };
        right.LocalPosition = right.LocalPosition with { X = rightX + off };
    }
}

/// <summary>Other pictures take on a colour while this one is pressed, and lose it a moment later.</summary>
public sealed class ConnectButton : Component
{
    public required Renderer[] targetImages;
    public Rgba pressedColor, notPressedColor = Rgba.White, disabledColor;
    public float transitionDelay;

    public void ColorEnable() => ChangeColor(notPressedColor);
    public void ColorNotPress() => ChangeColor(notPressedColor);
    public void ColorPress() => ChangeColor(pressedColor);
    public void ColorDisable() => ChangeColor(disabledColor);

    public void ChangeColor(Rgba colour)
    {
        foreach (var image in targetImages) image.Tint = colour;
    }

    public void OnPressStart() => ColorPress();
    public void OnPressEnd() => After(transitionDelay, ColorNotPress);
    protected override void PointerPressed() => OnPressStart();
    protected override void PointerReleased() => OnPressEnd();
}

/// <summary>Greys the button beside it while a dialog or a scene has the player's attention.</summary>
public sealed class ControlButtonState : Component
{
    protected override void FrameStep() => Get<UiButton>()!.Grey = Globals.ignoreRegularButtons;
}

/// <summary>The button beside it is deaf while the calendar is open.</summary>
public sealed class RaycastControllerUI : Component
{
    public bool disableOnCalendar;

    protected override void FrameStep() => Get<UiButton>()!.On = !disableOnCalendar || CalendarController.instance == null;
}

/// <summary>Remembers for a moment that there was a click, across scenes.</summary>
public sealed class ClickManager : Component
{
    public static ClickManager? instance;

    public float clickActiveTimer;
    private float passed;
    private bool active;

    protected override void Created()
    {
        if (instance.Exists()) Object.Destroy();
        else (instance, Object.Kept) = (this, true);
    }

    protected override void FrameStep()
    {
        if (active && (passed += Clock.Frame) > clickActiveTimer) EndClick();
    }

    public bool IsClickActive() => active;
    public bool CanRefreshClick() => active;
    public void StartClick() => (active, passed) = (true, 0);
    public void EndClick() => (active, passed) = (false, 0);
    public void ResetClickTimer() => passed = 0;
}

/// <summary>Grows and shrinks with another object.</summary>
public sealed class CanvasMatchScale : Component
{
    public required SceneObject targetMatcher;

    protected override void FrameStep() => Object.LocalScale = targetMatcher.LocalScale;
}
