namespace Plinder.Engine;

/// <summary>A rectangle that renderers with <see cref="Masking"/> are cut at. It is not seen itself.</summary>
public sealed class Mask(float width, float height, float x = 0, float y = 0) : Component
{
    public Vector2 Size { get; set; } = new(width, height);
    public Vector2 Offset { get; set; } = new(x, y);

    internal Area Area;     // in the view that is being described

    internal override void Switched() => Scene.Drawing.Switched(this);
}
