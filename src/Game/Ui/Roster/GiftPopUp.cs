namespace Plinder;

/// <summary>
/// The yolk-coloured window in which a present is handed over. The egg in it is a <see cref="CalendarBigGift"/>.
/// </summary>
public sealed class GiftPopUp : CalendarPopUp
{
    private const int width = 176, height = 228;

    public readonly Panel plate = new("ui.panel.yolk", width, height, Ui.WINDOW);
    public readonly CalendarBigGift gift = new();

    private SceneObject ok = null!;

    public static readonly Template Template = new("present window", o =>
    {
        var window = new GiftPopUp();
        window.ok = Button.Make("ui.go", "icon.on", Ui.WINDOW + 6, window.pressedCANCELinGift).At(Ui.At(108, 266)).Off();
        o.LocalScale = new(0.1f);
        o.Add(window)
            .Add(window.plate)
            .Add(new KeyCatcher(() => window.gift.IsSeen ? window.ok : window.gift.Object))
            .Add(window.gift.Build(window.plate, window.ok))
            .Add(window.ok);
    });

    public void pressedCANCELinGift()
    {
        if (closing) return;
        base.pressedCANCEL();
        Notice.Raise(gift.present);
    }

    /// <summary>The back key. Until he sees what it holds, it opens it.</summary>
    public override void pressedCANCEL()
    {
        if (gift.IsSeen) pressedCANCELinGift();
        else gift.Open();
    }
}
