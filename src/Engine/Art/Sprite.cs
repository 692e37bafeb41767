namespace Plinder.Engine;

/// <summary>A picture or a short animation, as a sheet describes it.</summary>
public sealed class Sprite
{
    public required string Name { get; init; }
    public int Width { get; internal set; }
    public int Height { get; internal set; }

    /// <summary>The point that stands where the object is, in whole pixels from the top left, y down.</summary>
    public Vector2 Pivot { get; internal set; }

    /// <summary>Of one who is in the air: from the pivot to the middle of his face, y up. The hero's, unless told.</summary>
    public Vector2 Face { get; internal init; } = new(2, 2);

    public float Fps { get; internal set; }
    public bool Loop { get; internal set; }

    /// <summary>In the order in which they show; a drawing may come more than once.</summary>
    public Frame[] Frames { get; internal set; } = [];

    /// <summary>The order of <see cref="Frames"/> as numbers of drawings.</summary>
    internal int[] Play = [];

    /// <summary>Each drawing, a palette letter a pixel. Empty once the atlas holds them.</summary>
    internal List<byte[]> Drawings = [];

    /// <summary>Cuts off the rim that is clear in all drawings; the pivot keeps its place in the picture.</summary>
    internal Sprite Trimmed()
    {
        int left = Width, right = 0, top = Height, bottom = 0;
        foreach (var drawing in Drawings)
            for (var y = 0; y < Height; y++)
            {
                var row = drawing.AsSpan(y * Width, Width);
                if (row.IndexOfAnyExcept((byte)0) is not (>= 0 and var first)) continue;
                (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept((byte)0) + 1));
                (top, bottom) = (Math.Min(top, y), Math.Max(bottom, y + 1));
            }
        for (var i = 0; i < Drawings.Count; i++)
        {
            var cut = new Sketch(right - left, bottom - top);
            cut.Put(Sketch.Of(this, i), -left, -top);
            Drawings[i] = cut.Pixels;
        }
        (Width, Height, Pivot) = (right - left, bottom - top, Pivot - new Vector2(left, top));
        return this;
    }
}
