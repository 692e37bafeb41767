/*
 * Turns a parsed chunk file into the cells, deadly boxes, riders and passages of a Course. Of
 * walks the tiles of each layer and hands them to Place, but keeps enemies and portals back:
 * enemies need the finished cells to know how far they can go, and a portal needs its partner's
 * exit. The file counts rows from the top and Cells from the foot, so rows are flipped on the way;
 * a cell is 16 units wide and high.
 */
namespace Plinder.Chunks;

sealed partial class Course
{
    /// <summary>What a finished file makes him feel: with the enemies that the game has, or with all that it may have one day.</summary>
    public static Course Of(ChunkFile file, bool everybody = false, bool fickleGone = false)
    {
        // The file must be as wide as World.Columns: columns are reckoned from file.Width, but
        // Cells is indexed by World.Columns.
        var course = new Course { Cells = new Cell[World.Columns * file.Height] };
        // Keyed by the file's own coordinates, row 0 at the top. Two paths or two enemies at one
        // place make ToDictionary throw.
        var paths = file.Entries.OfType<ChunkPath>().ToDictionary(path => (path.X, path.Y), path => ChunkPath.Cells(path.Points));
        var enemies = file.Entries.OfType<ChunkEnemy>().ToDictionary(enemy => (enemy.X, enemy.Y), enemy => enemy.Candidates.Split('#'));
        var movers = new List<(int Column, int Row, string[] Keys)>();

        foreach (var layer in file.Entries.OfType<ChunkLayer>())
        {
            int cell = 0;
            foreach (var tile in layer.Tiles)
                for (int i = 0; i < tile.Count; i++, cell++)
                {
                    if (tile.Name == ChunkTile.Empty) continue;
                    // In a file 14 wide and 20 high, cell 30 is column 2, row 2 from the top, and
                    // so row 17 from the foot.
                    int column = cell % file.Width, fromTop = cell / file.Width, row = file.Height - 1 - fromTop;
                    // A placeholder without an enemy entry gets no keys, and nobody is placed
                    // there.
                    if (tile.Name.Contains("ennemy0")) movers.Add((column, row, enemies.GetValueOrDefault((column, fromTop), [])));
                    else if (ObjectKind.Named(tile.Name) is { } kind)
                        course.Place(kind, column, row, tile.Rotation, fickleGone, layer.Number == 0 ? paths.GetValueOrDefault((column, fromTop)) : null);
                }
        }
        // Only now are the cells of all layers set, from which AddPatrol reads where floor and air
        // end.
        foreach (var (column, row, keys) in movers)
        {
            string[] here = everybody ? keys : [.. keys.Where(EnemyKind.Exists)];
            course.MissesSomebody |= here.Length < keys.Length;
            course.PlaceEnemy(column, row, here);
        }
        // A joint works both ways: who enters at one end leaves by the other's exit. If either end
        // is no portal, the joint is passed over.
        foreach (var joint in file.Entries.OfType<ChunkConnection>())
            if (course.portals.TryGetValue((joint.FromX, joint.FromY), out var a) && course.portals.TryGetValue((joint.ToX, joint.ToY), out var b))
            {
                course.Passages.Add(new Passage(a.Entry, b.ExitX, b.ExitY, b.Way));
                course.Passages.Add(new Passage(b.Entry, a.ExitX, a.ExitY, a.Way));
            }
        return course;
    }

    /// <summary>Cells of the side walls that lead to the other side. Half of each is wall all the same.</summary>
    readonly HashSet<(int, int)> edges = [];
    public bool IsWall(int column, int row) => At(column, row) >= Cell.Solid || edges.Contains((column, row));

    /// <summary>Each with its own exit, until it is known where it leads.</summary>
    readonly Dictionary<(int X, int Y), Passage> portals = [];

