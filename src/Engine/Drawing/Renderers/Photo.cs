namespace Plinder.Engine;

/// <summary>Shows an <see cref="Exposure"/> as a picture among the others.</summary>
public sealed class Photo : Renderer
{
    private readonly Exposure exposure;

    public Photo(Exposure exposure, int order = 0) => (this.exposure, Order) = (exposure, order);

    public override string What => "photo";
    public override Area LocalBounds => Area.Around(Vector2.Zero, exposure.Size);

    protected internal override void Draw(Pen pen)
    {
        foreach (var quad in exposure.Quads) pen.Copy(quad);
    }
}
