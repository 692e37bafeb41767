namespace Plinder.Chunks;

/// <summary>
/// Deals the cores out to the files of their elements: each as seldom as can be, and to files that seldom meet on a day;
/// mirrored by turns. A file keeps what it holds, unless its days gain more by another core than a new proof is worth.
/// </summary>
sealed class Dealer
{
    public const int MostFilesOfACore = 8;
    /// <summary>
    /// A file that changes must be proven anew. So it keeps its core until that comes again on so many past days, or on fewer
    /// where it is noticed more.
    /// </summary>
    const int PriceOfAChange = 10;

    /// <summary>A core, or an end, as one file gets it.</summary>
    public sealed record Hand(Core Core, Element Element, bool Mirrored)
    {
        public Draft Draw(Grade grade, Role? without = null) => Core.Draw(Element, grade, Mirrored, without);
        public override string ToString() => Core.Name + (Mirrored ? " (mirrored)" : "");
    }

    /// <summary>One element of one file, and the core that it holds for now.</summary>
    /// <param name="kept">What the file was made with; null for a new one, and where that suits it no more.</param>
    sealed class Seat(ChunkPlan plan, Element element, List<Core> suiting, Hand? kept)
    {
        public readonly ChunkPlan Plan = plan;
        public readonly Element Element = element;
        public readonly List<Core> Suiting = suiting;
        public readonly Hand? Kept = kept;
        public Core Core = kept?.Core ?? suiting[0];
        public bool Keeps(Core core) => Kept?.Core == core;
    }

    readonly Meetings meetings;
    readonly ILookup<Element, Core> cores;
    readonly Dictionary<Core, List<Seat>> dealt;
    readonly Dictionary<string, Seat[]> seatsOf = [];
    readonly Dictionary<Seat, Hand> hands = [];

    /// <param name="read">Gives the text of a file that was composed before; without it, all are dealt anew.</param>
    public Dealer(IReadOnlyList<Core> all, Meetings meetings, Func<string, string>? read = null)
    {
        this.meetings = meetings;
        cores = all.SelectMany(core => core.Serves, (core, element) => (core, element))
            .ToLookup(pair => pair.element, pair => pair.core);
        dealt = all.ToDictionary(core => core, _ => new List<Seat>());

        // The medium files come last: most cores suit them, so they can even out what the others took.
        var seats = new List<Seat>();
        foreach (var plan in ChunkCatalogue.All.Where(Composer.Makes).OrderBy(plan => plan.Difficulty == "1"))
            if (Element.Of(plan).All(element => Suiting(element, plan).Count > 0))
                seats.AddRange(seatsOf[plan.Path] = SeatsOf(plan, read?.Invoke(plan.Path) ?? ""));
        foreach (var seat in seats.Where(seat => seat.Kept != null)) dealt[seat.Core].Add(seat);
        seats.FindAll(seat => seat.Kept == null).ForEach(DealEvenly);
        foreach (var core in all.Where(core => Files(core) == 0)) Introduce(core, seats);

        var tables = seats.GroupBy(seat => seat.Element).Select(table => table.ToArray()).ToList();
        tables.FindAll(table => table.All(seat => seat.Kept == null)).ForEach(Shuffle);
        while (tables.Sum(Swap) + seats.Count(Leave) > 0) { }
        foreach (var (core, holders) in dealt) Mirror(core, holders);
    }

    /// <summary>One for each element of the file; null while one of them has no cores.</summary>
    public Hand[]? HandsOf(ChunkPlan plan) => seatsOf.GetValueOrDefault(plan.Path)?.Select(seat => hands[seat]).ToArray();

    public int Files(Core core) => dealt[core].Count;

    /// <summary>What was dealt, then each other core that may do; what the file holds already, as it stands there.</summary>
    public List<Hand[]> DealsOf(ChunkPlan plan)
    {
        if (seatsOf.GetValueOrDefault(plan.Path) is not { } seats) return [];
        var offered = seats.ToDictionary(seat => seat,
            seat => seat.Suiting.Prepend(seat.Core).Union(Neighbours(seat.Element, seat.Plan)).ToList());
        Hand Instead(Seat seat, int steps)
        {
            var core = offered[seat][steps % offered[seat].Count];
            return seat.Keeps(core) ? seat.Kept! : new Hand(core, seat.Element, core.MayMirror && hands[seat].Mirrored);
        }
        return [.. Enumerable.Range(0, offered.Values.Max(list => list.Count))
            .Select(steps => Array.ConvertAll(seats, seat => Instead(seat, steps)))];
    }

    /// <summary>The cores drawn for the file's difficulty, or else those that come nearest to it.</summary>
    List<Core> Suiting(Element element, ChunkPlan plan) =>
    [
        .. Allowed(element, plan)
            .GroupBy(core => (core.Misses(plan.Difficulty), LateVariants.BelongIn(plan) && !NamesLateVariant(core, element)))
            .MinBy(group => group.Key) ?? Enumerable.Empty<Core>(),
    ];

    /// <summary>The cores drawn for the next difficulty: never dealt, but weighing may show that one fits better.</summary>
    IEnumerable<Core> Neighbours(Element element, ChunkPlan plan) => LateVariants.BelongIn(plan) ? []
        : Allowed(element, plan).Where(core => core.Misses(plan.Difficulty) <= (plan.Difficulty == "2" ? 1 : 0.5f));

