using System.Globalization;

namespace Plinder.Chunks;

/// <summary>The switches of a command line, wherever they stand in it, and the words that are left.</summary>
sealed record Options
{
    public Options(string[] args)
    {
        Jobs = Workers.TakeJobs(ref args);
        var left = new Queue<string>(args);
        var words = new List<string>();
        while (left.TryDequeue(out var word))
        {
            string Value() => left.TryDequeue(out var value)
                ? value : throw new UsageException($"{word} needs a word after it");
            T OneOf<T>(T[] all) where T : struct, Enum => Enum.TryParse(Value(), ignoreCase: true, out T one) && all.Contains(one)
                ? one : throw new UsageException($"{word} takes one of these: {string.Join(", ", all)}");
            switch (word)
            {
                case "--as": As = Value(); break;
                case "--theme": Theme = OneOf(Level.AllThemes); break;
                case "--fresh": Fresh = true; break;
                case "--write": Write = true; break;
                case "--rules": RulesOnly = true; break;
                case "--dry": Dry = true; break;
                case "--screens": Screens = true; break;
                case "--mirrored": Mirrored = true; break;
                case "--grade": Grade = OneOf(Enum.GetValues<Grade>()); break;
                case "--without": Without = true; break;
                case "--tries": Tries = true; break;
                case ['-', '-', ..]: throw new UsageException($"there is no switch {word}");
                default: words.Add(word); break;
            }
        }
        Words = [.. words];
    }

    /// <summary>The day that a word like 2021-03-07 names; null where it names none.</summary>
    public static DateTime? FindDay(string word)
        => DateTime.TryParseExact(word, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out var day)
            ? day : null;

    public static DateTime Day(string word) => FindDay(word) ?? throw new UsageException($"{word} is no day, as 2021-03-07 is");

    public string[] Words { get; init; }
    public int Jobs { get; }
    /// <summary>Which of its elements a core shall serve.</summary>
    public string? As { get; }
    public Level.Theme Theme { get; } = Level.Theme.Castle;
    public bool Fresh { get; }
    public bool Write { get; }
    public bool RulesOnly { get; }
    public bool Dry { get; }
    /// <summary>Show a day view by view, as a player sees it.</summary>
    public bool Screens { get; }
    public bool Mirrored { get; }
    /// <summary>How steep all pieces shall stand; null for each as it comes.</summary>
    public Grade? Grade { get; init; }
    /// <summary>Take the core's way up out, to see how he gets round it.</summary>
    public bool Without { get; }
    /// <summary>Let strangers take their time, and count their tries.</summary>
    public bool Tries { get; }
}
