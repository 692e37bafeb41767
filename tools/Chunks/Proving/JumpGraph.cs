using System.Collections.Concurrent;

namespace Plinder.Chunks;

/// <summary>
/// All that can happen in a world, as a graph. A node is a moment with both jumps in hand; from there he either waits or
/// taps, perhaps taps again in the air, and arrives at the next such moment. Nobody taps twice within 0.14 s.
/// </summary>
sealed partial class JumpGraph : IDisposable
{
    const int Up = -1, Dead = -2, Unknown = -3;             // where an edge can lead besides a node
    const int Rest = 7;                                     // steps that a finger needs between two taps
    const int LongestFlight = 300;

    /// <summary>Kick: the second tap was at a wall.</summary>
    struct Edge
    {
        public int To, Steps;
        public ulong Fruit;
        public bool Kick;
    }

    struct Node
    {
        public Runner Runner;
        public Edge Wait, Tap;
        public int FirstTwoTaps, TwoTaps;                   // [n]: the second tap comes n + Rest steps after the first
    }

    /// <summary>Thousands of labs a minute would drown in garbage: they hand their big lists on.</summary>
    sealed class Memory
    {
        public readonly Dictionary<long, int> Known = new(8192);
        public readonly Dictionary<long, Edge> SecondTaps = new(32768);
        public readonly Queue<int> Open = new();
        public readonly List<(Runner Runner, int Steps, ulong Fruit)> InFlight = [];
        public Node[] Nodes = new Node[8192];
        public Edge[] TwoTaps = new Edge[1 << 17];
    }

    static readonly ConcurrentBag<Memory> spare = [];

    readonly World world;
    readonly double goal;
    readonly bool stand;
    readonly (double X, double Y)[] fruit;
    readonly Memory memory = spare.TryTake(out var used) ? used : new Memory();
    int count, edges;

    public JumpGraph(World world, double goal, bool stand, (double X, double Y)[] fruit, IEnumerable<Runner> starts)
    {
        (this.world, this.goal, this.stand, this.fruit) = (world, goal, stand, fruit);
        foreach (var start in starts) Reach(start);
        Explore();
    }

    public void Dispose()
    {
        memory.Known.Clear();
        memory.SecondTaps.Clear();
        spare.Add(memory);
    }

    ReadOnlySpan<Edge> TwoTaps(int node) => memory.TwoTaps.AsSpan(memory.Nodes[node].FirstTwoTaps, memory.Nodes[node].TwoTaps);

    /// <summary>Alike enough to be one moment: 2 units apart at most, the same way to run, the same contacts.</summary>
    static long Key(in Runner r) =>
        (long)(r.X / 2) | (long)(r.Y / 1.5) << 7 | (long)((r.VY + 460) / 60) << 18 | (long)(r.VX > 1 ? 2 : r.VX < -1 ? 0 : 1) << 23
        | (r.Run > 0 ? 1L : 0) << 25 | (r.Face > 0 ? 1L : 0) << 26 | (long)r.Side << 27 | (r.Ground ? 1L : 0) << 30 | (long)(Math.Abs(r.VX) / 45) << 31 | Blocks(r) << 34;

    static long FlightKey(in Runner r) =>
        (long)(r.X / 1.2) | (long)(r.Y / 2) << 8 | (r.Run > 0 ? 1L : 0) << 20 | (r.AtLeft ? 1L : 0) << 21 | (r.AtRight ? 1L : 0) << 22
        | (r.Ground ? 1L : 0) << 23 | (long)r.Touch << 24 | (Math.Abs(r.VX) > 130 ? 1L : 0) << 27 | Blocks(r) << 28;

    static long Blocks(in Runner r) => (r.BlueTurn ? 1L : 0) | (r.Inside ? 2L : 0);

    bool Arrived(in Runner r) => r.Y - 8 >= goal - 0.1 && (!stand || r.Ground);

    ulong Picked(in Runner r)
    {
        ulong picked = 0;
        for (int i = 0; i < fruit.Length; i++)
            if (Math.Abs(r.X - fruit[i].X) < 13 && Math.Abs(r.Y - fruit[i].Y) < 13) picked |= 1UL << i;
        return picked;
    }

    public int Find(in Runner r) => memory.Known.GetValueOrDefault(Key(r), Unknown);

