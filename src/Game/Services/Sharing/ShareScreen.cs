using System.Globalization;

namespace Plinder;

/// <summary>
/// The second camera, which takes pictures of a climb to show around: the tower around the player, no HUD, and a frame with
/// the game's name. There is no share sheet on a desktop: picture and message go to a folder among the player's pictures, and
/// a sign says where they lie, or that they could not be saved.
/// </summary>
public sealed class ShareScreen : Component
{
    private const float pixelsAUnit = 5, readable = 6;
    private const int signWidth = 176, lineLength = 30, signOrder = Ui.WINDOW + 20;

    /// <summary>The frame: its edge, and the band with the name.</summary>
    private const float rim = 5, band = 30;
    /// <summary>Its rest, above the band: so much of the view's lower end it may hide.</summary>
    public const float hem = 8;

    /// <summary>
    /// The picture's middle lies so far above the player: cup and percentage stand over him, and below him hangs the ribbon of
    /// a record. On a selfie nothing does, and he has the middle of what the frame leaves free.
    /// </summary>
    private const float headroom = 46, selfieHeadroom = (rim - band - hem) / 2;

    /// <summary>Who takes his selfie at a wall comes so much nearer to its middle. The tower still fills most of it.</summary>
    private const float mostAside = Camera.Width / 4;

    /// <summary>In a room beside the climb the picture goes only as far as the room's end and the shaft's wall.</summary>
    private const float toEndOfRoom = 10, toShaft = 26;

    /// <summary>A camera sees a place, so what only this one shall see stands far from the tower.</summary>
    private static readonly Vector2 studio = new(-1112, 0);

    public static ShareScreen? instance;

    public static readonly Template Template = new("share screen", o => o.Add(new ShareScreen()));

    public Vector2 targetRatio = new(4, 5);

    /// <summary>Drawn over the picture, and those parts of it that a picture can do without.</summary>
    public readonly SceneObject compositionOverlay = new("share frame");
    public readonly List<SceneObject> optionalOverlays = [];

    /// <summary>What <see cref="RenderLast"/> saw.</summary>
    public Exposure? preview;
    private SceneObject? sign;

    public static bool IsPossible => Outside.Folder != null;
    private static bool IsSelfie => AndroidBackButton.showingPauseOverlay;

    /// <summary>Half the height of the picture, which is as wide as the view.</summary>
    public float GetTargetSize() => Camera.Width * targetRatio.Y / targetRatio.X / 2;

    private Vector2 Size => new(Camera.Width, 2 * GetTargetSize());

