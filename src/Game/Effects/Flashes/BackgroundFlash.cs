/*
 * Puts a white sheet just in front of the backgrounds and flashes it by FlashBase's rules;
 * Fireworks.flash reaches it through instance, which is null without one.
 */
namespace Plinder;

/// <summary>Behind the level: fireworks light up the sky.</summary>
public sealed class BackgroundFlash : FlashBase
{
    public static BackgroundFlash? instance;

    public static readonly Template Template =
        new("background flash", o => o.Add(ScreenFlash.White(Backgrounds.FRONT + 1)).Add(new BackgroundFlash()));

    public void flashBackground() => flashScreen();

    protected override void Created() => instance = this;

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }
}
