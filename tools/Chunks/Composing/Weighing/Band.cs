namespace Plinder.Chunks;

/// <summary>The shares of blind climbs, 0 to 1, that a file should let through.</summary>
sealed record Band(string Name, float Least, float Most)
{
    public static readonly Band Any = new("any", 0, 1);
    public static readonly Band Easy = new("easy", 0.55f, 1);
    public static readonly Band EasyMedium = new("easy-medium", 0.4f, 1);
    public static readonly Band Medium = new("medium", 0.05f, 0.49f);
    public static readonly Band Hard = new("hard", 0, 0.12f);
    /// <summary>The piece below the trophy is a test, but no wall.</summary>
    public static readonly Band Last = new("last", 0.03f, 0.2f);

    /// <summary>Easy-medium files lead from the first pieces of a day to the medium ones: they aim between the two.</summary>
    static readonly Band bridge = EasyMedium with { Most = 0.68f };

    /// <summary>The medium files in thirds, by the grade that they were dealt.</summary>
    static readonly Band[] thirds =
    [
        new("medium mild", 0.28f, Medium.Most),
        new("medium middle", 0.14f, 0.38f),
        new("medium sharp", Medium.Least, 0.27f),
    ];

    /// <summary>Those that files aim at, the easiest first.</summary>
    public static IEnumerable<Band> Aims => [Easy, bridge, .. thirds, Hard, Last];

    public static Band Of(ChunkPlan plan) => plan switch
    {
        { Role: ChunkRole.End } => Last,
        { Role: not ChunkRole.Daily } => Any,
        { Difficulty: "0" } => Easy,
        { Difficulty: "0.5" } => EasyMedium,
        { Difficulty: "1" } => Medium,
        _ => Hard,
    };

    /// <summary>The part of this band that a file of this grade aims at.</summary>
    public Band For(Grade grade) => this == Medium ? thirds[(int)grade] : this == EasyMedium ? bridge : this;

    /// <summary>By how much a share lies outside.</summary>
    public float Misses(float share) => Math.Abs(share - Math.Clamp(share, Least, Most));

    /// <summary>So few climbs already show that the share lies outside: by more than twice their scatter.</summary>
    public bool IsPlainlyMissed(int arrived, int climbs)
    {
        const int FewestClimbs = 10;
        float share = (float)arrived / climbs, edge = Math.Clamp(share, Least, Most);
        return climbs >= FewestClimbs && Misses(share) > 2 * MathF.Sqrt(edge * (1 - edge) / climbs);
    }
}
