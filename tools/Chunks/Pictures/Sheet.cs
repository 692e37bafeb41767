/*
 * Paints many pieces into one picture, with simulated climbs over them. Of lays out a frame for
 * each piece and runs Draw for a row of them in parallel. Draw paints air, blocks, riders and the
 * rest in turn, later paint covering earlier, and DrawClimbs puts the ways on top. Both paint
 * through Frame.Fill, which turns units into pixels and clips at the frame.
 */
namespace Plinder.Chunks;

/// <summary>Pieces side by side as plain boxes, with the ways of a few clumsy players drawn in: a large dot for each tap.</summary>
static class Sheet
{
    const int Gap = 14, Across = 10;

    static readonly Rgba ground = new(24, 22, 34), air = new(159, 198, 220), wall = new(92, 74, 110), solid = new(107, 83, 68), lip = new(232, 217, 160),
        cloud = new(255, 255, 255), danger = new(240, 32, 32), track = new(208, 96, 96), fruit = new(224, 48, 160), spring = new(48, 112, 224),
        emptyWay = new(255, 128, 32), filledWay = new(24, 24, 24);

    /// <summary>Orange ways go through the piece with all its slots empty, black ones with all that is drawn.</summary>
    public static Picture Of(IReadOnlyList<(Course Filled, Course? Empty)> courses)
    {
        // In pixels. Eight pieces get cells of 12, so with 14 columns each takes 14 * 12 + 14 =
        // 182, and the picture is 8 * 182 + 14 = 1470 wide.
        int cell = courses.Count <= 7 ? 18 : 12, wide = World.Columns * cell + Gap;
        var rows = courses.Chunk(Across).ToList();
        int columns = Math.Min(Across, courses.Count);
        var picture = new Picture(columns * wide + Gap, Gap + rows.Sum(row => row.Max(c => c.Filled.Rows) * cell + Gap));
        picture.Clear(ground);
        int top = Gap;
        foreach (var row in rows)
        {
            int y = top;
            // Frames do not overlap and Fill stays inside its own, so no two threads write the
            // same pixel.
            Parallel.For(0, row.Length, i => Draw(new Frame(picture, Gap + i * wide, y, cell, row[i].Filled.Rows), row[i].Filled, row[i].Empty));
            top += row.Max(c => c.Filled.Rows) * cell + Gap;
        }
        return picture;
    }

    /// <summary>A part of the picture that counts in units from a piece's foot.</summary>
    readonly record struct Frame(Picture Picture, int Left, int Top, int Cell, int Rows)
    {
        public void Fill(Box box, Rgba colour)
        {
            double scale = Cell / 16.0, foot = Top + Rows * Cell;
            // Pixels count downwards and heights upwards, hence the subtraction from foot. The
            // start is rounded down, so a box thinner than a pixel still leaves a mark within the
            // frame.
            for (int y = (int)Math.Max(Top, foot - box.Top * scale); y < Math.Min(foot, foot - box.Bottom * scale); y++)
                for (int x = (int)Math.Max(Left, Left + box.Left * scale); x < Math.Min(Left + World.Columns * Cell, Left + box.Right * scale); x++)
                    Picture[x, y] = colour;
        }
    }

    static void Draw(Frame frame, Course course, Course? empty)
    {
        frame.Fill(new Box(0, 0, 224, course.Rows * 16), air);
        for (int row = 0; row < course.Rows; row++)
            for (int column = 0; column < World.Columns; column++)
            {
                double x = column * 16, y = row * 16;
                if (course.At(column, row) == Cell.Cloud) frame.Fill(new Box(x, y + 9, x + 16, y + 16), cloud);
                if (course.At(column, row) < Cell.Solid) continue;
                frame.Fill(new Box(x, y, x + 16, y + 16), column is 0 or 13 ? wall : solid);
                // Above the top row At gives Air for the inner columns, so blocks up there get a
                // lip too.
                if (column is > 0 and < 13 && course.At(column, row + 1) < Cell.Solid) frame.Fill(new Box(x, y + 12, x + 16, y + 16), lip);
            }
        foreach (var rider in course.Riders)
        {
            for (double share = 0; share <= 1; share += 0.005)
            {
                var spot = rider.Frozen(share);
                double x = (spot.Left + spot.Right) / 2, y = (spot.Bottom + spot.Top) / 2;
                frame.Fill(new Box(x - 1, y - 1, x + 1, y + 1), track);
            }
            // The same share as the Freeze of the black ways below, so these fit the riders as
            // drawn.
            frame.Fill(rider.Frozen(0.3), danger);
        }
        foreach (var box in course.Deadly) frame.Fill(box, danger);
        foreach (var (x, y) in course.Fruit) frame.Fill(new Box(x - 4, y - 4, x + 4, y + 4), fruit);
        foreach (var (x, y, _) in course.Springs) frame.Fill(new Box(x - 7, y - 8, x + 7, y), spring);
        if (empty != null) DrawClimbs(frame, empty, new Setting(), emptyWay, 1);
        DrawClimbs(frame, course, new Setting(Freeze: 0.3), filledWay, 2);
    }

    static void DrawClimbs(Frame frame, Course course, Setting setting, Rgba colour, int count)
    {
        var stage = new Trial(course, setting);
        using var lab = stage.Explore();
        lab.Learn();
        // The fixed seed gives each call the same row of chances.
        var chance = new Random(3);
        for (int tries = 0; tries < 40 && count > 0; tries++)
        {
            // Tries take the first two starts in turn. A failed climb costs a try but not a count;
            // after 40 failures no way is drawn.
            var climb = lab.Play(stage.Starts[tries % 2], chance, Report.LongestClimb, trace: true);
            if (!climb.Up) continue;
            count--;
            foreach (var (x, y, tap) in climb.Trace!)
            {
                double size = tap ? 2.5 : 0.7;
                // Taking Foot off turns the stage's heights into heights from the piece's foot,
                // which Fill expects.
                frame.Fill(new Box(x - size, y - stage.Foot - size, x + size, y - stage.Foot + size), colour);
            }
        }
    }
}
