using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Plinder.Desktop;

/// <summary>The window and its loop: look at the input, run what is due, draw.</summary>
internal sealed class Window(Scene scene, Switches switches, Taps? taps)
{
    /// <summary>Milliseconds between two looks at the input while the game rests.</summary>
    private const int Nap = 50;
    /// <summary>Seconds between two pictures while another window has the focus: it may uncover ours.</summary>
    private const double StillInterval = 0.3;
    private const int UnknownScreenHeight = 1080;

    /// <summary>What fills the window where no picture is: the palette's midnight, needed before the palette is read.</summary>
    public static readonly Color Night = new(0x2b, 0x25, 0x53);

    private bool closed, minimised, focused = true;
    private double nextStill;

    private static double Now => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    /// <summary>Opens while the content still loads.</summary>
    public unsafe void Open()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Hear);
        // Else the library itself waits while the window is minimised, and nobody hears that the player went away and came back.
        Raylib.SetConfigFlags(
            ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.HiddenWindow | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(360, 640, "Plinder");
        Raylib.SetExitKey(KeyboardKey.Null);
        int screen = Raylib.GetCurrentMonitor();
        int high = Raylib.GetMonitorHeight(screen), wide = Raylib.GetMonitorWidth(screen);
        // Title bar and task bar want their part of the screen.
        int parts = (high > 0 ? high : UnknownScreenHeight) * 9 / 10 / 16;
        var (width, height) = switches.Size ?? (parts * 9, parts * 16);
        Raylib.SetWindowSize(width, height);
        Raylib.SetWindowMinSize(216, 384);
        if (high > 0) Raylib.SetWindowPosition((wide - width) / 2, Math.Max(0, (high - height) / 2));
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
    }

    /// <summary>
    /// Shows the night until the content is there. The pictures come first: the card takes them while the rest is read.
    /// </summary>
    public GpuPainter WaitFor(Task loading)
    {
        ShowNightUntil(Task.Run(() => SpriteSheets.Shared));
        SetIcon();
        try { return new GpuPainter(SpriteSheets.Shared); }
        finally
        {
            // Also when the card refuses: progress is then saved, and nobody may still be changing it.
            if (!loading.IsCompleted) ShowNightUntil(loading);
        }
    }

    private void ShowNightUntil(Task loading)
    {
        do
        {
            Raylib.BeginDrawing();
            Raylib.ClearBackground(Night);
            Raylib.EndDrawing();
            closed |= Raylib.WindowShouldClose();       // the library forgets it with the next picture
        }
        while (Task.WaitAny([loading], Nap) < 0);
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

    /// <summary>Without a screen the library warns, goes on and crashes. So the warning is the last moment to leave.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void Hear(int level, sbyte* text, sbyte* arguments)
    {
        string line = Logging.GetLogMessage((nint)text, (nint)arguments);
        if (line.StartsWith("GLFW: Failed to init", StringComparison.Ordinal))
        {
            Console.Error.WriteLine("Plinder needs a screen, and finds none.");
            Environment.Exit(1);
        }
        Scene.Current.Log.Line(line);
    }

    public void Run(GpuPainter painter)
    {
        using var speaker = new Speaker(scene.Mixer);
        var input = new InputReader(scene.Pointer, scene.Keys);
        var pace = NewPace();
        int frame = 0;
        double nextPicture = 0;
        bool loaded = false, shown = false;
        Outside.Quit = () => closed = true;
        // Who logs off or stops it in the terminal loses nothing either.
        using var term = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
        void Close(PosixSignalContext signal) => closed = signal.Cancel = true;
        scene.Drawing.EachFrame = true;
        scene.Loaded += () => loaded = true;

        while (!closed && !Raylib.WindowShouldClose() && !(frame >= switches.Frames))
        {
            var picture = GpuPainter.Place(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
            input.Take(picture);
            while (Now < pace.Due)
            {
                Thread.Sleep(1);
                Raylib.PollInputEvents();
                input.Take(picture);
            }

            // Files are dropped while another window has the focus. Only a tester's level listens.
            if (Raylib.IsFileDropped() && Raylib.GetDroppedFiles() is var files)
                scene.Find<DropChunkFile>()?.OnFiles(files, Raylib.GetMousePosition());

            FollowFocus(speaker);
            // Without focus time stands still; but there must be a picture, and counted frames belong to a script.
            if (!focused && frame > 0 && switches.Frames == null)
            {
                Rest(painter, picture);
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
            if (loaded)
            {
                loaded = false;
                Garbage.ClearForNewScene();
            }

            if (Now < nextPicture)
            {
                Raylib.PollInputEvents();
                pace.Shown(Now);
                continue;
            }
            nextPicture = Now + scene.Drawing.LeastInterval;

            Raylib.BeginDrawing();
            painter.Draw(scene.Drawing.Between(switches.Frames == null ? pace.Part : 1), picture, scene.Drawing.Shape);
            if (switches.PictureOf(frame) is { } file) Save(file);
            pace.Finish(Now);
            Raylib.EndDrawing();
            pace.Shown(Now);
            if (!shown) Game.WarmUp();
            shown = true;
        }
        scene.Unload();
    }

    /// <summary>Tells the game when the player goes away and when he is back.</summary>
    private void FollowFocus(Speaker speaker)
    {
        if (Raylib.IsWindowMinimized() != minimised)
        {
            minimised = !minimised;
            scene.GoAway(minimised);
        }
        if ((Raylib.IsWindowFocused() && !minimised) != focused)
        {
            focused = !focused;
            speaker.Silent = !focused;
            scene.ChangeFocus(focused);
        }
    }

    /// <summary>One nap without focus, and now and then the last picture again.</summary>
    private void Rest(GpuPainter painter, Rectangle picture)
    {
        Thread.Sleep(Nap);
        if (minimised || Now < nextStill) Raylib.PollInputEvents();
        else
        {
            Raylib.BeginDrawing();
            painter.Draw(scene.Drawing.Between(1), picture, scene.Drawing.Shape);
            Raylib.EndDrawing();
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
