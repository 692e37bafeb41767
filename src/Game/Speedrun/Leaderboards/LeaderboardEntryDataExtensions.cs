namespace Plinder;

/// <summary>Compares two times on the board.</summary>
public static class LeaderboardEntryDataExtensions
{
    /// <summary>Whether the other one is faster.</summary>
    public static bool IsBetterTime(this LeaderboardEntryData self, LeaderboardEntryData external) => external.time < self.time;
}
