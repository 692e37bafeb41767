namespace Plinder.Chunks;

/// <summary>Which files hold which drawings, and how much players would notice it if one more file had the same.</summary>
sealed class Holders(Meetings meetings)
{
    readonly Dictionary<string, HashSet<string>> filesOf = [];
    readonly Dictionary<string, string[]> drawingsOf = [];

    /// <summary>A file holds these, and lets go of all others.</summary>
    public void Hold(string path, IEnumerable<string> drawings)
    {
        foreach (var drawing in drawingsOf.GetValueOrDefault(path, [])) filesOf[drawing].Remove(path);
        foreach (var drawing in drawingsOf[path] = [.. drawings.Distinct()])
        {
            filesOf.TryAdd(drawing, []);
            filesOf[drawing].Add(path);
        }
    }

    /// <summary>The other files that hold this drawing, perhaps beside others.</summary>
    public IEnumerable<string> Others(string path, string drawing)
        => filesOf.GetValueOrDefault(drawing, []).Where(other => other != path);

    public bool HoldsOne(string path) => drawingsOf[path].Length == 1;

    /// <summary>How often the days of this file show the drawing in others.</summary>
    public float Seen(string path, string drawing)
        => Others(path, drawing).Sum(other => meetings.Between(path, other)) / (float)Math.Max(1, meetings.Days(path));
}
