namespace Plinder;

/// <summary>
/// A window that squashes in and out, with a veil behind it. What it shows hangs below it. This half is what all windows
/// share; the others are what the calendar's own windows do.
/// </summary>
public partial class CalendarPopUp : Component
{
    private static readonly (float X, float Y, float Seconds)[]
        appear = [(0.3f, 1.2f, 0.1f), (1.2f, 0.6f, 0.1f), (0.6f, 1.1f, 0.1f), (1, 1, 0.1f)],
        disappear = [(1.2f, 0.5f, 0.1f), (0.1f, 1.3f, 0.1f), (0.1f, 0.1f, 0.05f)];

    /// <summary>A window is open: what lies below it rests. One flag, not a count.</summary>
    public static bool popupBeingDisplayed;
    /// <summary>Something lies over the running level.</summary>
    public static bool inGamePopupDisplayed
    {
        get => AndroidBackButton.showingPauseOverlay;
        set => AndroidBackButton.showingPauseOverlay = value;
    }

    /// <summary>Called once when the window has gone; it may open the next one.</summary>
    public Action? closedCallback;
    public Template? backgroundPrefab = CalendarBackground.Template;
    /// <summary>Squashed in place of the window's own object.</summary>
    public SceneObject? canvasParent;
    protected SceneObject? bck;
    /// <summary>Pressed and on its way out: a second press means nothing.</summary>
    protected bool closing;

    protected SceneObject Squashed => canvasParent ?? Object;

    protected override void Created()
    {
        Appear();
        // Where the calendar goes, its veil goes too.
        var eye = CalendarController.instance?.cam?.Object;
        bck = backgroundPrefab?.Copy(eye, eye == null ? Position : default);
    }

    /// <summary>From now on the window has the player's attention, and his key presses its yolk.</summary>
    protected void Appear()
    {
        doSequence(kill: false);
        popupBeingDisplayed = true;
        if (Get<KeyCatcher>() == null) Object.Add(new KeyCatcher(FindYolk));
    }

    private SceneObject? FindYolk()
        => Object.GetAll<SpriteRenderer>().FirstOrDefault(plate => plate.Name is "ui.go" or "ui.round")?.Object;

    public void doSequence(bool kill)
    {
        var steps = Squash(appear);
        if (kill) steps.Then(() => killObject(fade: false));
    }

    public void doSequenceDisappear(bool kill, bool fade)
    {
        closing |= kill;
        var steps = Squash(disappear);
        if (kill) steps.Then(() => killObject(fade));
    }

    /// <summary>Shakes its head: out and in again.</summary>
    public void DoSequenceRetry() => Squash([.. disappear, .. appear]);

    private Sequence Squash((float X, float Y, float Seconds)[] steps)
    {
        var sequence = Scene.Tweens.Sequence(Object);
        foreach (var (x, y, seconds) in steps) sequence.Append(Scene.Tweens.Scale(Squashed, new Vector2(x, y), seconds));
        return sequence;
    }

    /// <summary>With a fade, the calendar closes over it and the chosen day's level comes next.</summary>
    public void killObject(bool fade)
    {
        if (fade) CalendarController.fader?.setFadeIn(CalendarController.startLevel, showLoading: true);
        popupBeingDisplayed = false;
        bck?.Get<CalendarBackground>()?.makeDisappear();
        bck = null;
        var call = closedCallback;
        closedCallback = null;
        call?.Invoke();
        Object.Destroy();
    }
}
