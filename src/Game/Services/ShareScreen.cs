using System.Globalization;

namespace Plinder;

/// <summary>
/// Pictures of a climb to show around. There is no share sheet on a desktop: the picture goes to the game's own folder, and
/// a sign says where it lies, or that it could not be saved.
/// </summary>
public sealed class ShareScreen : Component
{
    private const float pixelsAUnit = 5, readable = 6;
    private const int signWidth = 176, lineLength = 30;

    public static ShareScreen? instance;

    public static readonly Template Template = new("share screen", o => o.Add(new ShareScreen()));

    private SceneObject? sign;

    protected override void Created() => instance = this;
    protected override void Destroyed() { if (instance == this) instance = null; }

    /// <summary>A blue button that shares; nobody offers one where a picture has nowhere to go.</summary>
    public static SceneObject Button(string plate, int order, Func<string> prefix)
    {
        SceneObject button = null!;
        button = Ui.Button(plate, "icon.share", order, () => instance?.ShareScreenshot(CreateDefaultShareMessage(prefix()), button));
        return button.Off();
    }

    public static bool IsPossible => Outside.Folder != null;

    public static string CreateDefaultShareMessage(string prefix)
        => $"{(prefix == "" ? "Just beat " : prefix)}{Globals.lastPlayedDay.ToString("d", CultureInfo.CurrentCulture)} in Halvern's #Plinder!";

    /// <summary>The button that was pressed is not in the picture.</summary>
    public void ShareScreenshot(string message, SceneObject? button = null)
    {
        Scene.Log.Line("Attempting screen share... " + message);
        if (Outside.Folder is not { } folder) return;
        var now = Outside.Clock.GetLocalNow().ToString("yyyy-MM-dd-HHmmss", CultureInfo.InvariantCulture);
        var file = Path.Combine(folder, $"Plinder_{now}.png");
        sign?.Destroy();
        if (button != null) button.Active = false;
        var picture = Screen.Paint(Scene, pixelsAUnit);
        if (button != null) button.Active = true;
        try { picture.Save(file); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Scene.Log.Warn($"{file}: {e.Message}");
            Tell(Texts.Get("share.failed"));
            return;
        }
        ScreenFlash.instance?.flashScreen();
        SoundManager.instance.playSound("camera_shutter", 0.8f);
        Tell(Broken(file));
    }

    private void Tell(string text)
    {
        var label = new Label(text, order: Ui.HUD + 12);
        float height = 11 * label.LineCount + 36;
        sign = new SceneObject("where").At(0, -MathF.Floor(Scene.Drawing.HalfHeight) + 40 + height / 2)
            .Add(new SceneObject("plate").Add(new Panel("ui.panel", signWidth, height, Ui.HUD + 11)))
            .Add(new SceneObject("camera").At(0, height / 2 - 12).Add(new SpriteRenderer("icon.camera", Ui.HUD + 12)))
            .Add(new SceneObject("path").At(0, -4).Add(label));
        Object.Add(sign);
        Scene.Tweens.After(sign, readable, sign.Destroy);
    }

    /// <summary>A path has no blanks to break at.</summary>
    private static string Broken(string path)
    {
        for (int i = 0, cut = 0, line = 0; i < path.Length; i++)
        {
            if (i - line >= lineLength && cut > line) path = path.Insert(line = cut, "\n");
            if (path[i] == Path.DirectorySeparatorChar) cut = i + 1;
        }
        return path;
    }
}
