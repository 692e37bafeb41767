using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Plinder.Desktop;

/// <summary>The window and its loop: look at the input, run what is due, draw.</summary>
internal sealed class Window(Scene scene, Switches switches, Taps? taps) : IDisposable
{
    /// <summary>Milliseconds between two looks at the input while the game rests.</summary>
    private const int Nap = 50;
    /// <summary>Seconds between two pictures while another window has the focus: it may uncover ours.</summary>
    private const double StillInterval = 0.3;
    private const int MainScreen = 0, UnknownScreenHeight = 1080;

    /// <summary>What fills the window where no picture is: the palette's midnight, needed before the palette is read.</summary>
    public static readonly Color Night = new(0x2b, 0x25, 0x53);

    private volatile bool closed;               // signals come on other threads
    private bool minimised, focused = true;
    private double nextStill;
    private GpuPainter? painter;
    private Speaker? speaker;
    /// <summary>
    /// Held until the process ends, and not disposed of: that could wait for <see cref="EndBySignal"/>, which never returns.
    /// </summary>
    private PosixSignalRegistration[] signals = [];

    private static double Now => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    /// <summary>Opens while the content still loads.</summary>
    public unsafe void Open()
    {
        // A player who logs off, closes the terminal or stops the game there loses nothing either.
        PosixSignal[] ends = [PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP];
        signals = Array.ConvertAll(ends, end => PosixSignalRegistration.Create(end, EndBySignal));
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Hear);
        // Else the library itself waits while the window is minimised, and nobody hears that the player went away and came back.
        Raylib.SetConfigFlags(
            ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.HiddenWindow | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(360, 640, "Plinder");
        Raylib.SetExitKey(KeyboardKey.Null);
        int high = Raylib.GetMonitorHeight(MainScreen), wide = Raylib.GetMonitorWidth(MainScreen);
        // Title bar and task bar want their part of the screen. An upright one may be too narrow for a picture of its height.
        int parts = (high > 0 ? Math.Min(high / 16, wide / 9) : UnknownScreenHeight / 16) * 9 / 10;
        var (width, height) = switches.Size ?? (parts * 9, parts * 16);
        Raylib.SetWindowSize(width, height);
        Raylib.SetWindowMinSize(216, 384);
        var corner = Raylib.GetMonitorPosition(MainScreen);
        if (high > 0)
            Raylib.SetWindowPosition((int)corner.X + (wide - width) / 2, (int)corner.Y + Math.Max(0, (high - height) / 2));
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
    }

    private void EndBySignal(PosixSignalContext signal)
    {
        closed = signal.Cancel = true;
        // Once it has its answer, Windows ends the process. It waits some seconds for it.
        if (OperatingSystem.IsWindows() && signal.Signal != PosixSignal.SIGINT) Thread.Sleep(Timeout.Infinite);
    }

    /// <summary>
    /// Shows the night until the content is there. The pictures come first: the card takes them while the rest is read.
    /// False when the player has closed the window meanwhile.
    /// </summary>
    public bool WaitFor(Task loading)
    {
        ShowNightUntil(Task.Run(() => SpriteSheets.Shared));
        if (closed) return false;
        SetIcon();
        painter = new GpuPainter(SpriteSheets.Shared);
        if (!loading.IsCompleted) ShowNightUntil(loading);
        return !closed;
    }

    private void ShowNightUntil(Task loading)
    {
        do
        {
            Raylib.BeginDrawing();
            Raylib.ClearBackground(Night);
            EndPicture();
        }
        while (!closed && Task.WaitAny([loading], Nap) < 0);
    }

    /// <summary>Hands the picture to the screen, and looks at the input as <see cref="Look"/> does.</summary>
    private void EndPicture()
    {
        Raylib.EndDrawing();
        HearWishToClose();
    }

    /// <summary>The library knows of a wish to close only until it looks again.</summary>
    private void Look()
    {
        Raylib.PollInputEvents();
        HearWishToClose();
    }

    /// <summary>It writes only what it hears: written back as it was, it would undo a signal that has come meanwhile.</summary>
    private void HearWishToClose()
    {
        if (Raylib.WindowShouldClose()) closed = true;
    }

    private static unsafe void SetIcon()
    {
        var sheets = SpriteSheets.Shared;
        var icon = new Picture(64, 64);
        icon.Paint([Quad.Of(sheets["hero.idle"].Frames[0])], sheets.Atlas, sheets.Palette, 4);
        fixed (Rgba* pixels = icon.Pixels)
            Raylib.SetWindowIcon(new Image
            {
                Data = pixels,
                Width = 64,
                Height = 64,
                Mipmaps = 1,
                Format = PixelFormat.UncompressedR8G8B8A8,
            });
    }

