using System.Diagnostics;
using System.Globalization;

namespace Plinder.Chunks;

/// <summary>Whole days from the start to the cup, and all that went wrong on the way.</summary>
static class Climbs
{
    const int LongestDay = 40 * 60 * 60, Celebration = 10 * 60;     // frames

    public static int Run(string[] days) => days.Count(day => !Climb(day));

    /// <summary>For the program: <c>--day 2021-03-07 --taps FILE</c> shows the climb in its window.</summary>
    public static int Record(string day, string file) => Climb(day, file) ? 0 : 1;

    static bool Climb(string date, string? taps = null)
    {
        var day = DateTime.ParseExact(date, "yyyy-MM-dd", CultureInfo.InvariantCulture);
        var watch = Stopwatch.StartNew();
        var lines = new List<string>();
        var scene = new Scene { Log = { Write = lines.Add } };
        Outside.Prefs = new Preferences();
        Outside.Prefs.SetInt("sfx enabled", 0);
        Outside.Prefs.SetInt("music enabled", 0);
        if (taps == null) PremiumCheckpoint.Activate();     // as the title does, which the program's --day leaves out
        Game.Start(scene, LevelScene.Name, day);
        scene.RunFrame();
        var climber = new Climber(scene);
        int frames = 0;
        for (; !climber.Done && frames < LongestDay; frames++)
        {
            climber.Think();
            scene.RunFrame();
        }
        climber.Leave();
        if (taps != null) File.WriteAllLines(taps, climber.Taps);
        bool up = climber.Done;
        for (int i = 0; i < Celebration; i++) scene.RunFrame();
        scene.Unload();

        Console.WriteLine($"{date} {Level.currentTheme}: {(up ? "up" : "not up")} after {frames / 60} s, {climber.Deaths.Count} deaths; took {watch.Elapsed.TotalSeconds:F0} s");
        foreach (var place in climber.Deaths) Console.WriteLine($"    died in {place}");
        foreach (var place in climber.Stuck) Console.WriteLine($"  ! stuck in {place}");
        foreach (var line in lines) Console.WriteLine($"  ! {line}");
        return up && climber.Stuck.Count + lines.Count == 0;
    }
}
