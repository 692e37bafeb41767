/*
 * Checks which events the game sends and what becomes of them when the service refuses, reading
 * the lines RecordingAnalytics has noted. One test starts a level and takes the focus away and
 * back, the other calls AnalyticsWrapper directly.
 */
namespace Plinder.Tests;

public class AnalyticsTests : ServiceTest
{
    [Fact]
    public void Only_the_first_start_tells_how_long_it_took()
    {
        Game.Start(scene, day: new DateTime(2021, 3, 7));
        Run(0.1f);
        // Losing the focus sends level_quit. Getting it back sends a second level_start, from
        // BACKGROUND and without TimeToGameplay.
        scene.ChangeFocus(false);
        scene.ChangeFocus(true);
        Assert.Collection(analytics.Events.Where(e => e.StartsWith("level_")),
            e => Assert.Matches(
                @"^level_start LevelName=210307 LevelTheme=\w+ LoadedFrom=BOOT StartingCheckpoint=0 TimeToGameplay=[\d.]+$", e),
            e => Assert.Equal("level_quit LastChunkDeath=chunk_not_found CurrentChunk=Chunk_0 "
                + "CheckpointNumber=0 PlayerDeaths=0 NumberRestarts=0", e),
            e => Assert.EndsWith("LoadedFrom=BACKGROUND StartingCheckpoint=0", e));
    }

    [Theory]
    [InlineData(AnalyticsService.Result.TooManyRequests, "hello|analytics_error message=TooManyRequests event=hello")]
    [InlineData(AnalyticsService.Result.Disabled, "hello")]
    public void A_refusal_that_matters_is_told_once(AnalyticsService.Result answer, string expected)
    {
        // The answer also meets the analytics_error event itself, so a refusal of that one must
        // not be reported in turn.
        analytics.Answer = answer;
        AnalyticsWrapper.TrackEvent("hello");
        Set("ANALYTICS_EVENTS_ACTIVE = false");
        AnalyticsWrapper.LoadRemoteValue();
        AnalyticsWrapper.TrackEvent("unheard");
        Assert.Equal(expected, string.Join('|', analytics.Events));
    }
}
