using System.Diagnostics;

namespace Plinder.Bench;

/// <summary>
/// The two waits of a player. From the command to the program's first picture; and from the moment at which the tower is asked
/// for to its own, as he gets there: a fresh process, a tap in the intro, a tap on the title. Real time passes meanwhile, since
/// other threads use it.
/// </summary>
internal static class StartBench
{
    /// <summary>What the fresh process is asked for.</summary>
    public const string Fresh = "fresh-start";
    private const int Processes = 3, Later = 5;

    private static bool loaded;

    public static void Run()
    {
        Measure.Title("Start of the program in its window", "wait");
        var pictures = Enumerable.Range(0, Processes).Select(_ => FirstPicture()).ToArray();
        Measure.Line("to the first picture", pictures.Min() is { } wait ? Measure.Text(wait) : "no screen");

        Measure.Title("Start of a level, with its first picture", "wait", "processor");
        var firsts = new List<(double Wait, double Processor)>();
        var laters = new List<(double Wait, double Processor)>();
        for (int i = 0; i < Processes; i++)
        {
            string[] arguments = [typeof(StartBench).Assembly.Location, Fresh];
            using var process = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
            var starts = process.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries)
                .Select(line => line.Split(' '))
                .Select(words => (double.Parse(words[0]), double.Parse(words[1])))
                .ToArray();
            firsts.Add(starts[0]);
            laters.AddRange(starts[1..]);
        }
        Line("the first in a process", firsts);
        Line("later ones", laters);

        static void Line(string what, List<(double Wait, double Processor)> starts)
            => Measure.Line(
                what, Measure.Text(starts.Min(start => start.Wait)), Measure.Text(starts.Min(start => start.Processor)));
    }

    /// <summary>Milliseconds from the command to the first picture. None where the program finds no screen.</summary>
    private static double? FirstPicture()
    {
        string program = Path.Combine(
            AppContext.BaseDirectory.Replace(Path.Combine("bench", "bin"), Path.Combine("src", "Plinder", "bin")), "Plinder.dll");
        string[] arguments = [program, "--window", "--frames", "1", "--loud"];
        long start = Stopwatch.GetTimestamp();
        using var process = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardError = true })!;
        double? wait = null;
        while (process.StandardError.ReadLine() is { } line)
            if (line == "The first picture is shown") wait = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        return wait;
    }

    public static void RunFresh()
    {
        Outside.Prefs.SetInt(AdsManager.SESSION_NUMBER, 1);
        Outside.Prefs.SetInt(GDPR.prefsString, 1);
        Outside.Prefs.SetInt("sfx enabled", 0);
        Game.Load();
        var scene = new Scene { Drawing = { EachFrame = true }, Log = { Write = _ => { } } };
        scene.Loaded += () => loaded = true;
        Game.Start(scene);
        Frame(scene);
        Game.WarmUp();
        Play(scene, 0.5);
        Tap(scene);
        Play(scene, 2);
        Tap(scene);
        // The frame that loads the tower is the one after that in which it is asked for.
        while (scene.Name != LevelScene.Name) Frame(scene);
        for (int i = 0; i < Later; i++)
        {
            Play(scene, 1);
            Level.Restart();
            Frame(scene);
        }
    }

    private static void Tap(Scene scene)
    {
        scene.Pointer.Press(0.5f, 0.25f);
        scene.Pointer.Release();
    }

    private static void Play(Scene scene, double seconds)
    {
        for (int i = 0; i < seconds * 60; i++) Frame(scene);
    }

    /// <summary>One sixtieth of a second. Reports a frame in which the tower was built.</summary>
    private static void Frame(Scene scene)
    {
        var before = Level.instance;
        var processor = Environment.CpuUsage.TotalTime;
        long start = Stopwatch.GetTimestamp();
        scene.RunFrame();
        if (loaded) Garbage.ClearForNewScene();         // as the program does
        loaded = false;
        var passed = Stopwatch.GetElapsedTime(start);
        if (Level.instance != before && Level.instance != null)
            Console.WriteLine($"{passed.TotalMilliseconds} {(Environment.CpuUsage.TotalTime - processor).TotalMilliseconds}");
        if (passed.TotalSeconds < 1 / 60.0) Thread.Sleep(TimeSpan.FromSeconds(1 / 60.0) - passed);
    }
}
