namespace Plinder.Engine;

/// <summary>All routines of a scene that are under way.</summary>
internal sealed class Routines(Scene scene)
{
    internal const double Hair = 1e-5;      // times are sums of sixtieths: let them reach their end
    private readonly List<Routine> running = [];

    public Routine Start(Component owner, IEnumerator<Wait> steps, bool restsWhileOff)
    {
        bool on = owner.Object.ActiveInTree;
        var routine = new Routine { Owner = owner, Steps = steps, RestsWhileOff = restsWhileOff, Done = !on && !restsWhileOff };
        if (routine.Done) return routine;
        running.Add(routine);       // first, so that its own first steps may end it
        if (on) Advance(routine);
        return routine;
    }

    public void Stop(Component owner)
    {
        foreach (var r in running)
            if (r.Owner == owner) r.Done = true;
    }

    /// <summary>Ends those whose object is off.</summary>
    public void StopSleepers()
    {
        foreach (var r in running)
            if (!r.RestsWhileOff && !r.Owner.Object.ActiveInTree) r.Done = true;
    }

    public void Run(bool afterPicture)
    {
        int count = running.Count;      // those started now run from the next frame on
        for (int i = 0; i < count; i++)
        {
            var r = running[i];
            if (r.Done || (r.Waits.What == Wait.Kind.Picture) != afterPicture) continue;
            if (!r.Owner.Exists()) r.Done = true;
            else if (r.RestsWhileOff && !r.Owner.Object.ActiveInTree) Rest(r);
            else Advance(r);
        }
        running.RemoveAll(static r => r.Done);
    }

    /// <summary>This frame does not count towards the end of its wait.</summary>
    private void Rest(Routine r)
    {
        if (scene.Clock.Runs) r.Until += 1 / 60.0;
    }

    private void Advance(Routine r)
    {
        try
        {
            if (!IsReady(r)) return;
            if (!r.Steps.MoveNext())
            {
                r.Done = true;
                return;
            }
            r.Waits = r.Steps.Current;
            r.Until = r.Waits.Time + scene.Clock.GameNow - Hair;
        }
        catch (Exception e)
        {
            r.Done = true;
            scene.Log.Fault(r.Owner, "routine", e);
        }
    }

    private bool IsReady(Routine r) => r.Waits.What switch
    {
        Wait.Kind.Seconds => scene.Clock.GameNow >= r.Until,
        Wait.Kind.Until => r.Waits.Test!(),
        _ => true,
    };
}
