namespace Plinder.Chunks;

/// <summary>The whole drawings from which feet and heads are cut, by difficulty.</summary>
sealed class Skeletons
{
    readonly Dictionary<string, List<Piece>> byDifficulty = [];

    /// <summary>Files are named after what they hold: "0.5-easy-medium.txt" has the pieces of difficulty 0.5.</summary>
    public Skeletons(string folder)
    {
        foreach (var file in Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal))
        {
            var name = Path.GetFileName(file);
            int dash = name.IndexOf('-');
            if (dash < 0) continue;
            if (!byDifficulty.TryGetValue(name[..dash], out var pieces)) byDifficulty[name[..dash]] = pieces = [];
            pieces.AddRange(Piece.Read(file));
        }
    }

    public IReadOnlyList<Piece> Of(string difficulty) => byDifficulty[difficulty];
}
