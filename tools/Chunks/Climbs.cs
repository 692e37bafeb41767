/*
 * Sets up a scene with preferences of its own for each day, lets a Climber think before each frame
 * until he is done or the time is up, and prints how it went. Run and Record both go through
 * Climb; only Record also has the presses written to a file.
 */
using System.Diagnostics;
using System.Globalization;

namespace Plinder.Chunks;

/// <summary>Whole days from the start to the cup, and all that went wrong on the way.</summary>
static class Climbs
{
    /// <summary>
    /// At 60 frames a second these are 40 minutes and 10 seconds.
    /// </summary>
    const int LongestDay = 40 * 60 * 60, Celebration = 10 * 60;     // frames

    public static int Run(string[] days)
    {
        int bad = 0;
        foreach (var day in days)
            if (!Climb(DateTime.ParseExact(day, "yyyy-MM-dd", CultureInfo.InvariantCulture))) bad++;
        return bad;
    }

    /// <summary>For the program: <c>--day 2021-03-07 --taps FILE</c> shows the climb in its window.</summary>
    public static int Record(string day, string file)
    {
        return Climb(DateTime.ParseExact(day, "yyyy-MM-dd", CultureInfo.InvariantCulture), file) ? 0 : 1;
    }

    static bool Climb(DateTime day, string? taps = null)
    {
        var watch = Stopwatch.StartNew();
        var lines = new List<string>();
        var scene = new Scene { Log = { Write = lines.Add } };
        // Outside.Prefs is shared by the whole program, so a new one keeps out what an earlier day
        // has saved there.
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
        // Read before the celebration, whose frames count neither for this nor for the time,
        // though what they log still makes the day bad.
        bool up = climber.Done;
        for (int i = 0; i < Celebration; i++) scene.RunFrame();
        scene.Unload();

        Console.WriteLine($"{day:yyyy-MM-dd} {Level.currentTheme}: {(up ? "up" : "not up")} after {frames / 60} s, {climber.Deaths.Count} deaths; took {watch.Elapsed.TotalSeconds:F0} s");
        foreach (var place in climber.Deaths) Console.WriteLine($"    died in {place}");
        foreach (var place in climber.Stuck) Console.WriteLine($"  ! stuck in {place}");
        foreach (var line in lines) Console.WriteLine($"  ! {line}");
        // Deaths alone don't make a day bad; a place where he got stuck or a single logged line
        // does.
        return up && climber.Stuck.Count + lines.Count == 0;
    }
}
