/*
 * Holds the clock for as long as the window is enabled and offers two ways out. Going on hides the
 * window and hands over to Level.Continue; the cross starts the covering transition, and FrameStep
 * loads the end screen when that has finished.
 */
namespace Plinder;

/// <summary>What <see cref="Level.End"/> asks: on from the last flag, or to the end screen?</summary>
public sealed class ContinuePopUp : Component
{
    private const int order = Ui.WINDOW + 1;

    public static readonly Template Template = new("continue window", o =>
    {
        var popup = new ContinuePopUp();
        var go = Ui.Button("ui.go", "icon.play", order, popup.ContinueClicked);
        var cover = new Plate(Camera.Width + 16, 640, SpriteSheets.Shared.Palette['S'], order + 10) { Pivot = new(0.5f, 0) };
        o.Add(popup)
            .Add(new KeyCatcher(() => go))
            .Add(CalendarBackground.Template.Build())
            .Add(Ui.Piece(108, 192, new Panel("ui.panel", 176, 136, Ui.WINDOW)))
            .Add(Ui.Piece(108, 152, new SpriteRenderer("hero.joy", order)))
            .Add(Ui.Piece(108, 184, Ui.Title(Texts.Get("legacy.continue"))))
            .Add(go.At(Ui.At(108, 224)))
            .Add(Ui.Button("ui.small.slate", "icon.cross", order + 1, popup.CloseClicked).At(Ui.At(188, 132)))
            .Add(new SceneObject("cover").At(0, 640).Add(cover).Add(popup.transition).Off());
    });

    private readonly Transition transition = new();
    /// <summary>
    /// Set once the cross has been pressed. From then on both buttons are ignored, so that the
    /// climb cannot resume beneath the closing cover.
    /// </summary>
    private bool shouldRestart;

    protected override void Enabled() => Clock.Hold(this);
    protected override void Disabled() => Clock.LetGo(this);

    public void ContinueClicked()
    {
        if (shouldRestart) return;
        // Hidden, not destroyed: Level.End keeps this window and shows it again. Hiding it also
        // lets go of the clock through Disabled.
        Object.Active = false;
        Level.instance!.Continue();
    }

    public void CloseClicked()
    {
        if (shouldRestart) return;
        transition.SetState(Transition.State.In);
        shouldRestart = true;
    }

    protected override void FrameStep()
    {
        if (shouldRestart && transition.IsFinished()) Scene.Load(EndScreen.Name);
    }
}
