/*
 * Holds two pages in one window and shows one at a time. The tick on the first page closes the
 * window; the cross there calls ChangeMenu, which swaps in the second page, whose only button
 * closes too. Veil, squash and destruction come from CalendarPopUp.
 */
namespace Plinder;

/// <summary>Asks whether the player likes the game. A no brings a second page with a kind word.</summary>
public sealed class CalendarPopUpRating : CalendarPopUp
{
    public enum Menu { NONE, RATING, FEEDBACK }

    private const int order = Ui.WINDOW + 1, buttonY = 240;

    public static readonly Template Template = new("rating window", o =>
    {
        var window = new CalendarPopUpRating
        {
            ratingParent = Page("rating", "hero.joy"),
            feedbackParent = Page("rating.no", "hero.proud").Off(),
            currentMenu = Menu.RATING,
        };
        // Added once the window exists, because the buttons call its methods.
        window.ratingParent
            .Add(Ui.Button("ui.round.blue", "icon.cross", order, window.PressRejectRating).At(Ui.At(74, buttonY)))
            .Add(Ui.Button("ui.go", "icon.tick", order, window.PressAcceptRating).At(Ui.At(128, buttonY)));
        window.feedbackParent
            .Add(Ui.Button("ui.go", "icon.tick", order, window.PressCloseFeedback).At(Ui.At(108, buttonY)));
        o.LocalScale = new(0.1f);
        o.Add(window)
            .Add(new Panel("ui.panel", 176, 168, Ui.WINDOW))
            .Add(window.ratingParent)
            .Add(window.feedbackParent);
    });

    public required SceneObject ratingParent, feedbackParent;
    /// <summary>
    /// Must name the page that is active; the template sets both to match.
    /// </summary>
    public Menu currentMenu;

    private static SceneObject Page(string name, string picture) => new SceneObject(name)
        .Add(Ui.Piece(108, 138, new SpriteRenderer(picture, order)))
        .Add(Ui.Piece(108, 174, Ui.Title(Texts.Get(name + ".title"))))
        .Add(Ui.Piece(108, 200, new Label(Texts.Get(name + ".text"), order: order) { Wrap = 150, Balanced = true }));

    /// <summary>
    /// Only plays the squash again: Created has already brought the window in with its veil.
    /// </summary>
    public void Show() => doSequence(kill: false);
    public void PressAcceptRating() => Close();
    public void PressRejectRating() => ChangeMenu(Menu.FEEDBACK);
    public void PressCloseFeedback() => Close();

    public void Close()
    {
        if (closing) return;
        SoundManager.instance.playSound("menu_close", 0.8f);
        doSequenceDisappear(kill: true, fade: false);
    }

    /// <summary>
    /// Anything but FEEDBACK gives the first page, NONE included.
    /// </summary>
    public SceneObject GetCurrentMenu() => currentMenu == Menu.FEEDBACK ? feedbackParent : ratingParent;

    public void ChangeMenu(Menu newMenu)
    {
        if (newMenu == currentMenu) return;
        // The old page goes off before currentMenu changes, since GetCurrentMenu reads that field;
        // after it, the same call finds the new page.
        GetCurrentMenu().Active = false;
        currentMenu = newMenu;
        GetCurrentMenu().Active = true;
    }
}
