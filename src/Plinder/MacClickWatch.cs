/*
 * Reads the system's counter of left presses afresh at each look and keeps none itself. InStep
 * stays false, so InputReader passes over presses made while the cursor is off the window.
 */
using System.Runtime.InteropServices;

namespace Plinder.Desktop;

/// <summary>Asks macOS, which counts the presses of the whole session.</summary>
internal sealed class MacClickWatch : ClickWatch
{
    private const int CombinedSession = 0, LeftMouseDown = 1;

    public override int Count => (int)CountOf(CombinedSession, LeftMouseDown);

    private MacClickWatch() { }

    public static MacClickWatch? Begin()
    {
        try
        {
            // The import is bound at its first call, so this trial turns a missing framework or
            // function into null here instead of an exception later in Count.
            _ = CountOf(CombinedSession, LeftMouseDown);
            return new();
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException) { return null; }
    }

    [DllImport(
        "/System/Library/Frameworks/ApplicationServices.framework/ApplicationServices",
        EntryPoint = "CGEventSourceCounterForEventType")]
    private static extern uint CountOf(int state, uint type);
}
