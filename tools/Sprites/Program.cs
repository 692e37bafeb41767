/*
 * Reads the command line, picks one kind of page and writes it as a picture file. Arguments are
 * split into words and switches; the first word chooses the page, and the switch expression pairs
 * a paint function with that page's usual scale. Painting happens only after the scale has been
 * read, and the result is then saved and its size reported. The exit code is 0 for success or
 * requested help, 1 for a reported error and 2 when no command was given.
 */
using Plinder.Sprites;

const string Help = """
    Shows the game's pictures as PNG, read and painted by the game itself.

      sheet              every sprite of the game on one page
      sheet FAMILY       all drawings of the sprites whose names start with FAMILY, with their names
      show NAME          one sprite; an animation as a strip of its frames, as they play
      terrain THEME      beam, tower, block and single cell of both looks, on the theme's background
      screen THEME       a whole view of the game with everything that must stand out; --climb PIXELS scrolls it
      themes             the screens of all themes side by side
      days               the running game on a day of each theme, side by side
      enemies            all of them as the game puts them together, also filled black
      cast [FROM-TO]     who can be played: running, filled black, on all skies, portraits and selfies
      cast PAGE [FROM-TO]    one of these alone: running, black, skies, portraits, selfies; or moves

      --scale N          pixels a pixel (sheet 2 or 3, show 8, terrain 4, screen 3, themes 1, days 2, cast 2)
      --on C             ground colour, a character of the palette (9)
      --content FOLDER   where content/ lies, to see changes without a build
      --out FILE         the picture to write (out/sprites.png)
    """;

var words = new List<string>();
var options = new Dictionary<string, string>();
// A switch takes the argument after it as its value, whatever that is, and a repeated switch keeps
// the last one. A switch at the very end has no value and is counted as a word.
for (var i = 0; i < args.Length; i++)
    if (args[i].StartsWith("--") && i + 1 < args.Length) options[args[i][2..]] = args[++i];
    else words.Add(args[i]);
bool asksForHelp = args is ["help", ..] || args.Contains("--help");
if (words.Count == 0 || asksForHelp)
{
    Console.WriteLine(Help);
    return asksForHelp ? 0 : 2;
}

try
{
    // A misspelt switch stops the run here instead of being silently ignored. Help needs no place
    // in the list, as it has already returned.
    if (options.Keys.FirstOrDefault(name => name is not ("scale" or "on" or "content" or "out" or "climb")) is { } wrong)
        throw new ArgumentException($"there is no switch --{wrong}; see help");
    var built = Content.Folder;
    if (options.TryGetValue("content", out var folder)) Content.Folder = folder;
    // Must be fetched while Content.Folder points to the chosen folder, since the next line sets
    // it back.
    var sheets = SpriteSheets.Shared;
    Content.Folder = built;     // only there are the levels packed
    // The list pattern accepts a text of exactly one character, which must also be in the palette.
    var ground = options.GetValueOrDefault("on", "9") is [var letter] && sheets.Palette.Has(letter)
        ? letter : throw new ArgumentException("--on takes a letter or digit of the palette");
    // Null when there is no second word. That tells the full sheet from a family, and sends show,
    // terrain or screen without a name to the error at the end.
    var name = words.ElementAtOrDefault(1);
    (Func<int, Picture> Paint, int Scale) page = (words[0], name) switch
    {
        ("sheet", null) => (Pages.Contact(sheets, ground).Paint, 2),
        ("sheet", _) => (Pages.Family(sheets, name, ground).Paint, 3),
        ("show", not null) => (Pages.Strip(sheets, name, ground).Paint, 8),
        ("terrain", not null) => (ThemeSample.TerrainProof(sheets, name).Paint, 4),
        ("screen", not null)
            => (ThemeSample.WholeScreen(sheets, name, int.Parse(options.GetValueOrDefault("climb", "0"))).Paint, 3),
        ("themes", _) => (Pages.Themes(sheets).Paint, 1),
        ("days", _) => (scale => Days.Sheet(sheets, scale), 2),
        ("enemies", _) => (EnemyPage.Of(sheets).Paint, 2),
        ("cast", _) => (new CastPages(sheets, ground, words[1..]).Page().Paint, 2),
        _ => throw new ArgumentException($"'{string.Join(' ', words)}' is not understood; see help"),
    };
    var file = options.GetValueOrDefault("out", Path.Combine("out", "sprites.png"));
    // The full path is taken first, so that a bare file name also yields a folder to create.
    Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
    // The page's usual scale goes through the same parsing as a given one. Zero and negative
    // numbers are refused here; text that is no number raises a FormatException, which is caught
    // below.
    var picture = page.Paint(int.Parse(options.GetValueOrDefault("scale", $"{page.Scale}")) is > 0 and var scale
        ? scale : throw new ArgumentException("--scale takes whole numbers above 0"));
    picture.Save(file);
    Console.WriteLine($"{file}: {picture.Width} x {picture.Height}, atlas {sheets.Atlas.Width} x {sheets.Atlas.Height}");
    return 0;
}
catch (Exception e) when (e is ContentException or ArgumentException or FormatException or KeyNotFoundException or IOException)
{
    // For the listed kinds of exception the message is enough; others pass through with their
    // stack trace.
    Console.Error.WriteLine(e.Message);
    return 1;
}
