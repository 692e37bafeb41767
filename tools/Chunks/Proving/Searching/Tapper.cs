namespace Plinder.Chunks;

/// <summary>
/// Taps at random, but only on every sixth frame and no faster than a thumb: a way that needs one very frame is no way.
/// </summary>
/// <param name="firstTap">The frame at which the grid of taps begins.</param>
sealed class Tapper(Random chance, int firstTap)
{
    public const int Grid = 6;
    const int LeastGap = 12;

    int next;

    /// <summary>A new try begins: often with a tap at once.</summary>
    /// <param name="wait">Frames to let pass first.</param>
    public void Begin(Moment from, int wait = 0) => next = from.Frame + wait + (chance.Next(3) == 0 ? 0 : Gap() - LeastGap / 2);

    public bool Taps(Moment now)
    {
        int frame = now.Frame;
        if (frame < next || frame < firstTap || (frame - firstTap) % Grid != 0) return false;
        if (now.LastTap is { } last && frame - last.Frame < LeastGap) return false;
        next = frame + Gap();
        return true;
    }

    /// <summary>Mostly a second jump in the air, sometimes a run, seldom a wait.</summary>
    int Gap() => chance.Next(10) switch
    {
        < 6 => chance.Next(LeastGap - Grid + 1, 30),
        < 9 => chance.Next(30, 60),
        _ => chance.Next(60, 200),
    };
}
