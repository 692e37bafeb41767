/*
 * Shows one picture in a window that fades in and out. ShowPopup holds the clock, fits the frame
 * to the picture and sets the opacity to aim for; FrameStep moves towards it and turns the window
 * off once it has faded out. The template builds the parts and leaves the window off until then.
 */
namespace Plinder;

/// <summary>Shows the picture of the game that <see cref="CrossPromotion"/> has chosen. The climb rests meanwhile.</summary>
public sealed class PopupController : Component
{
    private const float shade = 0.75f, fadesAFrame = 0.1f;
    /// <summary>The white around the picture; the lower edge has its hem too.</summary>
    private const int margin = 12, hem = 8, leastSide = 48, closeInset = 8;

    public required PictureRenderer picture;
    public required Plate overlay;
    public required Panel frame;
    public required SceneObject closeButton, window;
    public float opacity, targetOpacity;

    public static readonly Template Template = new("recommendation", o =>
    {
        // Declared ahead, because the button and the key catcher refer to it before it is made;
        // they read it only when they are used.
        PopupController popup = null!;
        popup = new PopupController
        {
            picture = new PictureRenderer { Order = Ui.WINDOW + 1 },
            overlay = new Plate(2000, 2000, Rgba.Black, Ui.DIM),
            frame = new Panel("ui.panel", leastSide, leastSide, Ui.WINDOW),
            closeButton = Ui.Button("ui.small.slate", "icon.cross", Ui.WINDOW + 2, () => popup.HidePopup()),
            window = new SceneObject("window").Off(),
        };
        popup.window
            .Add(new BeforeTheEye())
            .Add(new KeyCatcher(() => popup.closeButton))
            .Add(new SceneObject("overlay").Add(popup.overlay).Add(new Shield()))
            .Add(new SceneObject("frame").At(0, -hem / 2).Add(popup.frame))
            .Add(new SceneObject("picture").Add(popup.picture))
            .Add(popup.closeButton);
        o.Add(popup.window).Add(popup);
    });

    /// <summary>Nothing happens while there is no picture.</summary>
    public void ShowPopup()
    {
        if (CrossPromotion.instance is not { popupAd.image: { } image } promotion) return;
        Clock.Hold(this);
        picture.Picture = image;
        // A picture of 100 by 20 gets a frame of 124 by 52; one of 10 by 10 would get 34 by 42 and
        // is raised to 48 by 48.
        frame.Size = Vector2.Max(new(image.Width + 2 * margin, image.Height + 2 * margin + hem), new(leastSide));
        // Half the hem is taken off because the frame itself sits that much lower. For 124 by 52
        // the cross lands at 54, 14.
        closeButton.LocalPosition = Vector2.Round(frame.Size / 2 - new Vector2(closeInset, closeInset + hem / 2));
        window.Active = true;
        targetOpacity = 1;
        SetOpacity(0);
        promotion.crossPromotionCurrentlyDisplayed = true;
    }

    public void HidePopup()
    {
        // The climb goes on at once, while the window is still fading.
        Clock.LetGo(this);
        targetOpacity = 0;
        CrossPromotion.instance?.crossPromotionCurrentlyDisplayed = false;
    }

    protected override void FrameStep()
    {
        if (!window.Active) return;
        // Moves by at most 0.1 a frame, about ten frames in all. The clamp lands exactly on the
        // target, which the comparison relies on.
        if (opacity != targetOpacity) SetOpacity(Math.Clamp(targetOpacity, opacity - fadesAFrame, opacity + fadesAFrame));
        else if (opacity == 0) window.Active = false;
    }

    public void SetOpacity(float value)
    {
        opacity = value;
        foreach (var part in window.GetAll<Renderer>()) part.Alpha = value;
        // Comes after the loop, so the shade ends at three quarters of the value even where the
        // loop has set it too.
        overlay.Alpha = shade * value;
    }
}
