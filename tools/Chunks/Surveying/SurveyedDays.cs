/*
 * Prints a console table that compares sets of days, one column per set and one row per figure,
 * with the aim beside it. The constructor joins each day's pieces to their surveyed files; Tell
 * then has each set work out its figures from that list. Most figures are means over days, so a
 * set needs at least one day, or Average throws.
 */
namespace Plinder.Chunks;

/// <summary>How varied some days are, and how hard from their foot to their top.</summary>
sealed class SurveyedDays(string name, IEnumerable<RealDay> days, Dictionary<string, SurveyedFile> files)
{
    const int Week = 7;

    readonly string name = name;

    public readonly record struct Piece(SurveyedFile File, int Place, Grade Grade);

    /// <summary>Places of a day, and the share of blind climbs that should arrive there.</summary>
    static readonly (int First, int Last, string Aim)[] course =
    [
        (0, 2, "80% or more"), (4, 6, "65 to 75%"), (8, 18, "60%"), (20, 30, "32%"), (32, 42, "20%"), (44, 47, "10%"),
    ];

    /// <summary>
    /// Built once, at construction; a piece whose path is missing from the files throws here.
    /// </summary>
    public List<Piece[]> Days { get; } = [.. days.Select(day =>
        Array.ConvertAll(day.Pieces, piece => new Piece(files[piece.Path], piece.Place, piece.Grade)))];

    public IEnumerable<SurveyedFile> Files => Days.SelectMany(day => day).Select(piece => piece.File).Distinct();

    /// <summary>A line for each figure, a column for each of them.</summary>
    public static void Tell(params SurveyedDays[] all)
    {
        Row("days", days => $"{days.Days.Count} {days.name}", "");
        Row("a core comes again in its day", days => $"{days.Again(piece => piece.File.Idea):0.00} times", "aim under 1.5");
        Row("days on which one comes twice in a row", days => $"{days.InARow():0%}", "aim under 5%");
        Row("days with one twice in the first eight", days => $"{days.AgainAtTheStart():0%}", "aim under 5%");
        Row("a day's cores that came yesterday", days => $"{days.SeenWithin(1):0.0}", "aim under 3");
        Row("a day's cores that came within a week", days => $"{days.SeenWithin(Week):0.0}", "aim under 12");
        Row("a foot comes again in its day", days => $"{days.Again(piece => piece.File.Foot):0.0} times", "aim under 10");
        Row("of a day's height its ideas have", days => $"{days.HeightOfIdeas():0%}", "aim over 55%");
        Console.WriteLine("\nblind climbs that arrive, by place of the day");
        // Places 3, 7, 19, 31 and 43 lie between the stretches and count in no row.
        foreach (var (first, last, aim) in course)
            Row($"{first} to {last}", days => $"{days.Share(first, last):0%}", "aim " + aim);
        Row("days on which under half get up 0 to 2", days => $"{days.HardBeginnings():0%}", "aim 0%");

        void Row(string what, Func<SurveyedDays, string> figure, string aim)
            => Console.WriteLine($"{what,-42}{string.Concat(all.Select(days => $"{figure(days),14}"))}   {aim}");
    }

    /// <summary>
    /// Pieces less distinct drawings, averaged over days: a day of A, B, A, A gives 4 - 2 = 2.
    /// </summary>
    public double Again(Func<Piece, string> drawing)
        => Days.Average(day => day.Length - day.Select(drawing).Distinct().Count());

    /// <summary>
    /// Each piece is paired with its successor; a day scores 1 or 0, so the mean is a share of
    /// days.
    /// </summary>
    double InARow() => Days.Average(day =>
        day.Zip(day.Skip(1)).Any(pair => pair.First.File.Idea == pair.Second.File.Idea) ? 1 : 0);

    /// <summary>Most people see the first ten minutes of a day, and many see nothing else.</summary>
    double AgainAtTheStart() => Days.Average(day =>
        day.Take(Meetings.PiecesAtTheStart).CountBy(piece => piece.File.Idea).Any(idea => idea.Value > 1) ? 1 : 0);

    /// <summary>
    /// Starts at the first day with a full stretch behind it: of ten days, a week leaves days 7, 8
    /// and 9. There must be more days than that stretch, or this throws.
    /// </summary>
    double SeenWithin(int before) => Enumerable.Range(before, Days.Count - before).Average(day =>
    {
        var seen = Days.GetRange(day - before, before)
            .SelectMany(earlier => earlier).Select(piece => piece.File.Idea).ToHashSet();
        // Counts pieces, so a core that comes twice today counts twice.
        return Days[day].Count(piece => seen.Contains(piece.File.Idea));
    });

    /// <summary>
    /// Each day's ratio weighs the same, however high the day; the cast prevents integer division.
    /// </summary>
    double HeightOfIdeas()
        => Days.Average(day => day.Sum(piece => piece.File.IdeaRows) / (double)day.Sum(piece => piece.File.Rows));

    /// <summary>
    /// Pools the pieces of all days. Average skips files without a share, and gives null, printed
    /// as a blank, when none has one.
    /// </summary>
    float? Share(int first, int last) => Days.SelectMany(day => day)
        .Where(piece => piece.Place >= first && piece.Place <= last)
        .Average(piece => piece.File.ShareAt(piece.Grade));

    /// <summary>The way to the first flag is three pieces in one life.</summary>
    double HardBeginnings() => Days.Average(day => day.Where(piece => piece.Place <= 2)
        .Aggregate(1f, (all, piece) => all * piece.File.ShareAt(piece.Grade) ?? 1) < 0.5f ? 1 : 0);
}