    /// <summary>Where something is missing the library says so, goes on and crashes: this is the last moment to leave.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void Hear(int level, sbyte* text, sbyte* arguments)
    {
        string line = Logging.GetLogMessage((nint)text, (nint)arguments);
        if (Missing.In(line) is { } missing)
        {
            Terminal.Tell(missing);
            Environment.Exit(1);
        }
        Scene.Current.Log.Line(line);
    }

    public void Run(Saving saving)
    {
        speaker = new Speaker(scene.Mixer);
        var input = new InputReader(scene.Pointer, scene.Keys);
        var pace = NewPace();
        int frame = 0;
        double nextPicture = 0;
        bool loaded = false, shown = false;
        Outside.Quit = () => closed = true;
        scene.Drawing.EachFrame = true;
        scene.Loaded += () => loaded = true;

        while (!closed && !(frame >= switches.Frames))
        {
            input.Take();
            while (Now < pace.Due)
            {
                Thread.Sleep(1);
                Look();
                input.Take();
            }
            TakeDroppedFiles();
            FollowFocus();
            if (switches.Frames == null) saving.Step(Now);
            // Without focus time stands still; but there must be a picture, and counted frames belong to a script.
            if (!focused && frame > 0 && switches.Frames == null)
            {
                Rest();
                continue;
            }

            int frames = pace.Begin(Now);
            if (switches.Frames != null) frames = 1;        // who counts frames wants to see each
            for (int i = 0; i < frames; i++)
            {
                frame++;
                taps?.Play(frame, scene.Pointer);
                scene.RunFrame();
                speaker.Step();
            }
            if (loaded && shown)            // nobody has waited for the program's first picture to see it later
            {
                loaded = false;
                Garbage.ClearForNewScene();
            }

            if (Now < nextPicture)
            {
                Look();
                pace.Shown(Now);
                continue;
            }
            nextPicture = Now + scene.Drawing.LeastInterval;

            Raylib.BeginDrawing();
            painter!.Draw(scene.Drawing.Between(switches.Frames == null ? pace.Part : 1), scene.Drawing.Shape);
            if (switches.PictureOf(frame) is { } file) Save(file);
            pace.Finish(Now);
            EndPicture();
            pace.Shown(Now);
            if (shown) continue;
            shown = true;
            scene.Log.Line("The first picture is shown");       // bench waits for this line
            Game.WarmUp();
        }
        // The last save may have to ask something.
        Raylib.SetWindowState(ConfigFlags.HiddenWindow);
        speaker.Silent = true;
        scene.Unload();
    }

    /// <summary>After the last save: a sound device whose server has ended may take its time.</summary>
    public void Dispose()
    {
        painter?.Dispose();
        Raylib.CloseWindow();
        speaker?.Dispose();
    }

    /// <summary>They are dropped while another window has the focus. Only a tester's level listens.</summary>
    private void TakeDroppedFiles()
    {
        if (Raylib.IsFileDropped() && Raylib.GetDroppedFiles() is var files)
            scene.Find<DropChunkFile>()?.OnFiles(files, Raylib.GetMousePosition());
    }

    /// <summary>Tells the game when the player goes away and when he is back.</summary>
    private void FollowFocus()
    {
        if (Raylib.IsWindowMinimized() != minimised)
        {
            minimised = !minimised;
            scene.GoAway(minimised);
        }
        if ((Raylib.IsWindowFocused() && !minimised) != focused)
        {
            focused = !focused;
            speaker!.Silent = !focused;
            if (focused) TimeZoneInfo.ClearCachedData();        // he may have travelled meanwhile
            scene.ChangeFocus(focused);
        }
    }

    /// <summary>One nap without focus, and now and then the last picture again.</summary>
    private void Rest()
    {
        Thread.Sleep(Nap);
        if (minimised || Now < nextStill) Look();
        else
        {
            Raylib.BeginDrawing();
            painter!.Draw(scene.Drawing.Between(1), scene.Drawing.Shape);
            EndPicture();
            nextStill = Now + StillInterval;
        }
    }

    private static unsafe void Save(string file)
    {
        var screen = Raylib.LoadImageFromScreen();
        var picture = new Picture(screen.Width, screen.Height);
        new Span<Rgba>(screen.Data, picture.Pixels.Length).CopyTo(picture.Pixels);
        Raylib.UnloadImage(screen);
        picture.Save(file);
    }

    private static Pace NewPace() => new(Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor()), Now);
}
