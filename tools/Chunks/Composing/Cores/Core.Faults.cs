/*
 * Judges a drawn core by rules on its cells, without playing it. Faults ends with the reading
 * errors if there are any; otherwise it joins the rules for a foot or for a whole core with those
 * for both, adds the faults of what lies behind, and drops equal messages. The rules are
 * iterators, so a caller that wants only the first fault does not run the rest. They mostly ask
 * Holds what stands in a cell, at one grade or without naming one, and rows count downward: row -
 * 1 is above, row + 1 below.
 */
namespace Plinder.Chunks;

sealed partial class Core
{
    const int FewestRows = 6, MostRows = 26;
    const int FewestRowsOfAFoot = 3, MostRowsOfAFoot = 9;
    /// <summary>The foot adds some fruit; a piece should be worth 10 to 15.</summary>
    const int LeastWorth = 3, MostWorth = 15;

    /// <summary>What is wrong with the drawing, before anybody plays it.</summary>
    public IEnumerable<string> Faults() => Misread.Count > 0 ? Misread
        : (IsFoot ? FootFaults() : WholeFaults())
        .Concat(WayInFaults())
        .Concat(Things.SelectMany(ThingFaults))
        .Concat(GapFaults())
        .Concat(HeadroomFaults())
        .Concat(BreathFaults())
        .Concat(SnowFaults())
        .Concat(ArrivalFaults())
        .Concat(EdgeFaults())
        .Concat(SlotFaults())
        .Concat(PocketFaults())
        .Concat(ShotFaults())
        .Concat(LinkFaults())
        .Concat(GradeFaults())
        .Concat(Behind?.Faults(Height) ?? [])
        .Distinct();

    IEnumerable<string> FootFaults()
    {
        if (Height is < FewestRowsOfAFoot or > MostRowsOfAFoot)
            yield return $"{Height} rows, should be {FewestRowsOfAFoot} to {MostRowsOfAFoot}";
        if (Things.Exists(placed => placed.Thing.Tile == "fruit2")) yield return "the big fruit is the core's to give";
        if (!Feet.HasLanding(this)) yield return "a foot needs three cells to land on in its last row";
    }

    IEnumerable<string> WholeFaults()
    {
        if (Height is < FewestRows or > MostRows) yield return $"{Height} rows, should be {FewestRows} to {MostRows}";
        if (Serves.Count == 0)
            yield return "it serves nothing: begin the file with \"trap GROUP\", \"enemy KEY...\" or \"plain\"";
        // Fruit that stands at only some grades counts as well. With O at 5, two O and three o
        // make 13 and pass, while three O and one o make 16 and fail.
        int worth = Things.Sum(placed =>
            placed.Thing.Tile == "fruit2" ? Globals.BIG_FRUIT_VALUE : placed.Thing.Tile.Contains("fruit") ? 1 : 0);
        if (worth is < LeastWorth or > MostWorth)
            yield return $"its fruit is worth {worth}, should be {LeastWorth} to {MostWorth} (o is 1, O is 5)";

        // One and the same thing must stand at every grade of the core. Two enemies that share the
        // grades between them do not meet the rule, and neither do two signs of the role.
        var always = Things.FindAll(placed => Grades.All(placed.Thing.StandsAt));
        if (Serves.Exists(element => element.IsEnemy) && !always.Exists(placed => placed.Thing.Enemies != null))
            yield return "no enemy stands in it at every grade";
        if (HasEnemies && !Serves.Exists(element => element.IsEnemy))
            yield return "it holds an enemy, but serves none: the header of a trap's or a plain file cannot name him";
        if (Role == null) yield return "say what its things are: \"way SIGNS\", \"danger SIGNS\" or \"neither\"";
        else if (Role.Is != Role.Kind.Neither && !always.Exists(placed => Role.Signs.Contains(placed.Sign)))
            yield return $"none of the signs {Role.Signs} stands in it at every grade";
    }

