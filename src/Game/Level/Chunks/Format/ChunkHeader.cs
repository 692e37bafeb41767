namespace Plinder;

/// <summary>What the choice of the day's pieces looks at.</summary>
public sealed class ChunkHeader
{
    /// <summary>0, 0.5, 1 or 2; null when the file does not say, which the two generators read apart.</summary>
    public float? Difficulty { get; internal set; }
    /// <summary>The names of each "enemy" element, as written: variants unfolded, empty names kept.</summary>
    public List<string[]> Enemies { get; } = [];
    /// <summary>The trap groups of each "traps" element.</summary>
    public List<string[]> Traps { get; } = [];
}
