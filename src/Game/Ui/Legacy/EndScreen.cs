/*
 * Describes a scene with a title and a score panel, and moves both by overriding the position step
 * of Transition. Started fills in the numbers and begins the slide in. The play button begins the
 * slide out, and the level restarts only when that has finished, while the back button changes the
 * scene at once.
 */
namespace Plinder;

/// <summary>
/// The scene "End Screen", from before the calendar: a score and the best one, on a panel that slides in and out.
/// </summary>
public sealed class EndScreen : Transition
{
    public const string Name = "End Screen";
    private const float rests = 0.3f, speed = 0.08f, titleWay = 400;
    private const int order = Ui.WINDOW + 1;

    public required NumberComponent scoreLabel, bestScoreLabel;
    private bool isRestarting;
    private float slidesFrom;

    public static void Describe() => Scene.Describe(Name, () =>
    {
        var title = new SceneObject("title").Add(Ui.Piece(108, 84, new Label(Texts.Get("legacy.end"), Face.Title, order: order)));
        // The title is a separate object that moves against the panel, so it is built first and
        // handed to the screen.
        var screen = new EndScreen { title = title, scoreLabel = Number(), bestScoreLabel = Number() };
        var play = Ui.Button("ui.go", "icon.play", order, screen.PlayClicked);
        var panel = new SceneObject("panel")
            .Add(screen)
            .Add(new KeyCatcher(() => play))
            .Add(Ui.Piece(108, 200, new Panel("ui.panel", 176, 176, Ui.WINDOW)))
            .Add(Ui.Piece(108, 142, new SpriteRenderer("hero.proud", order)))
            .Add(Row(180, "icon.flag", "legacy.score", screen.scoreLabel))
            .Add(Row(204, "cup.gold", "legacy.best", screen.bestScoreLabel))
            .Add(Ui.Button("ui.round.blue", "icon.back", order, screen.LevelSelectClicked).At(Ui.At(74, 250)))
            .Add(play.At(Ui.At(128, 250)));
        return [LegacyScenes.Backdrop(), title, panel];
    });

    private static NumberComponent Number() => new() { kerning = -1, alignment = NumberComponent.Alignment.RIGHT, order = order };

    private static SceneObject Row(float y, string icon, string text, NumberComponent number) => new SceneObject(text)
        .Add(Ui.Piece(44, y, new SpriteRenderer(icon, order)))
        .Add(Ui.Piece(60, y, new Label(Texts.Get(text), order: order) { Pivot = new(0, 0.5f) }))
        .Add(Ui.Piece(180, y - 7, number));

    protected override void Started()
    {
        scoreLabel.SetNumber(Outside.Prefs.GetInt("currentScore"));
        bestScoreLabel.SetNumber(IngameUI.BestRow);
        SetState(State.In);
        // Real time, so the short rest before the slide does not depend on the game's clock.
        slidesFrom = Clock.Real + rests;
    }

    protected override void UpdatePosition()
    {
        if (IsFinished())
        {
            // Both slides end here; isRestarting tells the finished way out from the finished way
            // in.
            if (isRestarting) Level.Restart();
            return;
        }
        int way = state == State.In ? 1 : -1;
        // A full slide takes 13 steps of 0.08, the last one cut off at 1 or 0.
        if (Clock.Real >= slidesFrom) visibility = Math.Clamp(visibility + way * speed, 0, 1);
        // On the way in this falls from 1 to 0, on the way out from 0 to -1, so things leave on
        // the side opposite to where they came from. At visibility 0.25 it is 0.75 coming in and
        // -0.75 going out.
        float away = way * (1 - visibility);
        Place(MathF.Round(away * 2 * Scene.Drawing.HalfHeight), MathF.Round(-away * titleWay));
    }

    public void PlayClicked()
    {
        // A second press must not start the way out again.
        if (isRestarting) return;
        isRestarting = true;
        SetState(State.Out);
    }

    public void LevelSelectClicked() => Scene.Load(LevelSelect.Name);
}