    IEnumerable<string> ThingFaults(Placed placed)
    {
        var (sign, column, row, thing) = placed;
        string it = $"{Where(column, row)}: {sign}";
        // The mirrored column depends on the width of the thing, so one outside the draft shows a
        // thing that sticks out. This is asked even of a core that may not be mirrored.
        var (mirrorColumn, _) = CellOf(placed, mirrored: true);
        if (mirrorColumn is < 0 or >= Draft.Width) yield return $"{it} is wider than the room to its right";
        // Two things may share a cell and layer if their grades do not overlap: up to the first
        // grade and from the second on is fine, but both at the second is not. The mirror is tried
        // apart, since things of different width can meet only there. Without a mirror the plain
        // case runs twice, and Distinct drops the repeats.
        foreach (bool mirrored in (bool[])[false, MayMirror])
            if (Things.Find(other => !ReferenceEquals(other, placed) && other.Thing.In == thing.In
                && CellOf(other, mirrored) == CellOf(placed, mirrored)
                && other.Thing.From <= thing.To && thing.From <= other.Thing.To) is { } rival)
                yield return $"{it} shares cell and layer with {rival.Sign}{(rival.Column == column ? "" : " in the mirror")}";
        if (column is 0 or Draft.Width - 1 && thing.In == Thing.Layer.Main && !thing.IsSolid)
            yield return $"{it} would open the side wall; put it in fg or bg, and the wall stays";
        if (thing.Rooted && Carrier(placed) == Side.None) yield return $"{it} has no floor, ceiling or wall to grow on";
        if (thing.In != Thing.Layer.Main && (thing.Enemies != null || thing.Path is not []))
            yield return $"{it}: enemies and things with a path cannot stand in fg or bg";

        foreach (var key in thing.Enemies ?? [])
            if (!Serves.Exists(element => element.Covers(key)))
                yield return $"{it}: {key} is no variant of an enemy that the core serves";
        if (thing.Area != null && thing.In != Thing.Layer.Front) yield return $"{it}: only a thing in fg has an area";
        // The area starts in the thing's own row: in a core of 10 rows, one of 2 rows at row 8
        // just fits, and one of 3 does not. A thing without an area does not match the pattern.
        if (thing.Area is var (columns, rows) && row + rows > Height)
            yield return $"{it}: its area of {columns}x{rows} reaches below the core";
        if (thing.Area != null && Holds(column, row, other => other.In == Thing.Layer.Main))
            yield return $"{it}: the first cell of an area must be empty";

        // What follows concerns only things with a path.
        if (thing.Path is []) yield break;
        // A name without a template gives null here, not false, and so no fault.
        if (thing.Enemies == null && !thing.IsFruit && Template.Named(thing.TemplateName)?.Carries<OnPath>() == false)
            yield return $"{it}: {thing.TemplateName} has no OnPath and would ignore its path";
        // Corners are offsets from the thing's own cell, not from the corner before: at column 3,
        // a corner of -4 leads to column -1 and out of the core.
        foreach (var (right, down) in thing.Path)
            if (column + right is < 0 or >= Draft.Width || row + down < 0 || row + down >= Height)
                yield return $"{it}: its path leaves the core, at column {column + right} "
                    + $"and {Math.Abs(down)} rows {(down < 0 ? "up" : "down")}";
    }

    /// <summary>
    /// Gaps as narrow as the player: he would stick there, drop through a hole that nobody saw, or turn round before a way that
    /// looks open.
    /// </summary>
    IEnumerable<string> GapFaults()
    {
        const string Mend = "widen it, fill it, or write _ if it is meant";
        for (int row = 0; row < Height; row++)
            for (int column = 1; column < Draft.Width - 1; column++)
            {
                // Only these signs count as a gap, which is why writing _ silences the rule.
                if (Rows[row].Signs[column] is not ('.' or 'o' or 'O')) continue;
                if (IsWall(column - 1, row) && IsWall(column + 1, row))
                    yield return $"{Where(column, row)}: a gap of one column; {Mend}";
                // A cloud is a floor to stand on but no ceiling, because he jumps up through it.
                // So it counts below the gap and not above.
                if (IsWall(column, row - 1) && (IsWall(column, row + 1) || Holds(column, row + 1, thing => thing.IsCloud)))
                    yield return $"{Where(column, row)}: a gap of one row; {Mend}";
            }
    }

