namespace Plinder.Chunks;

/// <summary>The command "ambushes": which mild pieces kill people who can't help it.</summary>
static class AmbushesCommand
{
    public const string Worker = "ambushes-pieces";

    /// <summary>The words are those of "hands". Of a day's pieces, only the mild ones count; others are tried as if they were.</summary>
    public static int Run(Options options)
    {
        var questions = HandsCommand.Questions(options);
        questions = questions.Exists(question => question.Place != null)
            ? questions.FindAll(question => question.Grade == Grade.Mild)
            : HandsCommand.Questions(options with { Grade = Grade.Mild });
        int count = 0;
        Workers.Map<HandsCommand.Question, List<string>>([Worker], questions, options.Jobs, (question, ambushes) =>
        {
            foreach (var ambush in ambushes) Console.WriteLine(question.Head + ambush);
            count += ambushes.Count;
        });
        Console.WriteLine($"{count} ambushes in {questions.Count} pieces");
        return 0;
    }

    /// <summary>A worker's part.</summary>
    public static List<string> Find(HandsCommand.Question question)
        => Ambushes.Find(question.Path, question.Text, question.Grade, question.Day);
}
