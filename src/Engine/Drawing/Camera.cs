namespace Plinder.Engine;

/// <summary>
/// An eye on the scene. The picture is 213.3 units wide and as high as the window's shape allows.
/// Cameras with a higher order draw later, over the others. A camera looks at a place, not at a list of things: what only
/// one of them shall see stands far away from the rest.
/// </summary>
public sealed class Camera : Component
{
    public const float Width = 640 / 3f;
    private int order;
    public int Order
    {
        get => order;
        set
        {
            order = value;
            if (Live) Scene.Drawing.SortCameras();
        }
    }
    /// <summary>Covers what the cameras below drew; none leaves it seen.</summary>
    public Rgba? Ground { get; set; }
    /// <summary>Zoom: 2 sees twice as far, at half the size.</summary>
    public float Scaling { get; set; } = 1;

    public float HalfHeight => Scene.Drawing.HalfHeight * Scaling;
    public float Top => Position.Y + HalfHeight;
    public float Bottom => Position.Y - HalfHeight;
    /// <summary>What it sees of the world.</summary>
    public Area View => Area.Around(Position, new(Width * Scaling, HalfHeight * 2));

    internal override void Switched() => Scene.Drawing.Switched(this);
}