    /// <summary>
    /// Heavy blocks that stop one row above a floor. He is a hair too high for that: he runs on if he was below in time, and
    /// turns round before it if not.
    /// </summary>
    IEnumerable<string> HeadroomFaults()
    {
        bool Stands(int column, int row) => Holds(column, row, thing => thing.IsTerrain || thing.IsCloud);
        foreach (var (sign, column, row, thing) in Things)
        {
            if (!thing.IsHeavyBlock) continue;
            // The path does not hold the starting place, so it is put in front; the block is
            // tested there and at each corner.
            foreach (var (right, down) in thing.Path.Prepend((Right: 0, Down: 0)))
            {
                // The block is taken as two cells wide and high. At row 5 it fills rows 5 and 6,
                // so row 7 is the first below it: a floor at 7 is reached and one at 9 leaves two
                // rows, but one at 8 is a fault.
                int below = row + down + 2;
                if (Enumerable.Range(column + right, 2).Any(under => !Stands(under, below) && Stands(under, below + 1)))
                    yield return $"{Where(column, row)}: {sign} stops one row above a floor; "
                        + "let it reach the floor, or leave two rows";
            }
        }
    }

    /// <summary>
    /// Floors with thorns at both ends. The player runs by himself, so each run there is his last, and he has no breath before
    /// the next jump.
    /// </summary>
    IEnumerable<string> BreathFaults()
    {
        // Thorns are looked for at the last of the core's grades only.
        var sharpest = Grades.Last();
        bool Thorns(int column, int row) => Holds(column, row, sharpest, thing => thing.IsThorns);
        bool Carries(int column, int row) => Holds(column, row, sharpest, thing => thing.IsSolid || thing.IsCloud);
        for (int row = 0; row < Height; row++)
            for (int left = 1; left < Draft.Width - 1; left++)
            {
                if (!Thorns(left, row)) continue;
                // Walks right while there is floor below and the cell is neither blocked nor
                // thorny. With thorns at columns 4 and 8 over a whole floor it stops at 8 and
                // tells a fault. A wall or a drop stops it at a cell without thorns, and thorns
                // side by side have no floor between them, so both pass.
                int right = left + 1;
                while (Carries(right, row + 1) && !Carries(right, row) && !Thorns(right, row)) right++;
                if (right > left + 1 && Thorns(right, row))
                    yield return $"{Where(left, row)}: a floor with thorns at both ends; make one of them a wall or a drop";
            }
    }

    /// <summary>Thorns on snow that is open below: the player jumps up through it, and into them.</summary>
    IEnumerable<string> SnowFaults()
    {
        // The three cells are compared within one grade, so thorns and snow that never stand
        // together are no fault. Something solid right under the snow closes the way up and clears
        // it.
        for (int row = 0; row < Height - 1; row++)
            for (int column = 1; column < Draft.Width - 1; column++)
                if (Enum.GetValues<Grade>().Any(grade =>
                    Holds(column, row, grade, thing => thing.IsThorns)
                    && Holds(column, row + 1, grade, thing => thing.IsCloud)
                    && !Holds(column, row + 2, grade, thing => thing.IsSolid)))
                    yield return $"{Where(column, row)}: thorns on snow, and he jumps up into them; put rock below them";
    }

    /// <summary>
    /// Thorns right over the only clouds of a floor: everybody comes up there, and into them. Three columns without are enough.
    /// </summary>
    IEnumerable<string> ArrivalFaults()
    {
        const int Headroom = 2;
        foreach (var grade in Grades)
        {
            bool Open(int column, int row) => !Holds(column, row, grade, thing => thing.IsSolid);
            bool HangsOver(int column, int row, Func<Thing, bool> kind) =>
                Enumerable.Range(row - Headroom, Headroom).Any(above => Holds(column, above, grade, kind));

            // Starts at the second row, so that the two rows looked at overhead lie within the
            // core.
            for (int row = Headroom; row < Height; row++)
            {
                var ways = Enumerable.Range(1, Draft.Width - 2)
                    .Where(column => Open(column, row) && Open(column, row + 1))
                    .ToList();
                // The open columns must be one unbroken run, and all clouds. Columns 4, 5, 6 span
                // 2, less than their count of 3, and are a run; 4, 5, 9 span 5 and are not, so
                // there is another way up and the rule does not apply.
                bool isOneWay = ways.Count > 0 && ways[^1] - ways[0] < ways.Count
                    && ways.TrueForAll(column => Holds(column, row, grade, thing => thing.IsCloud));
                if (!isOneWay || !ways.Exists(column => HangsOver(column, row, thing => thing.IsThorns))) continue;
                // Terrain overhead spoils a column as thorns do. With clouds at 4 to 8, thorns
                // over 4 leave 5 to 8 and pass; thorns over 6 leave only pairs on either side, and
                // fail.
                var free = ways.FindAll(column => !HangsOver(column, row, thing => thing.IsThorns || thing.IsTerrain));
                if (!free.Exists(column => free.Contains(column + 1) && free.Contains(column + 2)))
                    yield return $"{Where(ways[0], row)}: everybody comes up here, and into thorns; "
                        + "hang them a row higher, or leave three columns beside them";
            }
        }
    }

