namespace Plinder.Engine;

/// <summary>
/// A timed sequence, stepped once a frame. It dies when its object is switched off, unless it was told to rest then.
/// </summary>
public sealed class Routine
{
    internal Component Owner = null!;
    internal IEnumerator<Wait> Steps = null!;
    internal Wait Waits;
    internal double Until;
    internal bool RestsWhileOff;
    public bool Done { get; internal set; }
}
