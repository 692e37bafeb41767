using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>What the climber sees: all that stands round the player, as a world for the runner of the proofs.</summary>
sealed class Surroundings(Scene scene)
{
    const uint everything = uint.MaxValue >> 1;             // also what rays don't see
    const int Below = 10, Above = 45;                       // rows
    const float Wary = 8 * 16;                              // so near counts what is deadly and moves
    public const float Passed = 5 * 16;                     // so high above its floor he gives a checkpoint up
    static readonly uint solid = Layers.Mask(Layers.scenery, Layers.CloudPlatform, Layers.walkableEnemy);

    readonly List<Collider> near = [];
    Dictionary<Collider, Vector2> places = [], placesBefore = [];

    /// <summary>Where something that comes and goes has killed him.</summary>
    readonly List<Box> feared = [];

    /// <summary>Height of the lowest row in the tower.</summary>
    public float Bottom { get; private set; }
    /// <summary>He counts only on ground that stays where it is.</summary>
    public bool Firm { get; set; }
    /// <summary>Something deadly moves near him.</summary>
    public bool Dangerous { get; private set; }

    static Vector2 Middle(Collider c) => (c.Min + c.Max) / 2;

    void Find(Player player)
    {
        float bottom = (MathF.Floor(player.Position.Y / 16) - Below) * 16;
        scene.Physics.Box(new(112, bottom + (Below + Above) * 8), new(222, (Below + Above) * 16 - 2), near, everything);
        near.RemoveAll(c => c.Object.Root == player.Object);
    }

    /// <summary>Once a step, to know who moves.</summary>
    public void Watch(Player player)
    {
        (places, placesBefore) = (placesBefore, places);
        places.Clear();
        Dangerous = false;
        Find(player);
        foreach (var c in near)
            if (c.Tag == "Spike")
            {
                places[c] = Middle(c);
                Dangerous |= SpeedOf(c) != default && Vector2.Distance(Middle(c), player.Position) < Wary;
            }
    }

    /// <summary>A second; nothing for whoever has just appeared or jumped.</summary>
    Vector2 SpeedOf(Collider c)
    {
        if (!places.TryGetValue(c, out var now) || !placesBefore.TryGetValue(c, out var before)) return default;
        var speed = (now - before) / Clock.Step;
        return speed.Length() is > 2 and < 500 ? speed : default;
    }

    /// <summary>Shy keeps so far from what kills. Above a lid all is solid.</summary>
    public World Look(Player player, float shy, float lid = float.PositiveInfinity)
    {
        Bottom = (MathF.Floor(player.Position.Y / 16) - Below) * 16;
        Find(player);
        var cells = new Cell[World.Columns * (Below + Above)];
        foreach (var c in near)
            if (KindOf(c) is var kind && kind != Cell.Air) Fill(cells, c, kind);
        if (lid - Bottom < (Below + Above) * 16) cells.AsSpan((int)(lid - Bottom) / 16 * World.Columns).Fill(Cell.Solid);
        var world = new World(cells);
        foreach (var c in near)
            if (c.Object.Get<Spring>() is { } spring) world.AddSpring(new Coil(Middle(c).X, Middle(c).Y - Bottom, (int)MathF.Round(spring.direction.X)));
            else if (c.Object.Get<Portal>() is { } portal) AddPassage(world, c, portal);
            else if (c.Tag == "Spike") AddDeadly(world, c, shy);
        if (shy > 0) foreach (var box in feared) world.AddDeadly(box.Up(-Bottom));
        return world;
    }

    Cell KindOf(Collider c)
    {
        if (c.Object.Get<ABElement>() is { } block) return block.pinkElement ? Cell.Pink : Cell.Blue;
        if (c.IsTrigger || (solid & 1u << c.Object.Layer) == 0 || c.Tag == "Spike" || Firm && IsLoose(c)) return Cell.Air;
        if (c.Object.GetInChildren<Conveyor>() is { } belt) return belt.right ? Cell.BeltRight : Cell.BeltLeft;
        return c.Tag == "Rubber" ? Cell.Rubber : c.OneWay ? Cell.Cloud : Cell.Solid;
    }

    static bool IsLoose(Collider c) => c.Object.Get<FallTile>() != null || c.Object.GetInParents<OnPath>()?.path is { speed: > 0, length: > 0 };

