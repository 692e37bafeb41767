/*
 * Gives windows that ask something their states, their answers and a common look. Created only
 * hides the window; Show brings the veil, the squash and the calendar's back key. From then on an
 * answer leads to Hide, which closes for good and runs closedCallback, or to Retry, which asks for
 * the connection and ends in Hide or ReShow. Subclasses build their template with Window and may
 * override IsConditionMeet.
 */
namespace Plinder;

/// <summary>
/// A small window that guards one condition. It waits unseen until somebody shows it, and is used once: closed is gone.
/// </summary>
public abstract class CalendarPopUpCheck : CalendarPopUp
{
    /// <summary>
    /// NONE until Show, ACTIVE while it waits for an answer, RETRY while the connection is looked
    /// up, ACCEPTED from the moment it starts to close.
    /// </summary>
    public enum PopUpState { NONE, ACTIVE, ACCEPTED, RETRY }

    public PopUpState currentPopupState;

    /// <summary>
    /// RETRY counts too, so the player can go on without waiting for the lookup.
    /// </summary>
    public bool IsActive() => currentPopupState is PopUpState.ACTIVE or PopUpState.RETRY;
    public virtual bool IsConditionMeet() => true;

    /// <summary>
    /// Leaves out the base method on purpose: that one would squash the window in and set
    /// popupBeingDisplayed at once.
    /// </summary>
    protected override void Created() => Squashed.LocalScale = Vector2.Zero;

    public void Show()
    {
        currentPopupState = PopUpState.ACTIVE;
        // A host that steps aside sets backgroundPrefab to null, so StepAsideFor must run before
        // Show, or a second veil appears.
        bck ??= backgroundPrefab?.Copy(null, Position);
        Appear();
        TakeBackKey();
    }

    public void Hide()
    {
        // Set before the squash, so that presses and a late lookup find the window no longer
        // active.
        currentPopupState = PopUpState.ACCEPTED;
        doSequenceDisappear(kill: true, fade: false);
        SoundManager.instance.playSound("menu_close", 0.8f);
    }

    protected virtual void Retry()
    {
        currentPopupState = PopUpState.RETRY;
        StartRoutine(GameServices.CheckInternetConnection(EndRetry));
    }

    private void EndRetry(bool internetConnected)
    {
        // Continue pressed during the lookup has already set ACCEPTED.
        if (!IsActive()) return;        // the player went on meanwhile
        if (internetConnected && IsConditionMeet()) Hide();
        else ReShow();
    }

    /// <summary>Squashes the window out and in again: a no that can be seen.</summary>
    public void ReShow()
    {
        // Back to ACTIVE, else ButtonRetry would stay deaf. The squash out and in takes 0.25 + 0.4
        // seconds.
        currentPopupState = PopUpState.ACTIVE;
        DoSequenceRetry();
    }

    // An answer that comes while the window squashes away is none.
    public void ButtonContinue()
    {
        if (IsActive()) Hide();
    }

    public void ButtonRetry()
    {
        // Not in RETRY: one lookup at a time.
        if (currentPopupState == PopUpState.ACTIVE) Retry();
    }

    // ---- how it looks

    private const int width = 176, wrap = 150, pictureTop = 12, belowPicture = 10, belowTitle = 5, belowText = 59, buttonY = 34;

    /// <summary>Picture, title, text; then the buttons: one in the middle, or a blue one left of the yolk.</summary>
    protected static Template Window<T>(
        string name, string picture, Func<T, string> text, Func<(string Icon, Action<T> Clicked)[]> offered)
        where T : CalendarPopUpCheck, new() => new("check " + name, o =>
    {
        var check = new T();
        // Asked for when the window is built, so the choice of buttons can depend on the state of
        // the game then.
        var buttons = offered();
        var title = Ui.Title(Texts.Get(name + ".title"));
        var words = new Label(text(check), order: Ui.WINDOW + 1) { Wrap = wrap, Balanced = true, Pivot = new(0.5f, 1) };
        var sprite = SpriteSheets.Shared[picture];
        int halfTitle = (int)title.Size.Y / 2;
        // Distances are measured down from the upper edge. With a picture 40 high, a title of 12
        // and words of 30, titleY is 68, textY 79 and the height 168. The buttons then stand at 84
        // - 168 + 34 = -50 from the middle.
        int titleY = pictureTop + sprite.Height + belowPicture + halfTitle, textY = titleY + halfTitle + belowTitle;
        int height = textY + (int)words.Size.Y + belowText, top = height / 2;
        o.Add(new Panel("ui.panel", width, height, Ui.WINDOW))
            .Add(new Shield())
            .Add(check)
            .Add(new SceneObject("picture").At(new Vector2(-sprite.Width / 2, top - pictureTop) + Ui.Middle(picture))
                .Add(new SpriteRenderer(picture, Ui.WINDOW + 1)))
            .Add(new SceneObject("title").At(0, top - titleY).Add(title))
            .Add(new SceneObject("text").At(0, top - textY).Add(words));
        for (int i = 0; i < buttons.Length; i++)
        {
            var (icon, clicked) = buttons[i];
            // The last button is the yolk, which FindYolk gives to the key. There is room for two:
            // a button before the last goes to -34.
            bool yolk = i == buttons.Length - 1;
            o.Add(Ui.Button(yolk ? "ui.go" : "ui.round.blue", icon, Ui.WINDOW + 1, () => clicked(check))
                .At(buttons.Length == 1 ? 0 : yolk ? 20 : -34, top - height + buttonY));
        }
    });

    protected static Template Window<T>(
        string name, string picture, Func<T, string> text, params (string Icon, Action<T> Clicked)[] buttons)
        where T : CalendarPopUpCheck, new() => Window(name, picture, text, () => buttons);

    protected static Template Window<T>(string name, string picture, params (string Icon, Action<T> Clicked)[] buttons)
        where T : CalendarPopUpCheck, new() => Window(name, picture, _ => Texts.Get(name + ".text"), buttons);
}