    int Reach(in Runner r)
    {
        if (Arrived(r)) return Up;
        long key = Key(r);
        if (memory.Known.TryGetValue(key, out int i)) return i;
        if (count == memory.Nodes.Length) Array.Resize(ref memory.Nodes, count * 2);
        memory.Known[key] = count;
        memory.Nodes[count] = new Node { Runner = r };
        memory.Open.Enqueue(count);
        return count++;
    }

    void Explore()
    {
        var moments = memory.InFlight;
        while (memory.Open.TryDequeue(out int i))
        {
            var runner = memory.Nodes[i].Runner;
            var wait = Wait(runner);
            moments.Clear();
            var tap = Fly(runner, moments);
            int first = edges;
            if (edges + moments.Count > memory.TwoTaps.Length) Array.Resize(ref memory.TwoTaps, edges * 2);
            foreach (var (then, steps, picked) in moments)
            {
                var edge = TapAgain(then);
                memory.TwoTaps[edges++] = new Edge { To = edge.To, Steps = edge.Steps + steps, Fruit = edge.Fruit | picked, Kick = then.AtLeft || then.AtRight };
            }
            ref var node = ref memory.Nodes[i];
            (node.Wait, node.Tap, node.FirstTwoTaps, node.TwoTaps) = (wait, tap, first, edges - first);
        }
    }

    Edge Wait(Runner r)
    {
        long key = Key(r);
        int steps = 0;
        ulong picked = 0;
        bool alive;
        do { alive = world.Step(ref r, false); steps++; picked |= Picked(r); }
        while (alive && !Arrived(r) && Key(r) == key && steps < 50);
        return new Edge { To = alive ? Reach(r) : Dead, Steps = steps, Fruit = picked };
    }

    /// <summary>Taps and flies until both jumps are back. Notes every moment in which a second tap would count.</summary>
    Edge Fly(Runner r, List<(Runner, int, ulong)>? moments)
    {
        bool alive = world.Step(ref r, true);
        int steps = 1;
        ulong picked = Picked(r);
        while (alive && r.Jumps < 2 && !Arrived(r) && steps < LongestFlight)
        {
            if (steps >= Rest && r.Jumps == 1) moments?.Add((r, steps, picked));
            alive = world.Step(ref r, false);
            steps++;
            picked |= Picked(r);
        }
        return new Edge { To = alive ? Reach(r) : Dead, Steps = steps, Fruit = picked };
    }

    Edge TapAgain(in Runner r)
    {
        long key = FlightKey(r);
        if (!memory.SecondTaps.TryGetValue(key, out var edge)) memory.SecondTaps[key] = edge = Fly(r, null);
        return edge;
    }

    // What the graph tells.

    /// <summary>All moves from a node; the first costs no tap, the second one, the others two.</summary>
    IEnumerable<(Edge Edge, int Taps)> Moves(int i)
    {
        var node = memory.Nodes[i];
        yield return (node.Wait, 0);
        yield return (node.Tap, 1);
        for (int n = 0; n < node.TwoTaps; n++) yield return (memory.TwoTaps[node.FirstTwoTaps + n], 2);
    }

    /// <summary>The least steps, or taps, that lead up; -1 when nothing does.</summary>
    public int Least(int start, bool taps)
    {
        if (start < 0) return -1;
        var best = new int[count];
        Array.Fill(best, int.MaxValue);
        var queue = new PriorityQueue<int, int>();
        best[start] = 0;
        queue.Enqueue(start, 0);
        int up = int.MaxValue;
        while (queue.TryDequeue(out int i, out int cost) && cost < up)
        {
            if (cost > best[i]) continue;
            foreach (var (edge, tapped) in Moves(i))
            {
                int then = cost + (taps ? tapped : edge.Steps);
                if (edge.To == Up) up = Math.Min(up, then);
                else if (edge.To >= 0 && then < best[edge.To]) { best[edge.To] = then; queue.Enqueue(edge.To, then); }
            }
        }
        return up == int.MaxValue ? -1 : up;
    }

    /// <summary>The highest place that he reaches, in units: where he gets stuck when there is no way up.</summary>
    public (double X, double Y) Highest()
    {
        var nodes = memory.Nodes;
        int best = 0;
        for (int i = 1; i < count; i++)
            if (nodes[i].Runner.Ground && nodes[i].Runner.Y > nodes[best].Runner.Y) best = i;
        return (nodes[best].Runner.X, nodes[best].Runner.Y);
    }