    void Place(ObjectKind kind, int column, int row, int rotation, bool fickleGone, List<(int X, int Y)>? path)
    {
        switch (kind.Feel)
        {
            case Feel.Solid: Cells[row * World.Columns + column] = Cell.Solid; break;
            // HasFickle is set even when the blocks are left out, so a caller can tell from either
            // version that there are two.
            case Feel.Fickle: HasFickle = true; Cells[row * World.Columns + column] = fickleGone ? Cell.Air : Cell.Solid; break;
            case Feel.Pink: Cells[row * World.Columns + column] = Cell.Pink; break;
            case Feel.Blue: Cells[row * World.Columns + column] = Cell.Blue; break;
            case Feel.Cloud: Cells[row * World.Columns + column] = Cell.Cloud; break;
            case Feel.BeltRight: Cells[row * World.Columns + column] = Cell.BeltRight; break;
            case Feel.BeltLeft: Cells[row * World.Columns + column] = Cell.BeltLeft; break;
            case Feel.Rubber: Cells[row * World.Columns + column] = Cell.Rubber; break;
            case Feel.Spring: Springs.Add(new Coil(column * 16 + 8, row * 16 + 8, kind.Way)); break;
            case Feel.Fruit: Fruit.Add((column * 16 + 8, row * 16 + 8)); break;
            // Covers the whole stretch between the first and last cell of the path at once,
            // whatever the time. With 20 rows, a path from 3,4 to 3,8 has its cells' feet between
            // 176 and 240, to which the kind's box is added. Without a path nothing is placed.
            case Feel.Striking when path != null:
                var (from, to) = (path[0], path[^1]);
                Deadly.Add(new Box(Math.Min(from.X, to.X) * 16 + kind.Box.Left, (Rows - 1 - Math.Max(from.Y, to.Y)) * 16 + kind.Box.Bottom,
                    Math.Max(from.X, to.X) * 16 + kind.Box.Right, (Rows - 1 - Math.Min(from.Y, to.Y)) * 16 + kind.Box.Top));
                break;
            case Feel.Rim: Cells[row * World.Columns + column] = Cell.Solid; goto case Feel.Deadly;
            case Feel.Deadly:
                var box = kind.Turned(rotation);
                if (path == null) Deadly.Add(new Box(column * 16 + box.Left, row * 16 + box.Bottom, column * 16 + box.Right, row * 16 + box.Top));
                else
                {
                    double x = (box.Left + box.Right) / 2, y = (box.Bottom + box.Top) / 2;
                    // The middle of the turned box keeps its offset from each cell of the path,
                    // and travels at 35 units a second.
                    Riders.Add(new Rider([.. path.Select(p => (p.X * 16 + x, (Rows - 1 - p.Y) * 16 + y))], 35, (box.Right - box.Left) / 2, (box.Top - box.Bottom) / 2));
                }
                break;
            case Feel.Mace: AddMace(column * 16 + 8, row * 16 + 8, kind.Length * 16, twice: kind.Name == "mace_double"); break;
            case Feel.Edge:
                bool atLeft = column == 0;
                // The inner half of the wall cell is the entry. The exit lies near the opposite
                // wall; null and 0 let him keep his height and way.
                Passages.Add(new Passage(new Box(column * 16 + (atLeft ? 8 : 0), row * 16, column * 16 + (atLeft ? 16 : 8), row * 16 + 16), atLeft ? 198 : 25, null, 0));
                edges.Add((column, row));
                break;
            case Feel.Portal:
                bool leftWall = rotation == 180;
                double side = column * 16 + (leftWall ? 0 : 8);
                // Held back under file coordinates, as joints name them. Unless turned by 180, the
                // entry is the right half of the cell and he comes out to the left: in column 13
                // it spans 216 to 224, and the exit is at 206.
                portals[(column, Rows - 1 - row)] = new Passage(new Box(side, row * 16 + 1, side + 8, row * 16 + 15), column * 16 + (leftWall ? 18 : -2), row * 16 + 8, (sbyte)(leftWall ? 1 : -1));
                break;
        }
    }

    /// <summary>It swings below its peg; the double one turns round and round.</summary>
    void AddMace(double x, double y, double chain, bool twice)
    {
        const double degreesPerSecond = 50;
        // Rider wants units along the way, so the turning speed is multiplied by the chain: 32
        // units give about 28 a second. Angles from pi to 2 pi pass below the peg, since the sine
        // is negative there.
        double speed = degreesPerSecond * Math.PI / 180 * chain, from = Math.PI, to = twice ? 3 * Math.PI : 2 * Math.PI;
        var arc = Enumerable.Range(0, 17).Select(i => from + (to - from) * i / 16).Select(angle => (x + chain * Math.Cos(angle), y + chain * Math.Sin(angle))).ToArray();
        // Rounding keeps the sines of pi and 3 pi apart. Rider goes round only if both ends are
        // exactly equal; else it would turn back at the end.
        if (twice) arc[^1] = arc[0];
        Riders.Add(new Rider(arc, speed, 9, 9));
        // The second ball starts half a turn ahead, opposite the first.
        if (twice) Riders.Add(new Rider(arc, speed, 9, 9, Math.PI * chain));
    }

    /// <summary>Where several may stand, the proof takes all of them at once.</summary>
    void PlaceEnemy(int column, int row, string[] keys)
    {
        // Candidates with the same habit count once. Those that neither walk nor fly become a
        // still box, 1 unit inside the cell on each side.
        foreach (var habit in keys.Select(EnemyKind.HabitOf).Distinct())
            if (habit is Habit.Walks or Habit.Flies) AddPatrol(column, row, habit == Habit.Walks);
            else Deadly.Add(new Box(column * 16 + 1, row * 16 + 1, column * 16 + 15, row * 16 + 15));
    }
}
