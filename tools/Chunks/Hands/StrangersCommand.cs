namespace Plinder.Chunks;

/// <summary>
/// The command "strangers": where players are at a loss who see these pieces for the first time, or where they need many tries.
/// </summary>
static class StrangersCommand
{
    public const string Worker = "strangers-pieces", TriesWorker = "strangers-tries";
    /// <summary>Fewer of them had bad luck.</summary>
    const int FewestTold = Stranger.Lives / 3;
    /// <summary>For each who is at a loss. With more, it is the danger that keeps him, and not the way.</summary>
    const int MostDeaths = 2;

    /// <summary>The words are those of "hands".</summary>
    public static int Run(Options options) => options.Tries
        ? Tell<Newcomer.Stay>(TriesWorker, options, stay => stay.Row, Tries)
        : Tell<Stranger.Stay>(Worker, options, stay => stay.HighRow, Loss);

    /// <summary>A worker's part.</summary>
    public static List<Stranger.Stay>? Play(HandsCommand.Question question)
        => Stranger.Play(question.Path, question.Text, question.Grade, question.Day);

    /// <summary>A worker's part.</summary>
    public static List<Newcomer.Stay>? Try(HandsCommand.Question question)
        => Newcomer.Play(question.Path, question.Text, question.Grade, question.Day);

    /// <param name="floor">The row of the highest floor that he had reached: stays with the same one belong together.</param>
    static int Tell<TStay>(string worker, Options options, Func<TStay, int> floor, Func<List<TStay>, string> tell)
    {
        var questions = HandsCommand.Questions(options);
        int places = 0;
        Workers.Map<HandsCommand.Question, List<TStay>?>([worker], questions, options.Jobs, (question, stays) =>
        {
            if (stays == null) Console.WriteLine($"{question.Head}no taps are found that climb it");
            foreach (var place in stays?.GroupBy(floor) ?? [])
            {
                if (place.Count() < FewestTold) continue;
                places++;
                Console.WriteLine($"{question.Head}{place.Count()} of {Stranger.Lives} {tell([.. place])}");
            }
        });
        Console.WriteLine($"{places} such places in {questions.Count} pieces");
        return 0;
    }

    static string Loss(List<Stranger.Stay> stays)
    {
        bool isDeadly = stays.Sum(stay => stay.Deaths) > stays.Count * MostDeaths;
        return $"find no way on from {stays[0].Column},{stays[0].Row}{(isDeadly ? ", where they die" : "")}";
    }

    static string Tries(List<Newcomer.Stay> stays)
    {
        int median = stays.Select(stay => stay.Tries).Order().ElementAt(stays.Count / 2);
        return $"need more than {Newcomer.FewTries} tries from {stays[0].Column},{stays[0].Row} "
            + $"(median {median}, {stays.Sum(stay => stay.Deaths)} deaths)";
    }
}
