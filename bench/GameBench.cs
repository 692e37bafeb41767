using System.Diagnostics;
using Plinder.Chunks;

namespace Plinder.Bench;

/// <summary>
/// Whole climbs. The climber's presses are noted first and played back then, so that his thoughts cost
/// nothing here.
/// </summary>
internal static class GameBench
{
    private const int Rounds = 3;

    public static void Run()
    {
        Game.Load();
        foreach (var day in new[] { new DateTime(2016, 5, 11), new DateTime(2019, 10, 31), new DateTime(2024, 12, 24) })
        {
            var taps = Record(day);
            var rounds = Enumerable.Range(0, Rounds).Select(_ => Play(day, taps)).ToArray();
            int frames = rounds.Min(round => round.Frames.Count);
            // The same frame of each round: other programs can only add time.
            var quickest = Enumerable.Range(0, frames).Select(i => rounds.Min(round => round.Frames[i])).ToArray();

            Measure.Title($"The game on {day:yyyy-MM-dd}, {frames / 3600.0:0.0} minutes of a climb", "a frame", "the slowest");
            Measure.Line("frame with its picture", Measure.Text(quickest.Average()), Measure.Text(quickest.Max()));
            Measure.Line("garbage", $"{rounds.Min(round => round.Garbage) / frames} bytes");
            Measure.Line("halts to collect it, and the longest", $"{rounds.Min(round => round.Halts)}", Measure.Text(rounds.Min(round => round.Longest)));
        }
    }

    private static Scene Start(DateTime day)
    {
        var scene = new Scene { Drawing = { EachFrame = true }, Log = { Write = _ => { } } };
        Outside.Prefs = new Preferences();
        Chance.Source = new Random(1);
        Game.Start(scene, day: day);
        Game.DeleteLevelData(day);          // each round begins at the foot of the tower
        scene.RunFrame();
        return scene;
    }

    private static Queue<(int Frame, bool Press)> Record(DateTime day)
    {
        var scene = Start(day);
        var climber = new Climber(scene);
        for (int i = 0; i < 30 * 60 * 60 && !climber.Done; i++)
        {
            climber.Think();
            scene.RunFrame();
        }
        climber.Leave();
        scene.Unload();
        return new(climber.Taps.Select(tap => tap.Split(' ')).Select(words => (int.Parse(words[0]), words[1] == "press")));
    }

    private static (List<double> Frames, long Garbage, int Halts, double Longest) Play(DateTime day, Queue<(int Frame, bool Press)> taps)
    {
        var scene = Start(day);
        GC.Collect();
        GC.Collect();       // as the program does after each scene load
        taps = new(taps);
        var frames = new List<double>(100_000);
        long garbage = GC.GetAllocatedBytesForCurrentThread();
        int halts = GC.CollectionCount(0);
        double longest = 0;
        for (int last = taps.Last().Frame + 600; scene.Clock.Frames < last && Player.instance is { beaming: false };)
        {
            while (taps.TryPeek(out var tap) && tap.Frame == scene.Clock.Frames + 1)
                if (taps.Dequeue().Press) scene.Pointer.Press(0.5f, 0.3f);
                else scene.Pointer.Release();
            var pause = GC.GetTotalPauseDuration();
            long start = Stopwatch.GetTimestamp();
            scene.RunFrame();
            frames.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            longest = Math.Max(longest, (GC.GetTotalPauseDuration() - pause).TotalMilliseconds);
        }
        var played = (frames, GC.GetAllocatedBytesForCurrentThread() - garbage, GC.CollectionCount(0) - halts, longest);
        scene.Unload();
        return played;
    }
}
