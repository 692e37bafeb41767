namespace Plinder.Engine;

/// <summary>
/// A grid of all colliders, as wide as the level and as high as a tower; beyond that it starts again, which costs nothing
/// but a few useless comparisons. Switched-off colliders stay in their cells, so that a piece of the level goes off and on
/// for free. Each query first places what has moved.
/// </summary>
internal sealed class ColliderGrid
{
    private const int Columns = 32, Rows = 512;
    private const float CellSize = 32, End = 100_000;
    private const float Edge = 0.01f;       // neighbours that only touch a cell's border are not in it; queries reach over it

    private struct Cell
    {
        public Collider[]? Items;
        public int Count;
    }

    private readonly Cell[] cells = new Cell[Columns * Rows];
    private readonly List<Collider> wide = [];      // covers more cells than a grid is good for
    private List<Collider> moved = [];
    private Vector2 lowest = new(float.MaxValue), highest = new(float.MinValue);

    // ---- keeping places

    public void Moved(Collider c)
    {
        if (c.Waits) return;
        c.Waits = true;
        moved.Add(c);
    }

    public void Settle()
    {
        if (moved.Count == 0) return;
        foreach (var c in moved)
        {
            c.Waits = false;
            if (!c.Live)
            {
                Remove(c);      // placed again when it is switched on
                continue;
            }
            c.Place();
            Insert(c);
        }
        moved.Clear();
    }

    private void Insert(Collider c)
    {
        int left = At(c.low.X + Edge), bottom = At(c.low.Y + Edge);
        int right = Math.Max(left, At(c.high.X - Edge)), top = Math.Max(bottom, At(c.high.Y - Edge));
        if (c.Placed)
        {
            if (left == c.Left && bottom == c.Bottom && right == c.Right && top == c.Top) return;
            Remove(c);
        }
        lowest = Vector2.Max(Vector2.Min(lowest, c.low), new Vector2(-End));
        highest = Vector2.Min(Vector2.Max(highest, c.high), new Vector2(End));
        c.Placed = true;
        (c.Left, c.Bottom, c.Right, c.Top) = (left, bottom, right, top);
        if (IsWide(c))
        {
            wide.Add(c);
            return;
        }
        for (int y = bottom; y <= top; y++)
            for (int x = left; x <= right; x++)
            {
                ref var cell = ref In(x, y);
                cell.Items ??= new Collider[8];
                if (cell.Count == cell.Items.Length) Array.Resize(ref cell.Items, cell.Count * 2);
                cell.Items[cell.Count++] = c;
            }
    }

    public void Remove(Collider c)
    {
        if (!c.Placed) return;
        c.Placed = false;
        if (IsWide(c))
        {
            wide.Remove(c);
            return;
        }
        for (int y = c.Bottom; y <= c.Top; y++)
            for (int x = c.Left; x <= c.Right; x++)
            {
                ref var cell = ref In(x, y);
                int i = Array.IndexOf(cell.Items!, c, 0, cell.Count);
                cell.Items![i] = cell.Items[--cell.Count];
                cell.Items[cell.Count] = null!;
            }
    }

    private static bool IsWide(Collider c) => (c.Right - c.Left + 1L) * (c.Top - c.Bottom + 1L) > 64;

    /// <summary>Colliders that have flown off the world stand in its last cells.</summary>
    private static int At(float coordinate) => (int)MathF.Floor(Math.Clamp(coordinate, -End, End) / CellSize);

    private ref Cell In(int x, int y) => ref cells[(y & Rows - 1) * Columns + (x & Columns - 1)];

    // ---- asking

    /// <summary>What a sweep is looking for, and the best so far.</summary>
    public ref struct Quest
    {
        public Vector2 From, Direction, Half, Low, High;
        public float Radius, Length;
        public uint Layers;
        public SceneObject? Except;
        public List<Hit>? All;
        public Collider? Found;
        public float Way;
        public Vector2 Normal;
    }

