/*
 * Measures the time and the garbage of a frame in which many enemies act together. Run finds, for
 * each enemy, the daily piece whose text holds the most of them, and takes these pieces in batches
 * of ten. For each batch Start builds a scene, wakes everything in it and lets it settle; Run then
 * times that scene, prints one line and unloads it. The level is reached through the static
 * Level.instance, so a batch has to end before the next one begins.
 */
using Plinder.Chunks;

namespace Plinder.Bench;

/// <summary>Ten pieces awake at once, each the fullest of its enemy: more than any day has near the player.</summary>
internal static class CrowdBench
{
    private const int Pieces = 10, Settling = 300;

    public static void Run()
    {
        Game.Load();
        Measure.Title($"{Pieces} pieces awake and full of enemies", "a frame", "garbage");
        var fullest = ChunkCatalogue.All
            .Where(plan => plan is { Role: ChunkRole.Daily, Enemies.Length: 1 })
            .GroupBy(plan => plan.Enemies[0], plan => (plan.Path, Text: ChunkLibrary.Text(plan.Path)!))
            .Select(files => files.MaxBy(file => file.Text.AsSpan().Count("<enemy")));
        // 23 enemies would give batches of 10, 10 and 3: the last one may be smaller than the
        // title says.
        foreach (var pieces in fullest.Chunk(Pieces))
        {
            var scene = Start(pieces);
            string frame = Measure.Text(Measure.Time(scene.RunFrame, callsARound: 600));
            string garbage = $"{Measure.Garbage(scene.RunFrame, calls: 3000):0} bytes";
            int enemies = Level.instance!.chunks.Sum(chunk => chunk.enemiesInThisChunk.Count);
            Measure.Line($"{enemies} enemies, from {Path.GetFileName(pieces[0].Path)} on", frame, garbage);
            scene.Unload();
        }
    }

    private static Scene Start((string Path, string Text)[] pieces)
    {
        Statics.Reset();
        var scene = new Scene { Drawing = { EachFrame = true }, Log = { Write = _ => { } } };
        const string Start = "Levels/chunk0";
        scene.Loaded += () =>
        {
            EnemyInstancer.instance!.preselectedEnemies = [.. EnemyCell.Keys];
            Level.instance!.givenChunks = [(Start, ChunkLibrary.Text(Start)!), .. pieces];
        };
        Game.Start(scene, day: new DateTime(2021, 3, 7));
        scene.RunFrame();
        // The level would put the far ones to sleep. Its other work is to drive the clockwork.
        Level.instance!.On = false;
        scene.Take(new SceneObject("clockwork").Add(new ClockworkTimeTest()));
        foreach (var chunk in Level.instance.chunks)
            foreach (var item in chunk.enemiesInThisChunk.Prepend(chunk.Object)) item.Active = true;
        // At 60 frames a second this is five seconds of play, kept out of the figures.
        for (int frame = 0; frame < Settling; frame++) scene.RunFrame();
        return scene;
    }
}
