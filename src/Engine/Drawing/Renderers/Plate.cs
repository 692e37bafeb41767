namespace Plinder.Engine;

/// <summary>A rectangle of one colour: its <see cref="Renderer.Tint"/>.</summary>
public sealed class Plate : Renderer
{
    public Plate(float width, float height, Rgba colour, int order = 0) => (Size, Tint, Order) =
        (new(width, height), colour, order);

    public Vector2 Size { get; set; }
    /// <summary>The point that stands where the object is, in parts of the size from the bottom left.</summary>
    public Vector2 Pivot { get; set; } = new(0.5f, 0.5f);

    public override string What => "plate";
    public override Area LocalBounds => Area.Around(Size * (new Vector2(0.5f) - Pivot), Size);
    protected internal override void Draw(Pen pen) => pen.Fill(LocalBounds, Rgba.White);
}
