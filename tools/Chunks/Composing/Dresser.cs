/*
 * Chooses cells of a drawn piece for the enemies and traps of a plan, and then draws them into a
 * draft. The constructor makes every random choice, in a fixed order: fruit, enemies, traps,
 * perhaps a guest, and last the dangers, which get only what is left over. The choices share one
 * set of taken cells, so an earlier element can crowd out a later one. Dress makes no choices;
 * only the number of dangers differs between its calls.
 */
namespace Plinder.Chunks;

/// <summary>Strews the elements of a file over a whole drawing, where there is room for them.</summary>
sealed class Dresser
{
    /// <summary>
    /// Cells that the fruit travels to the right. From column 9 it reaches 12, the last before the
    /// right wall, so a fruit farther right cannot ride.
    /// </summary>
    const int FruitRide = 3;
    const int Apart = 3;                                    // rows between two objects of one kind: one danger a beat

    readonly Piece piece;
    readonly Random chance;
    readonly (int Column, int Row)? ridingFruit;
    readonly List<(Stamp Stamp, Place Place)> objects = [];
    readonly List<(string Name, EnemyKind Kind, Place Place)> enemies = [];
    readonly List<Place> dangers = [];
    /// <summary>
    /// Cells closed to later choices: the fruits, each chosen place, and the cell above each of its
    /// cells.
    /// </summary>
    readonly HashSet<(int, int)> taken = [];

    /// <summary>Every element of the plan has found its places.</summary>
    public bool Complete { get; private set; } = true;

    /// <summary>Sparing: one of each element must do.</summary>
    public Dresser(Piece piece, ChunkPlan plan, Random chance, bool sparing)
    {
        (this.piece, this.chance) = (piece, chance);
        // One time in four. The cast to a nullable makes an empty choice null instead of the cell
        // (0, 0).
        if (chance.Next(4) == 0) ridingFruit = piece.Cells('o').Where(CanRide).Shuffled(chance).Select(cell => ((int, int)?)cell).FirstOrDefault();
        foreach (var cell in piece.Cells('o').Concat(piece.Cells('O'))) taken.Add(cell);

        // Two only for a plan with a single element, above difficulty 0: one enemy alone gets up
        // to two stands, an enemy and a trap get one each.
        int each = sparing || plan.Enemies.Length + plan.Traps.Length > 1 || plan.Difficulty == "0" ? 1 : 2;
        // The &= does not short-circuit, so the elements after a failed one still look for their
        // places.
        foreach (var key in plan.Enemies) Complete &= FindStands(EnemyKind.Named(key), each);
        foreach (var element in plan.Traps) Complete &= FindPlaces(element, each);
        if (objects.Count == 0 && !plan.Enemies.Any(EnemyKind.Exists) && chance.Next(4) > 0)
        {
            var guests = Stamp.Guests(plan.Difficulty);     // one without room stays away
            if (guests.Length > 0) FindPlaces(guests[chance.Next(guests.Length)], each);
        }
        var saws = Stamp.Of("sawblade").Any() ? Places.Drawn(piece) : [];
        // Shuffled once and kept, so a draft with three patches holds the same first two as a
        // draft with two.
        dangers.AddRange(Places.Thorns(piece).Concat(saws).Where(place => !place.Cells.Any(taken.Contains)).Shuffled(chance));
    }

    bool FindStands(EnemyKind kind, int count)
    {
        var where = kind.Slot == 'm' ? Places.Drawn : Places.Slots($"{kind.Slot}");
        var stands = Choose(where(piece), count);
        // Fewer stands than asked for will do; only none at all counts as failure.
        enemies.AddRange(stands.Select((place, i) => (kind.NameOf(i, place.Carrier == Side.Left, chance), kind, place)));
        return stands.Count > 0;
    }

    /// <summary>True as well when the game does not have the element's objects yet.</summary>
    bool FindPlaces(string element, int count)
    {
        var options = Stamp.Of(element).SelectMany(stamp => stamp.Where(piece).Select(place => (Stamp: stamp, Place: place))).ToList();
        if (!Stamp.Of(element).Any()) return true;
        // One half of a pair is no use, so a pair needs two places even when one of each element
        // must do.
        int least = Stamp.Of(element).First().Way == Way.Pair ? 2 : 1;
        var chosen = Choose(options.Select(option => option.Place), Math.Max(least, count));
        if (chosen.Count < least) return false;
        objects.AddRange(chosen.Select(place => options.First(option => option.Place == place)));
        return true;
    }

    /// <summary>A fruit in the open air, with room beside it.</summary>
    bool CanRide((int Column, int Row) fruit) => !Piece.IsFloor(piece[fruit.Column, fruit.Row + 1])
        && Enumerable.Range(fruit.Column + 1, FruitRide).All(column => column < 13 && piece[column, fruit.Row] is '.' or 'd');