    /// <summary>Sweeps a point, an upright box or a circle: the nearest hit, or all of them into a list.</summary>
    public void Sweep(ref Quest quest)
    {
        if (moved.Count > 0) Settle();
        if (lowest.X > highest.X) return;       // an empty world
        var (from, direction) = (quest.From, quest.Direction);
        float length = quest.Way = quest.Length;
        if (length > 10000)     // an endless ray ends where the world does
            length = MathF.Min(
                length, Vector2.Distance(Vector2.Clamp(from, lowest, highest), from) + Vector2.Distance(lowest, highest) + 1);
        var to = from + direction * length;
        var reach = quest.Half + new Vector2(quest.Radius + 2 * Edge);
        quest.Low = Vector2.Min(from, to) - reach;
        quest.High = Vector2.Max(from, to) + reach;
        if (wide.Count > 0)
            foreach (var c in wide) Test(c, ref quest);
        int left = At(quest.Low.X), bottom = At(quest.Low.Y), right = At(quest.High.X), top = At(quest.High.Y);
        if (right - left < 2 && top - bottom < 2)
        {
            for (int y = bottom; y <= top; y++)
                for (int x = left; x <= right; x++) Test(ref In(x, y), ref quest);
            return;
        }

        // Longer ways are walked row by row (or column by column) until nothing nearer can follow.
        bool upright = MathF.Abs(direction.Y) >= MathF.Abs(direction.X);
        float speed = upright ? direction.Y : direction.X, start = upright ? from.Y : from.X,
            wideness = upright ? reach.Y : reach.X;
        float drift = upright ? direction.X : direction.Y, side = upright ? from.X : from.Y,
            sideReach = upright ? reach.X : reach.Y;
        var (row, last, turn) = speed > 0
            ? (upright ? bottom : left, upright ? top : right, 1)
            : (upright ? top : right, upright ? bottom : left, -1);
        for (; ; row += turn)
        {
            // The part of the way on which the swept shape meets this row.
            float near = turn > 0 ? row * CellSize - wideness : (row + 1) * CellSize + wideness;
            float far = turn > 0 ? (row + 1) * CellSize + wideness : row * CellSize - wideness;
            float first = Math.Clamp((near - start) / speed, 0, length), second = Math.Clamp((far - start) / speed, 0, length);
            if (quest.All == null && quest.Found != null && first > quest.Way) return;
            float one = side + drift * first, two = side + drift * second;
            int begin = At(MathF.Min(one, two) - sideReach), end = At(MathF.Max(one, two) + sideReach);
            for (int i = begin; i <= end; i++)
                if (upright) Test(ref In(i, row), ref quest);
                else Test(ref In(row, i), ref quest);
            if (row == last) return;
        }
    }

    private void Test(ref Cell cell, ref Quest quest)
    {
        var items = cell.Items;
        for (int i = 0; i < cell.Count; i++) Test(items![i], ref quest);
    }

    private void Test(Collider c, ref Quest quest)
    {
        if (c.low.X > quest.High.X || c.high.X < quest.Low.X || c.low.Y > quest.High.Y || c.high.Y < quest.Low.Y) return;
        if ((c.LayerBit & quest.Layers) == 0 || !c.Live) return;
        if (!Shapes.Sweep(c, quest.From, quest.Direction, quest.Way, quest.Half, quest.Radius, out float way, out var normal))
            return;
        // The older of two equals.
        if (quest.Found != null && (way > quest.Way || way == quest.Way && c.Number > quest.Found.Number)) return;
        if (quest.Except != null && IsBelow(c.Object, quest.Except)) return;
        if (quest.Half == Vector2.Zero && quest.Radius == 0 && Grazes(c, quest, way)) return;
        if (quest.All != null)
        {
            foreach (var hit in quest.All)
                if (hit.Collider == c) return;
            quest.All.Add(new Hit(c, quest.From + quest.Direction * way, normal, way));
            return;
        }
        (quest.Found, quest.Way, quest.Normal) = (c, way, normal);
    }

