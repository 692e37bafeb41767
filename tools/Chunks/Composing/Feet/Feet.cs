namespace Plinder.Chunks;

/// <summary>Chooses the foot on which a core stands, from the style of its element, and draws it.</summary>
sealed class Feet(Styles styles, Meetings meetings)
{
    /// <summary>Rows without a floor between two parts of a piece.</summary>
    public const int Gap = 2;
    const int MostPieceRows = 35;
    /// <summary>Rows that a foot may always have; else only the flattest would come.</summary>
    const int FewestRows = 11;
    /// <summary>So many rows from a seam nothing hurts: whoever comes from the other piece could not have seen it.</summary>
    const int CalmRows = 4;

    readonly Holders holders = new(meetings);

    /// <summary>The file has this core on this foot, and the others of its days had better have another.</summary>
    public void Hold(string path, string core, string foot) => holders.Hold(path, [foot, Pair(core, foot)]);

    /// <summary>The whole room, which one knows again at once.</summary>
    static string Pair(string core, string foot) => $"{core} on {foot}";

    /// <summary>Of the feet that suit a core, the one that the file's days show least.</summary>
    /// <param name="lowest">The core that stands on the foot.</param>
    /// <param name="tried">These only if there is no other.</param>
    public Dealer.Hand Choose(ChunkPlan plan, Dealer.Hand lowest, Draft middle, IReadOnlyCollection<string> tried)
    {
        var wanted = plan.Difficulty is "0" or "0.5" ? Joint.Ease.OneJump : Joint.Ease.TwoJumps;
        int room = Math.Max(Math.Min(MostPieceRows - middle.Height, middle.Height), FewestRows);
        var own = Band.Of(plan)[0].Grade == Grade.Mild ? styles.FeetUnder(lowest.Core) : [];
        var shapes =
            from core in own.Concat(styles.Of(plan, lowest.Element)).Where(foot => foot.Misses(plan.Difficulty) == 0)
            from mirrored in core.MayMirror ? (bool[])[false, true] : [false]
            let foot = new Dealer.Hand(core, lowest.Element, mirrored)
            let draft = Draw(foot, [Grade.Mild])[0]
            where draft.Enemies.Count == 0 || middle.Enemies.Count + draft.Enemies.Count <= Composer.MostEnemies(plan)
            let shows = core.Under is not []
            let ease = Joint.Between(middle, draft)
            select (Foot: foot, Cost: (
                tried.Contains(foot.ToString()),
                Math.Max(0, (shows ? Joint.Ease.TwoJumps : wanted) - ease),
                Math.Max(0, draft.Height - room),
                holders.Seen(plan.Path, Pair(lowest.Core.Name, core.Name)),
                holders.Seen(plan.Path, core.Name),
                !shows,
                Composer.Hash(plan.Path + foot)));
        return shapes.MinBy(shape => shape.Cost).Foot;
    }

    /// <summary>The foot that a file's mark tells of; null when it is drawn no more.</summary>
    public Dealer.Hand? Named(string name, Element element) => styles.Feet.Select(core => new Dealer.Hand(core, element, false))
        .SelectMany(foot => (Dealer.Hand[])[foot, foot with { Mirrored = true }])
        .FirstOrDefault(foot => foot.ToString() == name);

    /// <summary>With the empty rows that belong to it. A piece begins calmly: its foot is a grade behind.</summary>
    public static Draft[] Draw(Dealer.Hand foot, Grade[] grades)
    {
        var drafts = WithAirAbove(Array.ConvertAll(grades,
            grade => foot.Draw(grade == Grade.Sharp ? Grade.Middle : Grade.Mild)));
        return Array.ConvertAll(drafts, draft =>
        {
            draft = Draft.Stack(draft, Draft.Air(Gap));
            // In a foot that shows a thing, thorns are walled in with it: barrels end on them.
            if (foot.Core.Under is [])
                draft.Clear(tile => tile.Split('@')[0] == Thing.Thorns, firstRow: draft.Height - CalmRows, CalmRows);
            return draft;
        });
    }

    /// <summary>
    /// A rise of four rows is a trap, too high for one jump and not plainly two. So a top row of nothing but fruit counts as
    /// air, and above one that holds more the next floor lies five rows up.
    /// </summary>
    /// <param name="grades">One drawing at each of its grades: they must stay of one height.</param>
    public static Draft[] WithAirAbove(params Draft[] grades)
    {
        int rows = grades.Max(draft =>
        {
            string?[] Row(int row) => [.. Enumerable.Range(1, Draft.Width - 2).Select(column => draft.Main[column, row])];
            bool HasFloor(int row) => Row(row).Any(tile => Thing.IsSolidTile(tile) || tile == "Autotile_cloud");
            return HasFloor(0) || !HasFloor(1) ? Gap
                : Row(0).All(tile => tile is null or "fruit0" or "fruit2") ? Gap - 1
                : Gap + 1;
        });
        return Array.ConvertAll(grades, draft => Draft.Stack(Draft.Air(rows), draft));
    }

    /// <summary>
    /// Its last row lies five or six above the piece below, so there must be something to land on in that very row.
    /// </summary>
    public static bool HasLanding(Core foot)
    {
        const int NarrowestLanding = 3;
        bool Holds(int column, int row, Func<Thing, bool> kind) =>
            foot.Things.Exists(placed => (placed.Column, placed.Row) == (column, row) && kind(placed.Thing));
        return NarrowestLanding <= Enumerable.Range(1, Draft.Width - 2).Count(column =>
            Holds(column, foot.Height - 1, thing => thing.IsCloud || thing.IsTerrain)
                && !Holds(column, foot.Height - 2, thing => thing.IsTerrain));
    }
}
