using System.Diagnostics;

namespace Plinder.Desktop;

/// <summary>
/// Keeps the click that gives the window its focus from being a press. Systems tell of the two in either order and a moment
/// apart, so clicks count only once the focus has been there for that moment.
/// </summary>
internal sealed class FocusGuard
{
    private static readonly TimeSpan Moment = TimeSpan.FromSeconds(0.15);
    private long? focusedSince;
    private bool settled;

    /// <summary>After each look at the devices: whether the clicks that it brought count.</summary>
    public bool LetsClicksIn(bool focused)
    {
        // A look brings all that happened since the one before, and a slow picture may lie between the two.
        bool wasSettled = settled;
        focusedSince = focused ? focusedSince ?? Stopwatch.GetTimestamp() : null;
        settled = focusedSince is { } since && Stopwatch.GetElapsedTime(since) > Moment;
        return wasSettled && settled;
    }
}
