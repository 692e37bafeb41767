namespace Plinder.Chunks;

/// <summary>The feet and heads that go round a core: the ends of the whole drawings, cut off where two rows hold no floor.</summary>
sealed class Ends(Skeletons skeletons)
{
    /// <summary>Rows without a floor between two parts of a piece.</summary>
    public const int Gap = 2;
    const int MostRows = 9;
    /// <summary>Whoever misses in the core comes down on the foot's top floor.</summary>
    const int NarrowestLanding = 4;
    const int FewestPieceRows = 20, MostPieceRows = 35, LeastWorth = 10, MostWorth = 15;
    /// <summary>Pairs that are weighed for one piece.</summary>
    const int Offers = 24;

    readonly Dictionary<string, (Piece[] Feet, Piece[] Heads)> byDifficulty = [];

    /// <summary>A foot and a head that suit the middle of a piece, and their names.</summary>
    public (Draft Foot, Draft Head, string Told) For(Draft middle, string difficulty, Grade grade, Random chance)
    {
        var (feet, heads) = Of(difficulty);
        var wanted = difficulty is "0" or "0.5" ? Joint.Ease.OneJump : Joint.Ease.TwoJumps;
        (Piece End, int Worth)[] Best(Piece[] ends, Func<Draft, Joint.Ease> ease) =>
        [
            .. chance.GetItems(ends, Offers)
                .GroupBy(end => Math.Min((int)ease(end.Bare()), (int)wanted))
                .MaxBy(group => group.Key)!
                .Select(end => (end, end.Cells('o').Count())),
        ];
        static int Outside(int value, int least, int most) => Math.Abs(value - Math.Clamp(value, least, most));

        var (goodFeet, goodHeads) = (Best(feet, foot => Joint.Between(middle, foot)), Best(heads, head => Joint.Between(head, middle)));
        int worth = middle.FruitWorth;
        var pairs = from foot in goodFeet
                    from head in goodHeads
                    select (Foot: foot.End, Head: head.End, Worth: worth + foot.Worth + head.Worth);
        var chosen = pairs.MinBy(pair =>
            Outside(middle.Height + pair.Foot.Height + pair.Head.Height, FewestPieceRows, MostPieceRows)
                + Outside(pair.Worth, LeastWorth, MostWorth));

        var told = $"foot {chosen.Foot.Name}, head {chosen.Head.Name}";
        return (Dress(chosen.Foot, grade == Grade.Sharp, chance), Dress(chosen.Head, grade >= Grade.Middle, chance), told);
    }

    /// <summary>
    /// A rise of four rows is a trap, too high for one jump and not plainly two. So a top row of nothing but fruit counts as
    /// air, and above one that holds more the next floor lies five rows up.
    /// </summary>
    public static Draft WithAirAbove(Draft core)
    {
        string?[] Row(int row) => [.. Enumerable.Range(1, Draft.Width - 2).Select(column => core.Main[column, row])];
        bool HasFloor(int row) => Row(row).Any(tile => Thing.IsSolidTile(tile) || tile == "Autotile_cloud");
        int rows = HasFloor(0) || !HasFloor(1) ? Gap : Row(0).All(tile => tile is null or "fruit0" or "fruit2") ? Gap - 1 : Gap + 1;
        return Draft.Stack(Draft.Air(rows), core);
    }

    static Draft Dress(Piece end, bool thorny, Random chance)
    {
        var draft = end.Bare();
        if (thorny && ThornPatch.Of(end).ToArray() is [_, ..] patches) draft.PutThorns(patches[chance.Next(patches.Length)]);
        return draft;
    }

    (Piece[] Feet, Piece[] Heads) Of(string difficulty)
    {
        if (byDifficulty.TryGetValue(difficulty, out var ends)) return ends;
        var drawings = skeletons.Of(difficulty).SelectMany(piece => (Piece[])[piece, piece.Mirror()]).ToList();
        Piece[] Cut(Func<Piece, IEnumerable<Piece>> cuts) => [.. drawings.SelectMany(cuts).DistinctBy(end => string.Concat(end.Rows))];
        return byDifficulty[difficulty] = (Cut(Feet), Cut(Heads));
    }

    static bool HasFloor(Piece piece, int row) => piece.Rows[row][1..^1].Any(Piece.IsFloor);

    /// <summary>Each with the empty rows above its top floor, in which only the fruit on that floor stays.</summary>
    static IEnumerable<Piece> Feet(Piece piece)
    {
        for (int top = piece.Height - MostRows; top < piece.Height; top++)
        {
            if (HasFloor(piece, top - 1) || HasFloor(piece, top - 2)
                || piece.Rows[top][1..^1].Count(Piece.IsFloor) < NarrowestLanding) continue;
            string Above(int rows) => string.Concat(piece.Rows[top - rows].Select((sign, column) =>
                sign == '#' || sign == 'o' && rows == 1 && Piece.IsFloor(piece[column, top]) ? sign : '.'));
            yield return End(piece, [Above(2), Above(1), .. piece.Rows.Skip(top)]);
        }
    }

    static IEnumerable<Piece> Heads(Piece piece) => Enumerable.Range(1, MostRows)
        .Where(rows => HasFloor(piece, rows - 1) && !HasFloor(piece, rows) && !HasFloor(piece, rows + 1))
        .Select(rows => End(piece, piece.Rows.Take(rows)));

    /// <summary>The big fruit is the core's to give.</summary>
    static Piece End(Piece piece, IEnumerable<string> rows) =>
        new() { Name = piece.Name, Rows = [.. rows.Select(row => row.Replace('O', '.'))] };
}
