namespace Plinder.Engine;

/// <summary>Something that is seen. Drawn by order, then depth (smaller is nearer), then age.</summary>
public abstract class Renderer : Component
{
    private int order;
    public int Order
    {
        get => order;
        set
        {
            if (order == value) return;
            order = value;
            if (Live) Scene.Drawing.Place(this);
        }
    }
    public bool Visible { get; set; } = true;
    /// <summary>Multiplies the picture's colours; its alpha makes clear.</summary>
    public Rgba Tint { get; set; } = Rgba.White;
    public float Alpha
    {
        get => Tint.A / 255f;
        set => Tint = Tint.WithAlpha(value);
    }
    /// <summary>Hue, saturation and value, each as a shift of -1 to 1.</summary>
    public (float Hue, float Saturation, float Value) Shift { get; set; }
    /// <summary>Fills the whole shape with one colour, as a hit does.</summary>
    public Rgba? Flash { get; set; }
    public Masking Masking { get; set; }

    /// <summary>A number for its owner to sort masked pictures by. Masks themselves treat all alike.</summary>
    public int MaskLayer { get; set; }

    /// <summary>What it covers, in its object's own units.</summary>
    public abstract Area LocalBounds { get; }
    /// <summary>What it covers in the world, upright also when it is turned.</summary>
    public Area Bounds => knowsBounds ? bounds : FindBounds();
    /// <summary>
    /// Whether <see cref="LocalBounds"/> never change. Each picture asks every renderer where it is; this one need not look.
    /// </summary>
    protected virtual bool KeepsItsSize => false;
    /// <summary>
    /// Whether any of it lies in the view of a camera. No picture is needed for that, so the game is the same without one.
    /// </summary>
    public bool IsSeen => Live && Visible && Scene.Drawing.IsInView(Bounds);

    private Area bounds;
    private bool knowsBounds;

    private Area FindBounds()
    {
        var found = LocalBounds.At(Object.World);
        if (KeepsItsSize) (bounds, knowsBounds) = (found, true);
        return found;
    }

    internal void Moved() => knowsBounds = false;

    /// <summary>The name of what it shows, for whoever looks through a picture's list.</summary>
    public abstract string What { get; }

    /// <summary>Puts down its pieces, back to front.</summary>
    protected internal abstract void Draw(Pen pen);

    internal override void Switched() => Scene.Drawing.Switched(this);

    internal int Ticket;                                    // an entry of the sorted list with an older one is void
    internal int SeenIn = -1, FirstQuad, QuadCount;         // the last picture that showed it, and where
    internal Camera? SeenBy;
}
