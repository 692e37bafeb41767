/*
 * Loads the sheets into named sprites and packs them into an atlas. The constructor needs its
 * order: the palette first, since each pixel letter is checked against it; then the sheets, parsed
 * in parallel by ReadSheet and ReadHead into entries; then the names, the copies and compositions,
 * the figures, and last the lettering, which is made from All. Any mistake throws a
 * ContentException through Entry.Wrong, and no object comes into being.
 */
using System.Globalization;

namespace Plinder.Engine;

/// <summary>Reads all pictures of the game from content/sprites. A mistake there stops with file and line.</summary>
public sealed partial class SpriteSheets
{
    /// <summary>
    /// Also holds the lettering, which is in the atlas but not in All.
    /// </summary>
    private readonly Dictionary<string, Sprite> byName = [];

    public Palette Palette { get; }
    public Atlas Atlas { get; }

    /// <summary>By file, then as they stand there.</summary>
    public IReadOnlyList<Sprite> All { get; }

    public Sprite this[string name] => Find(name) ?? throw new KeyNotFoundException($"No sprite is called '{name}'.");

    /// <summary>
    /// While the constructor runs this can return a sprite that is still empty; code that needs a
    /// part's pixels goes through Made instead.
    /// </summary>
    public Sprite? Find(string name) => byName.GetValueOrDefault(name);

    /// <summary>
    /// Load runs once even if several threads ask together. An exception from it is kept and thrown
    /// again at each later access.
    /// </summary>
    private static readonly Lazy<SpriteSheets> shared = new(Load);

    /// <summary>The game's pictures, read at the first call; the program makes that call on another thread.</summary>
    public static SpriteSheets Shared => shared.Value;

    /// <summary>One more sheet, made while the program starts: letters that only a font of the player's system has.</summary>
    public static string[] Letters { get; set; } = [];

    /// <summary>
    /// Letters is read at this moment, so it must be set before Shared is first used.
    /// </summary>
    public static SpriteSheets Load() => new(Content.Files("sprites"), Letters);

    public SpriteSheets(IReadOnlyList<string> files, params string[] letters)
    {
        var colours = files.FirstOrDefault(f => Path.GetFileName(f) == "palette.txt")
            ?? throw new FileNotFoundException("The sprites have no palette.txt.");
        Palette = Palette.Read(colours);

        // ToArray starts all the tasks before any is awaited. The results are gathered in the
        // order of the files, so neither the order of sprites nor the error reported first depends
        // on timing.
        var sheets = files.Where(f => f != colours).Select(f => Task.Run(() => ReadSheet(f, File.ReadAllLines(f)))).ToArray();
        var entries = sheets.SelectMany(sheet => sheet.GetAwaiter().GetResult()).Concat(ReadSheet("letters", letters)).ToList();
        // Recipes leave the list before names are registered: they have commands but no picture,
        // so they must reach neither byName nor unmade.
        var recipes = entries.FindAll(entry => entry.Recipe != null);
        entries.RemoveAll(entry => entry.Recipe != null);
        // All names are registered before anything is made, so a sprite may refer to one further
        // down or in another sheet.
        foreach (var entry in entries)
            if (!byName.TryAdd(entry.Sprite.Name, entry.Sprite))
                throw entry.Wrong($"'{entry.Sprite.Name}' stands in the sheets twice");
        // Entries drawn by rows are complete already and stay out.
        unmade = entries.Where(entry => entry.Like != null || entry.Commands != null).ToDictionary(entry => entry.Sprite.Name);
        foreach (var entry in entries) Make(entry.Sprite.Name);

        // MakeFigures needs the finished sprites, and MakeLettering on the next line reads All, so
        // these two assignments cannot change places.
        All = [.. entries.Select(entry => entry.Sprite), .. MakeFigures(recipes)];
        Atlas = new([.. All, .. MakeLettering()]);
    }

    /// <summary>A sprite and, unless it is drawn row by row, how to make it: from another one or by commands.</summary>
    private sealed record Entry(
        string File, int Line, Sprite Sprite, string? Like, string Swap, List<(int Line, string Text)>? Commands)
    {
        /// <summary>"figure" or "pose": no picture itself, but commands that tell how others are made.</summary>
        public string? Recipe { get; init; }

        public ContentException Wrong(string what, int line = 0) => new(File, line == 0 ? Line : line, what);
    }

    private List<Entry> ReadSheet(string file, string[] lines)
    {
        var entries = new List<Entry>();
        // Rows since the last head, by which ReadRow knows where one drawing ends and the next
        // begins.
        var rows = 0;
        for (var i = 0; i < lines.Length; i++)
        {
            var line = lines[i];
            // Holds inside a sprite too, so neither a row nor a command can begin with '#'.
            if (line.Length == 0 || line[0] == '#') continue;
            if (line[0] == '@')
            {
                // Closes the sprite above, whose rows are complete only now. The index i, counted
                // from 0, equals the number of the line before this head.
                CheckRows(i);
                entries.Add(ReadHead(file, i + 1, line));
                rows = 0;
            }
            else if (entries.Count == 0) throw new ContentException(file, i + 1, "a row before the first '@ name'");
            else if (entries[^1] is { Commands: { } commands }) commands.Add((i + 1, line));
            else if (entries[^1] is { Like: not null } copy) throw copy.Wrong("a copy has no rows of its own", i + 1);
            else ReadRow(entries[^1], i + 1, line, rows++);
        }
        CheckRows(lines.Length);
        return entries;

        void CheckRows(int line)
        {
            // Copies, compositions and recipes have no rows to count.
            if (entries.Count == 0 || entries[^1] is not { Like: null, Commands: null, Sprite: var sprite } entry) return;
            // At height 16, 32 rows make two drawings, while 40 or none are an error.
            if (rows == 0 || rows % sprite.Height != 0)
                throw entry.Wrong($"'{sprite.Name}' has {rows} rows, which makes no whole drawings of {sprite.Height}", line);
            // Waits until here because the play order is checked against the number of drawings.
            FinishPlay(entry);
        }
    }

