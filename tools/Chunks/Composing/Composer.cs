namespace Plinder.Chunks;

/// <summary>
/// Says what each file of the catalogue may become: a foot, a core for each of its elements, and a head.
/// The choices are a function of the file's name and of the drawings. <see cref="Composition"/> proves and writes them.
/// </summary>
sealed class Composer(Styles styles, IReadOnlyList<Core> cores, Meetings meetings)
{
    /// <param name="Told">How it was made, for the file's mark.</param>
    /// <param name="WithoutWay">The same piece without the things that are its way up: nobody may get to the top of that.</param>
    public sealed record Choice(string Path, string Text, string Told, string? WithoutWay = null, Danger? Danger = null);

    readonly Dealer dealer = new(cores, meetings);
    readonly Ends ends = new(styles);

    /// <summary>All others are drawn by hand.</summary>
    public static bool Makes(ChunkPlan plan)
        => plan.Role is ChunkRole.Daily or ChunkRole.Named or ChunkRole.End or ChunkRole.Test;

    /// <summary>
    /// All cores and grades that the file may hold, the dealt ones first. None while one of its elements has no cores.
    /// </summary>
    public List<Dealer.Hand[]> Deals(ChunkPlan plan) => dealer.DealsOf(plan);

    /// <summary>As it was dealt, before anybody has weighed or proven it.</summary>
    public Choice? FirstChoice(ChunkPlan plan) => dealer.HandsOf(plan) is { } hands ? Build(plan, hands, 0) : null;

    /// <summary>A file that says to the generator what the composed one will say.</summary>
    public static string HeaderAlone(ChunkPlan plan)
    {
        var draft = Draft.Air(1);
        foreach (var (index, key) in plan.Enemies.Index()) draft.PutEnemy(1 + index % (Draft.Width - 2), 0, key);
        return Finish(plan, draft);
    }

    /// <param name="number">Each gives other ends.</param>
    public Choice Build(ChunkPlan plan, Dealer.Hand[] hands, int number)
    {
        int seed = (int)Hash($"{plan.Path} {number}");
        Draft Middle(Func<Dealer.Hand, Role?> without) =>
            Draft.Stack([.. hands.Select(hand => Ends.WithAirAbove(hand.Draw(without(hand))))]);
        var middle = Middle(_ => null);
        var (foot, head, told) = ends.For(plan, hands[^1], middle, new Random(seed));
        var text = Finish(plan, Draft.Stack(head, middle, foot));
        var choice = new Choice(plan.Path, text, $"core {string.Join(" and ", hands.AsEnumerable())}, {told}")
        {
            Danger = hands is [var only] ? Danger.Of(only.Core, firstRow: head.Height + middle.Height - only.Core.Height) : null,
        };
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
