namespace Plinder.Chunks;

/// <summary>Something that no player should see.</summary>
/// <param name="What">Who does what.</param>
/// <param name="Where">The place, as "column,row" from the top, and the second.</param>
sealed record Oddity(string What, string Where)
{
    public override string ToString() => $"{What} {Where}";
}
