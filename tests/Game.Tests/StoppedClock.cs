namespace Plinder.Tests;

/// <summary>A wall clock that shows what the test says, in UTC.</summary>
public sealed class StoppedClock(DateTime now) : TimeProvider
{
    public DateTime Now { get; set; } = now;

    public override DateTimeOffset GetUtcNow() => new(Now, TimeSpan.Zero);
    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
}
