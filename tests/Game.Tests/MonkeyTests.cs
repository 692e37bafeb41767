/*
 * Runs the game from its first scene under random input and expects no fault, then leaves whole
 * towers to RandomPlay. The game's chance and the presses have separate fixed seeds and the clock
 * stands still, so that a failing run can be repeated.
 */
namespace Plinder.Tests;

/// <summary>Somebody who presses anywhere, at any time, from the first picture on, and does not leave it at one button.</summary>
public class MonkeyTests
{
    [Fact]
    public void Whatever_is_pressed_the_game_goes_on()
    {
        Statics.Reset();
        Chance.Source = new Random(1);
        Outside.Clock = new StoppedClock(new DateTime(2022, 9, 14, 22, 5, 30));
        Outside.Prefs.SetInt("sfx enabled", 0);
        Outside.Prefs.SetInt(AdsManager.SESSION_NUMBER, 1);
        var chance = new Random(2);
        var scene = new Scene { Log = { Strict = true, Write = fault => Assert.Fail(fault) } };
        var seen = new HashSet<string>();
        Game.Start(scene);
        for (int i = 0; i < 15_000; i++)
        {
            // Each action has its own roll per frame: 1 in 12 over 15,000 frames makes about 1,250
            // presses.
            if (chance.Next(12) == 0) scene.Pointer.Press(chance.NextSingle(), chance.NextSingle());
            if (chance.Next(8) == 0) scene.Pointer.Move(new Vector2(chance.NextSingle(), chance.NextSingle()));
            if (chance.Next(6) == 0) scene.Pointer.Release();
            if (chance.Next(900) == 0) scene.Pointer.PressBack();
            if (chance.Next(2000) == 0) scene.GoAway(chance.Next(2) == 0);
            scene.RunFrame();
            seen.Add(scene.Name);
        }
        // Guards against a run that passes only because it got stuck in an early scene.
        Assert.Equal([Intro.Name, TitleScreen.Name, LevelScene.Name], seen);
    }

    /// <summary>
    /// Dates come as text because attributes accept only constants.
    /// </summary>
    [Theory, Trait("Kind", "WholeTower")]
    [InlineData("2016-12-25")]
    [InlineData("2018-03-28")]
    [InlineData("2020-02-29")]
    public void Any_character_with_any_power_up_gets_into_no_trouble(string day)
        => Assert.Empty(Plinder.Chunks.RandomPlay.Of(DateTime.Parse(day), visits: 4));
}