    protected override void Created() => instance = this;
    protected override void Started() => BuildFrame();

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }

    /// <summary>The white of an egg all round; on its lower edge the game's name and the day.</summary>
    private void BuildFrame()
    {
        var white = SpriteSheets.Shared.Palette['7'];
        var (right, top) = (MathF.Ceiling(Size.X / 2), MathF.Ceiling(Size.Y / 2));
        var written = Globals.lastPlayedDay.ToString(Texts.Get("share.date"), CultureInfo.InvariantCulture);
        var date = new Label(written, order: 1) { Pivot = new(1, 0.5f) };
        optionalOverlays.Add(new SceneObject("date").At(right - 10, band / 2 - top).Add(date));
        Scene.Take(compositionOverlay.At(studio)
            .Add(new SceneObject("top").At(0, top).Add(new Plate(2 * right, 2 * rim, white)))
            .Add(new SceneObject("left").At(-right, 0).Add(new Plate(2 * rim, 2 * top, white)))
            .Add(new SceneObject("right").At(right, 0).Add(new Plate(2 * rim, 2 * top, white)))
            .Add(new SceneObject("band").At(0, -top).Add(new Plate(2 * right, 2 * band, white)))
            .Add(new SceneObject("hem").At(-112, band + hem - top).Add(new SpriteRenderer("share.hem") { Tiles = new(14, 1) }))
            .Add(new SceneObject("name").At(9 - right, band / 2 - top)
                .Add(new Label("Plinder", Face.Title, Ink.Yolk, 1) { Pivot = new(0, 0.5f) }))
            .Add(optionalOverlays[0]));
    }

    public void EnableOverlay(bool enabled) => compositionOverlay.Active = enabled;

    public void EnableButton() => Get<Button>()?.On = true;

    // ---- taking pictures

    /// <summary>Takes the picture that the selfie's window shows.</summary>
    public void RenderLast() => preview = Expose();

    /// <summary>The picture in full size.</summary>
    public Picture GrabScreen() => Screen.Paint(Scene, Expose(), pixelsAUnit);

    private Exposure Expose()
    {
        var main = Scene.Drawing.MainCamera!;
        var place = main.Position;
        var toPlayer = (Player.instance?.Position ?? place) - place;
        // Above and below the view the tower sleeps; nobody sees that behind the band.
        float play = MathF.Max(0, main.HalfHeight - GetTargetSize());
        float up = Math.Clamp(toPlayer.Y + (IsSelfie ? selfieHeadroom : headroom), -play - band, play);
        var (left, right) = GameCamera.instance is not { isOnOtherScreen: true } ? (mostAside, mostAside)
            : place.X < 0 ? (toEndOfRoom, toShaft) : (toShaft, toEndOfRoom);
        float aside = IsSelfie ? Math.Clamp(toPlayer.X, -left, right) : 0;

        main.Position = place + new Vector2(aside, 0);      // it brings the sky along
        var tower = Scene.Drawing.Expose(Area.Around(main.Position + new Vector2(0, up), Size), main.Ground, IsPartOfTower);
        main.Position = place;
        var frame = Scene.Drawing.Expose(Area.Around(studio, Size), null, who => who.Object.Root == compositionOverlay);
        return tower with { Quads = [.. tower.Quads, .. frame.Quads] };
    }

    private static bool IsPartOfTower(Renderer who) => who.Order < Ui.HUD && who.Object.GetInParents<ShareTag>() == null;

    // ---- handing them over

    public void ShareScreenshot(string message = "")
    {
        Scene.Log.Line("Attempting screen share...");
        if (Outside.Folder is not { } folder) return;
        var now = Outside.Clock.GetLocalNow().ToString("yyyy-MM-dd-HHmmss", CultureInfo.InvariantCulture);
        if (Outside.Pictures is { } pictures) folder = Path.Combine(pictures, "Plinder");
        var file = Path.Combine(folder, $"Plinder_{now}.png");
        sign?.Destroy();
        try
        {
            if (Outside.Pictures != null) Directory.CreateDirectory(folder);
            GrabScreen().Save(file);
            if (message != "") File.WriteAllLines(Path.ChangeExtension(file, "txt"), [message]);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Scene.Log.Warn($"{file}: {e.Message}");
            Tell(Texts.Get("share.failed"));
            return;
        }
        SoundManager.instance.playSound("camera_shutter", 0.8f);
        Tell(Outside.Pictures != null ? Texts.Get("share.place") : Broken(file));
    }

    private void Tell(string text)
    {
        var label = new Label(text, order: signOrder + 1);
        float height = label.Size.Y + 36;
        // Over the selfie's window it keeps clear of the buttons below, elsewhere of the cup.
        float fromMiddle = MathF.Floor(Scene.Drawing.HalfHeight) - height / 2;
        sign = new SceneObject("where").At(0, IsSelfie ? fromMiddle - 8 : -fromMiddle - 2)
            .Add(new SceneObject("plate").Add(new Panel("ui.panel", signWidth, height, signOrder)))
            .Add(new SceneObject("camera").At(0, height / 2 - 12).Add(new SpriteRenderer("icon.camera", signOrder + 1)))
            .Add(new SceneObject("path").At(0, -4).Add(label));
        Object.Add(sign);
        Scene.Tweens.After(sign, readable, sign.Destroy);
    }

    /// <summary>Takes the sign away before its time.</summary>
    public void HideSign() => sign?.Destroy();

    /// <summary>
    /// A path has no blanks to break at. Of one that the game's letters can't write, only the file's name is told.
    /// </summary>
    private static string Broken(string path)
    {
        if (!new Label(path).HasAllLetters) return Path.GetFileName(path);
        for (int i = 0, cut = 0, line = 0; i < path.Length; i++)
        {
            if (i - line >= lineLength && cut > line) path = path.Insert(line = cut, "\n");
            if (path[i] == Path.DirectorySeparatorChar) cut = i + 1;
        }
        return path;
    }
}
