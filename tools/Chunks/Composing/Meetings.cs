namespace Plinder.Chunks;

/// <summary>Which files meet on the real days of the calendar, and which of them follow each other there.</summary>
sealed class Meetings
{
    /// <summary>Later days are drawn as the last years are, and add nothing new.</summary>
    static readonly DateTime lastDay = new(2026, 12, 31);
    /// <summary>A core that comes twice in a row is as dull as so many that come again later in the day.</summary>
    const int InARow = 3;

    readonly Dictionary<string, int> numbers = [];
    readonly Dictionary<string, int> daysOf;
    readonly int[,] weights;

    /// <param name="days">The composed files of each day, from the bottom up.</param>
    public Meetings(IReadOnlyList<string[]> days)
    {
        foreach (var path in days.SelectMany(day => day)) numbers.TryAdd(path, numbers.Count);
        daysOf = days.SelectMany(day => day).CountBy(path => path).ToDictionary();
        weights = new int[numbers.Count, numbers.Count];
        foreach (var day in days.Select(day => Array.ConvertAll(day, path => numbers[path])))
            for (int lower = 0; lower < day.Length; lower++)
                for (int upper = lower + 1; upper < day.Length; upper++)
                    weights[day[upper], day[lower]] = weights[day[lower], day[upper]] += upper == lower + 1 ? InARow : 1;
    }

    /// <summary>For who only counts the files of a core.</summary>
    public static Meetings None => new([]);

    /// <summary>On how many days the file comes.</summary>
    public int Days(string path) => daysOf.GetValueOrDefault(path);

    /// <summary>How much players would notice it if these two files had one core.</summary>
    public int Between(string path, string other) =>
        numbers.TryGetValue(path, out int one) && numbers.TryGetValue(other, out int two) ? weights[one, two] : 0;

    /// <summary>
    /// The composed files of each day. The headers are the catalogue's, so nothing hangs on what was composed before.
    /// </summary>
    public static List<string[]> RealDays()
    {
        var texts = ChunkCatalogue.All.Where(Composer.Makes).ToDictionary(plan => plan.Path, Composer.HeaderAlone);
        var headers = new ChunkHeaders(path => texts.GetValueOrDefault(path) ?? ChunkLibrary.Text(path));
        var days = new List<string[]>();
        for (var day = Globals.FIRST_DAY; day <= lastDay; day = day.AddDays(1))
            days.Add([.. DayView.Choose(day, headers).Select(slot => slot.name).Where(texts.ContainsKey)]);
        return days;
    }
}
