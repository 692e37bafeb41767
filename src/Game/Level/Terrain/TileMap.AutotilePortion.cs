namespace Plinder;

public sealed partial class TileMap
{
    /// <summary>
    /// Cuts terrain into rectangles, the thickest first, and gives each cell the shape of its place in its rectangle.
    /// Uses up the matrix it is given.
    /// </summary>
    public sealed class AutotilePortion(AutoTile?[,] matrix)
    {
        public const int MIN_RECT_SPLIT_VALUE = 1, MAX_RECT_SPLIT_VALUE = 3;

        /// <summary>A block of cells of one skin. The origin is its lower left cell.</summary>
        public readonly record struct Rectangle(int originX, int originY, int width, int height, AutotileData.Skin tileSkinValue)
        {
            public int minSize => Math.Min(width, height);
            public int totalSize => width * height;
            public int GetEndX => originX + width;
            public int GetEndY => originY + height;

            /// <summary>Thicker wins, then larger, then higher.</summary>
            public bool Beats(in Rectangle other)
                => (minSize, totalSize, height).CompareTo((other.minSize, other.totalSize, other.height)) > 0;
            public bool Meets(in Rectangle other)
                => originX < other.GetEndX && other.originX < GetEndX && originY < other.GetEndY && other.originY < GetEndY;
        }

        private readonly int columns = matrix.GetLength(0), rows = matrix.GetLength(1);
        /// <summary>The best rectangle that has its lower left corner in each cell.</summary>
        private readonly Rectangle[,] best = new Rectangle[matrix.GetLength(0), matrix.GetLength(1)];

        public void DivideRectangles()
        {
            for (int x = 0; x < columns; x++)
                for (int y = 0; y < rows; y++) best[x, y] = BestAt(x, y);
            while (Biggest() is { totalSize: > 0 } chosen)
            {
                foreach (var part in Split(chosen)) RefreshTilesType(part);
                // What a cut doesn't touch stays as good as it was.
                for (int x = 0; x < chosen.GetEndX; x++)
                    for (int y = 0; y < chosen.GetEndY; y++)
                        if (best[x, y].Meets(chosen)) best[x, y] = BestAt(x, y);
            }
        }

        private Rectangle BestAt(int x, int y)
        {
            Rectangle found = default;
            if (matrix[x, y] is not { skin: var skin }) return found;
            int width = columns - x;
            for (int height = 1; y + height <= rows; height++)
            {
                int run = 0;
                while (run < width && matrix[x + run, y + height - 1]?.skin == skin) run++;
                if (run == 0) break;
                width = run;
                var rectangle = new Rectangle(x, y, width, height, skin);
                if (rectangle.Beats(found)) found = rectangle;
            }
            return found;
        }

        /// <summary>
        /// Among equals the one that the first cell can reach (column by column, from below): from itself, from the lower
        /// end of its column, from the lower left, from the left end of its row.
        /// </summary>
        private Rectangle Biggest()
        {
            Rectangle size = default;
            foreach (var rectangle in best)
                if (rectangle.Beats(size)) size = rectangle;
            if (size.totalSize == 0) return size;
            for (int x = 0; x < columns; x++)
                for (int y = 0; y < rows; y++)
                {
                    if (matrix[x, y] is not { } tile) continue;
                    int up = Run(x, y, 0, 1), right = Run(x, y, 1, 0), down = Run(x, y, 0, -1), left = Run(x, y, -1, 0);
                    if (Fits(x, y, right, up)) return At(x, y);
                    if (Fits(x, y - down, right, down)) return At(x, y - down);
                    if (Fits(x - left, y - down, left, down)) return At(x - left, y - down);
                    if (Fits(x - left, y, left, up)) return At(x - left, y);

                    Rectangle At(int originX, int originY) => new(originX, originY, size.width, size.height, tile.skin);
                    bool Fits(int originX, int originY, int wide, int high)
                        => size.width <= wide + 1 && size.height <= high + 1 && IsRectangleValid(At(originX, originY));
                }
            throw new InvalidOperationException("a rectangle always holds its own lower left cell");
        }

        /// <summary>How many cells of the same look follow on one side.</summary>
        private int Run(int x, int y, int stepX, int stepY)
        {
            var skin = matrix[x, y]!.skin;
            int length = 0;
            for (int i = x + stepX,
                j = y + stepY; i >= 0 && i < columns && j >= 0 && j < rows && matrix[i, j]?.skin == skin; i += stepX, j += stepY)
            {
                length++;
            }
            return length;
        }

        private bool IsRectangleValid(in Rectangle r)
        {
            if (r.GetEndX > columns || r.GetEndY > rows) return false;
            for (int x = r.originX; x < r.GetEndX; x++)
                for (int y = r.originY; y < r.GetEndY; y++)
                    if (matrix[x, y]?.skin != r.tileSkinValue) return false;
            return true;
        }

        /// <summary>Long strips look better in pieces.</summary>
        private static IEnumerable<Rectangle> Split(Rectangle strip)
        {
            if (strip.minSize > 1 || strip.totalSize < 4) return [strip];
            int done = 0;
            return SplitNumber(strip.totalSize, MIN_RECT_SPLIT_VALUE, MAX_RECT_SPLIT_VALUE).Select(length =>
            {
                var part = strip.height == 1
                    ? strip with { originX = strip.originX + done, width = length }
                    : strip with { originY = strip.originY + done, height = length };
                done += length;
                return part;
            });
        }

        /// <summary>
        /// Parts of this length, never two alike in a row but for the rest at the end; the same length always splits alike.
        /// </summary>
        public static IEnumerable<int> SplitNumber(int length, int min, int max)
        {
            var random = new Random(length + AutoTileBase.SPLIT_NUMBERS_SEED);
            int before = 0;
            for (int sum = 0; sum < length; sum += before)
            {
                int part = random.Next(min, max + 1);
                if (part == before) part = before == max ? min : before + 1;
                before = length - sum < max ? length - sum : part;
                yield return before;
            }
        }

        private void RefreshTilesType(in Rectangle r)
        {
            for (int x = r.originX; x < r.GetEndX; x++)
                for (int y = r.originY; y < r.GetEndY; y++)
                {
                    matrix[x, y]!.RefreshType(
                        r, up: y < r.GetEndY - 1, right: x < r.GetEndX - 1, down: y > r.originY, left: x > r.originX);
                    matrix[x, y] = null;
                }
        }
    }
}
