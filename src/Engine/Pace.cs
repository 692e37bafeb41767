namespace Plinder.Engine;

/// <summary>
/// Decides when the next picture is begun and how many of the game's 60 frames a second lie between two pictures. Near
/// 60 Hz it is exactly one, else a frame would double now and then; elsewhere whatever is due, and the picture is blended.
/// </summary>
public sealed class Pace(double refreshRate, double now)
{
    private const double Frame = 1 / 60.0;
    private readonly double refresh = 1 / (refreshRate is > 20 and < 1000 ? refreshRate : 60);
    private double interval = 1 / (refreshRate is > 20 and < 1000 ? refreshRate : 60);
    private double last = now, begun = now, work, margin = 0.003, owed;
    private bool steady = Math.Abs(refreshRate - 60) < 3 || refreshRate is <= 20 or >= 1000;
    private int early;

    /// <summary>Until then whoever waits can look for clicks.</summary>
    public double Due => early < 20 ? last + refresh - work - margin : begun + refresh;

    /// <summary>How far the picture stands between the last two frames; at 1 it shows the last.</summary>
    public float Part { get; private set; } = 1;

    /// <summary>A picture is begun. Returns how many frames to run first.</summary>
    public int Begin(double now)
    {
        begun = early < 20 ? now : Math.Max(begun + refresh, now - refresh);
        if (steady)
        {
            Part = 1;
            return 1;
        }
        owed = Math.Min(owed + interval / Frame, 5);
        int frames = (int)owed;
        owed -= frames;
        Part = (float)owed;
        return frames;
    }

    /// <summary>The picture is ready and about to be handed over.</summary>
    public void Finish(double now) => work = Math.Max(now - begun, work * 0.98);

    /// <summary>The screen has taken it.</summary>
    public void Shown(double now)
    {
        double passed = now - last;
        last = now;
        if (passed > 1.5 * refresh) margin = Math.Min(margin + 0.001, refresh / 2);     // begun too late for its refresh
        else margin = Math.Max(0.003, margin - 0.00001);
        if (early < 20) early = passed < 0.95 * refresh ? early + 1 : 0;                // nobody makes us wait: go by the clock
        if (passed < 0.25) interval += (passed - interval) * 0.05;                      // else the window was being moved
        double off = Math.Abs(interval / Frame - 1);
        steady = steady ? off < 0.15 : off < 0.03;
    }
}
