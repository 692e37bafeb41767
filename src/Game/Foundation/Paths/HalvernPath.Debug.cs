/*
 * Writes the path's corners, segments and clock to the log; it only reads state, so a call neither
 * moves the rider nor begins a new round.
 */
namespace Plinder;

/// <summary>A path as lines of the log.</summary>
public sealed partial class HalvernPath
{
    private const string LogRule = "############";

    public void debugPoints()
    {
        Outside.Log.Line(LogRule);
        foreach (var point in points) Outside.Log.Line($"[{point}]");
    }

    public void debugSegments()
    {
        Outside.Log.Line(LogRule);
        foreach (var segment in segments)
        {
            Outside.Log.Line($"a[{segment.a}]");
            Outside.Log.Line($"b[{segment.b}]");
        }
    }

    public void DebugParams()
    {
        Outside.Log.Line("+++++++++DEBUG PARAMS");
        // A distance, not a time: 2 seconds past startTime at speed 35 show 70.
        Outside.Log.Line($"t: {getCurrentTime()}");
        Outside.Log.Line($"startTime: {startTime}");
        Outside.Log.Line($"pathTimer: {pathTimer}");
        Outside.Log.Line($"speed: {speed}");
    }
}
