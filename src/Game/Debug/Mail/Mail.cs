using System.Globalization;
using System.Net;
using System.Net.Mail;

namespace Plinder;

/// <summary>Reports to the makers, through the mail server that the settings name. No frame waits for one.</summary>
public static class Mail
{
    /// <summary>Keys of the settings. The sender's address is also the name of the account.</summary>
    public const string MAIL_SERVER = "MAIL_SERVER", MAIL_PORT = "MAIL_PORT", MAIL_FROM = "MAIL_FROM", MAIL_TO = "MAIL_TO",
        MAIL_PASSWORD = "MAIL_PASSWORD";

    private const int SubmissionPort = 587;
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(30);

    /// <summary>Without a server the settings have no row that mails.</summary>
    public static bool IsPossible => Setting(MAIL_SERVER) != "";

    private static string Setting(string key) => Outside.Remote.GetString(key, "");

    /// <summary>A mail whose subject ends with the time. None, and a line that says why, when an address is of no use.</summary>
    public static MailMessage? Prepare(string subject, string body)
    {
        if (!MailAddress.TryCreate(Setting(MAIL_FROM), out var from) || !MailAddress.TryCreate(Setting(MAIL_TO), out var to))
        {
            Outside.Log.Warn($"No mail is sent: {MAIL_FROM} or {MAIL_TO} is no address");
            return null;
        }
        var now = Outside.Clock.GetLocalNow().ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
        return new MailMessage(from, to) { Subject = $"{subject} {now}", Body = body };
    }

    /// <summary>Tries once. The task never fails: what went wrong stands in the log, and the message is disposed of.</summary>
    public static async Task Send(MailMessage message)
    {
        var (log, password) = (Outside.Log, Setting(MAIL_PASSWORD));
        CalendarScreenFlash.instance?.flashScreen();
        log.Line("SEND MAIL");
        try { await Outside.SendMail(message).ConfigureAwait(false); }
        catch (Exception e)
        {
            // The words may be the server's, which has been told the password.
            var why = e.GetBaseException().Message;
            log.Warn("MAIL ERROR: " + (password == "" ? why : why.Replace(password, "***", StringComparison.Ordinal)));
        }
        finally { message.Dispose(); }
    }

    /// <summary>
    /// A server that offers no encryption, or whose certificate is not trusted, is told neither password nor message.
    /// </summary>
    public static Task Submit(MailMessage message)
    {
        var (server, port) = (Setting(MAIL_SERVER), Outside.Remote.GetInt(MAIL_PORT, SubmissionPort));
        var account = new NetworkCredential(message.From!.Address, Setting(MAIL_PASSWORD));
        return Task.Run(async () =>
        {
            using var client = new SmtpClient(server, port) { EnableSsl = true, Credentials = account };
            using var timeOut = new CancellationTokenSource(patience);
            await client.SendMailAsync(message, timeOut.Token);
        });
    }
}
