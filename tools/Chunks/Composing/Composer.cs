namespace Plinder.Chunks;

/// <summary>
/// Says what each file of the catalogue may become: a foot, and on it a core for each of its elements, at each of its grades.
/// <see cref="Composition"/> proves and writes what it builds.
/// </summary>
/// <param name="read">Gives the text of a file that was composed before, so that few change.</param>
sealed class Composer(Styles styles, IReadOnlyList<Core> cores, Meetings meetings, Func<string, string>? read = null)
{
    /// <param name="WithoutWay">The same piece without the things that are its way up: nobody may get to the top of that.</param>
    public sealed record Choice(
        string Path, string Text, string Cores, string Foot, string? WithoutWay = null, Danger? Danger = null)
    {
        /// <summary>How it was made, for the file's mark.</summary>
        public string Told => $"core {Cores}, foot {Foot}";
    }

    const int MostWorth = 15;

    readonly Dealer dealer = new(cores, meetings, read);

    public Feet Feet { get; } = new(styles, meetings);

    /// <summary>All others are drawn by hand.</summary>
    public static bool Makes(ChunkPlan plan)
        => plan.Role is ChunkRole.Daily or ChunkRole.Named or ChunkRole.End or ChunkRole.Test;

    /// <summary>Whoever begins a day meets few at a time.</summary>
    public static int MostEnemies(ChunkPlan plan) => plan.Difficulty == "0" ? 2 : 4;

    /// <summary>
    /// All cores that the file may hold, the dealt ones first. None while one of its elements has no cores.
    /// </summary>
    public List<Dealer.Hand[]> Deals(ChunkPlan plan) => dealer.DealsOf(plan);

    /// <summary>As it was dealt, before anybody has weighed or proven it.</summary>
    public Choice? FirstChoice(ChunkPlan plan) => dealer.HandsOf(plan) is { } hands ? Build(plan, hands) : null;

    /// <summary>A file that says to the generator what the composed one will say.</summary>
    public static string HeaderAlone(ChunkPlan plan)
    {
        var draft = Draft.Air(1);
        foreach (var (index, key) in plan.Enemies.Index()) draft.PutEnemy(1 + index % (Draft.Width - 2), 0, key);
        return Finish(plan, [draft]);
    }

    /// <summary>A new piece, on the foot that suits it best now.</summary>
    /// <param name="tried">Feet that the file has had under these cores.</param>
    public Choice Build(ChunkPlan plan, Dealer.Hand[] hands, params IReadOnlyCollection<string> tried)
    {
        var foot = Feet.Choose(plan, hands[^1], Middles(plan, hands)[^1], tried);
        Feet.Hold(plan.Path, hands[^1].Core.Name, foot.Core.Name);
        return Build(plan, hands, foot);
    }

    public static Choice Build(ChunkPlan plan, Dealer.Hand[] hands, Dealer.Hand foot)
    {
        var (middles, feet) = (Middles(plan, hands), Feet.Draw(foot, GradesOf(plan)));
        if (middles[^1].FruitWorth + feet[^1].FruitWorth > MostWorth)
            foreach (var draft in feet) draft.Clear(tile => tile == "fruit0", firstRow: 0, draft.Height);
        string Text(Draft[] middles) => Finish(plan, [.. middles.Zip(feet, (middle, below) => Draft.Stack(middle, below))]);

        return new Choice(plan.Path, Text(middles), string.Join(" and ", hands.AsEnumerable()), foot.ToString())
        {
            WithoutWay = hands is [{ Core.Role: { Is: Role.Kind.Way } way }] ? Text(Middles(plan, hands, way)) : null,
            Danger = hands is [var only] ? Danger.Of(only.Core, firstRow: middles[0].Height - only.Core.Height) : null,
        };
    }

    static Grade[] GradesOf(ChunkPlan plan) => Array.ConvertAll(Band.Of(plan), band => band.Grade);

    /// <summary>The cores, one above the other, at each grade of the file.</summary>
    static Draft[] Middles(ChunkPlan plan, Dealer.Hand[] hands, Role? without = null)
    {
        var grades = GradesOf(plan);
        var parts = hands.Select(hand => Feet.WithAirAbove(
            Array.ConvertAll(grades, grade => hand.Draw(hand.Core.Nearest(grade), without)))).ToList();
        return [.. grades.Select((_, index) => Draft.Stack([.. parts.Select(part => part[index])]))];
    }

    /// <summary>The header is the catalogue's alone: composing changes no day.</summary>
    static string Finish(ChunkPlan plan, Draft[] grades)
    {
        LateVariants.Add(plan, grades);
        foreach (var draft in grades)
        {
            (draft.Difficulty, draft.Traps) = (plan.Difficulty, plan.Traps);
            if (Hash(plan.Path) % 3 == 0) draft.SwapLooks();
        }
        return Draft.ToText([grades]);
    }

    /// <summary>The same on every machine and in every run.</summary>
    public static uint Hash(string text)
    {
        uint hash = 2166136261;
        foreach (char c in text) hash = (hash ^ c) * 16777619;
        return hash & int.MaxValue;
    }
}
