using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Plinder.Bench;

/// <summary>The processor time of the calling thread. What other programs take does not count.</summary>
internal static class ThreadClock
{
    private static readonly int threadTime = OperatingSystem.IsMacOS() ? 16 : 3;

    private struct Time
    {
        public long Seconds, Nanoseconds;
    }

    /// <summary>Milliseconds. Windows tells them in steps of 16 only, so there it is the time that passes after all.</summary>
    public static double Now
    {
        get
        {
            if (OperatingSystem.IsWindows()) return Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;
            if (clock_gettime(threadTime, out var time) != 0) throw new InvalidOperationException("no clock for threads");
            return time.Seconds * 1e3 + time.Nanoseconds / 1e6;
        }
    }

    [DllImport("libc")] private static extern int clock_gettime(int clock, out Time time);
}
