/*
 * Opens the question after an ended level, the end screen, the level list and the rating window
 * straight from code, then works them with taps and keys. The scene, the log and helpers such as
 * Run, Tap, PressKey and Shows are inherited from ServiceTest.
 */
namespace Plinder.Tests;

/// <summary>The screens to which no way in the game leads.</summary>
public class LegacyScreenTests : ServiceTest
{
    private void StartDay()
    {
        Game.Start(scene, day: new DateTime(2021, 3, 7));
        Run(1);
    }

    /// <summary>
    /// Names the chunks in their order, so two towers are equal only if the same chunks follow each
    /// other.
    /// </summary>
    private static string Tower() => string.Join(' ', Level.instance!.chunks.Select(chunk => chunk.Object.Name));

    [Fact]
    public void An_ended_level_goes_on_or_leads_by_the_end_screen_into_the_same_tower()
    {
        StartDay();
        var (first, tower) = (Level.instance!, Tower());
        first.End();
        Run(0.2f);
        Assert.False(scene.Clock.Runs);
        PressKey();
        Assert.True(scene.Clock.Runs && !Shows("Go on?"));

        // The same level can end again after it went on. This time the cross is chosen, which
        // leads to the end screen.
        first.End();
        Run(0.2f);
        Tap(scene.Find<ContinuePopUp>()!.Object.Child("icon.cross")!);
        Run(1);
        Assert.True(scene.Name == EndScreen.Name && Shows("Score"));
        PressKey();
        Run(0.5f);
        // The level must have been built anew and still show the tower of that day.
        Assert.NotSame(first, Level.instance);
        Assert.Equal(tower, Tower());
    }

    [Fact]
    public void A_level_of_the_list_starts_at_its_second_press_and_a_pull_is_none()
    {
        Game.Start(scene, LevelSelect.Name);
        Run(0.1f);
        var buttons = scene.Find<LevelSelect>()!.elements;
        // The press on the second button takes the choice away from the first, so the third tap
        // counts as a first press again and starts nothing.
        Tap(buttons[0].Object);
        Tap(buttons[1].Object);
        Tap(buttons[0].Object);
        Assert.Equal([1087], buttons.Where(button => button.fadeIn).Select(button => button.seed));

        Assert.False(scene.Drawing.MainCamera!.View.Holds(buttons[^1].Position));
        scene.Pointer.Press(0.5f, 0.5f);
        // Pulls from 0.5 to about 0.71, with a frame after each move. The pull must neither start
        // the chosen level nor drop the choice.
        for (int i = 0; i < 20; i++, scene.RunFrame()) scene.Pointer.Move(new(0.5f, 0.5f + i * 0.011f));
        scene.Pointer.Release();
        Run(0.1f);
        Assert.True(buttons[0].fadeIn);

        Tap(buttons[^1].Object);
        Tap(buttons[^1].Object);
        Run(0.1f);
        Assert.Equal(LevelScene.Name, scene.Name);
        Assert.Contains(log, line => line.EndsWith("seed:16371"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_rating_window_opens_in_sight_and_its_yolk_closes_it(bool likes)
    {
        StartDay();
        FireworksManager.instance!.RequestRating();
        Run(0.5f);
        if (!likes) Tap(scene.Find<CalendarPopUpRating>()!.ratingParent.Child("icon.cross")!);
        Assert.Equal((likes, !likes), (Shows("Having fun?"), Shows("What a pity!")));
        PressKey();
        Run(1);
        // The window has to be gone, not just hidden, and the static flag has to fall with it.
        Assert.True(scene.Find<CalendarPopUpRating>() == null && !CalendarPopUp.popupBeingDisplayed);
    }
}
