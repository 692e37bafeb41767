using Plinder.Chunks;

namespace Plinder.Bench;

/// <summary>Three hours of random play in one run of the game, day after day: what stays in memory must not grow.</summary>
internal static class MemoryBench
{
    private const int Minutes = 180, MinutesALine = 20, FramesAMinute = 3600;
    private const int Visits = 12;
    /// <summary>Days from one tower to the next: far enough to meet every theme.</summary>
    private const int Stride = 53;

    public static void Run()
    {
        Game.Load();
        Measure.Title("Random play, day after day", "alive", "whole process");
        var days = Enumerable.Range(0, 70).Select(i => Globals.FIRST_DAY.AddDays(i * Stride)).ToList();
        int towers = 0, nextLine = MinutesALine;
        foreach (var scene in RandomPlay.DayAfterDay(days, Visits))
        {
            towers++;
            int minutes = scene.Clock.Frames / FramesAMinute;
            if (minutes < nextLine) continue;
            nextLine += MinutesALine;
            Measure.Line($"after {minutes} minutes and {towers} towers",
                Megabytes(GC.GetTotalMemory(true)), Megabytes(Environment.WorkingSet));
            if (minutes >= Minutes) break;
        }
    }

    private static string Megabytes(long bytes) => $"{bytes / 1e6:0.0} MB";
}
