namespace Plinder;

/// <summary>
/// Shown below the trophy as soon as a press leads on to the calendar, where the cup counts and presents wait. The press may
/// fall anywhere, so this is only a picture of a button.
/// </summary>
public sealed class OnwardSign : Component
{
    private readonly SceneObject picture = new SceneObject("picture")
        .Add(new SpriteRenderer("ui.go", Ui.HUD))
        .Add(Ui.Sign("icon.play", "ui.go", Ui.HUD + 1))
        .Add(new Breathing())
        .Off();

    public static readonly Template Template = new("onward", o =>
    {
        var sign = new OnwardSign();
        o.At(Ui.At(108, 312)).Add(sign).Add(sign.picture);
    });

    protected override void FrameStep() => picture.Active = FireworksManager.instance is { ready: true };
}
