using System.Net.Mail;

namespace Plinder;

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
