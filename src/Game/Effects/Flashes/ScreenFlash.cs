namespace Plinder;

/// <summary>Hits, chests and the trophy light up the whole view, behind all that he has to see while he climbs.</summary>
public sealed class ScreenFlash : FlashBase
{
    public static ScreenFlash? instance;

    public static readonly Template Template = new("full-screen flash", o => o
        .Add(White(Backing.DrawingOrder + 1))
        .Add(new ScreenFlash())
        .Add(new ShareTag()));

    /// <summary>White over all that a camera sees, whatever the window's height.</summary>
    internal static Plate White(int order) => new(Camera.Width + 16, 640, Rgba.White, order);

    /// <summary>Halfway from the theme's ground to white, which alone would dazzle in a dark tower.</summary>
    protected override Rgba Colour
    {
        get
        {
            var ground = Scene.Find<GameCamera>()?.Get<Camera>()?.Ground ?? Rgba.White;
            return new(Half(ground.R), Half(ground.G), Half(ground.B));

            static byte Half(byte channel) => (byte)((channel + byte.MaxValue) / 2);
        }
    }

    protected override void Created() => instance = this;

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }
}
