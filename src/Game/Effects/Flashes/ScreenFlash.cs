namespace Plinder;

/// <summary>Hits, chests and the trophy light up the whole view.</summary>
public sealed class ScreenFlash : FlashBase
{
    public static ScreenFlash? instance;

    public static readonly Template Template = new("full-screen flash", o => o
        .Add(White(order: 900))
        .Add(new ScreenFlash()));

    /// <summary>White over all that a camera sees, whatever the window's height.</summary>
    internal static Plate White(int order) => new(Camera.Width + 16, 640, Rgba.White, order);

    protected override void Created() => instance = this;

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }
}
