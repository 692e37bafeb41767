/*
 * Settles all that is random in the constructor: the look of the floors, the groups of slots for
 * each enemy, and the order of the groups left for thorns. Dress only carries this out on a new
 * Draft, so a second call with more patches keeps the same enemies and the earlier thorns. Read
 * Complete first: an enemy without a place is simply absent from the draft.
 */
namespace Plinder.Chunks;

/// <summary>Turns a drawing into a file: chooses which slots are filled, with what, and how the floors look.</summary>
sealed class Dresser
{
    const string Placeholder = "ennemy0";

    readonly Piece piece;
    readonly ChunkPlan plan;
    readonly bool swapLooks;
    readonly List<(SlotGroup Group, string Element)> featured = [];
    readonly List<SlotGroup> thorns = [];

    /// <summary>How many more patches of thorns the drawing has room for.</summary>
    public int MostThorns => thorns.Count;
    /// <summary>Every element of the plan has found its places.</summary>
    public bool Complete { get; } = true;

    public Dresser(Piece piece, ChunkPlan plan, Random chance)
    {
        (this.piece, this.plan) = (piece, plan);
        // This draw comes first; another one put before or between the shuffles changes the later
        // choices for the same seed.
        swapLooks = chance.Next(3) == 0;
        var free = SlotGroup.Of(piece);
        // A lone enemy gets up to two groups, or one at difficulty "0"; an enemy beside a trap or
        // another enemy gets one.
        int each = plan.Enemies.Length + plan.Traps.Length > 1 ? 1 : plan.Difficulty == "0" ? 1 : 2;
        foreach (var element in plan.Enemies)
        {
            char slot = EnemyKind.Named(element).Slot;
            // Groups taken by an earlier enemy have left the list, so no two share one. Finding
            // one group where two were wanted still counts as complete.
            var stands = free.FindAll(group => group.Sign == slot).Shuffled(chance).Take(each).ToList();
            if (stands.Count == 0) Complete = false;
            foreach (var stand in stands)
            {
                featured.Add((stand, element));
                free.Remove(stand);
            }
        }
        thorns.AddRange(free.FindAll(group => group.Sign is '^' or 'v' or '|').Shuffled(chance));
    }

    public Draft Dress(int patches)
    {
        var draft = new Draft(piece.Height) { Difficulty = plan.Difficulty, Traps = plan.Traps };
        for (int row = 0; row < piece.Height; row++)
            for (int column = 0; column < Draft.Width; column++)
                draft.Main[column, row] = Plain(piece[column, row], column);
        foreach (var (group, element) in featured) PlaceEnemy(draft, group.Cells[group.Cells.Length / 2], element);
        foreach (var patch in thorns.Take(patches))
            foreach (var (column, row) in patch.Cells)
                draft.Main[column, row] = "generic" + Turn(patch.Sign, column, row);
        return draft;
    }

    string? Plain(char sign, int column) => sign switch
    {
        '#' => column == 0 ? "tile11" : "tile12",
        '=' or 'B' => swapLooks ? "Autotile_B" : "Autotile_A",
        '%' => swapLooks ? "Autotile_A" : "Autotile_B",
        '~' => "Autotile_cloud",
        'o' => "fruit0",
        'O' => "fruit2",
        _ => null,
    };

    bool OnLeftWall(int column, int row) => Piece.IsSolid(piece[column - 1, row]);

    string Turn(char sign, int column, int row) => sign switch
    {
        'v' => "@180",
        '|' => OnLeftWall(column, row) ? "@90" : "@270",
        _ => "",
    };

    /// <summary>
    /// For slot 'm' a path of the piece must begin exactly on this cell, else First throws.
    /// </summary>
    void PlaceEnemy(Draft draft, (int Column, int Row) cell, string key)
    {
        var (column, row) = cell;
        var kind = EnemyKind.Named(key);
        if (kind is { Slot: 'g', Habit: Habit.Rides })      // along his floor, to the farther end
        {
            // From column 5, with free floor from 3 to 9, he rides to 9, four columns against two;
            // equal ways go left.
            int left = column, right = column;
            while (FreeFloor(left - 1, row)) left--;
            while (FreeFloor(right + 1, row)) right++;
            draft.Paths.Add((column, row, $"[{column},{row}]>[{(right - column > column - left ? right : left)},{row}]"));
        }
        else if (kind.Slot == 'm')
            draft.Paths.Add((column, row, string.Join('>', piece.Paths.First(path => path[0] == cell).Select(p => $"[{p.Column},{p.Row}]"))));
        draft.Main[column, row] = Placeholder;
        draft.Enemies.Add((column, row, kind.NameOn(OnLeftWall(column, row))));
    }

    /// <summary>
    /// Rows grow downwards here, so row + 1 is the floor. A '^' slot ends the ride even if no
    /// thorns fill it.
    /// </summary>
    bool FreeFloor(int column, int row) => piece[column, row] is not '^' && !Piece.IsSolid(piece[column, row]) && Piece.IsFloor(piece[column, row + 1]);
}

static class Shuffling
{
    /// <summary>
    /// Shuffles a copy at the call, not when enumerated, so the draws keep their order and the
    /// source stays as it was.
    /// </summary>
    public static IEnumerable<T> Shuffled<T>(this IEnumerable<T> items, Random chance)
    {
        T[] all = [.. items];
        chance.Shuffle(all);
        return all;
    }
}
