/*
 * Checks that mails reach the right server, with the right content, and that the password stays
 * out of the mail text and the log. The first test talks over a real socket to LocalMailServer;
 * the other two replace Outside.SendMail, so they see the finished message and decide when and how
 * sending ends. SetServer writes the settings and must run before the mail is prepared.
 */
using System.Net;
using System.Net.Mail;
using System.Text;

namespace Plinder.Tests;

public class MailTests : ToolTest
{
    private const string Password = "hunter-egg";

    private void SetServer(int port = 587, string to = "makers@example.org") => Set(
        "MAIL_SERVER = 127.0.0.1", $"MAIL_PORT = {port}", "MAIL_FROM = game@example.org",
            $"MAIL_TO = {to}", $"MAIL_PASSWORD = {Password}");

    [Theory]
    [InlineData(true, true, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    public async Task Only_a_trusted_server_on_an_encrypted_line_hears_password_and_mail(
        bool encrypts, bool trusted, bool arrives)
    {
        using var server = new LocalMailServer(encrypts);
        SetServer(server.Port);
#pragma warning disable SYSLIB0014      // the mail client has no other way to be told of a certificate
        if (trusted)
            ServicePointManager.ServerCertificateValidationCallback = (_, shown, _, _) => server.Certificate.Equals(shown);
        try { await Mail.Send(Mail.Prepare("hello", "dear makers")!); }
        finally { ServicePointManager.ServerCertificateValidationCallback = null; }
#pragma warning restore SYSLIB0014

        // The login carries the password in Base64, so that is the form to look for. It must be
        // missing both when encryption is not offered and when the certificate is refused.
        Assert.Equal(arrives, server.Heard.Contains(Convert.ToBase64String(Encoding.ASCII.GetBytes(Password))));
        Assert.Equal(arrives, server.Heard.Contains("Subject: hello 2022-09-14 12:00:00"));
        // Send reports a failure through the log and does not throw, or the await above would
        // already have failed the test.
        Assert.Equal(!arrives, log.Exists(line => line.StartsWith("MAIL ERROR: ")));
    }

    [Fact]
    public void The_system_log_goes_out_only_when_allowed()
    {
        var sent = new List<string>();
        SetServer();
        Outside.SendMail = message =>
        {
            sent.Add($"{message.Subject}\n{message.Body}");
            return Task.CompletedTask;
        };
        PlayerPrefsUtil.SetInt("160511", 4);
        SendSystemLog.PressSendButton();
        Assert.Empty(sent);

        SettingsButtonUI.SEND_SYSTEM_LOG_REMOTE_VALUE = true;
        SendSystemLog.PressSendButton();
        // The first part lets the dot cross line breaks, while [^\n]* keeps 160511, the value
        // saved above, on the one line right under SAVEDATA.
        Assert.Matches(@"(?s)^PLINDER \[SYSTEM LOG] 2022.*SAVEDATA\n[^\n]*160511.*\n\n> LOCKED CHARACTERS\n.*NotChecked\n----\n$",
            Assert.Single(sent));
        Assert.DoesNotContain(Password, sent[0]);
    }

    [Fact]
    public void Feedback_holds_the_game_until_the_server_has_answered_and_a_failure_tells_no_password()
    {
        // The task stays open until the test settles it, which keeps the mail on its way while the
        // game is examined.
        var (answer, sent) = (new TaskCompletionSource(), new List<MailMessage>());
        Outside.SendMail = message =>
        {
            sent.Add(message);
            return answer.Task;
        };
        Outside.Prefs.SetInt(FuturePlay.Key, 1);
        DebugCanvas.Activate();
        // nobody is not a mail address, so the first SendMail must send nothing and leave the
        // clock stopped.
        SetServer(to: "nobody");
        Start();
        var (level, feedback) = (Level.instance, scene.Find<FeedbackButton>()!);
        Tap(feedback.Object);
        scene.Keys.Type("too hard");
        // While the feedback is being written, R must not replace the level, which the comparison
        // of Level.instance below confirms.
        Press("R");
        feedback.SendMail();
        Run(0.1f);
        Assert.Equal((level, 0, false), (Level.instance, sent.Count, scene.Clock.Runs));

        SetServer();
        // The second press comes while the first mail is still unanswered, so only one may go out.
        for (int press = 0; press < 2; press++)
        {
            feedback.SendMail();
            Run(0.1f);
        }
        Assert.StartsWith(
            "too hard\n\n**Current Chunk:**\tChunk_0\n**Previous Chunk:**\tNo Previous Chunk\n", Assert.Single(sent).Body);
        Assert.EndsWith($"{Tower[1]}\nLevel Day: 05-10-2022\n------------------------------\nNext Checkpoint: 15", sent[0].Body);
        Assert.True(Assert.Single(sent[0].Attachments).ContentStream.Length > 1000);
        Assert.False(scene.Clock.Runs);

        answer.SetException(new SmtpException($"{Password} is wrong"));
        RunUntil(() => scene.Clock.Runs);
        // The error text held the password itself; the log must show three stars in its place.
        Assert.Contains("MAIL ERROR: *** is wrong", log);
        Assert.Equal((false, false), (Globals.ignoreRegularButtons, scene.Keys.Taken));
        Assert.True(File.Exists(Path.Combine(folder, "Plinder_FeedbackButton_2022-09-14_12-00-00.png")));
    }
}
