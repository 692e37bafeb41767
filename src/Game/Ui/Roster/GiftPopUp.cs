namespace Plinder;

/// <summary>
/// The yolk-coloured window in which a present is handed over. The egg in it is a <see cref="CalendarBigGift"/>.
/// </summary>
public sealed class GiftPopUp : CalendarPopUp
{
    private const int width = 176, height = 228;

    public readonly Panel plate = new("ui.panel.yolk", width, height, Ui.WINDOW);
    public readonly CalendarBigGift gift = new();

    public static readonly Template Template = new("present window", o =>
    {
        var window = new GiftPopUp();
        var ok = Button.Make("ui.go", "icon.tick", Ui.WINDOW + 6, window.pressedCANCELinGift).At(Ui.At(108, 266)).Off();
        o.LocalScale = new(0.1f);
        o.Add(window)
            .Add(window.plate)
            .Add(new KeyCatcher(() => ok.Active ? ok : window.gift.Object))
            .Add(window.gift.Build(window.plate, ok))
            .Add(ok);
    });

    /// <summary>Also when it was not opened: what it holds is won all the same, and the badge leads to him.</summary>
    public void pressedCANCELinGift()
    {
        if (closing) return;
        base.pressedCANCEL();
        SoundManager.instance.stopSound(CalendarBigGift.STRETCH_SOUND);
        Notice.PointTo(gift.present);
    }

    public override void pressedCANCEL() => pressedCANCELinGift();
}
