using System.Globalization;

namespace Plinder;

/// <summary>One time on the built-in leaderboard, in seconds, and who has set it.</summary>
public sealed record LeaderboardEntryData(string id, string name, float time)
{
    public const int NO_RANK_INDEX = -1, STANDARD_ENTRY_DIMENSION = 3;

    /// <summary>The three best have larger rows.</summary>
    private static readonly LeaderboardEntry.Dimensions[] dimensions =
    [
        new(height: 80, rankFontSize: 32, nameFontSize: 40, timeFontSize: 22),
        new(height: 60, rankFontSize: 26, nameFontSize: 32, timeFontSize: 20),
        new(height: 50, rankFontSize: 20, nameFontSize: 26, timeFontSize: 18),
        new(height: 30, rankFontSize: 15, nameFontSize: 18, timeFontSize: 16),
    ];

    /// <summary>Rank 0 is "#1".</summary>
    public static string GetRankFormat(int rank) => "#" + (rank + 1).ToString(CultureInfo.InvariantCulture);

    public static LeaderboardEntry.Dimensions GetDimensions(int rank)
        => dimensions[rank is >= 0 and < STANDARD_ENTRY_DIMENSION ? rank : STANDARD_ENTRY_DIMENSION];

    /// <summary>The shorter time first. Two are never called equal, so this can't be handed to a sort of the runtime.</summary>
    public static int SortByTime(LeaderboardEntryData a, LeaderboardEntryData b) => a.time < b.time ? -1 : 1;
}
