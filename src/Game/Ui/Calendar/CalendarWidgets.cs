using System.Net.Mail;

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

    /// <summary>The badge is for characters; a selfie raises none.</summary>
    public static void PointTo(CharacterManager.Winnings present)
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
        if (shown == Globals.displayWarning) return;
        shown = !shown;
        var badge = Get<Renderer>()!;
        if (!badge.Visible) (badge.Visible, badge.Alpha) = (true, 0);
        Scene.Tweens.Fade(badge, shown ? 1 : 0, seconds).Then(() => badge.Visible = shown);
    }
}

/// <summary>A padlock that shakes, springs off and drops out of the picture.</summary>
public sealed class PadlockFallingOff : Component
{
    private const float seconds = 0.5f;

    protected override void Created()
    {
        Object.LocalScale = Vector2.One;
        Scene.Tweens.PunchScale(Object, new(0.1f), seconds, elasticity: 0.5f);
        Scene.Tweens.Move(Object, new(0, -300), seconds).Relative().Delay(seconds).Ease(Ease.InBack).Then(Object.Destroy);
        CalendarScreenFlash.instance?.flashScreen();
    }
}

/// <summary>Takes on another colour after a moment.</summary>
public sealed class ColorTween : Component
{
    private const float delay = 1;
    public float duration;
    public Rgba targetColor;

    protected override void Created() => Scene.Tweens.Tint(Get<Renderer>()!, targetColor, duration).Delay(delay);
}

/// <summary>Begins a mail to those who made the game.</summary>
public sealed class EmailButton : Component
{
    public const string SUPPORT_MAIL = "SUPPORT_MAIL";

    /// <summary>A setting comes from outside, so nothing but an address goes to the system.</summary>
    public static Uri? Letter => MailAddress.TryCreate(Outside.Remote.GetString(SUPPORT_MAIL, ""), out var to)
        && Uri.TryCreate($"mailto:{Uri.EscapeDataString(to.User)}@{to.Host}", UriKind.Absolute, out var letter) ? letter : null;

    protected override void Tapped()
    {
        if (Letter is { } letter) Outside.Browse(letter);
    }
}
