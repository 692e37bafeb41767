using Plinder.Chunks;

namespace Plinder.Tests;

/// <summary>The real game, played with its one button. <c>tools/Chunks climb DAY</c> plays a day to the cup.</summary>
public class ClimberTests
{
    [Fact]
    [Trait("Kind", "WholeTower")]
    public void Taps_found_in_one_game_open_two_checkpoints_in_another_without_a_fault()
    {
        var log = new GameLog();
        DayRig Start()
            => new(DayRig.Start(new DateTime(2025, 10, 10), log).Scene) { Until = () => Level.checkpoints[2].unlocked };

        var climb = Climber.Find(Start());
        Assert.True(climb.Arrives, climb.Trouble);
        Assert.True(climb.Witness!.Replay(Start(), allFruit: false));
        Assert.True(Level.checkpoints[1].unlocked);
        Assert.Empty(log.Faults);
    }
}