    /// <summary>The nodes from which something leads to one of these ends.</summary>
    bool[] Lead(int end, int otherEnd)
    {
        var back = new List<int>[count];
        for (int i = 0; i < count; i++) back[i] = [];
        var good = new bool[count];
        var queue = new Queue<int>();
        for (int i = 0; i < count; i++)
            foreach (var (edge, _) in Moves(i))
                if (edge.To >= 0) back[edge.To].Add(i);
                else if ((edge.To == end || edge.To == otherEnd) && !good[i]) { good[i] = true; queue.Enqueue(i); }
        while (queue.TryDequeue(out int i))
            foreach (int before in back[i])
                if (!good[before]) { good[before] = true; queue.Enqueue(before); }
        return good;
    }

    /// <summary>Where he can get in but never out, neither up nor dead: the end of his day.</summary>
    public (double X, double Y)? Trap()
    {
        int trap = Array.IndexOf(Lead(Up, Dead), false);
        return trap < 0 ? null : (memory.Nodes[trap].Runner.X, memory.Nodes[trap].Runner.Y);
    }

    /// <summary>The fruit that he can pick and still get up, a bit for each.</summary>
    public ulong Collectable()
    {
        var good = Lead(Up, Up);
        ulong picked = 0;
        for (int i = 0; i < count; i++)
            if (good[i])
                foreach (var (edge, _) in Moves(i))
                    if (edge.To == Up || (edge.To >= 0 && good[edge.To])) picked |= edge.Fruit;
        return picked;
    }

    /// <summary>Heights of the floors that give him a second or more before he must tap.</summary>
    public SortedSet<int> Rests()
    {
        var nodes = memory.Nodes;
        var found = new SortedSet<int>();
        for (int i = 0; i < count; i++)
        {
            var runner = nodes[i].Runner;
            int floor = (int)Math.Round(runner.Y - 8), steps = 0;
            if (!runner.Ground || found.Contains(floor)) continue;
            for (int j = i; j >= 0 && steps < 50 && nodes[j].Runner.Ground && Math.Abs(nodes[j].Runner.Y - runner.Y) < 2; j = nodes[j].Wait.To)
                steps += nodes[j].Wait.Steps;
            if (steps >= 50) found.Add(floor);
        }
        return found;
    }

    /// <summary>The greatest number of steps that every tap may be early or late and still lead up.</summary>
    public int Tolerance(int start, int most = 30, bool kicks = true)
    {
        if (start < 0) return 0;
        int low = 0, high = most;
        while (low < high)
        {
            int middle = (low + high + 1) / 2;
            if (Robust(middle, kicks)[start]) low = middle; else high = middle - 1;
        }
        return low;
    }

    /// <summary>
    /// The nodes from which a player gets up who hits each tap only within a window of so many steps. Without kicks he
    /// jumps from floors and again in the open air: all that a beginner knows.
    /// </summary>
    bool[] Robust(int window, bool kicks)
    {
        var nodes = memory.Nodes;
        var won = new bool[count];
        var tapWins = new bool[count];
        bool Wins(in Edge edge) => edge.To == Up || (edge.To >= 0 && won[edge.To]);

        bool TwoTapsWin(ReadOnlySpan<Edge> taps)
        {
            int row = 0;
            foreach (var edge in taps)
            {
                row = Wins(edge) && (kicks || !edge.Kick) ? row + 1 : 0;
                if (row >= window) return true;
            }
            return false;
        }

        bool TapIsSafe(int i)
        {
            int steps = 0;
            for (; i >= 0 && tapWins[i] && steps < window; i = nodes[i].Wait.To) steps += nodes[i].Wait.Steps;
            return steps >= window;
        }

        for (bool changed = true; changed;)
        {
            changed = false;
            for (int i = 0; i < count; i++)
                if (!tapWins[i] && (kicks || nodes[i].Runner.Ground) && (Wins(nodes[i].Tap) || TwoTapsWin(TwoTaps(i))))
                    tapWins[i] = changed = true;
            for (int i = count - 1; i >= 0; i--)
                if (!won[i] && (Wins(nodes[i].Wait) || TapIsSafe(i)))
                    won[i] = changed = true;
        }
        return won;
    }
}
