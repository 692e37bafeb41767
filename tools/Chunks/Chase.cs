/*
 * WayUp takes the most promising runner from the queue, lets him wait or tap for a few frames, and
 * queues survivors through Add, which drops near-duplicates. False means that no way was found
 * within the limits, not that none exists.
 */
namespace Plinder.Chunks;

/// <summary>Looks for a way up while everything moves: a search that runs uphill first and keeps the clock in mind.</summary>
static class Chase
{
    const int Looks = 60000, LongestClimb = 3000;

    public static bool WayUp(World world, Runner start, double goal)
    {
        var seen = new HashSet<long>();
        var open = new PriorityQueue<(Runner Runner, int Step), double>();
        Add(start, 0);
        for (int look = 0; look < Looks && open.TryDequeue(out var from, out _); look++)
            foreach (bool tap in (ReadOnlySpan<bool>)[false, true])
            {
                if (tap && from.Runner.Jumps == 0) continue;
                var (runner, step) = from;
                bool alive = true;
                for (int n = 0; n < (tap ? 6 : 4) && alive; n++)
                {
                    alive = world.Step(ref runner, tap && n == 0) && !world.Hit(runner, ++step);
                    if (alive && runner.Y - 8 >= goal) return true;
                }
                if (alive && step < LongestClimb) Add(runner, step);
            }
        return false;

        void Add(in Runner r, int step)
        {
            // Steps count in slices of 15, so a spot may be tried again later, when things have
            // moved: 14 and 15 differ, 15 and 29 do not.
            long key = (long)(r.X / 4) | (long)(r.Y / 4) << 6 | (long)((r.VY + 460) / 120) << 16 | (long)(r.VX > 1 ? 2 : r.VX < -1 ? 0 : 1) << 20
                | (long)r.Jumps << 22 | (r.Run > 0 ? 1L : 0) << 24 | (long)(step / 15) << 25;
            // The lowest value leaves the queue first: 10 units of height make up for 20 steps.
            if (seen.Add(key)) open.Enqueue((r, step), step * 0.5 - r.Y);
        }
    }
}
