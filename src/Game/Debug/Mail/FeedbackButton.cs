/*
 * Adds a mail button and a feedback menu to the level, but only while FuturePlay is active.
 * Opening the menu holds the clock and sets Globals.ignoreRegularButtons; closing it undoes both
 * and empties the field. SendMail starts the routine Send, which has Prepare save a screenshot and
 * build the message, then waits for Mail.Send frame by frame. The body names the chunks around the
 * player and the day, so it needs Level.instance and Player.instance.
 */
using System.Globalization;
using System.Net.Mail;

namespace Plinder;

/// <summary>
/// Lets a tester who plays ahead write a few lines in the tower. They go out with a picture and the place where he stands.
/// </summary>
public sealed class FeedbackButton : Component
{
    /// <summary>The setting that the subject begins with.</summary>
    public const string MAIL_SUBJECT = "MAIL_SUBJECT";

    private const int LongestText = 200, FieldWidth = 164, FieldHeight = 124, TextMargin = 6;

    public readonly record struct ChunkName(string current, string previous, string next)
    {
        public string GetStrings()
            => $"\n\n**Current Chunk:**\t{current}\n**Previous Chunk:**\t{previous}\n**Next Chunk:**\t\t{next}";
    }

    public static readonly Template Template = new("feedback", o => o.Add(new FeedbackButton()));

    private readonly TextField feedbackField = new(LongestText, lines: true);
    private SceneObject? feedbackMenu;
    private bool sending;

    private bool IsOpen => feedbackMenu is { Active: true };

    protected override void Started()
    {
        // Without the switch feedbackMenu stays null, so IsOpen is false and FrameStep has nothing
        // to close. The button that leads to OpenFeedbackMenu is made together with the menu, so a
        // press finds one.
        if (!FuturePlay.IsActive()) return;
        Object.Add(Ui.Button("ui.small", "icon.mail", Ui.HUD, PressFeedbackButton).At(Ui.FromTop(190, 52)));
        Object.Add(feedbackMenu = BuildMenu());
    }

    private SceneObject BuildMenu()
    {
        var text = new Label("", order: Ui.WINDOW + 2)
        {
            Pivot = new(0, 1),
            Wrap = FieldWidth - 2 * TextMargin,
            Masking = Masking.Inside,
        };
        // The label hangs by its top left corner at (6 - 82, 62 - 6) = (-76, 56), which is
        // TextMargin inside the field's edges.
        var field = Ui.Piece(108, 176, new Panel("ui.field", FieldWidth, FieldHeight, Ui.WINDOW + 1))
            .Add(new SceneObject("room").Add(new Mask(FieldWidth - TextMargin, FieldHeight - TextMargin)))
            .Add(new SceneObject("text").At(TextMargin - FieldWidth / 2, FieldHeight / 2 - TextMargin).Add(text))
            .Add(feedbackField);
        return DebugPage.Build("FEEDBACK", 220, Ui.WINDOW)
            .Add(field)
            .Add(Ui.Button("ui.small.slate", "icon.cross", Ui.WINDOW + 1, PressCloseButton).At(DebugPage.Corner(220)))
            .Add(Ui.Button("ui.go", "icon.mail", Ui.WINDOW + 1, SendMail).At(Ui.At(108, 266)));
    }

    protected override void FrameStep()
    {
        if (IsOpen && Scene.Pointer.Back) PressCloseButton();
    }

    public void PressFeedbackButton()
    {
        if (IngameCog.CanBePress()) OpenFeedbackMenu();
    }

    public void PressCloseButton() => CloseFeedbackMenu();

    private void OpenFeedbackMenu()
    {
        feedbackMenu!.Active = feedbackField.Active = true;
        Globals.ignoreRegularButtons = true;
        Clock.Hold(this);
    }

    private void CloseFeedbackMenu()
    {
        // Holding the clock is the mark of an open menu. Without this check a late close from Send
        // could clear an ignoreRegularButtons that something else has set.
        if (!Clock.IsHeldBy(this)) return;
        feedbackMenu!.Active = false;
        feedbackField.Text = "";
        Globals.ignoreRegularButtons = false;
        Clock.LetGo(this);
    }

    // ---- the mail

    public void SendMail()
    {
        if (sending) return;
        Scene.Log.Line("START MAIL");
        StartRoutine(Send());
    }

    /// <summary>A mail that can't be put together leaves the menu open, with the text in it.</summary>
    private IEnumerator<Wait> Send()
    {
        // Kept from before the first wait, so that the last line can tell whether the field still
        // holds what was sent.
        var text = feedbackField.Text;
        yield return Wait.Picture;
        if (Prepare(text) is not { } message) yield break;

        // Set only once there is a message, so a failed Prepare doesn't block the next try.
        sending = true;
        // Mail.Send logs its errors and completes all the same, so completion says nothing of
        // delivery.
        var sent = Mail.Send(message);
        while (!sent.IsCompleted) yield return Wait.Frame;
        sending = false;
        if (feedbackField.Text == text) CloseFeedbackMenu();        // else he has begun the next one meanwhile
    }

    private MailMessage? Prepare(string text)
    {
        try
        {
            // The picture is written inside the try, so a full disk or a forbidden folder ends in
            // a warning and null.
            var picture = SavePicture();
            var message = Mail.Prepare(Outside.Remote.GetString(MAIL_SUBJECT, "PLINDER [FEEDBACK]"), text + GetBody());
            message?.Attachments.Add(new Attachment(picture, "image/png"));
            return message;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Scene.Log.Warn("No mail is sent: " + e.Message);
            return null;
        }
    }

    private string SavePicture()
    {
        var now = Outside.Clock.GetLocalNow().ToString("yyyy-MM-dd_HH-mm-ss", CultureInfo.InvariantCulture);
        var file = OwnFolder.NewFile($"Plinder_FeedbackButton_{now}.png");
        ShareScreen.instance!.GrabScreen().Save(file);
        return file;
    }

    public static string GetBody() => GetCurrentChunkName().GetStrings()
        + $"\nLevel Day: {GetLevelDay()}"
        + $"\n------------------------------\nNext Checkpoint: {Level.instance!.GetNextCheckpoint()}";

    public static string GetLevelDay() => Globals.lastClickedDay.ToString("dd-MM-yyyy", CultureInfo.InvariantCulture);

    /// <summary>Among the chunks that are awake.</summary>
    public static ChunkName GetCurrentChunkName()
    {
        var awake = Level.instance!.chunks.FindAll(chunk => chunk.Object.Active);
        // The last awake chunk that lies below the player counts as his, which needs the list to
        // run upwards. With chunks at 0, 100 and 200 and the player at 150 it is index 1; when he
        // is below them all, -1 becomes 0.
        int current = awake.FindLastIndex(chunk => chunk.Position.Y < Player.instance!.Position.Y);
        return GetChunkNameByIndex(Math.Max(0, current), awake);
    }

    /// <summary>
    /// An index off either end gives a substitute text instead of an exception: index 0 has no
    /// previous chunk, and an empty list gives all three substitutes.
    /// </summary>
    public static ChunkName GetChunkNameByIndex(int currentIndex, IReadOnlyList<TileMap> chunks) => new(
        chunks.ElementAtOrDefault(currentIndex)?.Object.Name ?? Level.CHUNK_NOT_FOUND,
        chunks.ElementAtOrDefault(currentIndex - 1)?.Object.Name ?? "No Previous Chunk",
        chunks.ElementAtOrDefault(currentIndex + 1)?.Object.Name ?? "No Next Chunk");

    public static string EscapeURL(string url) => Uri.EscapeDataString(url);
}
