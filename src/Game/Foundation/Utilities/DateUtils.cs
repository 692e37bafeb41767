namespace Plinder;

/// <summary>Days as a count, the same all over the world.</summary>
public static class DateUtils
{
    private static readonly DateTimeOffset Start = new(1970, 1, 1, 8, 0, 0, TimeSpan.Zero);

    /// <summary>A number that changes once a day, at 8:00 UTC.</summary>
    public static int GetDayNumber() => (Outside.Clock.GetUtcNow() - Start).Days + 3;
}