    /// <summary>
    /// Floors that end near a block at head height. Its corner stops the player while he still stands on the edge, and he turns
    /// round for no reason that anybody sees. A wall or thorns before him are one.
    /// </summary>
    IEnumerable<string> EdgeFaults()
    {
        // Fruit and enemies leave a cell free. Other things do not, and neither do the side walls.
        bool Free(int column, int row) =>
            column is > 0 and < Draft.Width - 1 && !Holds(column, row, thing => thing is { IsFruit: false, Enemies: null });
        for (int row = 2; row < Height; row++)
            for (int edge = 1; edge < Draft.Width - 1; edge++)
            {
                if (!Holds(edge, row, thing => thing.IsTerrain || thing.IsCloud)) continue;
                foreach (int way in (int[])[-1, 1])
                {
                    int next = edge + way, second = next + way;
                    // He fills the two rows above the floor. For a floor that ends at column 5 in
                    // row 8, on the way right, column 6 must be free in rows 7 and 8, and column 7
                    // in row 7. A wall in row 6 at column 6 or 7 is then a fault; one that begins
                    // at column 8 is far enough.
                    bool runsOff = Free(edge, row - 2) && Free(edge, row - 1) && Free(next, row - 1) && Free(next, row);
                    if (runsOff && Free(second, row - 1) && (IsWall(next, row - 2) || IsWall(second, row - 2)))
                        yield return $"{Where(edge, row)}: a floor that ends near a block at head height; "
                            + "keep two columns between them, or draw the block down to him as a wall";
                }
            }
    }

    /// <summary>Clouds of two columns between two blocks: he hits one of them more often than the gap.</summary>
    IEnumerable<string> SlotFaults()
    {
        // Only the core's grade nearest to mild is tested.
        var mildest = Nearest(Grade.Mild);
        bool Cloud(int column, int row) => Holds(column, row, mildest, thing => thing.IsCloud);
        bool Block(int column, int row) => Holds(column, row, mildest, thing => thing.IsTerrain);
        // The bounds keep both neighbours of the pair inside the side walls. Clouds at columns 5
        // and 6 in row 8 are a fault with blocks at 4 and 7 in row 7 and no block under the
        // clouds; a third cloud beside them ends the match.
        for (int row = 1; row < Height; row++)
            for (int left = 2; left < Draft.Width - 3; left++)
                if (Cloud(left, row) && Cloud(left + 1, row) && !Cloud(left - 1, row) && !Cloud(left + 2, row)
                    && Block(left - 1, row - 1) && Block(left + 2, row - 1) && !Block(left, row + 1) && !Block(left + 1, row + 1))
                    yield return $"{Where(left, row)}: a way up of two columns between two blocks; give it three or more";
    }

