/*
 * Once a frame, Run moves the calls whose time has come from waiting to due, then sorts and runs
 * them. A call added meanwhile lands in waiting, so even with zero seconds it fires in the next
 * frame at the earliest.
 */
namespace Plinder.Engine;

/// <summary>Delayed calls of a method on game time; those of equal time fire in the order they were made.</summary>
internal sealed class Calls(Scene scene)
{
    private readonly record struct Call(double At, long Number, Component Owner, Action Action);
    private readonly List<Call> waiting = [];
    private readonly List<Call> due = [];
    private long number;

    /// <summary>
    /// Hair absorbs rounding in the summed sixtieths, which could otherwise cost a 0.5 second call
    /// a 31st frame.
    /// </summary>
    public void Add(Component owner, float seconds, Action action)
        => waiting.Add(new Call(scene.Clock.GameNow + seconds - Routines.Hair, number++, owner, action));

    public void Cancel(Component owner, Action? action)
    {
        waiting.RemoveAll(c => c.Owner == owner && (action == null || c.Action == action));
        // Run may be walking this list by index, so entries are blanked, not removed; it skips a
        // null Action.
        for (int i = 0; i < due.Count; i++)
            if (due[i].Owner == owner && (action == null || due[i].Action == action)) due[i] = default;
    }

    public void Run()
    {
        if (!scene.Clock.Runs || waiting.Count == 0) return;
        double now = scene.Clock.GameNow;
        int kept = 0;
        for (int i = 0; i < waiting.Count; i++)
            if (waiting[i].At <= now) due.Add(waiting[i]);
            else waiting[kept++] = waiting[i];
        if (due.Count == 0) return;
        waiting.RemoveRange(kept, waiting.Count - kept);
        due.Sort(static (a, b) => a.At != b.At ? a.At.CompareTo(b.At) : a.Number.CompareTo(b.Number));
        for (int i = 0; i < due.Count; i++)
        {
            var call = due[i];
            if (call.Action == null || !call.Owner.Exists()) continue;
            // One that throws is logged, and the rest still run.
            try { call.Action(); }
            catch (Exception e) { scene.Log.Fault(call.Owner, "delayed call", e); }
        }
        due.Clear();
    }
}
