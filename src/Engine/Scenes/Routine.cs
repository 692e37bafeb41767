namespace Plinder.Engine;

/// <summary>What a routine waits for. <c>yield return Wait.Seconds(1)</c>; <c>yield return Wait.Frame</c>.</summary>
public readonly struct Wait
{
    internal enum Kind : byte { Frame, Seconds, RealSeconds, Until, Step, Picture }
    internal readonly Kind What;
    internal readonly float Time;
    internal readonly Func<bool>? Test;

    private Wait(Kind kind, float time = 0, Func<bool>? test = null) => (What, Time, Test) = (kind, time, test);

    public static Wait Frame => new(Kind.Frame);
    /// <summary>Until after the next physics step.</summary>
    public static Wait PhysicsStep => new(Kind.Step);
    /// <summary>Until the frame's picture has been described: what is written now shows in the next one.</summary>
    public static Wait Picture => new(Kind.Picture);
    public static Wait Seconds(float gameTime) => new(Kind.Seconds, gameTime);
    public static Wait RealSeconds(float realTime) => new(Kind.RealSeconds, realTime);
    public static Wait Until(Func<bool> test) => new(Kind.Until, 0, test);
    public static Wait For(Routine other) => new(Kind.Until, 0, () => other.Done);
}

/// <summary>A timed sequence, stepped once a frame. It dies when its object is switched off, unless it was told to rest then.</summary>
public sealed class Routine
{
    internal Component Owner = null!;
    internal IEnumerator<Wait> Steps = null!;
    internal Wait Waits;
    internal double Until;
    internal int UntilStep;
    internal bool RestsWhileOff;
    public bool Done { get; internal set; }
    public void Stop() => Done = true;
}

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
        if (scene.Clock.Runs || r.Waits.What == Wait.Kind.RealSeconds) r.Until += 1 / 60.0;
    }

    private void Advance(Routine r)
    {
        try
        {
            if (!IsReady(r)) return;
            if (!r.Steps.MoveNext()) { r.Done = true; return; }
            r.Waits = r.Steps.Current;
            r.Until = r.Waits.Time + (r.Waits.What == Wait.Kind.RealSeconds ? scene.Clock.RealNow : scene.Clock.GameNow) - Hair;
            r.UntilStep = scene.Clock.Steps + 1;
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
        Wait.Kind.RealSeconds => scene.Clock.RealNow >= r.Until,
        Wait.Kind.Step => scene.Clock.Steps >= r.UntilStep,
        Wait.Kind.Until => r.Waits.Test!(),
        _ => true,
    };
}
