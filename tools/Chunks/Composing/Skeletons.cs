namespace Plinder.Chunks;

/// <summary>The drawings that wait to be varied, by difficulty, and the new ones that come out when two are joined.</summary>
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

    /// <summary>The head of one piece on the foot of another, cut where two rows are empty. Null when the two don't fit.</summary>
    public static Piece? Join(Piece head, Piece foot, Random chance)
    {
        var cutsInHead = Waists(head);
        var cutsInFoot = Waists(foot);
        if (cutsInHead.Length == 0 || cutsInFoot.Length == 0) return null;
        int top = cutsInHead[chance.Next(cutsInHead.Length)], bottom = cutsInFoot[chance.Next(cutsInFoot.Length)];
        int height = top + foot.Height - bottom;
        if (height is < 18 or > 32) return null;
        return new Piece { Name = $"{head.Name} on {foot.Name}", Idea = head.Idea, Rows = [.. head.Rows.Take(top), .. foot.Rows.Skip(bottom)] };
    }

    static int[] Waists(Piece piece)
    {
        if (piece.Paths.Count > 0) return [];               // a cut would tear the path
        bool Empty(int row) => piece.Rows[row][1..13].All(sign => sign is '.' or 'd');
        return [.. Enumerable.Range(7, Math.Max(0, piece.Height - 14)).Where(row => Empty(row) && Empty(row - 1))];
    }
}
