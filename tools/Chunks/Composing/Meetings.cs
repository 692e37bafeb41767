namespace Plinder.Chunks;

/// <summary>Which files meet on the real days of the calendar, and which of them follow each other there.</summary>
sealed class Meetings
{
    /// <summary>Cores and feet are dealt for all days of the calendar up to this one.</summary>
    public static readonly DateTime LastDay = new(2029, 12, 31);
    /// <summary>Days from here on are still to come. Then everybody plays the same one, so each counts as several.</summary>
    static readonly DateTime firstComingDay = new(2027, 1, 1);
    const int ComingDay = 5;
    /// <summary>A core that comes twice in a row is as dull as so many that come again later in the day.</summary>
    const int InARow = 5;
    /// <summary>Up to so many pieces later he still has it before his eyes, and each counts as so many.</summary>
    const int SoonAfter = 4, Soon = 2;
    /// <summary>The first ten minutes of a day are all that many people see of it, so there each counts as so many.</summary>
    const int AtTheStart = 4;
    public const int PiecesAtTheStart = 8;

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
                    weights[day[upper], day[lower]] = weights[day[lower], day[upper]] += Weight(lower, upper);

        static int Weight(int lower, int upper)
            => (upper - lower) switch { 1 => InARow, <= SoonAfter => Soon, _ => 1 } * (upper < PiecesAtTheStart ? AtTheStart : 1);
    }

    /// <summary>For callers that only count the files of a core.</summary>
    public static Meetings None => new([]);

    /// <summary>On how many days the file comes, where coming ones count as several.</summary>
    public int Days(string path) => daysOf.GetValueOrDefault(path);

    /// <summary>How much players would notice it if these two files had one core.</summary>
    public int Between(string path, string other) =>
        numbers.TryGetValue(path, out int one) && numbers.TryGetValue(other, out int two) ? weights[one, two] : 0;

    /// <summary>Whether less than a year of dealt days is left.</summary>
    public static bool IsNearlyOver(DateTime today) => today.AddYears(1) > LastDay;

    /// <summary>From the first day of the calendar to the last date above.</summary>
    public static Meetings OfRealDays() => new(
    [
        .. from day in RealDay.Between(Globals.FIRST_DAY, LastDay)
           let paths = Array.ConvertAll(day.Pieces, piece => piece.Path)
           from _ in Enumerable.Range(0, day.Date < firstComingDay ? 1 : ComingDay)
           select paths,
    ]);
}