    /// <param name="text">The file as it was composed before; empty for a new one.</param>
    Seat[] SeatsOf(ChunkPlan plan, string text)
    {
        var (held, dealtLast) = (Composition.HandsIn(text), Receipt.Of(text)?.Dealt);
        return [.. Element.Of(plan).Select((element, index) =>
        {
            var suiting = Suiting(element, plan);
            var kept = suiting.Union(Neighbours(element, plan))
                .SelectMany(core => (Hand[])[new(core, element, Mirrored: false), new(core, element, core.MayMirror)])
                .FirstOrDefault(hand => hand.ToString() == held.ElementAtOrDefault(index));
            // What it was dealt and does not hold has proven too easy or too hard for it.
            if (kept != null) suiting = [kept.Core, .. suiting.Where(core => core != kept.Core && core.Name != dealtLast)];
            return new Seat(plan, element, suiting, kept);
        })];
    }

    /// <summary>
    /// The header must stay the catalogue's. Only a gallery for testers may show enemies that it does not ask for.
    /// </summary>
    IEnumerable<Core> Allowed(Element element, ChunkPlan plan) => cores[element].Where(core => plan.Role == ChunkRole.Test
        || core.HasEnemies == element.IsEnemy
            && core.EnemiesAt(Band.Of(plan)[^1].Grade) <= Composer.MostEnemies(plan)
            && (plan.Role != ChunkRole.Daily || LateVariants.BelongIn(plan) || !NamesLateVariant(core, element)));

    static bool NamesLateVariant(Core core, Element element) =>
        core.Things.Exists(placed => placed.Thing.Enemies != null && LateVariants.Includes(core.EnemyKey(placed.Thing, element)));

    void DealEvenly(Seat seat)
    {
        // A day shows several files of one element, so within the element a core comes again last of all.
        seat.Core = seat.Suiting.MinBy(core => (
            dealt[core].Count(other => other.Element == seat.Element),
            dealt[core].Count,
            Composer.Hash(core.Name + seat.Element)))!;
        dealt[seat.Core].Add(seat);
    }

    /// <summary>A core that stands nowhere yet comes into the file that loses least by it.</summary>
    void Introduce(Core core, List<Seat> seats)
    {
        if (seats.Where(seat => Files(seat.Core) > 1 && seat.Suiting.Contains(core))
            .MinBy(seat => Clash(seat, core) - Clash(seat, seat.Core)) is { } host) Move(host, core);
    }

    /// <summary>
    /// How much the file meets the others that hold this core, but for one that is about to give it up. A change has a price.
    /// </summary>
    int Clash(Seat seat, Core core, Seat? leaving = null) =>
        (seat.Kept == null || seat.Keeps(core) ? 0 : PriceOfAChange)
        + dealt[core].Sum(other => other == seat || other == leaving ? 0 : meetings.Between(seat.Plan.Path, other.Plan.Path));

    /// <summary>
    /// Exchanges at random, at first also some for the worse: taking only those for the better gets stuck in a poorer deal.
    /// </summary>
    void Shuffle(Seat[] table)
    {
        const int TriesOfASeat = 400;
        float worst = table.Sum(seat => Clash(seat, seat.Core)) / (float)table.Length / 2;
        var chance = new Random((int)Composer.Hash($"{table[0].Element}"));
        for (int tries = worst == 0 ? 0 : table.Length * TriesOfASeat, left = tries; left > 0; left--)
        {
            var (one, other) = (table[chance.Next(table.Length)], table[chance.Next(table.Length)]);
            float borne = worst * left / tries * chance.NextSingle();
            if (!Exchange(one, other, borne)) MoveIfBetter(other, other.Suiting[chance.Next(other.Suiting.Count)], borne);
        }
    }

    /// <param name="borne">So much worse may the deal become.</param>
    bool Exchange(Seat one, Seat other, float borne = 0)
    {
        var (given, taken) = (one.Core, other.Core);
        if (given == taken || !one.Suiting.Contains(taken) || !other.Suiting.Contains(given)) return false;
        if (Clash(one, taken, other) + Clash(other, given, one) >= Clash(one, given) + Clash(other, taken) + borne) return false;
        Move(one, taken);
        Move(other, given);
        return true;
    }

    /// <summary>Only to a core that has room, and only if its own stays in some other file.</summary>
    bool MoveIfBetter(Seat seat, Core core, float borne = 0)
    {
        if (Files(core) >= MostFilesOfACore || Files(seat.Core) == 1 || Clash(seat, core) >= Clash(seat, seat.Core) + borne)
            return false;
        Move(seat, core);
        return true;
    }

    /// <summary>Files of one element exchange their cores wherever that parts files that meet.</summary>
    /// <returns>The number of exchanges.</returns>
    int Swap(Seat[] table) => table.Index().Sum(one => table.Skip(one.Index + 1).Count(other => Exchange(one.Item, other)));

    /// <summary>The file takes the core that it meets least.</summary>
    bool Leave(Seat seat) => seat.Suiting.Where(core =>
        Files(core) < MostFilesOfACore).MinBy(core => Clash(seat, core)) is { } best
        && MoveIfBetter(seat, best);

    void Move(Seat seat, Core core)
    {
        dealt[seat.Core].Remove(seat);
        dealt[seat.Core = core].Add(seat);
    }

    /// <summary>Whoever keeps the core keeps its side too; each other takes the one that fewer have.</summary>
    void Mirror(Core core, List<Seat> holders)
    {
        int mirrored = 0;
        // By difficulty, so that the two that are likeliest to meet face different ways.
        foreach (var seat in holders.OrderBy(seat => !seat.Keeps(core))
            .ThenBy(seat => $"{seat.Plan.Difficulty} {seat.Plan.Path}", StringComparer.Ordinal))
        {
            bool turns = seat.Keeps(core) ? seat.Kept!.Mirrored
                : mirrored < 0 || mirrored == 0 && Composer.Hash(core.Name) % 2 == 1;
            mirrored += turns ? 1 : -1;
            hands[seat] = new Hand(core, seat.Element, core.MayMirror && turns);
        }
    }
}
