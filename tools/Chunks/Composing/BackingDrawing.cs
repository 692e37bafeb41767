/*
 * Collects the rows of a backing from the top down, checks each as it comes, and later puts their
 * tiles into a draft. Add looks only at a row and the one above it, so the number of rows is left
 * to Faults, once all are read. PutInto then fills the back layer, mirrored if asked.
 */
namespace Plinder.Chunks;

/// <summary>The rows below the line "behind" of a drawing: its <see cref="Backing"/>. README.md has the signs.</summary>
sealed class BackingDrawing
{
    public const string Heading = "behind";
    const char Wall = ':', Window = 'w', Emblem = '@', Rising = '/', Falling = '\\';
    const string Nothing = ".#";

    /// <summary>
    /// Its keys are also the signs that Add allows. A sign that covers more than its own cell needs
    /// a case in HasWallFor too, and one that leans to a side needs one in Mirror.
    /// </summary>
    static readonly Dictionary<char, string> tiles = new()
    {
        [Wall] = "backing_wall",
        [Window] = "backing_window",
        [Emblem] = "backing_emblem",
        ['|'] = "backing_post",
        ['-'] = "backing_beam",
        ['+'] = "backing_joint",
        [Rising] = "backing_brace_rising",
        [Falling] = "backing_brace_falling",
        ['c'] = "backing_chain",
        ['l'] = "backing_lamp",
    };

    readonly List<string> rows = [];

    /// <summary>
    /// Below the last row all is empty.
    /// </summary>
    public char this[int column, int row] => row < rows.Count ? rows[row][column] : '.';

    /// <exception cref="FormatException">The row cannot follow those before it.</exception>
    public void Add(string signs)
    {
        if (signs.Length != Draft.Width) throw new FormatException($"a row has {Draft.Width} signs, this one {signs.Length}");
        // Stored before it is checked, because HasWallFor finds it through rows.
        rows.Add(signs);
        foreach (var (column, sign) in signs.Index())
        {
            if (Nothing.Contains(sign)) continue;
            if (!tiles.ContainsKey(sign))
                throw new FormatException($"column {column}: a backing has the signs {string.Concat(tiles.Keys)}, not {sign}");
            // Must come before HasWallFor, which reads the column to the right of an emblem and
            // would run past the row's end.
            if (column is 0 or Draft.Width - 1) throw new FormatException($"column {column}: the side wall would hide {sign}");
            if (!HasWallFor(sign, column, rows.Count - 1))
                throw new FormatException($"column {column}: {sign} needs {Wall} on the other cells that it covers");
        }
    }

    /// <summary>
    /// A window also covers the cell above its sign, an emblem a square of two by two with its sign
    /// at the lower left. An emblem at column 3, row 5 so needs wall at column 3, row 4 and at
    /// column 4, rows 4 and 5.
    /// </summary>
    bool HasWallFor(char sign, int column, int row)
    {
        bool IsWall(int right, int up) => row >= up && rows[row - up][column + right] == Wall;
        return sign switch
        {
            Window => IsWall(0, 1),
            Emblem => IsWall(0, 1) && IsWall(1, 0) && IsWall(1, 1),
            _ => true,
        };
    }

    public IEnumerable<string> Faults(int height)
    {
        if (rows.Count != height) yield return $"its backing has {rows.Count} rows, should be {height}";
    }

    /// <summary>Into the cells of the back layer that are still free.</summary>
    public void PutInto(Draft draft, bool mirrored)
    {
        // What the draft already has in a cell stays, and the signs for nothing give null, which
        // leaves the cell free. Mirrored, ".@:/." is turned round to "./:@.", its brace is
        // swapped, and the emblem steps back to the left: ".\@:.".
        foreach (var (row, drawn) in rows.Take(draft.Height).Index())
            foreach (var (column, sign) in (mirrored ? Mirror(drawn) : drawn).Index())
                draft.Back[column, row] ??= tiles.GetValueOrDefault(sign);
    }

    /// <summary>An emblem's sign stays on the left one of its two columns.</summary>
    static string Mirror(string signs)
        => string.Concat(signs.Reverse().Select(sign => sign switch { Rising => Falling, Falling => Rising, _ => sign }))
            .Replace($"{Wall}{Emblem}", $"{Emblem}{Wall}");
}
