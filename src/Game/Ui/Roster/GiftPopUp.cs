namespace Plinder;

/// <summary>
/// The yolk-coloured window in which a present is handed over. The egg in it is a <see cref="CalendarBigGift"/>.
/// </summary>
public sealed class GiftPopUp : CalendarPopUp
{
    private const int width = 176, height = 228;

    public readonly Panel plate = new("ui.panel.yolk", width, height, Ui.WINDOW);
    public readonly CalendarBigGift gift = new();

    /// <summary>
    /// Closed by the cross or the back key, not by its arrow: others who are only introduced wait for the next calendar.
    /// </summary>
    public bool isLeft;
    private SceneObject ok = null!, cross = null!;

    public static readonly Template Template = new("present window", o =>
    {
        var window = new GiftPopUp();
        window.ok = Button.Make("ui.go", "icon.on", Ui.WINDOW + 6, window.pressedCANCELinGift).At(Ui.At(108, 266)).Off();
        window.cross = Button.Make("ui.small.slate", "icon.cross", Ui.WINDOW + 6, window.pressedCANCEL).At(Ui.At(188, 86)).Off();
        o.LocalScale = new(0.1f);
        o.Add(window)
            .Add(window.plate)
            .Add(new KeyCatcher(() => window.gift.IsSeen ? window.ok : window.gift.Object))
            .Add(window.gift.Build(window.plate, window.ok))
            .Add(window.ok)
            .Add(window.cross);
    });

    /// <summary>One of a row that is only introduced. He reads how many are still to come.</summary>
    public void Introduce() => gift.Invite("gift.friend", SpecialCharactersPopup.specialCharactersRemaining.Count);

    /// <summary>There is nothing to leave before he has seen what it holds.</summary>
    protected override void FrameStep() => cross.Active = gift.IsSeen;

    public void pressedCANCELinGift()
    {
        if (closing) return;
        base.pressedCANCEL();
        Notice.PointTo(gift.present);
    }

    /// <summary>The cross, the back key, or a press beside the window. Until he has seen what it holds, they open it.</summary>
    public override void pressedCANCEL()
    {
        if (!gift.IsSeen)
        {
            gift.Open();
            return;
        }
        isLeft |= !closing;     // else he has pressed the arrow
        pressedCANCELinGift();
    }
}
