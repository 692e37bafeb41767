/*
 * Translates the tile layers of a read file into the cells, boxes, springs, fruit and riders of a
 * course, at 16 units to a cell. Of walks the layers and passes each known tile to Place, which
 * sorts it by its Feel. Enemies wait in a list until all layers are in, so PlaceEnemy runs when
 * the cells are filled.
 */
namespace Plinder.Chunks;

sealed partial class Course
{
    /// <summary>What a finished file makes him feel. Names that nobody knows end up in the list of strangers.</summary>
    public static Course Of(ChunkFile file, bool fickleGone, ICollection<string> strangers)
    {
        var course = new Course { Cells = new Cell[World.Columns * file.Height] };
        // Keys count rows from the top, as the file does; two paths with the same X and Y would
        // make ToDictionary throw.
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
                    // A course counts rows from the bottom: at width 10 and height 8, cell 23 is
                    // column 3, two from the top, so row 5.
                    int column = cell % file.Width, fromTop = cell / file.Width, row = file.Height - 1 - fromTop;
                    // A placeholder without an entry gets no keys and so adds nothing.
                    if (tile.Name.Contains("ennemy0")) movers.Add((column, row, enemies.GetValueOrDefault((column, fromTop), [])));
                    else if (ObjectKind.Named(tile.Name) is { } kind) course.Place(kind, column, row, tile.Rotation, fickleGone, layer.Number == 0 ? paths.GetValueOrDefault((column, fromTop)) : null);
                    else strangers.Add(tile.Name);
                }
        }
        foreach (var (column, row, keys) in movers) course.PlaceEnemy(column, row, keys);
        return course;
    }

    void Place(ObjectKind kind, int column, int row, int rotation, bool fickleGone, List<(int X, int Y)>? path)
    {
        switch (kind.Feel)
        {
            case Feel.Solid: Cells[row * World.Columns + column] = Cell.Solid; break;
            // HasFickle is set even when the cell turns to air.
            case Feel.Fickle: HasFickle = true; Cells[row * World.Columns + column] = fickleGone ? Cell.Air : Cell.Solid; break;
            case Feel.Cloud: Cells[row * World.Columns + column] = Cell.Cloud; break;
            case Feel.Spring: Springs.Add((column * 16 + 8, row * 16)); break;
            case Feel.Fruit: Fruit.Add((column * 16 + 8, row * 16 + 8)); break;
            case Feel.Deadly:
                var box = kind.Turned(rotation);
                // Path points are flipped and moved to the middle of their cells: with 10 rows,
                // (3,1) becomes (56,136).
                if (path == null) Deadly.Add(new Box(column * 16 + box.Left, row * 16 + box.Bottom, column * 16 + box.Right, row * 16 + box.Top));
                else Riders.Add(new Rider([.. path.Select(p => (p.X * 16 + 8.0, (Rows - 1 - p.Y) * 16 + 8.0))], 35, (box.Right - box.Left) / 2, (box.Top - box.Bottom) / 2));
                break;
        }
    }

    /// <summary>Where several may stand, the proof takes all of them at once.</summary>
    void PlaceEnemy(int column, int row, string[] keys)
    {
        // Distinct keeps two foes of one habit from adding the same patrol or box twice.
        foreach (var habit in keys.Select(EnemyKind.HabitOf).Distinct())
            if (habit is Habit.Walks or Habit.Flies) AddPatrol(column, row, habit == Habit.Walks);
            else Deadly.Add(new Box(column * 16 + 1, row * 16 + 1, column * 16 + 15, row * 16 + 15));
    }
}
