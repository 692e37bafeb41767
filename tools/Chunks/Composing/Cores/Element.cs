namespace Plinder.Chunks;

/// <summary>
/// What the catalogue may ask a piece to show: an enemy, a trap group, or nothing. One name can be enemy and trap.
/// </summary>
readonly record struct Element(bool IsEnemy, string Name)
{
    public static Element Plain => new(false, "plain");

    public static Element[] Of(ChunkPlan plan) => plan is { Enemies: [], Traps: [] }
        ? [Plain]
        : [.. plan.Enemies.Select(key => new Element(true, key)), .. plan.Traps.Select(group => new Element(false, group))];

    /// <summary>The key is this enemy, or a variant of him.</summary>
    public bool Covers(string key) => IsEnemy && EnemyVariants.Fold(key, EnemyVariants.Test.Scan) == Name;

    public override string ToString() => this == Plain ? Name : $"{(IsEnemy ? "enemy" : "trap")} {Name}";
}
