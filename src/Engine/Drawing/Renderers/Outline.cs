namespace Plinder.Engine;

/// <summary>
/// A line, one unit wide, round what another renderer of its object shows. With an order below all parts of a figure, those
/// parts share one line. Whoever is half clear has none: it would shine through.
/// </summary>
public sealed class Outline : Renderer
{
    private readonly Renderer figure;
    private readonly Rgba colour;

    public Outline(Renderer figure, Rgba colour, int order) => (this.figure, this.colour, Order) = (figure, colour, order);

    public override string What => "outline";
    public override Area LocalBounds => figure.LocalBounds;

    protected internal override void Draw(Pen pen)
    {
        if (figure is { Live: true, Visible: true, Tint.A: 255 }) pen.Trace(figure, colour);
    }
}
