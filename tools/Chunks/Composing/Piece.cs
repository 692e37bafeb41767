namespace Plinder.Chunks;

/// <summary>A piece that the game asks for by name, drawn whole. README.md has the signs.</summary>
sealed partial class Piece
{
    public string Name = "";
    /// <summary>What the game asks of it: start, checkpoint, tv, finish, box ...</summary>
    public string Kind = "";
    public string[] Files = [];                             // the names under which the game asks for it
    public List<string> Rows = [];                          // the top row first, as drawn

    public int Height => Rows.Count;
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
            var piece = pieces[^1];
            if (line.StartsWith("kind ")) piece.Kind = line[5..];
            else if (line.StartsWith("files ")) piece.Files = line[6..].Split(' ');
            else if (line.Length == Draft.Width) piece.Rows.Add(line);
            else throw new ContentException(file, number, $"a row has {Draft.Width} signs, this one {line.Length}");
        }
        return pieces;
    }
}
