namespace Plinder.Chunks;

/// <summary>The shares of blind climbs, 0 to 1, that a file should let through at one of its grades.</summary>
/// <param name="Weight">What a miss costs, beside the variety of the days.</param>
sealed record Band(string Name, Grade Grade, float Least, float Most, float Weight = 1)
{
    /// <summary>The way to the first flag: even of three in a row, more than half of the climbs arrive.</summary>
    public static readonly Band First = new("first", Grade.Mild, 0.8f, 1, Weight: 5);

    /// <summary>
    /// A medium file stands low in one day's tower and high in another's, so it has a band for each grade. One drawing can't
    /// hit all three as well as three could: at full price the files would crowd round the few cores that do.
    /// </summary>
    static readonly Band[] slope =
    [
        new("medium mild", Grade.Mild, 0.35f, 0.85f, Weight: 0.5f),
        new("medium middle", Grade.Middle, 0.2f, 0.42f, Weight: 0.5f),
        new("medium sharp", Grade.Sharp, 0.05f, 0.27f, Weight: 0.5f),
    ];

    static readonly Band[] first = [First], second = [new("second", Grade.Mild, 0.55f, 0.85f)],
        hard = [new("hard", Grade.Sharp, 0.03f, 0.13f)], last = [new("last", Grade.Sharp, 0.03f, 0.13f)],
        gallery = [new("gallery", Grade.Mild, 0, 1)];

    /// <summary>Those of all files, the easiest first.</summary>
    public static IEnumerable<Band> All => [.. first, .. second, .. slope, .. hard, .. last];

    /// <summary>One for each grade at which the file is drawn.</summary>
    public static Band[] Of(ChunkPlan plan) => plan switch
    {
        { Role: ChunkRole.End } => last,
        { Role: ChunkRole.Test } => gallery,
        { Difficulty: "0" } => first,
        { Difficulty: "0.5" } => second,
        { Difficulty: "1" } => slope,
        _ => hard,
    };

    /// <summary>How far a file lies outside its bands.</summary>
    public static float Cost(Band[] bands, float[] shares)
        => bands.Zip(shares).Sum(one => one.First.Weight * one.First.Misses(one.Second));

    /// <summary>By how much a share lies outside.</summary>
    public float Misses(float share) => Math.Abs(share - Math.Clamp(share, Least, Most));

    /// <summary>So few climbs already show on which side of each edge the share lies: by more than twice their scatter.</summary>
    public bool IsPlain(int arrived, int climbs)
    {
        const int FewestClimbs = 12;
        float share = (float)arrived / climbs;
        bool IsFar(float edge) => Math.Abs(share - edge) > 2 * MathF.Sqrt(edge * (1 - edge) / climbs);
        return climbs >= FewestClimbs && (Least == 0 || IsFar(Least)) && (Most == 1 || IsFar(Most));
    }
}
