namespace Plinder.Engine;

/// <summary>Plain text lines; quiet unless asked for. Faults are said once a place, always.</summary>
public sealed class Log
{
    private readonly HashSet<string> faults = [];
    private readonly HashSet<string> lacks = [];
    private string? last;

    public bool Loud { get; set; }
    /// <summary>Where lines go. The program writes to the error stream, a test may keep them.</summary>
    public Action<string> Write { get; set; } = Console.Error.WriteLine;
    public int FaultCount { get; private set; }
    /// <summary>Set by tests: a fault in a step then ends the run instead of that step alone.</summary>
    public bool Strict { get; set; }

    /// <summary>What the game asked for and had to do without, a line each.</summary>
    public IReadOnlyCollection<string> Lacks => lacks;
    /// <summary>Where those lines go: apart from the others, since a game that lacks something is not broken.</summary>
    public Action<string> WriteLack { get; set; } = Console.Error.WriteLine;

    public void Line(string text)
    {
        if (!Loud || text == last) return;
        last = text;
        Write(text);
    }

    /// <summary>Something is wrong that a person should read, once.</summary>
    public void Warn(string text)
    {
        lock (faults) if (!faults.Add(text)) return;
        Write(text);
    }

    /// <summary>Something is not there, and the game goes on with a stand-in. Said once.</summary>
    public void Lack(string text)
    {
        if (lacks.Add(text)) WriteLack(text);
    }

    internal void Fault(object? who, string step, Exception e)
    {
        FaultCount++;
        string name = who?.GetType().Name ?? "nobody";
        if (Strict) throw new InvalidOperationException($"{name} on {(who as Component)?.Object?.Name}, {step}: {e.Message}", e);
        Warn($"{name}, {step}: {e}");
    }
}
