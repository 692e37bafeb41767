namespace Plinder;

/// <summary>The badge that says there are new characters. It stays until the player has looked at them.</summary>
public sealed class Notice : Component
{
    private const float seconds = 0.25f;
    private bool shown;

    protected override void Created()
    {
        Globals.displayWarning |= Outside.Prefs.GetInt("newcharacters") != 0;
        Get<Renderer>()!.Visible = false;       // being clear is not enough: the page fades in all that stands on it
    }

    /// <summary>For characters only: a selfie is no news here.</summary>
    public static void Raise(CharacterManager.Winnings present)
    {
        if (present.type != CharacterManager.PresentType.CHARACTER) return;
        Outside.Prefs.SetInt("newcharacters", 1);
        Globals.displayWarning = true;
    }

    protected override void Enabled()
    {
        if (CalendarController.instance is { } calendar) calendar.warningObject = Object;
    }

    protected override void FrameStep()
    {
        if (shown != Globals.displayWarning) Turn();
    }

    private void Turn()
    {
        shown = !shown;
        var badge = Get<Renderer>()!;
        if (!badge.Visible) (badge.Visible, badge.Alpha) = (true, 0);
        Scene.Tweens.Fade(badge, shown ? 1 : 0, seconds).Then(() => badge.Visible = shown);
    }
}
