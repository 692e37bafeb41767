/*
 * Turns the command line into one object that tells the rest of the program how to run. Read walks
 * the arguments once from left to right, then checks and fills in what depends on several switches
 * together, so those last steps have to stay behind the loop. The frame count decides most:
 * without one the game opens a window and keeps progress in the player's own file, with one it
 * does neither unless a switch asks for it. A switch that is unknown or malformed ends in an
 * ArgumentException whose message names it.
 */
using System.Globalization;

namespace Plinder.Desktop;

/// <summary>What people who work on the game can ask of the program.</summary>
public sealed class Switches
{
    public const string HelpText = """
        Plinder. Without switches it opens its window and plays.

          --scene NAME       start with this scene: Intro, TitleScreen, Level, TestLeaderboard, TestCard,
                             ClawMachine, "End Screen" or "Level Select"
          --day 2021-03-07   play this day's tower
          --taps FILE        press as the file says: lines like "120 tap" or "1.5s press 0.5 0.9"
          --frames N         run N frames without a window, as fast as the machine can
          --pictures DIR     save pictures there as PNG
          --at 10,60,120       after these frames; the last one stands in for --frames
          --every N            after every N frames
          --window           with --frames: in the real window; pictures are what it shows
          --size WxH         size of the window or of the pictures
          --saved FILE       keep progress there; without a window it is kept nowhere else
          --loud             write the log
          --export NAME      write into the game's folder and end: tables, themes, histogram, days[=FIRST..LAST]
          --tool NAME        play with a maker's tool: chunk[=FILE], folder[=NAME], server, traps, enemies, doubles,
                             window=date|internet|system|version, fps, cap=N, log, languages, wipe
        """;

    private const int LongestSide = 8192;

    public bool Help { get; private set; }
    public string? Scene { get; private set; }
    public DateTime? Day { get; private set; }
    public string? Taps { get; private set; }
    /// <summary>
    /// Null means no end: the window's loop compares its frame number with this, and a comparison
    /// with null is false.
    /// </summary>
    public int? Frames { get; private set; }
    public string? Pictures { get; private set; }
    /// <summary>Frames that are counted need no window, unless asked for.</summary>
    public bool Window { get; private set; }
    public int[] At { get; private set; } = [];
    /// <summary>
    /// 0 is off, and PictureOf tests for it before it divides.
    /// </summary>
    public int Every { get; private set; }
    /// <summary>
    /// Null leaves the choice to Window.Open, which works it out from the screen.
    /// </summary>
    public (int Width, int Height)? Size { get; private set; }
    public bool Loud { get; private set; }
    public string? Export { get; private set; }
    /// <summary>
    /// Grows with each --tool, in the order given. Of another switch that is given twice the last
    /// value counts.
    /// </summary>
    public List<string> Tools { get; } = [];

    /// <summary>Where progress is kept; counted frames leave the player's own alone.</summary>
    public string? Saved { get; private set; }

    /// <summary>Named also where no folder can be made: the first save tells what is wrong.</summary>
    public static string OwnFile => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
        "Plinder", "saved.json");

    /// <summary>The system's folder for pictures, if there is one. A player who wants none names his home in its place.</summary>
    public static string? OwnPictures
    {
        get
        {
            // GetFolderPath gives an empty string where the folder does not exist. The separator
            // at the end goes first, because "/home/me/" would not equal "/home/me" in the
            // comparison below.
            var own = Path.TrimEndingDirectorySeparator(Environment.GetFolderPath(Environment.SpecialFolder.MyPictures));
            return own == "" || own == Environment.GetFolderPath(Environment.SpecialFolder.UserProfile) ? null : own;
        }
    }

    /// <summary>The file for a picture of this frame, if one is wanted.</summary>
    public string? PictureOf(int frame)
        => Pictures != null && (At.Contains(frame) || Every > 0 && frame % Every == 0)
            ? Path.Combine(Pictures, $"{frame:0000}.png")
            : null;

    public static Switches Read(string[] args)
    {
        var s = new Switches();
        for (int i = 0; i < args.Length; i++)
        {
            string name = args[i];
            // Moves the loop's own i forward, so the value is not read as a switch in the next
            // round. Afterwards args[i] is that value, which the messages of --day and --size rely
            // on.
            string Value() => ++i < args.Length ? args[i] : throw new ArgumentException($"{name} needs a value; see --help");
            // NumberStyles.None lets only digits through: "+5", " 5" and "1,000" are refused, and
            // so are 0 and what overflows an int.
            int Number(string text) => int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out int n) && n > 0
                ? n : throw new ArgumentException($"{name} takes whole numbers above 0, not \"{text}\"");
            switch (name)
            {
                // Sets the flag and reads on, so a bad switch after it still throws.
                case "--help" or "-h": s.Help = true; break;
                case "--scene": s.Scene = Value(); break;
                case "--day":
                    s.Day = DateTime.TryParseExact(
                        Value(), "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var day)
                        ? day : throw new ArgumentException($"--day takes yyyy-mm-dd, not \"{args[i]}\"");
                    break;
                case "--taps": s.Taps = Value(); break;
                case "--frames": s.Frames = Number(Value()); break;
                case "--pictures": s.Pictures = Value(); break;
                // "10,60,120" becomes three numbers. An empty part, as in "10,,60", is refused by
                // Number.
                case "--at": s.At = Array.ConvertAll(Value().Split(','), Number); break;
                case "--every": s.Every = Number(Value()); break;
                case "--window": s.Window = true; break;
                case "--loud": s.Loud = true; break;
                case "--export": s.Export = Value(); break;
                case "--tool": s.Tools.Add(Value()); break;
                case "--saved": s.Saved = Value(); break;
                case "--size":
                    // Exactly two parts pass: "720x1280" gives 720 and 1280, "720" and "1x2x3"
                    // stop here, and "720x" stops in Number.
                    if (Value().Split('x') is not [var width, var height])
                        throw new ArgumentException("--size takes WxH, as in 720x1280");
                    s.Size = (Number(width), Number(height));
                    if (s.Size is { Width: > LongestSide } or { Height: > LongestSide })
                        throw new ArgumentException($"--size {args[i]} fits no screen; a side has {LongestSide} at most");
                    break;
                default: throw new ArgumentException($"unknown switch \"{name}\"; see --help");
            }
        }
        // A folder alone does not say which frames are wanted, and PictureOf would name no file.
        if (s.Pictures != null && s.At.Length == 0 && s.Every == 0)
            throw new ArgumentException("--pictures needs --at or --every");
        // Has to come before the next two steps, which ask whether frames are counted. With --at
        // 10,60,120 the run ends after frame 120; a --frames 100 beside it stays 100.
        if (s.At.Length > 0) s.Frames ??= s.At.Max();
        if (s.Frames == null) s.Saved ??= OwnFile;
        s.Window |= s.Frames == null;
        // Comes last, so that a refused command line leaves no new folder behind. One that exists
        // already is no error.
        if (s.Pictures != null) Directory.CreateDirectory(s.Pictures);
        return s;
    }
}