    /// <summary>Upright cannons whose shot ends right below a floor, so that he falls back.</summary>
    IEnumerable<string> ShotFaults()
    {
        // In rows: how high it throws him, what he needs to stand, how far below a floor nobody takes a shot for a miss, and
        // where the top of the highest shots comes too near to the next piece.
        const float Rise = 14.6f, Standing = 0.5f, PlainlyShort = 3, NearNextPiece = -4;
        foreach (var (sign, column, row, thing) in Things.Where(placed => placed.Thing.TemplateName == "trap_yolk_cannon_3"))
        {
            // The highest row on which he can still come to stand: from a cannon at row 20 it is
            // 20 - 14.6 + 0.5 = 5.9.
            float highest = row - Rise + Standing;
            // The 0 stands for the cannon's own column, and keeps Max from failing on an empty
            // path.
            int reach = thing.Path.Select(corner => corner.Right).Append(0).Max();
            for (int under = column; under <= column + reach; under++)
            {
                int floor = row - 1;
                // Climbs to the first floor that stops the shot. Terrain does so at any height, a
                // cloud only if he cannot get above it: from 5.9 he passes a cloud in row 6, and
                // the one in row 5 ends the search.
                while (floor >= 0 && !Holds(under, floor, other => other.IsTerrain)
                    && !(highest > floor && Holds(under, floor, other => other.IsCloud))) floor--;
                // Terrain is no fault, as the shot just ends at it. A cloud in row 5 is 0.9 above
                // 5.9 and looks like a miss; one in row 2 is 3.9 above and plainly out of reach.
                bool stopsShort = floor >= 0 && highest - floor is > 0 and < PlainlyShort
                    && !Holds(under, floor, other => other.IsTerrain);
                // With no floor found, the shot leaves the core, and only its height matters: a
                // cannon at row 11 reaches -3.1 and passes, one at row 10 reaches -4.1 and is a
                // fault.
                if (!stopsShort && (floor >= 0 || highest > NearNextPiece)) continue;
                yield return $"{Where(column, row)}: the shot of {sign} ends right below the next floor; move one of them";
                // One fault for a cannon is enough, however many columns it moves through.
                break;
            }
        }
    }

    /// <summary>A file tells one path, one partner and one enemy for a cell, and not at which grade.</summary>
    IEnumerable<string> GradeFaults()
    {
        // Partners are told from both ends, so that a change at either end shows at the cell of
        // the other.
        static IEnumerable<((int Column, int Row) Cell, string What, string How)> Told(Draft draft) =>
        [
            .. draft.Paths.Select(path => (path[0], "path", string.Join(' ', path))),
            .. draft.Connections.Select(ends => (ends.From, "partner", $"{ends.To}")),
            .. draft.Connections.Select(ends => (ends.To, "partner", $"{ends.From}")),
            .. draft.Enemies.Select(enemy => ((enemy.Column, enemy.Row), "enemy", enemy.Candidates)),
        ];
        // Equal facts from several grades melt into one, so a cell with two facts of the same kind
        // differs by grade. A cell that is empty at some grade tells nothing there and is no
        // difference. A core that serves nothing is drawn without an element.
        return Enum.GetValues<Grade>()
            .SelectMany(grade => Told(Draw(Serves.FirstOrDefault(), grade, mirrored: false)))
            .Distinct()
            .GroupBy(told => (told.Cell, told.What))
            .Where(told => told.Count() > 1)
            .Select(told => $"{Where(told.Key.Cell.Column, told.Key.Cell.Row)}: its {told.Key.What} differs by grade");
    }

    IEnumerable<string> LinkFaults()
    {
        foreach (var (from, to) in Links)
        {
            int starts = Linked(Things, from).Count(), ends = Linked(Things, to).Count();
            // A sign linked to itself pairs off within its own number, so 4 pass and 3 leave one
            // over. Two signs need equal numbers.
            if (from == to ? starts % 2 == 1 : starts != ends) yield return $"link {from} {to}: one of them has no partner";
        }
        var paired = Pairs(Things).SelectMany(pair => (Placed[])[pair.From, pair.To]).ToList();
        foreach (var placed in Things)
        {
            bool connects = Template.Named(placed.Thing.TemplateName)?.Carries<OnConnection>() == true;
            var fault = connects ? "needs a partner: add a line \"link A B\"" : "is linked, but has no OnConnection";
            // Told both ways: a thing that connects but has no partner, and a linked one that
            // cannot connect. The text chosen above counts only when the two disagree.
            if (connects != paired.Contains(placed)) yield return $"{Where(placed.Column, placed.Row)}: {placed.Sign} {fault}";
        }
    }
}
