/*
 * Turns the words of a command into one Question a day and hands them to workers, which answer
 * with the troubles that RandomPlay lists. Play asks for 12 visits a day, Start for none, and both
 * end in Ask, which prints the troubles and a count.
 */
namespace Plinder.Chunks;

/// <summary>The commands "play" and "start": <see cref="RandomPlay"/> over many days.</summary>
static class RandomPlayCommand
{
    public const string Worker = "play-days";
    const int Visits = 12;

    public sealed record Question(DateTime Day, int Visits);

    /// <summary>The days that are named, or so many spread over the calendar.</summary>
    public static int Play(Options options)
    {
        var all = EveryDay();
        // A lone whole number is a count, anything else is read as days. Of 100 days a count of 4
        // takes those at 0, 25, 50 and 75.
        var days = options.Words is [var word] && int.TryParse(word, out int count)
            ? Enumerable.Range(0, count).Select(i => all[i * all.Count / count])
            : options.Words.Select(Options.Day);
        return Ask([.. days.Select(day => new Question(day, Visits))], options.Jobs);
    }

    public static int Start(Options options) => Ask(EveryDay().ConvertAll(day => new Question(day, 0)), options.Jobs);

    /// <summary>A worker's part.</summary>
    public static List<string> Answer(Question question) => RandomPlay.Of(question.Day, question.Visits);

    /// <summary>
    /// The + 1 takes today in as well.
    /// </summary>
    static List<DateTime> EveryDay() =>
        [.. Enumerable.Range(0, (DateTime.Today - Globals.FIRST_DAY).Days + 1).Select(days => Globals.FIRST_DAY.AddDays(days))];

    static int Ask(List<Question> questions, int jobs)
    {
        int troubled = 0;
        Workers.Map<Question, List<string>>([Worker], questions, jobs, (question, troubles) =>
        {
            if (troubles.Count > 0) troubled++;
            foreach (var trouble in troubles) Console.WriteLine($"{question.Day:yyyy-MM-dd} {trouble}");
        });
        Console.WriteLine($"{questions.Count} days, {troubled} with trouble");
        // 1 however many days had trouble, 0 with none.
        return Math.Min(troubled, 1);
    }
}
