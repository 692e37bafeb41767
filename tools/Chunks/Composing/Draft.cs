using System.Text;
using System.Text.RegularExpressions;

namespace Plinder.Chunks;

/// <summary>A piece on its way into a file: which object stands on which cell, row 0 on top.</summary>
sealed class Draft(int height)
{
    public const int Width = 14;

    public string Difficulty = "1";
    public string[] Traps = [];
    public readonly string?[,] Main =
        new string?[Width, height], Front = new string?[Width, height], Back = new string?[Width, height];
    /// <summary>Each begins on the cell of whoever rides it.</summary>
    public readonly List<(int Column, int Row)[]> Paths = [];
    public readonly List<((int Column, int Row) From, (int Column, int Row) To)> Connections = [];
    public readonly List<(int Column, int Row, string Candidates)> Enemies = [];

    public int Height => height;
    IEnumerable<(int Column, int Row)> Cells => Enumerable.Range(0, Width * height).Select(n => (n % Width, n / Width));

    public int FruitWorth => Cells.Sum(cell => Main[cell.Column, cell.Row] switch
    {
        "fruit2" => Globals.BIG_FRUIT_VALUE,
        "fruit0" or "fruit1path" => 1,
        _ => 0,
    });

    /// <summary>Rows with nothing but the side walls.</summary>
    public static Draft Air(int rows)
    {
        var air = new Draft(rows);
        air.CloseWalls();
        return air;
    }

    /// <summary>One above the other, the top one first.</summary>
    public static Draft Stack(params Draft[] parts)
    {
        var all = new Draft(parts.Sum(part => part.Height));
        int top = 0;
        foreach (var part in parts)
        {
            (int, int) Down((int Column, int Row) cell) => (cell.Column, cell.Row + top);
            foreach (var (column, row) in part.Cells)
            {
                all.Main[column, row + top] = part.Main[column, row];
                all.Front[column, row + top] = part.Front[column, row];
                all.Back[column, row + top] = part.Back[column, row];
            }
            all.Paths.AddRange(part.Paths.Select(path => path.Select(Down).ToArray()));
            all.Connections.AddRange(part.Connections.Select(ends => (Down(ends.From), Down(ends.To))));
            all.Enemies.AddRange(part.Enemies.Select(enemy => enemy with { Row = enemy.Row + top }));
            top += part.Height;
        }
        return all;
    }

    /// <summary>The turn of something that is drawn standing on a floor.</summary>
    public static string Turn(Side carrier) => carrier switch
    {
        Side.Left => "@90",
        Side.Above => "@180",
        Side.Right => "@270",
        _ => "",
    };

    /// <summary>Puts the side walls wherever nothing else stands in their columns.</summary>
    public void CloseWalls()
    {
        for (int row = 0; row < height; row++)
        {
            Main[0, row] ??= "tile11";
            Main[Width - 1, row] ??= "tile12";
        }
    }

    public void PutEnemy(int column, int row, string key)
    {
        Main[column, row] = "ennemy0";
        Enemies.Add((column, row, key));
    }

    /// <summary>Takes these objects out of some rows of the main layer.</summary>
    public void Clear(Func<string, bool> goes, int firstRow, int rows)
    {
        foreach (var (column, row) in Cells.Skip(firstRow * Width).Take(rows * Width))
            if (Main[column, row] is { } tile && goes(tile)) Main[column, row] = null;
    }

    /// <summary>The two looks of terrain change places.</summary>
    public void SwapLooks()
    {
        foreach (var (column, row) in Cells)
            Main[column, row] = Main[column, row] switch
            {
                "Autotile_A" => "Autotile_B",
                "Autotile_B" => "Autotile_A",
                var other => other,
            };
    }

    /// <summary>A file's text without its back layer, if that holds nothing but a backing.</summary>
    public static string WithoutBacking(string text)
        => Regex.Replace(text, @"  <bg[^>]*>((-|backing_\w+)(:\d+)?(,|(?=<)))+</bg>\n", "");

    public string ToText() => ToText([[this]]);

    /// <summary>
    /// The file of a piece. Each of its faces is drawn at each grade, the mildest first. What does not stand at all grades has
    /// a layer of its own. Each layer stands on one line without blanks: they would become part of a name.
    /// </summary>
    public static string ToText(Draft[][] faces)
    {
        var (one, text) = (faces[0][0], new StringBuilder());
        text.Append($"<?xml version=\"1.0\" encoding=\"utf-8\"?>\n");
        text.Append($"<level w=\"{Width}\" h=\"{one.Height}\">\n  <difficulty>{one.Difficulty}</difficulty>\n");
        if (one.Traps.Length > 0) text.Append($"  <traps properties=\"{string.Join('#', one.Traps)}\"/>\n");
        AppendLayers("bg", draft => draft.Back);
        AppendLayers("active", draft => draft.Main);
        AppendLayers("fg", draft => draft.Front);
        AppendEach(draft => draft.Paths.Select(path => $"path x=\"{path[0].Column}\" y=\"{path[0].Row}\" "
            + $"pts=\"{string.Join('>', path.Select(p => $"[{p.Column},{p.Row}]"))}\""));
        AppendEach(draft => draft.Connections.Select(ends =>
            $"conn sx=\"{ends.From.Column}\" sy=\"{ends.From.Row}\" mx=\"{ends.To.Column}\" my=\"{ends.To.Row}\""));
        AppendEach(draft => draft.Enemies
            .Select(enemy => $"enemy sx=\"{enemy.Column}\" sy=\"{enemy.Row}\" properties=\"{enemy.Candidates}\""));
        return text.Append("</level>\n").ToString();

        void AppendEach(Func<Draft, IEnumerable<string>> elements)
        {
            foreach (var element in faces.SelectMany(grades => grades).SelectMany(elements).Distinct())
                text.Append($"  <{element}/>\n");
        }

        void AppendLayers(string name, Func<Draft, string?[,]> layer)
        {
            foreach (var (number, grades) in faces.Index())
            {
                var face = faces.Length == 1 ? "" : $" face=\"{number}\"";
                var layers =
                    from cell in one.Cells
                    from thing in grades.Index()
                        .GroupBy(grade => layer(grade.Item)[cell.Column, cell.Row], grade => (Grade)grade.Index)
                    where thing.Key != null
                    let names = string.Join(' ', thing).ToLowerInvariant()
                    group (cell, thing.Key) by thing.Count() == grades.Length ? "" : $" grades=\"{names}\"";
                foreach (var things in layers.OrderBy(things => things.Key.Length))
                    AppendLayer(name, face + things.Key, things.ToDictionary(one => one.cell, one => one.Key));
            }
        }

        void AppendLayer(string name, string attribute, Dictionary<(int, int), string> things)
        {
            string[] cells = [.. one.Cells.Select(cell => things.GetValueOrDefault(cell, ChunkTile.Empty))];
            text.Append($"  <{name}{attribute}>");
            for (int from = 0, to; from < cells.Length; from = to)
            {
                for (to = from + 1; to < cells.Length && cells[to] == cells[from]; to++) { }
                if (from > 0) text.Append(',');
                text.Append(cells[from]);
                if (to - from > 1) text.Append($":{to - from}");
            }
            text.Append($"</{name}>\n");
        }
    }
}
