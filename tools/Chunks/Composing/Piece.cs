using System.Globalization;

namespace Plinder.Chunks;

/// <summary>A piece drawn as text. README.md has the signs.</summary>
sealed partial class Piece
{
    public string Name = "", Idea = "", Measured = "", File = "";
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
            else if (line.StartsWith("measured ")) piece.Measured = line[9..];
            else if (line.StartsWith("kind ")) piece.Kind = line[5..];
            else if (line.StartsWith("files ")) piece.Files = line[6..].Split(' ');
            else if (line.StartsWith("path ")) piece.Paths.Add(ReadPath(line[5..], file, number));
            else if (line.Length == World.Columns) piece.Rows.Add(line);
            else throw new ContentException(file, number, $"a row has {World.Columns} signs, this one {line.Length}");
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

    /// <summary>What a standard danger in every slot would make of the piece, or what it is with all of them empty.</summary>
    public Course Course(bool filled, bool openBlocks = false, bool springs = false)
    {
        int skip = Kind == "checkpoint" ? 5 : 0;            // its top rows lie over the next piece
        var cells = new Cell[(Height - skip) * World.Columns];
        for (int row = skip; row < Height; row++)
            for (int column = 0; column < World.Columns; column++)
            {
                char sign = this[column, row];
                cells[(Height - 1 - row) * World.Columns + column] =
                    sign == '~' ? Cell.Cloud : IsSolid(sign) && !(openBlocks && sign == 'B') || column == 13 && sign is 'x' or 'R' ? Cell.Solid : Cell.Air;
            }
        var course = new Course
        {
            Cells = cells,
            StartFloor = Kind == "start" ? Bottom(Cells('P').First().Row) : null,
            GoalFloor = Kind == "finish" ? Bottom(Cells('Y').First().Row) : null,
        };
        foreach (char sign in "oO")
            foreach (var (column, row) in Cells(sign)) course.Fruit.Add((column * 16 + 8, Bottom(row) + 8));
        if (springs)
            foreach (var (column, row) in Cells('S')) course.Springs.Add(new Coil(column * 16 + 8, Bottom(row) + 8, 0));
        if (filled) FillSlots(course);
        return course;
    }

    double Bottom(int row) => (Height - 1 - row) * 16;

    void FillSlots(Course course)
    {
        foreach (var (column, row) in Cells('^')) course.Deadly.Add(new Box(column * 16 + 2, Bottom(row), column * 16 + 14, Bottom(row) + 10));
        foreach (var (column, row) in Cells('v')) course.Deadly.Add(new Box(column * 16 + 2, Bottom(row) + 6, column * 16 + 14, Bottom(row) + 16));
        foreach (var (column, row) in Cells('|'))
        {
            double left = column * 16 + (IsSolid(this[column - 1, row]) ? 0 : 6);
            course.Deadly.Add(new Box(left, Bottom(row) + 2, left + 10, Bottom(row) + 14));
        }
        foreach (var (column, row) in Cells('g')) course.AddPatrol(column, Height - 1 - row, walks: true);
        foreach (var (column, row) in Cells('f')) course.AddPatrol(column, Height - 1 - row, walks: false);
        foreach (var path in Paths)
            course.Riders.Add(new Rider([.. path.Select(p => (p.Column * 16 + 8.0, Bottom(p.Row) + 8))], 35, 9, 9));
    }
}
