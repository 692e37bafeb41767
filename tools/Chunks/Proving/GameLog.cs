namespace Plinder.Chunks;

/// <summary>What the game said while it was played, each line once, however many scenes it took.</summary>
public sealed class GameLog
{
    /// <summary>Exceptions that ended a step.</summary>
    public List<string> Faults { get; } = [];
    /// <summary>All else that a person should read, such as the name of a missing template.</summary>
    public List<string> Warnings { get; } = [];

    public void ListenTo(Scene scene) => scene.Log.Write = scene.Log.WriteLack = line =>
    {
        var lines = line.Contains("Exception", StringComparison.Ordinal) ? Faults : Warnings;
        if (!lines.Contains(line)) lines.Add(line);
    };
}
