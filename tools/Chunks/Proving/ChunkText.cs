using System.Xml.Linq;

namespace Plinder.Chunks;

/// <summary>Changes to the text of a chunk file.</summary>
static class ChunkText
{
    static readonly string[] layers = ["active", "fg", "bg"];

    /// <summary>Takes out the objects and enemies whose names begin with one of these. A side wall stays closed.</summary>
    public static string Without(string text, string[] names)
    {
        bool Goes(string name) => names.Any(start => name.StartsWith(start, StringComparison.Ordinal));

        var file = ChunkFile.Read(text, "the piece");
        var level = XDocument.Parse(text).Descendants("level").First();
        var enemies = level.Elements("enemy").Where(enemy => Goes((string)enemy.Attribute("properties")!)).ToList();
        var emptied = enemies.Select(enemy => (int)enemy.Attribute("sx")! + (int)enemy.Attribute("sy")! * file.Width).ToHashSet();
        enemies.Remove();

        foreach (var layer in file.Entries.OfType<ChunkLayer>())
        {
            var cells = layer.Tiles.SelectMany(tile => Enumerable.Repeat(tile, tile.Count)).Select((tile, cell) =>
            {
                bool main = layer.Number == 0, side = cell % file.Width == 0 || cell % file.Width == file.Width - 1;
                if (Goes(tile.Name) || main && emptied.Contains(cell)) return main && side ? "tile11" : ChunkTile.Empty;
                return tile.Rotation == 0 ? tile.Name : $"{tile.Name}@{tile.Rotation}";
            });
            level.Element(layers[layer.Number])!.Value = string.Join(',', cells);
        }
        return level.ToString();
    }
}
