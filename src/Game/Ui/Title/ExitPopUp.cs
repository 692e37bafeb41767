namespace Plinder;

/// <summary>
/// What the back key asks before the climb. The world waits for the answer, and a window that was open steps aside.
/// </summary>
public sealed class ExitPopUp : CalendarPopUpCheck
{
    public static readonly Template Template = Window<ExitPopUp>("exit", "hero.proud",
        ("icon.door", _ => Outside.Quit()), ("icon.play", w => w.ButtonContinue()));

    private CalendarPopUpCheck? steppedAside;

    protected override void Started()
    {
        Clock.Hold(this);
        steppedAside = Scene.FindAll<CalendarPopUpCheck>().Find(window => window.IsActive());
        SetSeen(steppedAside, false);
        closedCallback = BringBack;
        Show();
    }

    protected override void Destroyed() => Clock.LetGo(this);

    private void BringBack()
    {
        if (!steppedAside.Exists() || !steppedAside.IsActive()) return;
        SetSeen(steppedAside, true);
        steppedAside.Object.LocalScale = Vector2.Zero;
        steppedAside.Show();
    }

    /// <summary>Only its pictures: switched off, it would lose a look at the network that is under way.</summary>
    private static void SetSeen(CalendarPopUpCheck? window, bool seen)
    {
        foreach (var picture in window?.Object.GetAll<Renderer>() ?? []) picture.Visible = seen;
    }
}
