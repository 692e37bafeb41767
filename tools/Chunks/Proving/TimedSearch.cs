namespace Plinder.Chunks;

/// <summary>Looks for a way up while everything moves: a search that runs uphill first and keeps the clock in mind.</summary>
static class TimedSearch
{
    const int Looks = 60000, LongestClimb = 3000;
    const int TapSteps = 6, WaitSteps = 4;                  // how long he sticks to what he chose

    /// <summary>The steps in which he taps, counted from the start; null when he finds no way.</summary>
    public static List<int>? WayUp(World world, Runner start, double goal, bool mustStand)
    {
        var moments = new List<(Runner Runner, int Step, int Before, bool Tapped)>();
        var seen = new HashSet<long>();
        var open = new PriorityQueue<int, double>();
        Add(start, 0, -1, false);
        for (int look = 0; look < Looks && open.TryDequeue(out int from, out _); look++)
            foreach (bool tap in (ReadOnlySpan<bool>)[false, true])
            {
                var (runner, step, _, _) = moments[from];
                if (tap && runner.Jumps == 0) continue;
                bool alive = true;
                for (int n = 0; n < (tap ? TapSteps : WaitSteps) && alive; n++)
                {
                    alive = world.Step(ref runner, tap && n == 0) && !world.Hit(runner, ++step);
                    if (alive && runner.Y - 8 >= goal && (!mustStand || runner.Ground)) return Taps(from, tap);
                }
                if (alive && step < LongestClimb) Add(runner, step, from, tap);
            }
        return null;

        void Add(in Runner r, int step, int before, bool tapped)
        {
            long key = (long)(r.X / 4) | (long)(r.Y / 4) << 6 | (long)((r.VY + 460) / 120) << 16 | (long)(r.VX > 1 ? 2 : r.VX < -1 ? 0 : 1) << 20
                | (long)r.Jumps << 22 | (r.Run > 0 ? 1L : 0) << 24 | (r.BlueTurn ? 1L : 0) << 25 | (long)(step / 15) << 26;
            if (!seen.Add(key)) return;
            open.Enqueue(moments.Count, step * 0.5 - r.Y);
            moments.Add((r, step, before, tapped));
        }

        List<int> Taps(int last, bool lastTapped)
        {
            var taps = new List<int>();
            if (lastTapped) taps.Add(moments[last].Step);
            for (int i = last; i >= 0; i = moments[i].Before)
                if (moments[i].Tapped) taps.Add(moments[moments[i].Before].Step);
            taps.Reverse();
            return taps;
        }
    }
}
