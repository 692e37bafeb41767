/*
 * Turns the text files of cores into Core objects, line by line. ReadAll goes through a folder and
 * Read through one file; ReadLine picks the meaning of a line by its words and writes it to the
 * current core, which is the shared one until the first @ line. Begin copies what the shared core
 * has by then, and ReadRow turns signs into things at once, so a sign has to be defined above the
 * rows that use it. Finish runs after the last line, when the drawings to compare are complete.
 */
using System.Globalization;

namespace Plinder.Chunks;

/// <summary>
/// Reads a file of cores. What stands above the first core holds for all of them; what a core says holds for it alone.
/// </summary>
sealed class CoreFile
{
    public const string Folder = "tools/Chunks/cores";
    /// <summary>A first word of this length or more is taken for a row, also when it is a little too short.</summary>
    const int ShortestRow = 10;

    /// <summary>
    /// Holds what stands above the first @ line. It is only copied from and is not among the cores
    /// that Read returns.
    /// </summary>
    readonly Core shared;
    readonly List<Core> cores = [];
    Core core;
    /// <summary>The first "trap", "enemy" or "plain" line of a core replaces those of the file.</summary>
    bool servesItsOwn = true;

    CoreFile(string file) => core = shared = new Core { File = file };

    /// <summary>
    /// The ordinal order makes the list independent of the file system and of the culture.
    /// </summary>
    public static List<Core> ReadAll(string folder) =>
    [
        .. Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal).SelectMany(file => Read(file, File.ReadLines(file))),
    ];

    /// <summary>
    /// A mistake in a core is kept as its fault; one above the first core throws a <see cref="ContentException"/>.
    /// </summary>
    public static List<Core> Read(string file, IEnumerable<string> lines)
    {
        var reader = new CoreFile(file);
        foreach (var (index, line) in lines.Index())
        {
            // A ; starts a comment only at the beginning of a word. A line with nothing else
            // yields no words, but still counts for the line numbers.
            var words = line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)
                .TakeWhile(word => word[0] != ';')
                .ToArray();
            // Begin changes the current core before it checks the title, so even a bad @ line is
            // kept as a fault of the new core and does not throw out of Read.
            try { reader.ReadLine(words, index + 1); }
            catch (FormatException e) when (reader.core != reader.shared)
            {
                reader.core.Misread.Add($"line {index + 1}: {e.Message}");
            }
            catch (FormatException e) { throw new ContentException(file, index + 1, e.Message); }
        }
        foreach (var core in reader.cores) reader.Finish(core);
        return reader.cores;
    }

    /// <summary>The cores of these names; without names, all.</summary>
    public static List<Core> Named(List<Core> cores, string[] names) => names is []
        ? [.. cores]
        : [.. names.Select(name => cores.Find(core => Path.GetFileName(core.Name) == name)
            ?? throw new UsageException($"there is no core {name}"))];

    void ReadLine(string[] words, int line)
    {
        // The first case that fits wins. A key word that lacks its names, such as "trap" alone,
        // fits none and ends in the error below.
        switch (words)
        {
            case []: break;
            case ["@", .. var title]: Begin(title, line); break;
            case [[var sign], "=", .. var meaning]: core.Legend.Define(sign, meaning); break;
            case ["plain"]: Serve(Element.Plain); break;
            case ["trap" or "enemy", _, ..]:
                foreach (var name in words[1..]) Serve(new Element(words[0] == "enemy", name));
                break;
            case ["way", _, ..]: core.Role = ReadRole(Role.Kind.Way, words[1..]); break;
            case ["danger", _, ..]: core.Role = ReadRole(Role.Kind.Danger, words[1..]); break;
            case ["neither"]: core.Role = new(Role.Kind.Neither); break;
            case ["feet"]: (core.IsFoot, core.Role) = (true, new(Role.Kind.Neither)); break;
            case ["under", _, ..]: core.Under = words[1..]; break;
            case ["nomirror"]: core.MayMirror = false; break;
            case ["link", [var from], [var to]]: core.Links.Add((from, to)); break;
            case [BackingDrawing.Heading] when core != shared: core.Behind = new(); break;
            // Once the backing has begun, a long word alone on its line goes there, so the core's
            // own rows have to stand before it.
            case [{ Length: >= ShortestRow } signs] when core.Behind != null: core.Behind.Add(signs); break;
            case [{ Length: >= ShortestRow } signs, .. var shapes] when core != shared: ReadRow(signs, shapes, line); break;
            default:
                throw new FormatException($"\"{string.Join(' ', words)}\" is none of: "
                    + $"@ NAME 0-1 IDEA, a row of {Draft.Width} signs below that, S = template, "
                    + "trap GROUP, enemy KEY..., plain, way SIGNS, danger SIGNS, neither, link A B, nomirror, behind, "
                    + "feet, under FILE...");
        }
    }

    /// <summary>
    /// "way a b as -" gives the signs "ab" and the replacement -. The replacement has to be in the
    /// legend already, the signs are not checked here.
    /// </summary>
    Role ReadRole(Role.Kind kind, string[] words) => words is [.. var signs, "as", [var replacement]]
        ? new Role(kind, string.Concat(signs), Known(replacement))
        : new Role(kind, string.Concat(words));

    /// <summary>
    /// The signs . _ and # pass too: their list of things is empty, not null.
    /// </summary>
    char Known(char sign)
        => core.Legend[sign] != null ? sign : throw new FormatException($"the sign {sign} is not in the legend above");

    void Serve(Element element)
    {
        var known = ChunkCatalogue.All.SelectMany(Element.Of).Distinct()
            .Where(other => other.IsEnemy == element.IsEnemy).Select(other => other.Name).ToList();
        if (!known.Contains(element.Name))
            throw new FormatException(
                $"the catalogue has no {element}: a new one needs a release first{Legend.Hint(element.Name, known)}");
        // Above the first core the flag is true, so the lines add up. After an @ line the first
        // name clears the inherited list and the next ones join it. An unknown name has thrown
        // before this and leaves the list as it was.
        if (!servesItsOwn) core.Serves.Clear();
        servesItsOwn = true;
        core.Serves.Add(element);
    }

    void Begin(string[] title, int line)
    {
        // Lists and legend are copied, so that a link or a sign of one core does not leak into the
        // shared core and from there into later ones.
        core = new Core
        {
            Name = $"{Path.GetFileNameWithoutExtension(shared.File)}/{title.FirstOrDefault()}",
            Idea = string.Join(' ', title.Skip(2)),
            File = shared.File,
            Line = line,
            Serves = [.. shared.Serves],
            Role = shared.Role,
            MayMirror = shared.MayMirror,
            IsFoot = shared.IsFoot,
            Legend = new Legend(shared.Legend),
            Links = [.. shared.Links],
        };
        // Added before the title is checked: otherwise the fault would be lost with the core, and
        // Finish would not see it.
        cores.Add(core);
        servesItsOwn = false;
        var ends = title.ElementAtOrDefault(1)?.Split('-') ?? [];
        // The smallest title has a name, a difficulty and two words of an idea.
        if (title.Length < 4 || ends.Length > 2 || !ends.All(end => end is "0" or "0.5" or "1" or "2"))
            throw new FormatException("a core begins \"@ name 0.5-1 its idea in three words\"; difficulties are 0, 0.5, 1 and 2");
        // A single number is both ends: "1" gives 1 and 1. The order does not matter, as "1-0.5"
        // gives 0.5 and 1.
        var difficulties = ends.Select(end => float.Parse(end, CultureInfo.InvariantCulture)).ToList();
        (core.Easiest, core.Hardest) = (difficulties.Min(), difficulties.Max());
    }

    void ReadRow(string signs, string[] shapes, int line)
    {
        if (signs.Length != Draft.Width) throw new FormatException($"a row has {Draft.Width} signs, this one {signs.Length}");
        // Both are taken before anything is added: the height so far is the index of the new row,
        // and from the index "first" on stand the things of this row.
        int row = core.Height, first = core.Things.Count;
        core.Rows.Add((signs, line));
        foreach (var (column, sign) in signs.Index())
        {
            bool wall = column is 0 or Draft.Width - 1;
            if (wall ? sign is '.' or '_' : sign == '#')
                throw new FormatException($"column {column}: the side walls #, and only they, stand in columns 0 and 13");
            // A sign may put several things on its cell, or none.
            core.Things.AddRange(core.Legend[Known(sign)]!.Select(thing => new Core.Placed(sign, column, row, thing)));
        }
        ReadShapes(shapes, first);
    }

    /// <summary>
    /// "m R4 U2 m L3" behind a row: each sign means the next one of its kind in the row, and its moves replace those of the
    /// legend.
    /// </summary>
    void ReadShapes(string[] words, int first)
    {
        // The column of the last thing shaped, for each sign. The next mention of the sign looks
        // to the right of it, which also skips further things on the same cell.
        var shapedUpTo = new Dictionary<char, int>();
        int at = -1;
        foreach (var (index, word) in words.Index())
        {
            if (word is [var sign])
            {
                int column = shapedUpTo.GetValueOrDefault(sign, -1);
                at = core.Things.FindIndex(first, placed => placed.Sign == sign && placed.Column > column);
                if (at < 0)
                    throw new FormatException($"the row has no {(column < 0 ? "" : "further ")}{sign} for a path or an area");
                shapedUpTo[sign] = core.Things[at].Column;
                continue;
            }
            // Directly behind its sign, a word starts from an empty path; later words add to it.
            // "m R4 U2" thus gives the corners (4, 0) and (4, -2), whatever path the legend has
            // for m.
            var thing = at < 0 ? null
                : words[index - 1].Length == 1 ? core.Things[at].Thing with { Path = [] }
                : core.Things[at].Thing;
            if (thing == null || Legend.Shaped(thing, word) is not { } shaped)
                throw new FormatException(
                    $"\"{word}\": behind a row stands a sign, then its moves (m R4 U2) or its area (g 4x3)");
            core.Things[at] = core.Things[at] with { Thing = shaped };
        }
    }

    void Finish(Core done)
    {
        // Without a role of its own or of the file, a core with enemies has these as its danger.
        if (done.HasEnemies) done.Role ??= new(Role.Kind.Danger, done.EnemySigns);
        done.CloseTopFloor();
        // Compares with earlier cores only, so of two equal ones the later gets the fault. Rows
        // hold the signs as drawn, without the clouds that CloseTopFloor adds to the things. Equal
        // drawings are allowed if the cores have no element in common.
        foreach (var other in cores.TakeWhile(other => other != done))
            if (other.Name == done.Name)
                done.Misread.Add($"line {done.Line}: the core of line {other.Line} has this name already");
            else if (done.Height > 0 && other.Serves.Intersect(done.Serves).Any()
                && other.Rows.Select(row => row.Signs).SequenceEqual(done.Rows.Select(row => row.Signs)))
                done.Misread.Add($"line {done.Line}: the same drawing as {other.Name}");
    }
}
