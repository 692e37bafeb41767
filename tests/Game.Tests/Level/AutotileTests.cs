using static Plinder.AutotileData;
using static Plinder.TileMap;

namespace Plinder.Tests;

public class AutotileTests
{
    private static AutoTile?[,] Read(params string[] rows)
    {
        var matrix = new AutoTile?[rows[0].Length, rows.Length];
        for (int y = 0; y < rows.Length; y++)
            for (int x = 0; x < rows[0].Length; x++)
                matrix[x, y] = rows[^(y + 1)][x] switch
                {
                    'A' => new AutoTile { skin = Skin.A },
                    'B' => new AutoTile { skin = Skin.B },
                    _ => null,
                };
        return matrix;
    }

    private static string Cut(params string[] rows)
    {
        var matrix = Read(rows);
        var tiles = (AutoTile?[,])matrix.Clone();
        new AutotilePortion(matrix).DivideRectangles();
        Assert.All(matrix.Cast<AutoTile?>(), Assert.Null);
        return string.Join('\n', Enumerable.Range(0, rows.Length).Select(row => string.Join(' ',
            Enumerable.Range(0, rows[0].Length)
                .Select(x => tiles[x, rows.Length - 1 - row] is { } t ? $"{(int)t.type,2}" : " ."))));
    }

    [Theory]
    [InlineData(" 0", "A")]
    [InlineData(" 1  3", "AA")]
    [InlineData(" 2\n 5\n 4", "A", "A", "A")]
    [InlineData(" 7  8  9\n10 11 12\n13 14 15", "AAA", "AAA", "AAA")]
    [InlineData(" 7  9  7  9\n13 15 13 15", "AABB", "AABB")]
    [InlineData(" 7  9  .\n10 12  0\n13 15  0", "AA.", "AAA", "AAB")]
    public void Terrain_is_cut_into_rectangles_of_one_look(string shapes, params string[] rows)
        => Assert.Equal(shapes, Cut(rows));

    [Fact]
    public void A_block_stands_on_the_next_one_its_drawing_reaches_the_foot_of_the_cell()
    {
        var atlas = SpriteSheets.Shared.Atlas;
        Assert.Empty(
            from theme in Level.AllThemes
            from skin in new[] { Skin.A, Skin.B }
            let name = $"{Level.GetThemePrefix(theme)}.{skin}"
            let drawing = SpriteSheets.Shared[name].Frames[0]
            let foot = (drawing.Y + drawing.Height - 1) * atlas.Width + drawing.X
            where atlas.Pixels.AsSpan(foot, drawing.Width).IndexOfAnyExcept((byte)0) < 0
            select name);
    }

    [Fact]
    public void Long_strips_fall_into_short_parts_always_the_same_way()
    {
        for (int length = 4; length < 40; length++)
        {
            var parts = AutotilePortion.SplitNumber(length, 1, 3).ToList();
            Assert.Equal(length, parts.Sum());
            Assert.All(parts, p => Assert.InRange(p, 1, 3));
            Assert.All(parts.Zip(parts.Skip(1)).SkipLast(1), pair => Assert.NotEqual(pair.First, pair.Second));
            Assert.Equal(parts, AutotilePortion.SplitNumber(length, 1, 3));
        }
    }

    /// <summary>The rule by its letter, too slow to play with: after each cut every cell tries every rectangle again.</summary>
    private static List<AutotilePortion.Rectangle> CutSlowly(AutoTile?[,] matrix)
    {
        int columns = matrix.GetLength(0), rows = matrix.GetLength(1);
        var cuts = new List<AutotilePortion.Rectangle>();
        while (true)
        {
            AutotilePortion.Rectangle best = default;
            for (int x = 0; x < columns; x++)
                for (int y = 0; y < rows; y++)
                {
                    if (matrix[x, y] is not { } tile) continue;
                    int up = Run(0, 1), right = Run(1, 0), down = Run(0, -1), left = Run(-1, 0);
                    foreach (var (ox, oy, w, h) in new[]
                    {
                        (x, y, right, up),
                        (x, y - down, right, down),
                        (x - left, y - down, left, down),
                        (x - left, y, left, up),
                    })
                        for (int width = 1; width <= w + 1; width++)
                            for (int height = 1; height <= h + 1; height++)
                            {
                                var r = new AutotilePortion.Rectangle(ox, oy, width, height, tile.skin);
                                if (Cells(r).All(c => c.X < columns && c.Y < rows && matrix[c.X, c.Y]?.skin == tile.skin)
                                    && r.Beats(best))
                                {
                                    best = r;
                                }
                            }

                    int Run(int dx, int dy)
                    {
                        int n = 0;
                        while (x + (n + 1) * dx is var i && y + (n + 1) * dy is var j && i >= 0 && i < columns
                            && j >= 0 && j < rows && matrix[i, j]?.skin == tile.skin)
                        {
                            n++;
                        }
                        return n;
                    }
                }
            if (best.totalSize == 0) return cuts;
            cuts.Add(best);
            foreach (var (x, y) in Cells(best)) matrix[x, y] = null;
        }

        static IEnumerable<(int X, int Y)> Cells(AutotilePortion.Rectangle r)
            => from x in Enumerable.Range(r.originX, r.width) from y in Enumerable.Range(r.originY, r.height) select (x, y);
    }

    [Fact]
    public void The_quick_way_cuts_as_the_rule_does()
    {
        var random = new Random(7);
        for (int round = 0; round < 60; round++)
        {
            var rows = Enumerable.Range(0, 9)
                .Select(_ => string.Concat(Enumerable.Range(0, 12).Select(_ => "AAAAB."[random.Next(6)])))
                .ToArray();
            var slow = CutSlowly(Read(rows));
            var matrix = Read(rows);
            var tiles = (AutoTile?[,])matrix.Clone();
            new AutotilePortion(matrix).DivideRectangles();
            foreach (var r in slow.Where(r => r.minSize > 1 || r.totalSize < 4))       // longer strips are split once more
                Assert.Equal(r, tiles[r.originX, r.originY]!.myRectangle);
        }
    }
}
