/*
 * Plays whole days of the game and reports the time of its frames, its garbage and its halts for
 * collection. For each day Record lets a climber find a way up and notes every press with the
 * number of its frame. Play then repeats these presses in a new scene, three times over. This
 * works only because Start resets the statics and seeds chance alike each time, so that a press in
 * the same frame meets the same game.
 */
using Plinder.Chunks;

namespace Plinder.Bench;

/// <summary>
/// Whole climbs. The climber's presses are noted first and played back then, so that his thoughts cost
/// nothing here.
/// </summary>
internal static class GameBench
{
    private const int Rounds = 3;

    /// <summary>The last is the King's, with his chase and his battle.</summary>
    private static readonly DateTime[] days = [new(2016, 5, 11), new(2019, 10, 31), new(2024, 12, 24), Globals.PLINDER_DATE];

    public static void Run()
    {
        Game.Load();
        foreach (var day in days)
        {
            var taps = Record(day);
            var rounds = Enumerable.Range(0, Rounds).Select(_ => Play(day, taps)).ToArray();
            // Rounds may differ in length, and the shortest bounds the index into all of them.
            int frames = rounds.Min(round => round.Frames.Count);
            // The same frame of each round: other programs can only add time.
            var quickest = Enumerable.Range(0, frames).Select(i => rounds.Min(round => round.Frames[i])).ToArray();

            Measure.Title($"The game on {day:yyyy-MM-dd}, {frames / 3600.0:0.0} minutes of a climb", "a frame", "the slowest");
            Measure.Line("frame with its picture", Measure.Text(quickest.Average()), Measure.Text(quickest.Max()));
            Measure.Line("garbage", $"{rounds.Min(round => round.Garbage) / frames} bytes");
            Measure.Line("halts to collect it, and the longest", $"{rounds.Min(round => round.Halts)}",
                Measure.Text(rounds.Min(round => round.Longest)));
        }
    }

    private static Scene Start(DateTime day)
    {
        Statics.Reset();                    // each round begins at the foot of the tower, and is the same game
        var scene = new Scene { Drawing = { EachFrame = true }, Log = { Write = _ => { } } };
        Chance.Source = new Random(1);
        Game.Start(scene, day: day);
        scene.RunFrame();
        return scene;
    }

    private static Queue<(int Frame, Vector2 Place)> Record(DateTime day)
    {
        var rig = new DayRig(Start(day));
        rig.Scene.Drawing.EachFrame = false;
        var climb = Climber.Find(rig);
        var taps = new Queue<(int Frame, Vector2 Place)>();
        // The press takes effect in the frame that runs next, hence the 1; Play compares with the
        // same sum before it runs a frame. Subscribing after Find keeps the presses of the search
        // out of the queue.
        rig.Pressed += place => taps.Enqueue((rig.Scene.Clock.Frames + 1, place));
        if (climb.Witness?.Replay(rig, allFruit: false) != true)
            throw new InvalidOperationException($"{day:yyyy-MM-dd}: {climb.Trouble}");
        rig.Scene.Unload();
        return taps;
    }

    private static (List<double> Frames, long Garbage, int Halts, double Longest) Play(
        DateTime day, Queue<(int Frame, Vector2 Place)> taps)
    {
        var scene = Start(day);
        Garbage.ClearForNewScene();         // as the program does after each scene load
        // Each round empties its queue, so it works on a copy and leaves the recorded one whole
        // for the next.
        taps = new(taps);
        // Room is made before the count of garbage begins, so the list adds nothing to it up to
        // 100,000 frames, about 28 minutes.
        var frames = new List<double>(100_000);
        long garbage = GC.GetAllocatedBytesForCurrentThread();
        int halts = GC.CollectionCount(0);
        double longest = 0;
        // Ends when the player beams or is gone, or 600 frames (ten seconds) after the last press:
        // with a last press at frame 5000, no later than frame 5600.
        for (int last = taps.Last().Frame + 600; scene.Clock.Frames < last && Player.instance is { beaming: false };)
        {
            if (taps.TryPeek(out var tap) && tap.Frame == scene.Clock.Frames + 1)
            {
                scene.Pointer.Press(taps.Dequeue().Place);
                scene.Pointer.Release();
            }
            var pause = GC.GetTotalPauseDuration();
            double start = ThreadClock.Now;
            scene.RunFrame();
            frames.Add(ThreadClock.Now - start);
            longest = Math.Max(longest, (GC.GetTotalPauseDuration() - pause).TotalMilliseconds);
        }
        // A player who is still not beaming shows that the replay has left the recorded course,
        // and its figures would describe some other game.
        if (Player.instance is { beaming: false })
            throw new InvalidOperationException($"{day:yyyy-MM-dd}: the same presses gave another game");
        var played = (frames, GC.GetAllocatedBytesForCurrentThread() - garbage, GC.CollectionCount(0) - halts, longest);
        scene.Unload();
        return played;
    }
}
