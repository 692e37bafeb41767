using System.Globalization;

namespace Plinder;

/// <summary>
/// An offer to share a picture: at a cup, at the trophy, or as the camera in the HUD. This half is what it says with it.
/// </summary>
public sealed partial class ShareScreenButton : Component
{
    private static readonly string[] taglines =
    [
        "OMG - can't believe how hard some of these levels are!",
        "Check out today's level!",
        "BEST. GAME. EVER.",
        "This is the best platformer I've EVER played!",
        "If you see a flying phone you can blame it on this game!",
        "A new level every day!",
        "This game will ruin your life!",
        "This is so much fun!",
        "Got something important to do today? Don't play this game.",
    ];

    /// <summary>The cup that was won: "bronze" or "silver".</summary>
    public string shareMessage = "";

    /// <summary>
    /// A blue button that shares. It is off until its owner offers it, which he does only where pictures can be saved.
    /// </summary>
    public static SceneObject Make(string plate, int order, Action<ShareScreenButton> pressed)
    {
        var button = new ShareScreenButton();
        return Ui.Button(plate, "icon.share", order, () => pressed(button)).Add(button).Add(new ShareTag()).Off();
    }

    public void SetShareMessage(string message) => shareMessage = message;

    public static string CreateDefaultShareMessage(string prefix = "")
        => (prefix == "" ? "Just beat " : prefix)
            + Globals.lastPlayedDay.ToString("d", CultureInfo.CurrentCulture)
            + " in Halvern's #Plinder!";

    public void Share() => Send(CreateDefaultShareMessage());
    public void Share(bool enableOverlay) => Send("", overlay: enableOverlay);
    public void ShareWithMessage() => Send(CreateDefaultShareMessage($"Just got a {shareMessage} cup on "));

    /// <summary>An invitation to the game, whatever the day.</summary>
    public void ShareWithoutOptionals()
    {
        var store = Outside.Remote.GetString(BrowserManager.STORE_ADDRESS, "");
        Send($"Download #Plinder: {store} {taglines[Chance.Range(0, taglines.Length)]}", optionals: false);
    }

    /// <summary>Shares the next frame, without a message.</summary>
    public static IEnumerator<Wait> DelayedShot()
    {
        yield return Wait.Frame;
        ShareScreen.instance?.ShareScreenshot();
    }

    public static void EnableOptionals(bool enabled)
    {
        foreach (var overlay in ShareScreen.instance?.optionalOverlays ?? []) overlay.Active = enabled;
    }

    private static void Send(string message, bool overlay = true, bool optionals = true)
    {
        ShareScreen.instance?.EnableOverlay(overlay);
        EnableOptionals(optionals);
        ShareScreen.instance?.ShareScreenshot(message);
    }
}
