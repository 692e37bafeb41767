/*
 * Reads pieces drawn as text and tells what stands in a cell. Read goes through a file once: a
 * line with @ opens a piece, and what follows goes to the newest piece through ReadLine, which
 * sorts it into kind, files, rows or backing. Row 0 is the top, so heights above the foot count
 * back from Height.
 */
namespace Plinder.Chunks;

/// <summary>A piece that the game asks for by name, drawn whole. README.md has the signs.</summary>
sealed partial class Piece
{
    public string Name = "";
    /// <summary>What the game asks of it: start, checkpoint, tv, finish, box ...</summary>
    public string Kind = "";
    public string[] Files = [];                             // the names under which the game asks for it
    public List<string> Rows = [];                          // the top row first, as drawn
    public BackingDrawing? Behind;

    public int Height => Rows.Count;
    /// <summary>
    /// Beyond the drawing, columns 0 and 13 read as wall and others as air, so [0, -1] gives '#'
    /// and [5, -1] gives '.'. As uint, a negative index becomes huge and fails the same comparison.
    /// </summary>
    public char this[int column, int row] =>
        (uint)row < (uint)Height && (uint)column < (uint)Rows[row].Length ? Rows[row][column] : column is 0 or 13 ? '#' : '.';

    public static bool IsSolid(char sign) => sign is '#' or '=' or '%' or 'E' or 'W';
    public static bool IsFloor(char sign) => IsSolid(sign) || sign == '~';

    public IEnumerable<(int Column, int Row)> Cells(char sign)
    {
        for (int row = 0; row < Height; row++)
            for (int column = 0; column < Rows[row].Length; column++)
                if (Rows[row][column] == sign) yield return (column, row);
    }

    public static List<Piece> Read(string file)
    {
        var pieces = new List<Piece>();
        int number = 0;
        foreach (var raw in File.ReadLines(file))
        {
            number++;
            var line = raw.TrimEnd();
            if (line.Length == 0 || line[0] == ';' || line.StartsWith("idea ")) continue;
            if (line.StartsWith("@ ")) { pieces.Add(new Piece { Name = line[2..] }); continue; }
            if (pieces.Count == 0) throw new ContentException(file, number, "a piece begins with \"@ name\"");
            // ReadLine knows neither file nor line number, so its error gets both here.
            try { pieces[^1].ReadLine(line); }
            catch (FormatException e) { throw new ContentException(file, number, e.Message); }
        }
        return pieces;
    }

    void ReadLine(string line)
    {
        // Order matters: once the backing's heading has come, lines of any width go to Behind, so
        // the piece's own rows must stand before it.
        if (line.StartsWith("kind ")) Kind = line[5..];
        else if (line.StartsWith("files ")) Files = line[6..].Split(' ');
        else if (line == BackingDrawing.Heading) Behind = new();
        else if (Behind != null) Behind.Add(line);
        else if (line.Length == Draft.Width) Rows.Add(line);
        else throw new FormatException($"a row has {Draft.Width} signs, this one {line.Length}");
    }
}
