/*
 * Owns the calendar's camera and its cross, and gives the level back when the calendar is left.
 * goBackToLevel checks whether leaving is allowed, tells the listeners and brings the music back.
 * Then it takes one of two ways: playLevel goes on with the level that stood still, startLevel
 * loads the scene anew. Both let go of Pause, or the clock would stay held.
 */
namespace Plinder;

/// <summary>The open calendar, far beside the level, which stands still.</summary>
public sealed partial class CalendarController : Component
{
    /// <summary>Raised when the player goes on where he stood.</summary>
    public static event Action? onReturnLevelEvent;
    /// <summary>Holds the level's time from the press of the cog to the return.</summary>
    public static readonly object Pause = new();
    public static CalendarController? instance;
    /// <summary>Its own eye, far from the level's.</summary>
    public Camera? cam;

    public static readonly Template Template = new("calendar", o =>
    {
        var cam = new Camera { Order = 1, Ground = SpriteSheets.Shared.Palette['S'] };
        o.Add(new SceneObject("calendar camera").Add(cam)).Add(new CalendarController { cam = cam });
        o.Add(Ui.Button("ui.small.slate", "icon.cross", Ui.HUD, () => instance?.goBackToLevel(true)).At(Ui.At(194, 17)));
    });

    protected override void Created() => instance = this;
    /// <summary>
    /// A newer calendar may have taken the field already, and its entry must outlive this one.
    /// </summary>
    protected override void Destroyed() { if (instance == this) instance = null; }

    public void goBackToLevel(bool cog)
    {
        if (!Globals.canPressCOG || CalendarPopUp.popupBeingDisplayed) return;
        onReturnLevelEvent?.Invoke();
        // From here a second press is turned away by the guard above, so the return can't run
        // twice.
        Globals.canPressCOG = false;
        if (cog) SoundManager.instance.playSound("menu_open", 0.8f);
        SoundManager.instance.tweenMusicVolume(1, 1);
        AndroidBackButton.showingCalendar = false;
        if (Globals.FORCE_LEVEL_RELOAD)
        {
            Globals.ForceReloadLevel();
            startLevel();
        }
        else playLevel();
    }

    private void playLevel()
    {
        Clock.LetGo(Pause);
        if (Player.instance is { } player) Scene.Tweens.After(player, 0, () => player.AllowInput = true);
        GameCamera.instance?.Object.GetInChildren<TweenAnimatedElement>()?.Play(forward: false, genTiles: true);
        if (FireworksManager.instance is { started: true } fireworks) fireworks.ready = true;
        Object.Destroy();
    }

    public void startLevel()
    {
        // The flag is static and would outlast the scene: left true, it would make goBackToLevel
        // refuse in the next calendar.
        CalendarPopUp.popupBeingDisplayed = false;
        Clock.LetGo(Pause);
        Level.LoadLevelScene();
    }
}