    /// <summary>
    /// A ray exactly along a wall meets the top of each tile of it, and so would find ground all the way down. It does not
    /// count where more wall stands on that top.
    /// </summary>
    private bool Grazes(Collider c, in Quest quest, float way)
    {
        if (c.Outline != null || c.Reach > 0) return false;
        const float near = 0.001f;
        var from = quest.From;
        if (quest.Direction.X == 0)
        {
            bool left = MathF.Abs(from.X - c.low.X) < near, right = MathF.Abs(from.X - c.high.X) < near;
            if (!left && !right) return false;
            if (way == 0) return !Solid(new(left ? c.low.X - 0.5f : c.high.X + 0.5f, from.Y), quest.Layers, c);
            return Solid(new(left ? c.low.X + 0.5f : c.high.X - 0.5f, quest.Direction.Y > 0 ? c.low.Y - 1 : c.high.Y + 1),
                quest.Layers, c);
        }
        if (quest.Direction.Y == 0)
        {
            bool bottom = MathF.Abs(from.Y - c.low.Y) < near, top = MathF.Abs(from.Y - c.high.Y) < near;
            if (!bottom && !top) return false;
            if (way == 0) return !Solid(new(from.X, bottom ? c.low.Y - 0.5f : c.high.Y + 0.5f), quest.Layers, c);
            return Solid(new(quest.Direction.X > 0 ? c.low.X - 1 : c.high.X + 1, bottom ? c.low.Y + 0.5f : c.high.Y - 0.5f),
                quest.Layers, c);
        }
        return false;
    }

    /// <summary>Whether something that stops others on all sides stands at this spot.</summary>
    /// <param name="guest">Who would be stopped: what lets him through does not count.</param>
    public bool Solid(Vector2 point, uint layers, Collider except, Collider? guest = null)
    {
        ref var cell = ref In(At(point.X), At(point.Y));
        for (int i = 0; i < cell.Count; i++)
            if (Stops(cell.Items![i])) return true;
        foreach (var c in wide)
            if (Stops(c)) return true;
        return false;

        bool Stops(Collider c) => c.Live && c != except && !c.IsTrigger && !c.OneWay
            && (c.LayerBit & layers) != 0 && Shapes.Holds(c, point)
            && c.Owner is not { Type: BodyType.Dynamic } && guest?.IsSparedOrSpares(c) != true;
    }

    /// <summary>All colliders whose bounds reach into this box.</summary>
    public void Near(Vector2 low, Vector2 high, uint layers, List<Collider> list)
    {
        int left = At(low.X - Edge), bottom = At(low.Y - Edge), right = At(high.X + Edge), top = At(high.Y + Edge);
        if (right - left >= Columns || top - bottom >= Rows)
        {
            // More than the grid holds: look at each cell once, and take everybody from his first.
            for (int at = 0; at < cells.Length; at++)
                for (int i = 0; i < cells[at].Count; i++)
                {
                    var c = cells[at].Items![i];
                    if ((c.Bottom & Rows - 1) * Columns + (c.Left & Columns - 1) == at && Meets(c)) list.Add(c);
                }
            bottom = top + 1;
        }
        for (int y = bottom; y <= top; y++)
            for (int x = left; x <= right; x++)
            {
                ref var cell = ref In(x, y);
                for (int i = 0; i < cell.Count; i++)
                {
                    var c = cell.Items![i];
                    // A collider that stands in several of these cells is taken from the first.
                    if (Math.Max(c.Left, left) != x || Math.Max(c.Bottom, bottom) != y) continue;
                    if (Meets(c)) list.Add(c);
                }
            }
        foreach (var c in wide)
            if (Meets(c)) list.Add(c);

        bool Meets(Collider c) => c.Live && (c.LayerBit & layers) != 0
            && c.low.X <= high.X && c.high.X >= low.X && c.low.Y <= high.Y && c.high.Y >= low.Y;
    }

    private static bool IsBelow(SceneObject? item, SceneObject above)
    {
        for (; item != null; item = item.Parent)
            if (item == above) return true;
        return false;
    }
}
