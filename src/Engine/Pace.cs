namespace Plinder.Engine;

/// <summary>
/// Decides when the next picture is begun and how many of the game's 60 frames a second lie between two pictures. Near
/// 60 Hz it is exactly one, else a frame would double now and then; elsewhere whatever is due, and the picture is blended.
/// </summary>
public sealed class Pace
{
    private const double Frame = 1 / 60.0;
    /// <summary>Further off the beat than this a picture is late; by less, the screen may only have told of it late.</summary>
    private const double Late = Frame * 0.3;
    /// <summary>Seconds over which smaller differences are spread.</summary>
    private const double Settling = 0.15;
    /// <summary>Longer than this no picture takes: the window was being moved.</summary>
    private const double Interruption = 0.25;
    /// <summary>The frames that one picture may bring, and how many of them nobody feels as a rush.</summary>
    private const double Most = 5, Unfelt = 2.6;

    private readonly double refresh;
    private double last, begun, work, margin = 0.003;
    private double beat, passed, drift;         // seconds: from picture to picture, for the next one, for those after it
    private double owed, rushed;                // frames: still to run, and to be given back
    private bool steady;
    private int early, ran = 1;

    public Pace(double refreshRate, double now)
    {
        bool known = refreshRate is > 20 and < 1000;
        refresh = beat = passed = 1 / (known ? refreshRate : 60);
        steady = !known || Math.Abs(refreshRate - 60) < 3;
        last = begun = now;
    }

    /// <summary>Until then whoever waits can look for clicks.</summary>
    public double Due => early < 20 ? last + refresh - work - margin : begun + refresh;

    /// <summary>How far the picture stands between the last two frames; at 1 it shows the last.</summary>
    public float Part { get; private set; } = 1;

    /// <summary>A picture is begun. Returns how many frames to run first.</summary>
    public int Begin(double now)
    {
        begun = early < 20 ? now : Math.Max(begun + refresh, now - refresh);
        // After a single slow picture the game goes on almost where it was. It keeps up with those that stay slow, and
        // what they brought at once is given back little by little: nobody is to shoot forward when they end.
        double due = Math.Min(passed / Frame, Math.Min(ran + 2, Most)), back = Math.Min(rushed, due / 16);
        rushed = Math.Max(rushed - back, due > Unfelt ? due - 2 : 0);
        owed += due - back;
        ran = steady ? Math.Max(1, (int)Math.Round(owed)) : Math.Max(0, (int)Math.Ceiling(owed - 0.001));
        owed -= ran;
        Part = steady ? 1 : (float)Math.Clamp(1 + owed, 0, 1);
        if (steady) owed = Math.Max(-1, owed * (owed > 0 ? 0.8 : 0.98));        // so a refresh near 60 Hz never doubles a frame
        return ran;
    }

    /// <summary>The picture is ready and about to be handed over.</summary>
    public void Finish(double now) => work = Math.Max(now - begun, work * 0.98);

    /// <summary>The screen has taken it.</summary>
    public void Shown(double now)
    {
        double took = now - last;
        last = now;
        if (took > 1.5 * refresh) margin = Math.Min(margin + 0.001, refresh / 2);       // begun too late for its refresh
        else margin = Math.Max(0.003, margin - 0.00001);
        if (early < 20) early = took < 0.95 * refresh ? early + 1 : 0;                  // nobody makes us wait: go by the clock
        if (took >= Interruption) return;

        bool late = Math.Abs(took - beat) > Late;
        double share = late ? 1 : beat / Settling;
        drift += took - beat;
        passed = beat + drift * share;
        drift -= drift * share;
        beat += (took - beat) * share;
        if (!late) steady = Math.Abs(beat / Frame - 1) < (steady ? 0.08 : rushed > 0 ? 0 : 0.03);
    }
}
