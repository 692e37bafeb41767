namespace Plinder.Chunks;

/// <summary>A player who plans well and taps badly. How he fares is how hard a piece is.</summary>
sealed partial class JumpGraph
{
    /// <summary>What became of one climb. Grace: steps that he may gape after his worst landing before something kills him.</summary>
    public struct Climb
    {
        public bool Up, Died;
        public int Steps, Taps, Misses, Grace;
        public double Lost;
        public List<(double X, double Y, bool Tap)>? Trace;
    }

    // He means to tap in the middle of 7 steps, 60 ms early to 60 ms late; one tap in twelve comes later still.
    static readonly float[] miss = [.. new float[] { 1, 2, 3, 4, 3, 2, 1 }.Select(p => p / 16 * 11 / 12), .. Enumerable.Repeat(1 / 60f, 5)];
    const int Aim = 3;
    const float Patience = 0.998f, Effort = 0.96f;         // what a step of waiting and a tap leave of a climb's worth

    static readonly float[] patience = [.. Enumerable.Range(0, 700).Select(n => (float)Math.Pow(Patience, n))];

    bool[] tapNow = [];
    int[] secondTap = [];                                   // when he means to tap again, -1: not at all

    /// <summary>Where a move leads and what it leaves of that place's worth. Up and death are places behind the nodes, worth 1 and 0.</summary>
    readonly record struct Outcome(int Place, float Later);

    Outcome Lead(in Edge edge) =>
        new(edge.To == Up ? count : edge.To == Dead ? count + 1 : edge.To, patience[Math.Min(edge.Steps, patience.Length - 1)]);

    /// <summary>Works out for every moment whether to wait or to tap, knowing how badly he taps.</summary>
    public void Learn()
    {
        tapNow = new bool[count];
        secondTap = new int[count];
        var nodes = memory.Nodes;
        var worth = new float[count + 2];
        worth[count] = 1;
        var tapWorth = new float[count];
        var waits = new Outcome[count];
        var taps = new Outcome[count];
        for (int i = 0; i < count; i++) (waits[i], taps[i]) = (Lead(nodes[i].Wait), Lead(nodes[i].Tap));
        var twoTaps = new Outcome[edges];
        for (int i = 0; i < edges; i++) twoTaps[i] = Lead(memory.TwoTaps[i]);

        var second = new float[LongestFlight];
        for (int round = 0; round < 150; round++)
        {
            float change = 0;
            for (int i = 0; i < count; i++)
                (tapWorth[i], secondTap[i]) = BestTap(worth, worth[taps[i].Place] * taps[i].Later, twoTaps.AsSpan(nodes[i].FirstTwoTaps, nodes[i].TwoTaps), second);
            for (int i = count - 1; i >= 0; i--)            // who waits comes to a later node: one round carries a worth down the whole wait
            {
                float wait = worth[waits[i].Place] * waits[i].Later, tap = 0, later = 1;
                for (int e = 0, at = i; e < miss.Length && at < count; e++, at = waits[at].Place)
                {
                    tap += miss[e] * later * tapWorth[at];
                    later *= waits[at].Later;
                }
                float now = Math.Max(wait, tap);
                change = Math.Max(change, Math.Abs(now - worth[i]));
                worth[i] = now;
                tapNow[i] = tap >= wait && tap > 0;
            }
            if (change < 1e-3f) break;
        }
    }

    static (float Worth, int SecondTap) BestTap(float[] worth, float single, ReadOnlySpan<Outcome> twoTaps, float[] second)
    {
        float best = single;
        int at = -1;
        for (int n = 0; n < twoTaps.Length; n++) second[n] = worth[twoTaps[n].Place] * twoTaps[n].Later;
        for (int n = 0; n < twoTaps.Length; n++)
        {
            if (second[n] * Effort <= best) continue;
            float expected = 0;
            if (n >= Aim && n - Aim + miss.Length <= twoTaps.Length)
                for (int e = 0; e < miss.Length; e++) expected += miss[e] * second[n - Aim + e];
            else
                for (int e = 0, k = n - Aim; e < miss.Length; e++, k++) expected += miss[e] * (k < 0 ? second[0] : k >= twoTaps.Length ? single : second[k]);
            if (expected * Effort > best) { best = expected * Effort; at = n; }
        }
        return (best * Effort, at);
    }

    static int Draw(Random chance)
    {
        double p = chance.NextDouble();
        for (int e = 0; e < miss.Length; e++)
            if ((p -= miss[e]) < 0) return e;
        return Aim;
    }

    public Climb Play(Runner r, Random chance, int limit, bool trace = false)
    {
        var climb = new Climb { Trace = trace ? [] : null, Grace = 50 };
        double stood = r.Y;
        int at = -1, tapIn = -1, secondIn = -1, sinceTap = 99;
        bool wasGround = true;
        while (climb.Steps < limit)
        {
            bool tap = false;
            int node = r.Jumps == 2 ? Find(r) : Unknown;
            if (node >= 0) at = node;
            if (secondIn > 0)
            {
                if (--secondIn == 0) { tap = r.Jumps == 1; secondIn = -1; }
                if (r.Jumps == 2) secondIn = -1;
            }
            else if (tapIn < 0 && node >= 0 && tapNow[node]) tapIn = Draw(chance);
            if (tapIn >= 0 && !tap && tapIn-- == 0)
            {
                tapIn = -1;
                tap = true;
                if (at >= 0 && secondTap[at] >= 0 && r.Jumps == 2) secondIn = Math.Max(Rest, secondTap[at] + Rest + Draw(chance) - Aim);
            }
            if (tap && sinceTap < Rest) { tap = false; tapIn = 0; }   // the finger is not up again
            sinceTap = tap ? 0 : sinceTap + 1;
            if (tap && r.Jumps > 0) climb.Taps++;
            climb.Trace?.Add((r.X, r.Y, tap && r.Jumps > 0));

            if (!world.Step(ref r, tap)) { climb.Died = true; return climb; }
            climb.Steps++;
            if (Arrived(r)) { climb.Up = true; return climb; }
            if (r.Ground && !wasGround && !r.Jumped)
            {
                if (r.Y < stood - 24) { climb.Misses++; climb.Lost += (stood - r.Y) / 16; }
                stood = r.Y;
                var idle = r;
                int steps = 0;
                while (steps < climb.Grace && world.Step(ref idle, false)) steps++;
                climb.Grace = steps;
            }
            wasGround = r.Ground;
        }
        return climb;
    }
}
