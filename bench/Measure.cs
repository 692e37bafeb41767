using System.Diagnostics;

namespace Plinder.Bench;

/// <summary>Times a piece of work until its figures settle, and prints them as lines of a table.</summary>
internal static class Measure
{
    public static void Title(string title, string first, string second = "")
        => Console.WriteLine($"\n{title,-58}{first,18}{second,18}");

    public static void Line(string what, string first, string second = "")
        => Console.WriteLine($"  {what,-56}{first,18}{second,18}");

    public static string Text(double milliseconds) => milliseconds switch
    {
        < 0.001 => $"{milliseconds * 1e6:0} ns",
        < 0.1 => $"{milliseconds * 1000:0.0} us",
        < 10 => $"{milliseconds:0.00} ms",
        _ => $"{milliseconds:0} ms",
    };

    /// <summary>
    /// Milliseconds of processor time for one call. Code is compiled in earnest only after a while, hence the warm-up; then the
    /// lower quartile of many rounds, since other programs empty the caches.
    /// </summary>
    /// <param name="clock">The thread's own time, unless the work is done on others.</param>
    public static double Time(
        Action work, int callsARound = 1, double warmUp = 1, double seconds = 1, Func<double>? clock = null)
    {
        clock ??= () => ThreadClock.Now;
        for (var passed = Stopwatch.StartNew(); passed.Elapsed.TotalSeconds < warmUp;) work();
        var rounds = new List<double>();
        for (var passed = Stopwatch.StartNew(); passed.Elapsed.TotalSeconds < seconds || rounds.Count < 5;)
        {
            double start = clock();
            for (int i = 0; i < callsARound; i++) work();
            rounds.Add((clock() - start) / callsARound);
        }
        rounds.Sort();
        return rounds[rounds.Count / 4];
    }

    /// <summary>Bytes of garbage that one call leaves.</summary>
    public static double Garbage(Action work, int calls = 200)
    {
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < calls; i++) work();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / (double)calls;
    }
}
