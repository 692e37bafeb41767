namespace Plinder.Chunks;

/// <summary>A moment of one climb, and all that a <see cref="Timeline"/> needs to come back to it.</summary>
/// <param name="LastTap">The taps that led here.</param>
/// <param name="Base">The newest snapshot on the way.</param>
/// <param name="Dwell">For how many frames he has been in his cell.</param>
readonly record struct Moment(int Frame, Moment.Tap? LastTap, Moment.Saved Base, int Dwell)
{
    /// <summary>Climbs that begin alike share the taps of their beginning.</summary>
    public sealed class Tap(int frame, Tap? before)
    {
        public int Frame => frame;
        public Tap? Before => before;
    }

    /// <summary>A snapshot. Once it is let go, the one before it has to serve.</summary>
    public sealed class Saved(Snapshot state, int frame, Saved? before)
    {
        public Snapshot? State { get; set; } = state;
        public int Frame => frame;
        public Saved? Before => before;
        /// <summary>When it was last restored, in frames that the timeline had played.</summary>
        public long Used { get; set; }
    }

    /// <summary>The frames of the taps from one frame on, the earliest first.</summary>
    public List<int> TapsSince(int frame)
    {
        var frames = new List<int>();
        for (var tap = LastTap; tap != null && tap.Frame >= frame; tap = tap.Before) frames.Add(tap.Frame);
        frames.Reverse();
        return frames;
    }
}
