namespace Plinder.Tests;

/// <summary>A wall clock that shows what the test says: the time where the player is.</summary>
public sealed class StoppedClock(DateTime now) : TimeProvider
{
    public DateTime Now { get; set; } = now;

    /// <summary>Ahead of UTC by so much.</summary>
    public TimeSpan Zone { get; init; }

    public override DateTimeOffset GetUtcNow() => new(Now - Zone, TimeSpan.Zero);
    public override TimeZoneInfo LocalTimeZone => there ??= TimeZoneInfo.CreateCustomTimeZone("there", Zone, "there", "there");
    private TimeZoneInfo? there;
}
