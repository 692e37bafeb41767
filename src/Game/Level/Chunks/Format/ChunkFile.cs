using System.Globalization;
using System.Xml;

namespace Plinder;

/// <summary>
/// One piece of the tower as its file tells it. Knows nothing of templates, themes or the day: whoever builds the piece
/// walks <see cref="Entries"/> in order, whoever chooses the day's pieces asks for the <see cref="ChunkHeader"/> alone.
/// </summary>
public sealed class ChunkFile
{
    /// <summary>Cells of one layer at most: the key of a cell is its number plus 10000 for each layer.</summary>
    public const int MaxCells = 10000;
    const int MaxCharacters = 1_000_000;

    public string Name { get; private init; } = "";
    /// <summary>Columns and rows; both 0 when the text has no "level" element.</summary>
    public int Width { get; private set; }
    public int Height { get; private set; }
    /// <summary>How many rooms the file holds. Each layer may belong to one of them, counted from 0.</summary>
    public int Faces { get; private set; } = 1;
    public ChunkHeader Header { get; } = new();
    /// <summary>
    /// Layers, paths, connections and enemies in the order of the file. An enemy only finds a layer that stands before it.
    /// </summary>
    public List<ChunkEntry> Entries { get; } = [];
    /// <summary>Shapes stored for the autotiles, rows counted from the bottom; null when the game has to work them out.</summary>
    public List<StoredAutotile>? Autotiles { get; private set; }

    /// <summary>
    /// Reads a whole file. Throws <see cref="InvalidDataException"/>, one line with name and place, when the text is broken.
    /// </summary>
    public static ChunkFile Read(string text, string name) => Read(text, name, headerOnly: false);

    /// <summary>What the choice of the day's pieces needs, without the layers: a tenth of the work.</summary>
    public static ChunkHeader ReadHeader(string text, string name) => Read(text, name, headerOnly: true).Header;

    static ChunkFile Read(string text, string name, bool headerOnly)
    {
        // Pieces can come from a folder or a server, so the text may bring neither a DTD nor addresses to fetch.
        var settings = new XmlReaderSettings
        {
            DtdProcessing = DtdProcessing.Prohibit,
            XmlResolver = null,
            MaxCharactersInDocument = MaxCharacters,
        };
        using var xml = XmlReader.Create(new StringReader(text), settings);
        var file = new ChunkFile { Name = name };
        int level = -1;                                     // depth of the first "level" element, once found
        bool inside = false;
        try
        {
            while (xml.Read())
            {
                if (xml.NodeType == XmlNodeType.EndElement && xml.Depth == level) inside = false;
                if (xml.NodeType != XmlNodeType.Element) continue;
                if (xml.LocalName == "autotiles") file.Autotiles ??= [];
                else if (xml.LocalName == "autotile_type" && !headerOnly) file.ReadAutotile(xml);
                else if (level < 0 && xml.LocalName == "level")
                {
                    level = xml.Depth; inside = !xml.IsEmptyElement;
                    if (!headerOnly) file.ReadSize(xml);
                }
                else if (inside && xml.Depth == level + 1) file.ReadEntry(xml, headerOnly);
            }
        }
        catch (XmlException e) { throw new InvalidDataException($"{name}: {e.Message}", e); }
        catch (FormatException e)
        {
            var place = (IXmlLineInfo)xml;
            throw new InvalidDataException($"{name}, line {place.LineNumber}, place {place.LinePosition}: {e.Message}", e);
        }
        return file;
    }

    void ReadSize(XmlReader xml)
    {
        Width = Number(xml, "w"); Height = Number(xml, "h");
        if (Width < 1 || Height < 1 || (long)Width * Height > MaxCells)
            throw new FormatException($"{Width} x {Height} is no size for a piece");
    }

    void ReadEntry(XmlReader xml, bool headerOnly)
    {
        switch (xml.LocalName)
        {
            case "difficulty":
                Header.Difficulty = xml.IsEmptyElement ? 1 : xml.ReadString() switch
                {
                    "0" => 0,
                    "0.5" => 0.5f,
                    "2" => 2,
                    _ => 1,
                };
                break;
            case "traps":
                Header.Traps.Add(Text(xml, "properties").Split('#'));
                break;
            case "enemy":
                var candidates = Text(xml, "properties");
                Header.Enemies.Add(candidates.Split('#'));
                if (!headerOnly) Entries.Add(new ChunkEnemy(Number(xml, "sx"), Number(xml, "sy"), candidates));
                break;
            case "active" when !headerOnly: ReadLayer(xml, 0); break;
            case "fg" when !headerOnly: ReadLayer(xml, 1); break;
            case "bg" when !headerOnly: ReadLayer(xml, 2); break;
            case "path" when !headerOnly:
                var points = Text(xml, "pts");
                ChunkPath.Cells(points);                    // a broken number is refused here, with its place
                Entries.Add(new ChunkPath(Number(xml, "x"), Number(xml, "y"), points));
                break;
            case "conn" when !headerOnly:
                Entries.Add(new ChunkConnection(Number(xml, "sx"), Number(xml, "sy"), Number(xml, "mx"), Number(xml, "my")));
                break;
        }
    }

    /// <summary>
    /// Only a layer whose first child is text counts: a comment, a CDATA section or an element in front voids it.
    /// </summary>
    void ReadLayer(XmlReader xml, int layer)
    {
        var grades = xml.GetAttribute("grades");
        int? face = xml.GetAttribute("face") is { } text ? Number(text, "face") : null;
        if (xml.IsEmptyElement || !xml.Read() || xml.NodeType != XmlNodeType.Text) return;
        var tiles = new List<ChunkTile>();
        long cells = 0;                                     // one count may be as large as an int gets
        foreach (var token in xml.Value.Split(','))
        {
            var tile = ChunkTile.Read(token);
            if ((cells += tile.Count) > MaxCells)
                throw new FormatException($"\"{token}\" is cell {cells} of a layer that may have {MaxCells}");
            tiles.Add(tile);
        }
        Entries.Add(new ChunkLayer(layer, tiles, grades, face));
        if (face >= Faces) Faces = face.Value + 1;
    }

    void ReadAutotile(XmlReader xml)
    {
        int x = Number(xml, "x"), y = Number(xml, "y");
        (Autotiles ??= []).Add(new StoredAutotile(x, y, Number(xml.IsEmptyElement ? "" : xml.ReadString(), "the shape")));
    }

    static string Text(XmlReader xml, string attribute)
        => xml.GetAttribute(attribute) ?? throw new FormatException($"<{xml.LocalName}> has no {attribute}");
    static int Number(XmlReader xml, string attribute) => Number(Text(xml, attribute), attribute);

    internal static int Number(ReadOnlySpan<char> text, string what) =>
        int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int n)
            ? n
            : throw new FormatException($"{what} is \"{text}\", no number");
}
