/*
 * Passes presses on this object to targetImages as a tint, at once when pressed and after
 * transitionDelay when released.
 */
namespace Plinder;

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

    /// <summary>
    /// Overwrites the tint without remembering it, so a release leads to notPressedColor and not to
    /// the colour a picture had before.
    /// </summary>
    public void ChangeColor(Rgba colour)
    {
        foreach (var image in targetImages) image.Tint = colour;
    }

    public void OnPressStart() => ColorPress();
    public void OnPressEnd() => After(transitionDelay, ColorNotPress);
    protected override void PointerPressed() => OnPressStart();
    protected override void PointerReleased() => OnPressEnd();
}
