namespace Plinder.Engine;

/// <summary>How a renderer treats the masks that lie over it.</summary>
public enum Masking : byte { None, Inside, Outside }

/// <summary>Something that is seen. Drawn by order, then depth (smaller is nearer), then age.</summary>
public abstract class Renderer : Component
{
    private int order;
    public int Order
    {
        get => order;
        set { if (order == value) return; order = value; Object?.Scene?.Drawing.Reorder(Object); }
    }
    public bool Visible { get; set; } = true;
    /// <summary>Multiplies the picture's colours; its alpha makes clear.</summary>
    public Rgba Tint { get; set; } = Rgba.White;
    public float Alpha
    {
        get => Tint.A / 255f;
        set => Tint = Tint with { A = (byte)Math.Clamp(MathF.Round(value * 255), 0, 255) };
    }
    public Masking Masking { get; set; }
}

/// <summary>Shows one frame of a sprite.</summary>
public class SpriteRenderer : Renderer
{
    public SpriteRenderer() { }
    public SpriteRenderer(string sprite, int order = 0) => (Name, Order) = (sprite, order);

    /// <summary>The sprite's name in the sheets; set it to show another.</summary>
    public string? Name { get; set; }
    public int Frame { get; set; }
    public bool FlipX { get; set; }
    public bool FlipY { get; set; }
    /// <summary>Hue, saturation and value, each as a shift of -1 to 1.</summary>
    public (float Hue, float Saturation, float Value) Shift { get; set; }
    /// <summary>Fills the whole shape with one colour, as a hit does.</summary>
    public Rgba? Flash { get; set; }
}
