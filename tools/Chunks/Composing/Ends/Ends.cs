namespace Plinder.Chunks;

/// <summary>Chooses the foot and the head that go round a core, from the style of its element.</summary>
sealed class Ends(Styles styles)
{
    /// <summary>Rows without a floor between two parts of a piece.</summary>
    public const int Gap = 2;
    const int MostPieceRows = 35, MostWorth = 15, MostEnemies = 4;
    /// <summary>Rows, air included, that foot and head may always have together; else only the flattest would come.</summary>
    const int FewestRowsOfBoth = 14;
    /// <summary>The share of mild files that begin by showing their thing where it does no harm.</summary>
    const double Showing = 0.5;
    /// <summary>Of so many pairs that fit, the one with the most masonry is taken.</summary>
    const int Offers = 2;

    readonly Dictionary<(Dealer.Hand, bool IsFoot), Draft> drawn = [];

    /// <summary>A foot and a head that suit the middle of a piece, and their names.</summary>
    /// <param name="lowest">The core that stands on the foot.</param>
    public (Draft Foot, Draft Head, string Told) For(ChunkPlan plan, Dealer.Hand lowest, Draft middle, Random chance)
    {
        var wanted = plan.Difficulty is "0" or "0.5" ? Joint.Ease.OneJump : Joint.Ease.TwoJumps;
        var style = styles.Of(plan, lowest.Element).Where(end => end.Misses(plan.Difficulty) == 0).ToList();
        // A piece begins calmly: its foot is a grade behind.
        var footGrade = lowest.Grade == Grade.Sharp ? Grade.Middle : Grade.Mild;
        bool shows = lowest.Grade == Grade.Mild && chance.NextDouble() < Showing;

        var own = Shapes(shows ? styles.FeetUnder(lowest.Core) : [], lowest.Element, footGrade)
            .Where(foot => Drawn(foot, isFoot: true).Enemies.Count + middle.Enemies.Count <= MostEnemies)
            .Where(foot => Joint.Between(middle, Drawn(foot, isFoot: true)) >= Joint.Ease.TwoJumps)
            .ToList();
        var feet = Easiest(own is [] ? Shapes(style.Where(MayBeFoot), lowest.Element, footGrade) : [own[chance.Next(own.Count)]],
            foot => Joint.Between(middle, Drawn(foot, isFoot: true)));
        var heads = Easiest(
            Shapes(style, lowest.Element, lowest.Grade), head => Joint.Between(Drawn(head, isFoot: false), middle));

        // Together they are no taller than the core, or its idea would drown between them.
        int room = Math.Max(Math.Min(MostPieceRows - middle.Height, middle.Height), FewestRowsOfBoth);
        var pairs = from foot in feet
                    from head in heads
                    let rows = Drawn(foot, isFoot: true).Height + Drawn(head, isFoot: false).Height
                    group (foot, head) by (Twice: foot.Core == head.Core, TooMany: Math.Max(0, rows - room));
        var best = pairs.MinBy(group => group.Key)!.ToList();
        // The flat ones fit more often, and the tall ones show their style better.
        var chosen = chance.GetItems([.. best], Offers).MaxBy(pair => pair.foot.Core.Things.Count + pair.head.Core.Things.Count);
        return Finish(End.Foot(chosen.foot), End.Head(chosen.head), middle);

        List<Dealer.Hand> Easiest(IEnumerable<Dealer.Hand> ends, Func<Dealer.Hand, Joint.Ease> ease) =>
            [.. ends.GroupBy(end => Math.Min((int)ease(end), (int)wanted)).MaxBy(group => group.Key)!];
    }

    /// <summary>
    /// A rise of four rows is a trap, too high for one jump and not plainly two. So a top row of nothing but fruit counts as
    /// air, and above one that holds more the next floor lies five rows up.
    /// </summary>
    public static Draft WithAirAbove(Draft core)
    {
        string?[] Row(int row) => [.. Enumerable.Range(1, Draft.Width - 2).Select(column => core.Main[column, row])];
        bool HasFloor(int row) => Row(row).Any(tile => Thing.IsSolidTile(tile) || tile == "Autotile_cloud");
        int rows = HasFloor(0)
            || !HasFloor(1) ? Gap : Row(0).All(tile => tile is null or "fruit0" or "fruit2") ? Gap - 1 : Gap + 1;
        return Draft.Stack(Draft.Air(rows), core);
    }

    /// <summary>
    /// Its last row lies five or six above the piece below, so there must be something to land on in that very row.
    /// </summary>
    public static bool MayBeFoot(Core end)
    {
        const int NarrowestLanding = 3;
        bool Holds(int column, int row, Func<Thing, bool> kind) =>
            end.Things.Exists(placed => (placed.Column, placed.Row) == (column, row) && kind(placed.Thing));
        return NarrowestLanding <= Enumerable.Range(1, Draft.Width - 2).Count(column =>
            Holds(column, end.Height - 1, thing => thing.IsCloud || thing.IsTerrain)
                && !Holds(column, end.Height - 2, thing => thing.IsTerrain));
    }

    static IEnumerable<Dealer.Hand> Shapes(IEnumerable<Core> ends, Element element, Grade grade) =>
        from end in ends
        from mirrored in end.MayMirror ? (bool[])[false, true] : [false]
        select new Dealer.Hand(end, element, grade, mirrored);

    /// <summary>Only to be measured: all files share it.</summary>
    Draft Drawn(Dealer.Hand end, bool isFoot) => drawn.TryGetValue((end, isFoot), out var draft)
        ? draft
        : drawn[(end, isFoot)] = (isFoot ? End.Foot(end) : End.Head(end)).Draft;

    /// <summary>Where the core is rich in fruit, the head goes without, and then the foot.</summary>
    static (Draft Foot, Draft Head, string Told) Finish(End foot, End head, Draft middle)
    {
        foreach (var end in (End[])[head, foot])
            if (foot.Draft.FruitWorth + middle.FruitWorth + head.Draft.FruitWorth > MostWorth) end.DropFruit();
        return (foot.Draft, head.Draft, $"foot {foot.Name}, head {head.Name}");
    }
}
