using System.Text.Json.Serialization;

namespace Plinder.Chunks;

/// <summary>The command "hands": three players climb the pieces of a day, or others, on all cores.</summary>
static class HandsCommand
{
    public const string Worker = "hands-pieces";
    const int Lives = 6;

    /// <param name="Day">On which the piece stands; null for none.</param>
    /// <param name="Place">In the day's list, or the first in those of a year.</param>
    /// <param name="Core">The drawing of a core that stands alone; null for what the file holds.</param>
    public sealed record Question(string Path, Grade Grade, DateTime? Day = null, int? Place = null, string? Core = null)
    {
        [JsonIgnore] public string Text => Core ?? ChunkLibrary.Text(Path)!;
        /// <summary>So begins each line that answers it.</summary>
        [JsonIgnore]
        public string Head
            => (Place is { } place ? $"{place,2} " : "") + $"{System.IO.Path.GetFileName(Path),-30}{Grade,-8}";
    }

    /// <summary>The words are a day, a year, parts of paths, or a file of cores and names of some.</summary>
    public static int Run(Options options)
    {
        var questions = Questions(options);
        var tolls = new Dictionary<Question, Toll>();
        int told = 0;
        Workers.Map<Question, List<Life>>([Worker], questions, options.Jobs, (question, lives) =>
        {
            tolls[question] = new Toll(question, lives);
            for (; told < questions.Count && tolls.TryGetValue(questions[told], out var next); told++) next.Tell();
        });
        if (questions[0].Day != null) DayToll.Tell(questions.ConvertAll(question => tolls[question]));
        return 0;
    }

    /// <summary>A worker's part.</summary>
    public static List<Life> Play(Question question)
        => Hand.Play(question.Path, question.Text, Lives, question.Grade, question.Day);

    /// <summary>About the pieces of a day or a year, those whose paths contain a word, or cores of a file.</summary>
    public static List<Question> Questions(Options options)
    {
        var questions = options.Words switch
        {
            [var file, .. var cores] when Path.GetExtension(file) == ".txt"
                => OfCores(CoreFile.Named(CoreFile.Read(file, File.ReadLines(file)), cores), options),
            [var word] when Options.FindDay(word) is { } day => OfDay(day, options),
            [var word] when Options.FindDay(word + "-01-01") is { } newYear => OfYear(newYear, options),
            var names => ByName(names, options.Grade),
        };
        return questions is [] ? throw new UsageException("name a day, as in 2021-03-07, a year, or pieces") : questions;
    }

    /// <summary>Each of its pieces once for each grade at which it comes, the most frequent first.</summary>
    static List<Question> OfYear(DateTime newYear, Options options)
        => [.. RealDay.Between(newYear, newYear.AddYears(1).AddDays(-1))
            .SelectMany(day => Asked(day, options))
            .GroupBy(piece => (piece.Path, Grade: options.Grade ?? piece.Grade))
            .OrderByDescending(same => same.Count())
            .Select(same => new Question(same.Key.Path, same.Key.Grade, Place: same.Min(piece => piece.Place)))];

    static List<Question> OfDay(DateTime day, Options options)
        => [.. Asked(RealDay.Between(day, day).Single(), options)
            .Select(piece => new Question(piece.Path, options.Grade ?? piece.Grade, day, piece.Place))];

    /// <summary>Tries are counted where most people are.</summary>
    static IEnumerable<RealDay.Piece> Asked(RealDay day, Options options)
        => day.Pieces.Take(options.Tries ? Meetings.PiecesAtTheStart : day.Pieces.Length);

    static List<Question> OfCores(List<Core> cores, Options options)
        => [.. from core in cores
               from grade in options.Grade is { } only ? [core.Nearest(only)] : core.Grades
               let text = core.Draw(core.TriedAs(options.As, turn: 0), grade, options.Mirrored).ToText()
               select new Question("Levels/" + core.Name, grade, Core: text)];

    static List<Question> ByName(string[] names, Grade? grade)
        => [.. from plan in ChunkCatalogue.All
               where Composer.Makes(plan) && names.Any(plan.Path.Contains)
               from one in grade is { } only ? [only] : ChunkText.Grades(ChunkLibrary.Text(plan.Path)!)
               select new Question(plan.Path, one)];
}
