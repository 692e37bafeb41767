/*
 * Checks that a Snapshot brings the game back to an earlier moment. Hoarder changes state of many
 * kinds in each frame and sums it up in one string, so two runs from the same moment must end in
 * the same string. The other tests restore right after saving preferences, and search the game's
 * generic classes for static fields.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using Plinder.Chunks;

namespace Plinder.Tests;

public class SnapshotTests
{
    /// <summary>Keeps its state in all the ways that a game's class may think of.</summary>
    private sealed class Hoarder : Component
    {
        private readonly Random luck = new(5);
        private readonly HashSet<int> set = [];
        private readonly Queue<(int Number, List<int> Inner)> queue = [];
        private readonly SortedDictionary<int, float> sorted = [];
        private readonly int[,] grid = new int[3, 3];
        private readonly List<int>?[] pool = new List<int>[1000];
        private Func<int> counter = null!;
        private int walked;

        public string State { get; private set; } = "";

        protected override void Started()
        {
            int captured = 0;
            // The captured number lives in the closure and in no field of Hoarder, so a snapshot
            // must follow the delegate to find it.
            counter = () => captured++;
            StartRoutine(Walk(Enumerable.Range(0, 1000).ToList()));
        }

        private IEnumerator<Wait> Walk(IEnumerable<int> numbers)
        {
            foreach (int number in numbers)     // a struct in a box
            {
                walked = number;
                yield return Wait.Frame;
            }
        }

        protected override void FrameStep()
        {
            // Draws run from 0 to 49, so draw * 20 ends at 980, inside the pool of 1000, and draw
            // % 3 stays inside the grid.
            int draw = luck.Next(50);
            if (!set.Add(draw)) set.Remove(draw);
            queue.Enqueue((draw, []));
            queue.Peek().Inner.Add(draw);
            sorted[draw] = Chance.Value;
            grid[draw % 3, 1]++;
            (pool[draw * 20] ??= []).Add(draw);
            // Static state, which belongs to no object of the scene and must be restored all the
            // same.
            Level.checkpointNumber += draw;
            State = string.Join(' ', set.Sum(), queue.Count, queue.Peek().Inner.Count, sorted.Values.Sum(), grid[0, 1],
                pool.Sum(list => list?.Count), counter(), walked, Level.checkpointNumber);
        }
    }

    [Fact]
    public void After_a_restore_the_game_goes_on_as_it_did_the_first_time()
    {
        Chance.Source = new Random(1);
        var scene = new Scene { Log = { Strict = true } };
        var hoarder = new Hoarder();
        scene.Take(new SceneObject().Add(hoarder));
        string Play()
        {
            for (int i = 0; i < 20; i++) scene.RunFrame();
            return hoarder.State;
        }

        Play();
        // Taken after 20 frames, so that the routine and the collections are already in use. The
        // next snapshot follows after 40.
        var whole = new Snapshot(scene);
        var second = Play();
        var changes = whole.TakeAnother();
        var third = Play();

        whole.Restore();
        Assert.Equal(second, Play());
        // Goes back to frame 20 and from there forward to frame 40. The last restore comes to the
        // same frame from the other side, after a run to frame 60.
        whole.Restore();
        changes.Restore();
        Assert.Equal(third, Play());
        changes.Restore();
        Assert.Equal(third, Play());
    }

    /// <summary>A search saves as well, and a busy disk takes its time.</summary>
    [Fact]
    public void What_was_saved_before_a_restore_does_not_come_in_the_way_of_what_is_saved_after_it()
    {
        var folder = Directory.CreateTempSubdirectory();
        var file = Path.Combine(folder.FullName, "saved.json");
        Outside.Prefs = new Preferences(file);
        var start = new Snapshot(scene: null);
        // Each save is followed at once by a restore, so a write still on its way would carry a
        // value from 0 to 19. None may end up over the 20 saved below.
        for (int way = 0; way < 20; way++)
        {
            Outside.Prefs.SetInt("way", way);
            Outside.Prefs.Save();
            start.Restore();
        }
        Outside.Prefs.SetInt("way", 20);
        Assert.True(Outside.Prefs.SaveNow());
        // Read through new Preferences, so that the value comes from the file and not from memory.
        Assert.Equal(20, new Preferences(file).GetInt("way"));
        folder.Delete(recursive: true);
    }

    [Fact]
    public void No_generic_class_of_the_game_keeps_static_state_where_no_snapshot_finds_it()
    {
        // Each closed form of a generic class has static fields of its own, which the open class
        // does not list. Readonly fields count too, since what they refer to may change; constants
        // and types marked CompilerGenerated are let through.
        var hidden =
            from type in typeof(Game).Assembly.GetTypes()
            where type.ContainsGenericParameters && !type.IsDefined(typeof(CompilerGeneratedAttribute))
            from field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            where !field.IsLiteral
            select $"{type.Name}.{field.Name}";
        Assert.Empty(hidden);
    }
}
