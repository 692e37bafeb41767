using System.Globalization;

namespace Plinder.Chunks;

/// <summary>A piece drawn as text. README.md has the signs.</summary>
sealed partial class Piece
{
    public string Name = "", Idea = "", File = "";
    /// <summary>Empty for a piece that is made to be varied; else what the game asks of it: start, checkpoint, tv, finish, box ...</summary>
    public string Kind = "";
    public string[] Files = [];                             // the names under which the game asks for it
    public List<string> Rows = [];                          // the top row first, as drawn
    public List<(int Column, int Row)[]> Paths = [];        // one for each m, in reading order

    public int Height => Rows.Count;
    public char this[int column, int row] =>
        (uint)row < (uint)Height && (uint)column < (uint)Rows[row].Length ? Rows[row][column] : column is 0 or 13 ? '#' : '.';

    public static bool IsSolid(char sign) => sign is '#' or '=' or '%' or 'B' or 'E' or 'W';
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
        foreach (var raw in System.IO.File.ReadLines(file))
        {
            number++;
            var line = raw.TrimEnd();
            if (line.Length == 0 || line[0] == ';') continue;
            if (line.StartsWith("@ ")) { pieces.Add(new Piece { Name = line[2..], File = file }); continue; }
            if (pieces.Count == 0) throw new ContentException(file, number, "a piece begins with \"@ name\"");
            var piece = pieces[^1];
            if (line.StartsWith("idea ")) piece.Idea = line[5..];
            else if (line.StartsWith("kind ")) piece.Kind = line[5..];
            else if (line.StartsWith("files ")) piece.Files = line[6..].Split(' ');
            else if (line.StartsWith("path ")) piece.Paths.Add(ReadPath(line[5..], file, number));
            else if (line.Length == Draft.Width) piece.Rows.Add(line);
            else throw new ContentException(file, number, $"a row has {Draft.Width} signs, this one {line.Length}");
        }
        return pieces;
    }

    static (int, int)[] ReadPath(string text, string file, int line)
    {
        var points = new List<(int, int)>();
        foreach (var point in text.Split('>'))
        {
            var parts = point.Split(',');
            if (parts.Length != 2 || !int.TryParse(parts[0], CultureInfo.InvariantCulture, out int column) || !int.TryParse(parts[1], CultureInfo.InvariantCulture, out int row))
                throw new ContentException(file, line, $"\"{point}\" is no column,row");
            points.Add((column, row));
        }
        return [.. points];
    }

    /// <summary>Walls, floors and fruit, with every slot left empty.</summary>
    public Draft Bare()
    {
        var draft = Draft.Air(Height);
        for (int row = 0; row < Height; row++)
            for (int column = 1; column < Draft.Width - 1; column++)
                draft.Main[column, row] = this[column, row] switch
                {
                    '=' or 'B' => "Autotile_A",
                    '%' => "Autotile_B",
                    '~' => "Autotile_cloud",
                    'o' => "fruit0",
                    'O' => "fruit2",
                    _ => null,
                };
        return draft;
    }

    public Piece Mirror()
    {
        var heads = Cells('m').ToList();
        var paths = Paths.Select((path, i) => (Head: heads.ElementAtOrDefault(i), Path: path.Select(p => (13 - p.Column, p.Row)).ToArray()));
        return new Piece
        {
            Name = Name + " (mirrored)",
            Idea = Idea,
            File = File,
            Kind = Kind,
            Rows = [.. Rows.Select(row => new string([.. row.Reverse()]))],
            Paths = [.. paths.OrderBy(p => p.Head.Row).ThenByDescending(p => p.Head.Column).Select(p => p.Path)],   // in the new reading order
        };
    }
}
