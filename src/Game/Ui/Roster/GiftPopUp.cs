namespace Plinder;

/// <summary>
/// The yolk-coloured window in which a present is handed over. The egg in it is a <see cref="CalendarBigGift"/>.
/// </summary>
public sealed class GiftPopUp : CalendarPopUp
{
    private const int width = 176, height = 228;

    public readonly Panel plate = new("ui.panel.yolk", width, height, Ui.WINDOW);
    public readonly CalendarBigGift gift = new();

    /// <summary>Closed by the cross or the back key, not by its tick: others who are only introduced wait for the next calendar.</summary>
    public bool isLeft;
    private SceneObject ok = null!;

    public static readonly Template Template = new("present window", o =>
    {
        var window = new GiftPopUp();
        window.ok = Button.Make("ui.go", "icon.tick", Ui.WINDOW + 6, window.pressedCANCELinGift).At(Ui.At(108, 266)).Off();
        o.LocalScale = new(0.1f);
        o.Add(window)
            .Add(window.plate)
            .Add(new KeyCatcher(() => window.gift.IsSeen ? window.ok : window.gift.Object))
            .Add(window.gift.Build(window.plate, window.ok))
            .Add(window.ok)
            .Add(Button.Make("ui.small.slate", "icon.cross", Ui.WINDOW + 6, window.Leave).At(Ui.At(188, 86)));
    });

    /// <summary>One of a row that is only introduced: an arrow leads to the next.</summary>
    public void Introduce()
    {
        ok.Child("icon")!.Get<SpriteRenderer>()!.Name = "icon.on";
        gift.Invite();
    }

    /// <summary>Also when it was not opened: what it holds is won all the same, and the badge leads to him.</summary>
    public void pressedCANCELinGift()
    {
        if (closing) return;
        base.pressedCANCEL();
        SoundManager.instance.stopSound(CalendarBigGift.STRETCH_SOUND);
        Notice.PointTo(gift.present);
    }

    /// <summary>The back key, or a press beside the window. Before he has seen what it holds, that was meant for the egg.</summary>
    public override void pressedCANCEL()
    {
        if (gift.IsSeen || closing) Leave();
        else gift.Open();
    }

    private void Leave()
    {
        isLeft = true;
        pressedCANCELinGift();
    }
}
