using System.Globalization;

namespace Plinder;

/// <summary>
/// The whole numbers that travel between devices, and what each can be. In a merge the larger number wins, so an
/// impossible one would replace a good one for ever.
/// </summary>
public static class CloudKeys
{
    /// <summary>Of points, presents and fruit: more than a lifetime brings, and far from where a sum would wrap.</summary>
    public const int MaxCount = 1_000_000;

    private const int BestResult = 4, DayLength = 6;

    /// <summary>Those that belong to no day.</summary>
    public static readonly string[] Progress = ["currentCups", "currentCharacter", "currentLevel", "latestChar", "latestSelfie"];

    /// <summary>Whether the key travels, and play can have given it this value.</summary>
    public static bool IsPossible(string key, int value)
    {
        if (Progress.Contains(key)) return value >= (key == "latestSelfie" ? -1 : 0) && value <= MaxCount;
        return BeginsWithDay(key) && key.AsSpan(DayLength) switch
        {
            "" => value is >= 0 and <= BestResult,
            "c" => value is >= 0 and < Level.TOTAL_NUMBER_CHECKPOINTS,
            "f" => value is >= -MaxCount and <= MaxCount,       // below 0 he owes them
            "g" => value is >= 0 and <= MaxCount,
            _ => false,
        };
    }

    private static bool BeginsWithDay(string key) => key.Length >= DayLength
        && DateOnly.TryParseExact(key.AsSpan(0, DayLength), "yyMMdd", CultureInfo.InvariantCulture, DateTimeStyles.None, out _);
}
