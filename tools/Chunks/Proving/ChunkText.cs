using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Plinder.Chunks;

/// <summary>The text of a chunk file: what it shows at which grade, and changes to it.</summary>
static partial class ChunkText
{
    static readonly string[] layers = ["active", "fg", "bg"];

    /// <summary>The grades at which the piece looks different, sharpest first; of those that look alike, the sharpest.</summary>
    public static Grade[] Grades(string text)
    {
        var layers = GradesOfLayer.Matches(text).Select(grades => new ChunkLayer(0, [], grades.Value)).ToList();
        return [.. Enum.GetValues<Grade>().Reverse()
            .DistinctBy(grade => string.Concat(layers.Select(layer => layer.StandsAt(grade))))];
    }

    [GeneratedRegex("(?<= grades=\")[^\"]*")]
    private static partial Regex GradesOfLayer { get; }

    /// <summary>One text for each face that the piece has, as if it had no other.</summary>
    public static IEnumerable<string> Faces(string text) => Enumerable.Range(0, ChunkFile.Read(text, "the piece").Faces)
        .Select(face => Regex.Replace(text, $"""(?m)^.* face="(?!{face}").*\n""", "").Replace($" face=\"{face}\"", ""));

    /// <summary>Takes out the objects and enemies whose names begin with one of these. A side wall stays closed.</summary>
    public static string Without(string text, string[] names)
    {
        bool Goes(string name) => names.Any(start => name.StartsWith(start, StringComparison.Ordinal));

        var file = ChunkFile.Read(text, "the piece");
        var level = XDocument.Parse(text).Descendants("level").First();
        var enemies = level.Elements("enemy").Where(enemy => Goes((string)enemy.Attribute("properties")!)).ToList();
        var emptied = enemies.Select(enemy => (int)enemy.Attribute("sx")! + (int)enemy.Attribute("sy")! * file.Width).ToHashSet();
        enemies.Remove();

        var elements = level.Elements().Where(element => layers.Contains(element.Name.LocalName) && element.Value != "");
        foreach (var (layer, element) in file.Entries.OfType<ChunkLayer>().Zip(elements.ToList()))
        {
            var cells = layer.Tiles.SelectMany(tile => Enumerable.Repeat(tile, tile.Count)).Select((tile, cell) =>
            {
                bool main = layer.Number == 0, side = cell % file.Width == 0 || cell % file.Width == file.Width - 1;
                if (Goes(tile.Name) || main && emptied.Contains(cell)) return main && side ? "tile11" : ChunkTile.Empty;
                return tile.Rotation == 0 ? tile.Name : $"{tile.Name}@{tile.Rotation}";
            });
            element.Value = string.Join(',', cells);
        }
        return level.ToString();
    }
}
