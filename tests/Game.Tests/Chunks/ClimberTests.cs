using Plinder.Chunks;

namespace Plinder.Tests;

/// <summary>The real game, played with its one button. <c>tools/Chunks climb DAY</c> plays a day to the cup.</summary>
public class ClimberTests
{
    [Fact]
    public void Who_plays_well_comes_through_two_checkpoints_without_a_fault()
    {
        Statics.Reset();
        Outside.Prefs.SetInt("sfx enabled", 0);
        Outside.Prefs.SetInt("music enabled", 0);
        PremiumCheckpoint.Activate();
        var faults = new List<string>();
        var scene = new Scene { Log = { Strict = true, Write = faults.Add } };
        Game.Start(scene, LevelScene.Name, new DateTime(2025, 10, 10));
        scene.RunFrame();
        var climber = new Climber(scene);
        for (int i = 0; i < 5 * 60 * 60 && climber.Piece < 9; i++)
        {
            climber.Think();
            scene.RunFrame();
        }
        climber.Leave();
        Assert.Equal((9, 2), (climber.Piece, Level.checkpoints.FindLastIndex(checkpoint => checkpoint.unlocked)));
        Assert.Empty(climber.Stuck);
        Assert.Empty(faults);
    }
}