    /// <summary>It fills the cells of which it covers the middle.</summary>
    void Fill(Cell[] cells, Collider c, Cell with)
    {
        Vector2 low = (c.Min - new Vector2(0, Bottom)) / 16, high = (c.Max - new Vector2(0, Bottom)) / 16;
        // What carries from above counts by its top, however thin it is.
        int top = (int)MathF.Round(high.Y) - 1, bottom = c.OneWay ? top : (int)MathF.Round(low.Y);
        for (int row = Math.Max(0, bottom); row <= top && row < cells.Length / World.Columns; row++)
            for (int column = Math.Max(0, (int)MathF.Round(low.X)); column < MathF.Round(high.X) && column < World.Columns; column++)
            {
                ref var cell = ref cells[row * World.Columns + column];
                if (cell != Cell.Solid) cell = with;
            }
    }

    /// <summary>Who rides a path is known to follow it; whoever else moves is expected to go on for a second, and then back.</summary>
    void AddDeadly(World world, Collider c, float shy)
    {
        var at = Middle(c) - new Vector2(0, Bottom);
        var half = (c.Max - c.Min) / 2 + new Vector2(shy);
        if (c.Object.GetInParents<OnPath>()?.path is { speed: > 0, length: > 0 } path)
        {
            var (x, y) = On(path, default).After(0);
            world.AddRider(On(path, at - new Vector2((float)x, (float)y)));
        }
        else if (SpeedOf(c) is var speed && speed != default)
            world.AddRider(new Rider([(at.X, at.Y), (at.X + speed.X, at.Y + speed.Y)], MathF.Abs(speed.X) + MathF.Abs(speed.Y), half.X, half.Y));
        else world.AddDeadly(new Box(at.X - half.X, at.Y - half.Y, at.X + half.X, at.Y + half.Y));

        Rider On(HalvernPath path, Vector2 shift)
            => new([.. path.points.Select(p => ((double)p.X + shift.X, (double)p.Y + shift.Y))], path.speed, half.X, half.Y, path.getCurrentTime());
    }

    void AddPassage(World world, Collider c, Portal portal)
    {
        var entry = new Box(c.Min.X, c.Min.Y, c.Max.X, c.Max.Y).Up(-Bottom);
        if (!portal.connected) world.AddPassage(new Passage(entry, entry.Left < 112 ? 198 : 25, null, 0));
        else if (portal.Get<OnConnection>()?.other is { } exit)
        {
            Vector2 Turned(Vector2 way) => HalvernUtils.RotateVec2(way, exit.Object.Angle);
            var place = exit.Position + Turned(portal.offset);
            world.AddPassage(new Passage(entry, place.X, place.Y - Bottom, (sbyte)MathF.Round(Turned(-Vector2.UnitX).X)));
        }
    }

    /// <summary>The floor of the next checkpoint that is not his yet, above him or just below.</summary>
    public float? CheckpointAbove(Player player)
    {
        foreach (var checkpoint in Level.checkpoints)
            if (checkpoint is { unlocked: false, tilemap: { } chunk } && chunk.Object.Position.Y + 80 is var floor && floor > player.Position.Y - 8 - Passed) return floor;
        return null;
    }

    /// <summary>The lowest place to stand in a piece.</summary>
    public Vector2 FloorIn(TileMap chunk)
    {
        chunk.Object.Active = true;
        var corner = chunk.Object.Position;
        for (int row = 0; row < chunk.height; row++)
            for (int column = 2; column < 12; column++)
            {
                var place = corner + new Vector2(column * 16 + 8, row * 16 + 8);
                if (!Solid(place) && !Solid(place + new Vector2(0, 16)) && Solid(place - new Vector2(0, 10))) return place;
            }
        return corner + new Vector2(112, 24);

        bool Solid(Vector2 at) => scene.Physics.At(at, solid) != null;
    }

    /// <summary>Where on the screen a talk wants its answer, if it asks for one.</summary>
    public Vector2? Answer()
    {
        if (DialogManager.Instance?.Object.GetAll<UiButton>() is not [.., var button] || scene.Drawing.MainCamera is not { } camera) return null;
        return new Vector2(0.5f) + (button.Position - camera.Position) / new Vector2(Camera.Width, camera.HalfHeight * 2);
    }

    /// <summary>The nearest deadly thing. He remembers where it was.</summary>
    public string Killer(Player player)
    {
        scene.Physics.Circle(player.Position, 24, near, everything);
        if (near.Where(c => c.Tag == "Spike").MinBy(c => Vector2.Distance(Middle(c), player.Position)) is not { } killer) return "nothing that is seen";
        if (killer.Object.Get<OnPath>() == null) feared.Add(new Box(killer.Min.X, killer.Min.Y, killer.Max.X, killer.Max.Y));
        return killer.Object.Name;
    }
}
