namespace Plinder;

/// <summary>
/// A picture that can be pressed although nothing there listens to the pointer: it looks for itself, and is lit meanwhile.
/// </summary>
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
