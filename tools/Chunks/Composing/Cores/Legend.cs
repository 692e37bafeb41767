/*
 * Translates the signs of a drawing into things, and names of tiles and enemies into their mirror
 * images. Define splits a definition at each & and lets Read build one thing from each part, word
 * by word, with names checked against the templates and the enemy keys. Pair notes mirror images
 * on the way, and Mirror looks there first before it guesses from the name. Shaped serves both the
 * legend and the words behind a row in CoreFile. A legend can be copied, and the copy then takes
 * definitions of its own.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Plinder.Chunks;

/// <summary>
/// What the signs of a core stand for, and what each object becomes in the mirror. Mistakes throw a FormatException.
/// </summary>
sealed partial class Legend
{
    const string Common = """
        = = Autotile_A
        % = Autotile_B
        ~ = Autotile_cloud
        - = Autotile_cloud mild
        , = Autotile_cloud mild & Autotile_A middle
        p = Autotile_B mild
        o = fruit0
        O = fruit2
        x = generic rooted
        ' = generic rooted mild
        + = generic rooted middle
        * = generic rooted sharp
        E = enemy
        e = enemy middle
        """;

    /// <summary>
    /// Enemies of the catalogue and their variants. KnownTile refuses these names, KnownEnemy
    /// demands them.
    /// </summary>
    static readonly HashSet<string> enemyKeys = [.. ChunkCatalogue.All.SelectMany(plan => plan.Enemies), .. EnemyVariants.Names];
    /// <summary>
    /// Three spellings, because the search in a name heeds upper and lower case.
    /// </summary>
    static readonly (string Left, string Right)[] sides = [("left", "right"), ("Left", "Right"), ("LEFT", "RIGHT")];

    /// <summary>
    /// These three are known but put nothing on their cell, and Define refuses to change them.
    /// </summary>
    readonly Dictionary<char, Thing[]> signs = new() { ['.'] = [], ['_'] = [], ['#'] = [] };
    readonly Dictionary<string, string> mirrors = [];

    public Legend()
    {
        // The templates have to be there first, since Define looks up each tile among them.
        Template.ReadAll(typeof(Game).Assembly);
        foreach (var words in Common.Split('\n').Select(line => line.Split(' ', StringSplitOptions.TrimEntries)))
            Define(words[0][0], words[2..]);
    }

    /// <summary>A copy, for a core that has signs of its own.</summary>
    public Legend(Legend other) => (signs, mirrors) = (new(other.signs), new(other.mirrors));

    /// <summary>
    /// Null means that the sign is unknown; an empty array, that it stands for nothing.
    /// </summary>
    public Thing[]? this[char sign] => signs.GetValueOrDefault(sign);

    /// <summary>The words after "S =". Several things on one cell are joined by "&amp;".</summary>
    public void Define(char sign, string[] words)
    {
        if (sign is '.' or '_' or '#') throw new FormatException($"the sign {sign} cannot be given another meaning");
        // All parts are read before the sign changes, so a mistake leaves its former meaning. No
        // words at all still make one empty part, which Read rejects.
        var things = string.Join(' ', words).Split('&')
            .Select(text => Read(new(text.Split(' ', StringSplitOptions.RemoveEmptyEntries)))).ToArray();
        signs[sign] = things;
    }

    Thing Read(Queue<string> words)
    {
        if (!words.TryDequeue(out var name)) throw new FormatException("a template or \"enemy\" belongs after = and after &");
        // A list of enemies, even an empty one, marks the thing as an enemy; for tiles it stays
        // null. The order below matters: fixed words come first, then moves and areas, and only
        // what is left can be an enemy's key.
        var thing = name == "enemy" ? new Thing { Enemies = [] } : new Thing { Tile = KnownTile(name) };
        while (words.TryDequeue(out var word))
            thing = word switch
            {
                "fg" => thing with { In = Thing.Layer.Front },
                "bg" => thing with { In = Thing.Layer.Back },
                "rooted" => thing with { Rooted = true },
                "mild" => thing with { To = Grade.Mild },
                "tame" => thing with { To = Grade.Middle },
                "middle" => thing with { From = Grade.Middle },
                "sharp" => thing with { From = Grade.Sharp },
                "wide" when words.TryDequeue(out var number)
                    && int.TryParse(number, out int width) => thing with { Width = width },
                "|" => Pair(thing,
                    words.TryDequeue(out var other) ? other : throw new FormatException("its mirror image belongs after |")),
                _ when Shaped(thing, word) is { } shaped => shaped,
                _ when thing.Enemies != null => thing with { Enemies = [.. thing.Enemies, KnownEnemy(word)] },
                _ => throw new FormatException(
                    $"\"{word}\" is none of: fg bg rooted mild tame middle sharp, wide 3, | mirror_image, a move (R4), an area (4x3)"),
            };
        // "tame middle" leaves just the middle grade, while "mild sharp" would begin after its end
        // and is refused.
        return thing.From <= thing.To ? thing
            : throw new FormatException("these grades have none in common: mild is one, tame the first two, middle the last two");
    }

    Thing Pair(Thing thing, string other)
    {
        // The image belongs to the enemy named last, so each enemy of a list can have its own
        // behind it.
        var own = thing.Enemies == null ? thing.Tile
            : thing.Enemies.LastOrDefault() ?? throw new FormatException("name the enemy before |");
        mirrors[own] = thing.Enemies == null ? KnownTile(other) : KnownEnemy(other);
        // The way back is noted only if the other has no image yet. After "a | c" and "b | c",
        // both become c, but c becomes a. "a | a" keeps a thing as it is, whatever its name
        // suggests.
        mirrors.TryAdd(other, own);
        return thing;
    }

    /// <summary>
    /// The thing with one more move on its path ("R4", or askew "R4D2"), or with an area ("4x3"); null for any other word.
    /// </summary>
    public static Thing? Shaped(Thing thing, string word)
    {
        static int Number(Capture digits) => int.Parse(digits.Value, CultureInfo.InvariantCulture);
        if (AreaWord().Match(word) is { Success: true } area)
            return thing with { Area = (Number(area.Groups[1]), Number(area.Groups[2])) };
        if (MoveWord().Match(word) is not { Success: true } move) return null;
        // Corners count from the thing's own cell, not from the corner before, so a move starts at
        // the last corner or at (0, 0). "R4" and then "U2" give (4, 0) and (4, -2); "R4D2" gives
        // the one corner (4, 2).
        var (right, down) = thing.Path.LastOrDefault();
        foreach (var (way, cells) in move.Groups[1].Captures.Zip(move.Groups[2].Captures.Select(Number)))
            (right, down) = way.Value switch
            {
                "R" => (right + cells, down),
                "L" => (right - cells, down),
                "D" => (right, down + cells),
                _ => (right, down - cells),
            };
        return thing with { Path = [.. thing.Path, (right, down)] };
    }

    /// <summary>
    /// One or two directions, each with 1 to 99 cells. The repeated group keeps a capture for each,
    /// which Shaped pairs up.
    /// </summary>
    [GeneratedRegex(@"^(?:([RLUD])([1-9]\d?)){1,2}$")]
    private static partial Regex MoveWord();

    [GeneratedRegex(@"^([1-9]\d?)x([1-9]\d?)$")]
    private static partial Regex AreaWord();

    /// <summary>
    /// What the legend says; else left and right change places in its name, and a quarter turn goes the other way.
    /// </summary>
    public string Mirror(string tile)
    {
        // Asked with the turn still on, so that an image told for "a@90" goes before the rule for
        // a.
        if (mirrors.TryGetValue(tile, out var told)) return told;
        var parts = tile.Split('@');
        // The image of the unturned thing may have a turn of its own.
        var image = (mirrors.GetValueOrDefault(parts[0]) ?? OtherSides(parts[0]).FirstOrDefault(Exists) ?? parts[0]).Split('@');
        static int Turn(string[] name) => name is [_, var degrees] ? int.Parse(degrees, CultureInfo.InvariantCulture) : 0;
        // The added 360 keeps the sum positive. Without a turned image, 90 becomes 270 and 180
        // stays. If a has the image "a@90", then "a@180" becomes 360 + 90 - 180 = 270.
        int turn = (360 + Turn(image) - Turn(parts)) % 360;
        return turn == 0 ? image[0] : $"{image[0]}@{turn}";
    }

    /// <summary>
    /// Mere candidates: Mirror takes the first that exists, so a name that ends in L by chance
    /// stays unless its twin with R is known.
    /// </summary>
    static IEnumerable<string> OtherSides(string name)
    {
        foreach (var (left, right) in sides)
            if (name.Contains(left)) yield return name.Replace(left, right);
            else if (name.Contains(right)) yield return name.Replace(right, left);
        if (name[^1] is 'L' or 'R') yield return name[..^1] + (name[^1] == 'L' ? 'R' : 'L');
    }

    static string KnownTile(string tile)
    {
        var parts = tile.Split('@');
        if (parts is not ([_] or [_, "90" or "180" or "270"]))
            throw new FormatException($"\"{tile}\": a turn is @90, @180 or @270");
        if (enemyKeys.Contains(parts[0])) throw new FormatException($"\"{tile}\" is an enemy: write \"enemy {parts[0]}\"");
        if (Template.Named(parts[0]) != null) return tile;
        throw new FormatException(
            $"no template is called \"{parts[0]}\"{Hint(parts[0], Template.All.Select(template => template.Name))}");
    }

    /// <summary>
    /// Mirror gets tiles and enemy keys alike, so either kind counts.
    /// </summary>
    static bool Exists(string name) => enemyKeys.Contains(name) || Template.Named(name) != null;

    static string KnownEnemy(string key) =>
        enemyKeys.Contains(key) ? key
            : throw new FormatException($"\"{key}\" is no enemy, and no word of the legend{Hint(key, enemyKeys)}");

    /// <summary>The names that begin like a misspelt one.</summary>
    public static string Hint(string name, IEnumerable<string> known)
    {
        // Compares up to four letters in any case, so a slip further on still finds its
        // neighbours; at most twelve are listed.
        var near = known.Where(other => other.StartsWith(name[..Math.Min(4, name.Length)], StringComparison.OrdinalIgnoreCase))
            .Order().Take(12).ToList();
        return near.Count == 0 ? "" : $"; there are {string.Join(' ', near)}";
    }
}
