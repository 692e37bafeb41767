namespace Plinder.Chunks;

/// <summary>The command "strangers": where players are at a loss who see these pieces for the first time.</summary>
static class StrangersCommand
{
    public const string Worker = "strangers-pieces";
    /// <summary>Fewer of them had bad luck.</summary>
    const int FewestTold = Stranger.Lives / 3;
    /// <summary>For each who is at a loss. With more, it is the danger that keeps him, and not the way.</summary>
    const int MostDeaths = 2;

    /// <summary>The words are those of "hands".</summary>
    public static int Run(Options options)
    {
        var questions = HandsCommand.Questions(options);
        int riddles = 0;
        Workers.Map<HandsCommand.Question, List<Stranger.Stay>?>([Worker], questions, options.Jobs, (question, stays) =>
        {
            if (stays == null) Console.WriteLine($"{question.Head}no taps are found that climb it");
            foreach (var riddle in stays?.GroupBy(stay => stay.HighRow) ?? [])
            {
                if (riddle.Count() < FewestTold) continue;
                riddles++;
                var first = riddle.First();
                bool isDeadly = riddle.Sum(stay => stay.Deaths) > riddle.Count() * MostDeaths;
                Console.WriteLine($"{question.Head}{riddle.Count()} of {Stranger.Lives} find no way on "
                    + $"from {first.Column},{first.Row}{(isDeadly ? ", where they die" : "")}");
            }
        });
        Console.WriteLine($"{riddles} such places in {questions.Count} pieces");
        return 0;
    }

    /// <summary>A worker's part.</summary>
    public static List<Stranger.Stay>? Play(HandsCommand.Question question)
        => Stranger.Play(question.Path, question.Text, question.Grade, question.Day);
}
