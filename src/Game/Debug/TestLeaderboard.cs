/*
 * Builds a small panel with two text fields, a day and a score, and two buttons that pass them on
 * to SpeedrunLeaderboard. Describe registers the scene, and its list is made by Build, which puts
 * this component on the panel's root object. The component holds the two fields, so the button
 * handlers read what was typed straight from them. Started then decides whether the root stays
 * active.
 */
using System.Globalization;

namespace Plinder;

/// <summary>
/// For testers: sends any score to an event day's leaderboard, or shows the first day's. It has a scene of its own, which
/// stays empty unless those leaderboards are switched on.
/// </summary>
public sealed class TestLeaderboard : Component
{
    public const string SceneName = "TestLeaderboard";
    /// <summary>
    /// The panel is drawn at this order, captions and boxes one above it, and typed text two above.
    /// </summary>
    private const int order = Ui.HUD;

    public readonly TextField dayText = new(longest: 6) { Text = SpeedrunLeaderboard.GetDefaultDateString() };
    public readonly TextField scoreText = new(longest: 9);

    public static void Describe() => Scene.Describe(SceneName, () =>
    [
        new SceneObject("Main Camera").Add(new Camera { Ground = SpriteSheets.Shared.Palette['S'] }),
        new TestLeaderboard().Build(),
    ]);

    private SceneObject Build() => new SceneObject("test panel")
        .Add(this)
        .Add(new Panel("ui.panel", 176, 148, order))
        .Add(Ui.Piece(108, 138, new Label(Texts.Get("leaderboard.title"), Face.Sign, Ink.Yolk, order + 1)))
        .Add(Row(164, "leaderboard.test.day", dayText))
        .Add(Row(188, "leaderboard.test.score", scoreText))
        .Add(Ui.Button("ui.round.blue", "icon.podium", order + 1, OnPressShowLeaderboardButton).At(Ui.At(74, 230)))
        .Add(Ui.Button("ui.go", "icon.up", order + 1, OnPressSubmitScoreButton).At(Ui.At(128, 230)));

    /// <summary>
    /// The caption is both the key of the text shown and the name of the row's object.
    /// </summary>
    private static SceneObject Row(float y, string caption, TextField field)
    {
        var box = new SceneObject("field").At(42, 0)
            .Add(new Panel("ui.field", 66, 18, order + 1))
            .Add(new SceneObject("typed").At(-28, 0).Add(new Label("", order: order + 2) { Pivot = new(0, 0.5f) }))
            .Add(field);
        return new SceneObject(caption).At(Ui.At(108, y))
            .Add(new SceneObject("caption").At(-75, 0)
                .Add(new Label(Texts.Get(caption), order: order + 1) { Pivot = new(0, 0.5f) }))
            .Add(box);
    }

    protected override void Started() => Object.Active = SpeedrunLeaderboard.IsEnabled();

    public void OnPressSubmitScoreButton()
    {
        // Empty text or anything but a whole number sends nothing. The invariant culture keeps
        // parsing the same on every machine. The day goes along as typed, with no check here.
        if (long.TryParse(scoreText.Text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long score))
            SpeedrunLeaderboard.SubmitScore(dayText.Text, score);
    }

    public void OnPressShowLeaderboardButton() => SpeedrunLeaderboard.ShowLeaderboard();
}
