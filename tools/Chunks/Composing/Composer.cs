namespace Plinder.Chunks;

/// <summary>
/// Says what each file of the catalogue may become, the best choice first: a foot, a core for each of its elements, and a head.
/// The choices are a function of the file's name and of the drawings. <see cref="Composition"/> proves and writes them.
/// </summary>
sealed class Composer(Skeletons skeletons, IReadOnlyList<Core> cores, Meetings meetings)
{
    /// <param name="Told">How it was made, for the file's mark.</param>
    /// <param name="Core">The name of its first core.</param>
    /// <param name="WithoutWay">The same piece without the things that are its way up: nobody may get to the top of that.</param>
    public sealed record Choice(string Path, string Text, string Told, string Core, string? WithoutWay = null);

    /// <summary>Other feet and heads that are tried with the core that was dealt, and with each one after it.</summary>
    const int EndsForFirstCore = 5, EndsForOthers = 2;
    const int MostChoices = 16;

    readonly Dealer dealer = new(cores, meetings);
    readonly Ends ends = new(skeletons);

    /// <summary>All others are drawn by hand.</summary>
    public static bool Makes(ChunkPlan plan) => plan.Role is ChunkRole.Daily or ChunkRole.Named or ChunkRole.End or ChunkRole.Test;

    /// <summary>None while one of its elements has no cores.</summary>
    public IEnumerable<Choice> Choices(ChunkPlan plan) => dealer.HandsOf(plan) is { } hands
        ? Deals(plan, hands).Select((deal, number) => Build(plan, deal, seed: (int)Hash($"{plan.Path} {number}"))).Take(MostChoices)
        : [];

    public bool IsEasyDanger(ChunkPlan plan) =>
        plan.Difficulty is "0" or "0.5" && dealer.HandsOf(plan) is [{ Core.Role.Is: Role.Kind.Danger }];

    /// <summary>How many files each core was dealt to, by its name.</summary>
    public Dictionary<string, int> FilesOfCores() => cores.ToDictionary(core => core.Name, dealer.Files);

    /// <summary>A file that says to the generator what the composed one will say.</summary>
    public static string HeaderAlone(ChunkPlan plan)
    {
        var draft = Draft.Air(1);
        foreach (var (index, key) in plan.Enemies.Index()) draft.PutEnemy(1 + index % (Draft.Width - 2), 0, key);
        return Finish(plan, draft);
    }

    IEnumerable<Dealer.Hand[]> Deals(ChunkPlan plan, Dealer.Hand[] dealt)
    {
        for (int i = 0; i < EndsForFirstCore; i++) yield return dealt;
        for (int next = 1; ; next++)
            for (int i = 0; i < EndsForOthers; i++) yield return [.. dealt.Select(hand => dealer.Instead(hand, plan, next))];
    }

    Choice Build(ChunkPlan plan, Dealer.Hand[] hands, int seed)
    {
        Draft Middle(Func<Dealer.Hand, Role?> without) =>
            Draft.Stack([.. hands.Select(hand => Ends.WithAirAbove(hand.Draw(without(hand))))]);
        var middle = Middle(_ => null);
        var (foot, head, told) = ends.For(middle, plan.Difficulty, hands[0].Grade, new Random(seed));
        var text = Finish(plan, Draft.Stack(head, middle, foot));
        var choice = new Choice(plan.Path, text, $"core {string.Join(" and ", hands.AsEnumerable())}, {told}", hands[0].Core.Name);
        return hands is [{ Core.Role: { Is: Role.Kind.Way } way }]
            ? choice with { WithoutWay = Draft.Stack(head, Middle(_ => way), foot).ToText() }
            : choice;
    }

    /// <summary>The header is the catalogue's alone: composing changes no day.</summary>
    static string Finish(ChunkPlan plan, Draft draft)
    {
        (draft.Difficulty, draft.Traps) = (plan.Difficulty, plan.Traps);
        LateVariants.Add(plan, draft);
        if (Hash(plan.Path) % 3 == 0) draft.SwapLooks();
        return draft.ToText();
    }

    /// <summary>The same on every machine and in every run.</summary>
    public static uint Hash(string text)
    {
        uint hash = 2166136261;
        foreach (char c in text) hash = (hash ^ c) * 16777619;
        return hash & int.MaxValue;
    }
}
