namespace Plinder;

/// <summary>
/// Luck that nobody needs to repeat: particles, pitches, shuffles. What a day's level is made of draws from
/// <see cref="Globals.levelRNG"/> and <see cref="Globals.enemyRNG"/> instead, else every player gets another tower.
/// </summary>
public static class Chance
{
    public static Random Source { get; set; } = Random.Shared;

    /// <summary>From 0 to 1.</summary>
    public static float Value => Source.NextSingle();

    public static float Range(float from, float to) => from + (to - from) * Source.NextSingle();

    /// <summary>A whole number below <paramref name="to"/>; <paramref name="from"/> when the range is empty.</summary>
    public static int Range(int from, int to) => to > from ? Source.Next(from, to) : from;
}
