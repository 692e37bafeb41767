namespace Plinder.Chunks;

/// <summary>How well somebody plays.</summary>
/// <param name="Error">The normal error of a press, in milliseconds.</param>
/// <param name="Look">Frames that he looks about after a landing, before he can press again.</param>
sealed record Skill(string Name, int Error, int Look)
{
    public static readonly Skill Good = new("good", 40, 4), Average = new("average", 80, 10), Weak = new("weak", 130, 18);
    public static readonly Skill[] All = [Good, Average, Weak];

    /// <summary>Of his jumps, so many end like one at random.</summary>
    public float Slips => Error / 500f;

    /// <summary>By how many frames a press comes late; less than 0 when it comes early.</summary>
    public int Err(Random chance)
    {
        double normal = Math.Sqrt(-2 * Math.Log(1 - chance.NextDouble())) * Math.Cos(2 * Math.PI * chance.NextDouble());
        return (int)Math.Round(normal * Error * 0.06f);
    }
}