    private void ReadRow(Entry entry, int number, string line, int row)
    {
        var sprite = entry.Sprite;
        if (line.Length != sprite.Width)
            throw entry.Wrong($"a row of {line.Length} in '{sprite.Name}', which is {sprite.Width} wide", number);
        if (row % sprite.Height == 0) sprite.Drawings.Add(new byte[sprite.Width * sprite.Height]);
        var to = sprite.Drawings[^1].AsSpan(row % sprite.Height * sprite.Width);
        for (var x = 0; x < line.Length; x++) to[x] = Letter(entry, number, line[x]);
    }

    /// <summary>
    /// A pixel is the character code of its colour, and 0 is empty.
    /// </summary>
    private byte Letter(Entry entry, int line, char letter) =>
        letter == '.' ? (byte)0 : Palette.Has(letter) ? (byte)letter : throw entry.Wrong($"'{letter}' is no colour", line);

    /// <summary>
    /// Takes digits with an optional sign; blanks, separators and numbers too large for an int fail
    /// alike.
    /// </summary>
    private static int Whole(Entry entry, int line, string word) =>
        int.TryParse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var n)
            ? n : throw entry.Wrong($"'{word}' is no whole number", line);

    /// <summary>
    /// "@ name 16x16 pivot=8,8 fps=10 loop play=0,1,1", "@ name 9x9 compose" or "@ name like=other swap=ab>cd".
    /// </summary>
    private static Entry ReadHead(string file, int line, string text)
    {
        var words = text.Split(' ');
        // A missing name becomes empty instead of failing here, because the error below needs an
        // entry to be reported through.
        var sprite = new Sprite { Name = words.ElementAtOrDefault(1) ?? "", Fps = 10 };
        var entry = new Entry(file, line, sprite, null, "", null);
        int Number(string word) => Whole(entry, line, word);
        static string? After(string key, string word)
            => word.StartsWith(key, StringComparison.Ordinal) ? word[key.Length..] : null;

        if (words.Length < 3 || words[0] != "@" || sprite.Name.Length == 0)
            throw entry.Wrong("a sprite starts with '@ name WxH'");
        // Must precede the size check, as recipes have no size. The empty list makes ReadSheet
        // gather the following lines as commands.
        if (words is [_, _, FigureRecipe or PoseRecipe]) return entry with { Recipe = words[2], Commands = [] };
        // A copy takes size, pivot and timing from the other sprite, so no option but swap is
        // allowed.
        if (After("like=", words[2]) is { } like)
            return words.Length == 3 || words.Length == 4 && After("swap=", words[3]) != null
                ? entry with { Like = like, Swap = words.Length == 4 ? words[3][5..] : "" }
                : throw entry.Wrong("a copy takes 'like=other swap=ab>cd' and nothing else");

        if (words[2].Split('x') is not [var width, var height]) throw entry.Wrong($"'{words[2]}' is no size, WxH");
        (sprite.Width, sprite.Height) = (Number(width), Number(height));
        if (sprite.Width < 1 || sprite.Height < 1) throw entry.Wrong("a sprite is at least 1x1");
        // Whole division: a sprite 9 wide has its pivot at 4 unless "pivot=" says otherwise.
        sprite.Pivot = new(sprite.Width / 2, sprite.Height / 2);
        // Options come in any order. A value that fails its test, such as "fps=0", falls through
        // to the error at the end.
        foreach (var word in words[3..])
        {
            if (word == "loop") sprite.Loop = true;
            else if (word == "compose")
            {
                // The new record still holds the same Sprite, so what is set on it before or after
                // is kept.
                entry = entry with { Commands = [] };
                sprite.Drawings.Add(new byte[sprite.Width * sprite.Height]);
                sprite.Play = [0];
            }
            else if (After("pivot=", word)?.Split(',') is [var x, var y]) sprite.Pivot = new(Number(x), Number(y));
            else if (After("fps=", word) is { } rate && Number(rate) is > 0 and var fps) sprite.Fps = fps;
            else if (After("play=", word) is { } order) sprite.Play = [.. order.Split(',').Select(Number)];
            else throw entry.Wrong($"'{word}' means nothing here");
        }
        return entry;
    }

    private static void FinishPlay(Entry entry)
    {
        var sprite = entry.Sprite;
        // Without "play=" each drawing is shown once, in order; "play=0,1,1" needs at least two
        // drawings.
        if (sprite.Play.Length == 0) sprite.Play = [.. Enumerable.Range(0, sprite.Drawings.Count)];
        foreach (var number in sprite.Play)
            if (number < 0 || number >= sprite.Drawings.Count)
                throw entry.Wrong($"'{sprite.Name}' plays drawing {number} and has {sprite.Drawings.Count}, from 0 on");
    }
}
