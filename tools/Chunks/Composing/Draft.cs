using System.Text;

namespace Plinder.Chunks;

/// <summary>A piece on its way into a file: which object stands on which cell, row 0 on top.</summary>
sealed class Draft(int height)
{
    public const int Width = World.Columns;

    public string Difficulty = "1";
    public string[] Traps = [];
    public readonly string?[,] Main = new string?[Width, height], Front = new string?[Width, height], Back = new string?[Width, height];
    public readonly List<(int Column, int Row, string Points)> Paths = [];
    public readonly List<((int Column, int Row) From, (int Column, int Row) To)> Connections = [];
    public readonly List<(int Column, int Row, string Candidates)> Enemies = [];

    public int Height => height;

    /// <summary>The file's text. Each layer stands on one line without blanks: they would become part of a name.</summary>
    public string ToText()
    {
        var text = new StringBuilder();
        text.Append($"<?xml version=\"1.0\" encoding=\"utf-8\"?>\n<level w=\"{Width}\" h=\"{height}\">\n  <difficulty>{Difficulty}</difficulty>\n");
        if (Traps.Length > 0) text.Append($"  <traps properties=\"{string.Join('#', Traps)}\"/>\n");
        AppendLayer("bg", Back);
        AppendLayer("active", Main);
        AppendLayer("fg", Front);
        foreach (var (column, row, points) in Paths) text.Append($"  <path x=\"{column}\" y=\"{row}\" pts=\"{points}\"/>\n");
        foreach (var (from, to) in Connections) text.Append($"  <conn sx=\"{from.Column}\" sy=\"{from.Row}\" mx=\"{to.Column}\" my=\"{to.Row}\"/>\n");
        foreach (var (column, row, candidates) in Enemies) text.Append($"  <enemy sx=\"{column}\" sy=\"{row}\" properties=\"{candidates}\"/>\n");
        return text.Append("</level>\n").ToString();

        void AppendLayer(string name, string?[,] layer)
        {
            string[] cells = [.. Enumerable.Range(0, Width * height).Select(n => layer[n % Width, n / Width] ?? ChunkTile.Empty)];
            if (cells.All(cell => cell == ChunkTile.Empty)) return;
            text.Append($"  <{name}>");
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
