using System.Globalization;

namespace Plinder.Chunks;

/// <summary>The middle of a piece, drawn for one element with its objects, paths and enemies. README.md has the format.</summary>
sealed partial class Core
{
    /// <summary>A thing on a cell; row 0 is the top row.</summary>
    public sealed record Placed(char Sign, int Column, int Row, Thing Thing);

    /// <summary>The file's name and its own: "spring/trampoline".</summary>
    public string Name = "";
    public string Idea = "";
    public string File = "";
    public int Line;
    public float Easiest, Hardest;
    public List<Element> Serves = [];
    public Role? Role;
    public bool MayMirror = true;
    /// <summary>No core, but what one stands on: that is drawn with the same signs.</summary>
    public bool IsFoot;
    /// <summary>Of a foot that shows a thing: the files of the cores that it may stand under.</summary>
    public string[] Under = [];
    public Legend Legend = new();
    public List<(char From, char To)> Links = [];
    public List<(string Signs, int Line)> Rows = [];
    public List<Placed> Things = [];
    public BackingDrawing? Behind;
    /// <summary>Lines that could not be read.</summary>
    public List<string> Misread = [];

    public int Height => Rows.Count;
    public string EnemySigns =>
        string.Concat(Things.Where(placed => placed.Thing.Enemies != null).Select(placed => placed.Sign).Distinct());
    public bool HasEnemies => EnemySigns != "";

    public int EnemiesAt(Grade grade)
        => Things.Count(placed => placed.Thing.Enemies != null && placed.Thing.StandsAt(Nearest(grade)));

    /// <summary>By how much a file's difficulty lies outside those that the core was drawn for.</summary>
    public float Misses(string difficulty)
    {
        float wanted = float.Parse(difficulty, CultureInfo.InvariantCulture);
        return Math.Abs(wanted - Math.Clamp(wanted, Easiest, Hardest));
    }

    /// <summary>The element of this name. Without one, the cores of a family take turns with those that the game has.</summary>
    public Element TriedAs(string? name, int turn)
    {
        var elements = Serves.FindAll(element =>
            name != null ? element.Name == name : !element.IsEnemy || Template.Named(element.Name) != null);
        return elements.Count == 0 ? Serves.FirstOrDefault() : elements[(int)((Composer.Hash(Name) + turn) % elements.Count)];
    }

    /// <summary>Where a cell stands in the file, with the left wall as column 0.</summary>
    public string Where(int column, int row) =>
        row < 0 ? "above the core" : row >= Height ? "below the core" : $"line {Rows[row].Line} col {column}";

    /// <summary>The grades that files of its difficulties ask for, as far as they differ.</summary>
    public IEnumerable<Grade> Grades => Enum.GetValues<Grade>()
        .Select(Nearest)
        .DistinctBy(grade => string.Concat(Things.Select(placed => placed.Thing.StandsAt(grade))));

    /// <summary>A core for easy files is never sharp, and one for hard files always.</summary>
    public Grade Nearest(Grade wanted) => Hardest < 1 ? Grade.Mild : Easiest > 1 ? Grade.Sharp : wanted;

    /// <summary>The enemy on a placeholder when the core serves this element.</summary>
    public string EnemyKey(Thing thing, Element element) => element.IsEnemy
        ? thing.Enemies!.FirstOrDefault(element.Covers) ?? element.Name
        : thing.Enemies!.FirstOrDefault() ?? Serves.Find(other => other.IsEnemy).Name;

    /// <summary>The core as it goes into a file; for a trial, without the things of a role.</summary>
    public Draft Draw(Element element, Grade grade, bool mirrored, Role? without = null)
    {
        var draft = new Draft(Height);
        var standing = Things.FindAll(placed => placed.Thing.StandsAt(grade));
        if (without != null)
            standing = [.. standing.SelectMany(placed => without.Signs.Contains(placed.Sign)
                ? Legend[without.Replacement]!.Select(thing => placed with { Sign = '.', Thing = thing })
                : [placed])];

        foreach (var placed in standing) Put(draft, placed, element, mirrored);
        foreach (var (from, to) in Pairs(standing)) draft.Connections.Add((CellOf(from, mirrored), CellOf(to, mirrored)));
        Behind?.PutInto(draft, mirrored);
        draft.CloseWalls();
        return draft;
    }

    static (int Column, int Row) CellOf(Placed placed, bool mirrored) =>
        (mirrored ? Draft.Width - placed.Column - (placed.Thing.Area?.Columns ?? placed.Thing.Width) : placed.Column, placed.Row);

    void Put(Draft draft, Placed placed, Element element, bool mirrored)
    {
        var thing = placed.Thing;
        var (column, row) = CellOf(placed, mirrored);
        string name = thing.Enemies != null ? EnemyKey(thing, element)
            : thing is { Tile: "fruit0", Path: not [] } ? "fruit1path"
            : thing.Rooted ? thing.TemplateName + Draft.Turn(Carrier(placed))
            : thing.Tile;
        if (mirrored) name = Legend.Mirror(name);

        var layer = thing.In switch { Thing.Layer.Front => draft.Front, Thing.Layer.Back => draft.Back, _ => draft.Main };
        if (thing.Enemies != null) draft.PutEnemy(column, row, name);
        else layer[column, row] = name;
        if (thing.Path is not [])
            draft.Paths.Add([(column, row), .. thing.Path.Select(p => (column + (mirrored ? -p.Right : p.Right), row + p.Down))]);
        if (thing.Area is var (columns, rows)) draft.Connections.Add(((column, row), (column + columns - 1, row + rows - 1)));
    }

    IEnumerable<Placed> Linked(IEnumerable<Placed> things, char sign) =>
        things.Where(placed => placed.Sign == sign && placed.Thing.In == Thing.Layer.Main);

    /// <summary>In reading order: the first of one sign with the first of the other, or two and two of the same.</summary>
    IEnumerable<(Placed From, Placed To)> Pairs(List<Placed> things) => Links.SelectMany(link => link.From == link.To
        ? Linked(things, link.From).Chunk(2).Where(pair => pair.Length == 2).Select(pair => (pair[0], pair[1]))
        : Linked(things, link.From).Zip(Linked(things, link.To)));

    bool Holds(int column, int row, Func<Thing, bool> kind) =>
        Things.Exists(placed => placed.Row == row
            && column >= placed.Column && column < placed.Column + placed.Thing.Width && kind(placed.Thing));

    bool Holds(int column, int row, Grade grade, Func<Thing, bool> kind) =>
        Holds(column, row, thing => kind(thing) && thing.StandsAt(grade));

    /// <summary>Terrain of any grade, or a side wall.</summary>
    bool IsWall(int column, int row) => column is 0 or Draft.Width - 1 || Holds(column, row, thing => thing.IsTerrain);

    /// <summary>A floor comes before a ceiling, and that before a wall.</summary>
    Side Carrier(Placed placed)
    {
        var (_, column, row, _) = placed;
        bool Solid(int c, int r) => c is 0 or Draft.Width - 1 || Holds(c, r, thing => thing.IsSolid);
        return Solid(column, row + 1) || Holds(column, row + 1, thing => thing.IsCloud) ? Side.Below
            : Solid(column, row - 1) ? Side.Above
            : Solid(column - 1, row) ? Side.Left
            : Solid(column + 1, row) ? Side.Right
            : Side.None;
    }
}