    /// <summary>Takes so many places that lie apart from each other, and from all that stands already.</summary>
    List<Place> Choose(IEnumerable<Place> places, int count)
    {
        var chosen = new List<Place>();
        foreach (var place in places.Shuffled(chance))
        {
            if (chosen.Count == count) break;
            // The distance counts rows only, and only among the places of this call: rows 4 and 6
            // are too close, 4 and 7 are not. Other elements merely may not share a cell.
            if (place.Cells.Any(taken.Contains) || chosen.Any(other => Math.Abs(other.Cell.Row - place.Cell.Row) < Apart)) continue;
            chosen.Add(place);
            taken.UnionWith(place.Cells);
            taken.UnionWith(place.Cells.Select(cell => (cell.Column, cell.Row - 1)));   // nothing grows on a floor that may go
        }
        return chosen;
    }

    public Draft Dress(int patches)
    {
        var draft = piece.Bare();
        int turn = 0;
        // The turn runs on over all objects, whatever their element, and is also the index in the
        // list.
        foreach (var (stamp, place) in objects) Put(draft, stamp, place, turn++);
        foreach (var (name, kind, place) in enemies) PutEnemy(draft, name, kind, place);
        if (ridingFruit is { } fruit) PutRider(draft, "fruit1path", new Place([fruit], Path: [fruit, (fruit.Column + FruitRide, fruit.Row)]));
        foreach (var place in dangers.Take(patches))
            if (place.Path != null) PutRider(draft, "saw", place);
            else draft.PutThorns(place);
        return draft;
    }

    void Put(Draft draft, Stamp stamp, Place place, int turn)
    {
        var (column, row) = place.Cell;
        var name = stamp.Objects[turn % stamp.Objects.Length];
        switch (stamp.Way)
        {
            case Way.Inside:
                // The place lies beside its carrier, and the object goes one cell over, into the
                // carrier: from column 1 with the carrier on the left, into column 0.
                var (right, down) = place.Carrier switch { Side.Left => (-1, 0), Side.Right => (1, 0), Side.Above => (0, -1), _ => (0, 1) };
                draft.Main[column + right, row + down] = name + Draft.Turn(place.Carrier);
                break;
            case Way.Fill:
                foreach (var (c, r) in place.Cells) draft.Main[c, r] = name;
                break;
            case Way.Facing:
                // The stamp lists its objects in this order: floor, left, above, right. The turn
                // plays no part.
                draft.Main[column, row] = stamp.Objects[place.Carrier switch { Side.Left => 1, Side.Above => 2, Side.Right => 3, _ => 0 }];
                break;
            case Way.Edge:
                foreach (var (_, r) in place.Cells) (draft.Main[0, r], draft.Main[13, r]) = (stamp.Objects[0], stamp.Objects[1]);
                break;
            case Way.Pool:
                // It travels in the row above the pool, from the first cell's column to the last
                // one's.
                draft.Main[column, row - 1] = name;
                draft.Paths.Add([(column, row - 1), (place.Cells[^1].Column, row - 1)]);
                break;
            case Way.Cloud:
                draft.Front[column, row] = name;
                draft.Connections.Add((place.Cell, (column + 4, row + 3)));
                break;
            case Way.Pair:                                  // drawn with its opening to the left, as on a right wall
                draft.Main[column, row] = name + (place.Carrier == Side.Left ? "@180" : "");
                // Turns 0 and 1 make one connection: the even turn only puts its object, the odd
                // one links back to it.
                if (turn % 2 == 1) draft.Connections.Add((objects[turn - 1].Place.Cell, place.Cell));
                break;
            default:
                if (place.Path != null) PutRider(draft, name, place); else draft.Main[column, row] = name;
                break;
        }
    }

    static void PutRider(Draft draft, string name, Place place)
    {
        draft.Main[place.Cell.Column, place.Cell.Row] = name;
        draft.Paths.Add(place.Path!);
    }

    void PutEnemy(Draft draft, string name, EnemyKind kind, Place place)
    {
        // The middle cell, or the right one of the two middle ones if the cells run rightwards:
        // index 1 of three, 2 of four.
        var (column, row) = place.Cells[place.Cells.Length / 2];
        if (kind is { Slot: 'g', Habit: Habit.Rides })      // along his floor, to the farther end
        {
            // On a free floor from column 3 to 9, a rider at 5 goes to 9, four cells against two;
            // at equal distance he goes left. The loops have no limit of their own: only a cell
            // that is not free ends them.
            int left = column, right = column;
            while (FreeFloor(left - 1, row)) left--;
            while (FreeFloor(right + 1, row)) right++;
            place = place with { Path = [(column, row), (right - column > column - left ? right : left, row)] };
        }
        draft.PutEnemy(column, row, name);
        if (place.Path != null) draft.Paths.Add(place.Path);
    }

    bool FreeFloor(int column, int row) => piece[column, row] is not '^' && !Piece.IsSolid(piece[column, row]) && Piece.IsFloor(piece[column, row + 1]);
}

static class Shuffling
{
    /// <summary>
    /// Shuffles a copy at once, not when it is enumerated, so the random numbers are drawn in the
    /// order of the calls.
    /// </summary>
    public static IEnumerable<T> Shuffled<T>(this IEnumerable<T> items, Random chance)
    {
        T[] all = [.. items];
        chance.Shuffle(all);
        return all;
    }
}
