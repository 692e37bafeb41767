namespace Plinder.Chunks;

/// <summary>Deals the cores out to the files of their elements: each as seldom as can be, mirrored by turns, the grades in thirds.</summary>
sealed class Dealer
{
    /// <summary>A core as one file gets it.</summary>
    public sealed record Hand(Core Core, Element Element, Grade Grade, bool Mirrored)
    {
        public Draft Draw(Role? without = null) => Core.Draw(Element, Grade, Mirrored, without);
        public override string ToString() => $"{Core.Name}{(Mirrored ? " (mirrored)" : "")} {Grade.ToString().ToLowerInvariant()}";
    }

    readonly ILookup<Element, Core> cores;
    readonly Dictionary<string, Hand[]> hands = [];
    readonly Dictionary<Core, List<(Hand Hand, ChunkPlan Plan)>> dealt;

    public Dealer(IReadOnlyList<Core> all)
    {
        cores = all.SelectMany(core => core.Serves, (core, element) => (core, element)).ToLookup(pair => pair.element, pair => pair.core);
        dealt = all.ToDictionary(core => core, _ => new List<(Hand, ChunkPlan)>());
        // The medium files come last: most cores suit them, so they can even out what the others took.
        foreach (var plan in ChunkCatalogue.All.Where(Composer.Makes).OrderBy(plan => plan.Difficulty == "1"))
            if (Element.Of(plan).All(element => Suiting(element, plan).Count > 0))
                hands[plan.Path] = [.. Element.Of(plan).Select(element => Deal(element, plan))];
    }

    /// <summary>One for each element of the file; null while one of them has no cores.</summary>
    public Hand[]? HandsOf(ChunkPlan plan) => hands.GetValueOrDefault(plan.Path);

    public int Files(Core core) => dealt[core].Count;

    /// <summary>For a file in which the core that was dealt fails: one of those after it.</summary>
    public Hand Instead(Hand hand, ChunkPlan plan, int steps)
    {
        var suiting = Suiting(hand.Element, plan);
        var core = suiting[(suiting.IndexOf(hand.Core) + steps) % suiting.Count];
        return new Hand(core, hand.Element, core.Nearest(hand.Grade), core.MayMirror && hand.Mirrored);
    }

    /// <summary>The cores drawn for the file's difficulty, or else those that come nearest to it.</summary>
    List<Core> Suiting(Element element, ChunkPlan plan)
    {
        // The header must stay the catalogue's. Only a gallery for testers may show enemies that it does not ask for.
        bool Allowed(Core core) => plan.Role == ChunkRole.Test
            || core.HasEnemies == element.IsEnemy
                && (plan.Role != ChunkRole.Daily || LateVariants.BelongIn(plan) || !NamesLateVariant(core, element));
        return [.. cores[element].Where(Allowed)
            .GroupBy(core => core.Misses(plan.Difficulty))
            .MinBy(group => group.Key) ?? Enumerable.Empty<Core>()];
    }

    static bool NamesLateVariant(Core core, Element element) =>
        core.Things.Exists(placed => placed.Thing.Enemies != null && LateVariants.Includes(core.EnemyKey(placed.Thing, element)));

    Hand Deal(Element element, ChunkPlan plan)
    {
        // A day shows several files of one element, so within the element a core comes again last of all.
        var core = Suiting(element, plan).MinBy(core => (
            LateVariants.BelongIn(plan) && !NamesLateVariant(core, element),
            dealt[core].Count(use => use.Hand.Element == element),
            dealt[core].Count,
            Composer.Hash(core.Name + element)))!;
        var uses = dealt[core];
        int start = (int)(Composer.Hash(core.Name) % 6);
        var grade = plan.Difficulty switch
        {
            "0" or "0.5" => Grade.Mild,
            "1" => (Grade)((start + uses.Count(use => use.Plan.Difficulty == "1")) % 3),
            _ => Grade.Sharp,
        };
        var hand = new Hand(core, element, core.Nearest(grade), core.MayMirror && (start + uses.Count) % 2 == 1);
        uses.Add((hand, plan));
        return hand;
    }
}
