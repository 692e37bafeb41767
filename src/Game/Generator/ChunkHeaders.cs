namespace Plinder;

/// <summary>
/// What the generator knows of the chunk files: difficulty, enemies and traps. A header is read once and kept for the
/// life of the process, because choosing a day asks for up to three thousand of them.
/// </summary>
internal sealed class ChunkHeaders(Func<string, string?> text)
{
    private readonly Dictionary<string, ChunkHeader?> known = new(StringComparer.Ordinal);

    /// <summary>Those of the chunk files that the game came with.</summary>
    public static ChunkHeaders Game { get; } = new(ChunkLibrary.Text);

    /// <summary>Null for a file that is missing or broken: no day takes it, and one line says so.</summary>
    public ChunkHeader? Of(string path)
    {
        // The first tower may be chosen while the headers are still being read ahead.
        lock (known)
        {
            if (known.TryGetValue(path, out var header)) return header;
            try
            {
                if (text(path) is { } xml) header = ChunkFile.ReadHeader(xml, path);
                else Outside.Log.Line($"{path}: no such chunk file");
            }
            catch (InvalidDataException e) { Outside.Log.Warn(e.Message); }
            return known[path] = header;
        }
    }

    /// <summary>Takes a tenth of a second that would else fall into the first level start.</summary>
    public void ReadAhead(IEnumerable<string> paths)
    {
        foreach (var path in paths) Of(path);
    }
}
