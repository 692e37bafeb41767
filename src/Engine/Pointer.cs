namespace Plinder.Engine;

/// <summary>The primary pointer: mouse button, first touch, or a key that counts as a press at the lower middle.</summary>
public sealed class Pointer(Scene scene)
{
    /// <summary>In the window, from its bottom left, 0 to 1 each way. The last pressed position: hovering does not move it.</summary>
    public Vector2 Place { get; private set; } = new(0.5f, 0.25f);
    public bool Down { get; private set; }
    /// <summary>Went down since the last frame, even if it came up again.</summary>
    public bool Pressed { get; private set; }
    public bool Released { get; private set; }

    internal void Deliver() { _ = scene; }
}
