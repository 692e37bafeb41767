/*
 * Builds a text report of labelled sections, read at the moment of the press, and passes it
 * through Mail.Prepare to Mail.Send. A remote value decides whether pressing does anything.
 */
using System.Runtime.InteropServices;

namespace Plinder;

/// <summary>Mails what the makers ask for when somebody's progress looks wrong: his system, saved data and characters.</summary>
public static class SendSystemLog
{
    public const string MAIL_SUBJECT = "PLINDER [SYSTEM LOG]";

    private const string Rule = "----";

    public static bool CanPressSendButton() => SettingsButtonUI.SEND_SYSTEM_LOG_REMOTE_VALUE;

    public static void PressSendButton()
    {
        // The report is built only when the button is allowed, and a null from Mail.Prepare ends
        // it here. The task can be dropped because Mail.Send logs its own errors.
        if (CanPressSendButton() && Mail.Prepare(MAIL_SUBJECT, GetBody()) is { } message) _ = Mail.Send(message);
    }

    private static string GetBody() => string.Join('\n',
        "> DEVICE MODEL", $"Desktop {RuntimeInformation.OSArchitecture}", Rule,
        "> OPERATIVE SYSTEM", RuntimeInformation.OSDescription, Rule,
        "> PLAYERPREFS & SAVEDATA", PlayerPrefsUtil.GetLocalDataStr(), Rule,
        "> UNLOCKED CHARACTERS", CharacterManager.Get().GetUnlockedCharactersName(),
        "> LOCKED CHARACTERS", CharacterManager.Get().GetLockedCharactersName(), Rule,
        "> INTERNET STATUS", InternetConnection.GetStatusString(), Rule) + "\n";
}
