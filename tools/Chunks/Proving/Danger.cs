using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>
/// The danger that a core is drawn for, and whether it crosses the line of the fruit: whether, at any time of a climb with
/// every fruit, it sweeps a cell that holds a fruit or that he passes at any other time.
/// </summary>
/// <param name="FirstRow">The core's top row in its piece. What happens in a foot or a head does not count.</param>
/// <param name="Thorns">Thorns belong to it.</param>
/// <param name="Others">All else that hurts does: enemies, shots, beams, gas, blocks that crush.</param>
sealed record Danger(int FirstRow, int Rows, bool Thorns, bool Others)
{
    /// <summary>What only grazes a cell is not in it.</summary>
    const float Graze = 2;

    static readonly uint harmful =
        Layers.Mask(Layers.enemy, Layers.passableEnemy, Layers.walkableEnemy, Layers.melee, Layers.missile, Layers.deadly);

    /// <summary>Null for a core that is a way up, or neither.</summary>
    public static Danger? Of(Core core, int firstRow = 0)
    {
        if (core.Role is not { Is: Role.Kind.Danger } role) return null;
        var things = core.Things.FindAll(placed => role.Signs.Contains(placed.Sign))
            .ConvertAll(placed => placed.Thing.TemplateName);
        return new Danger(firstRow, core.Height, things.Contains(Thing.Thorns), things.Exists(name => name != Thing.Thorns));
    }

    /// <summary>Null when it crosses; else how far it stays away. Places are "column,row" of the piece.</summary>
    /// <param name="climb">With every fruit.</param>
    public string? Misses(string path, string text, Witness climb, Grade grade = Grade.Sharp)
    {
        var rig = new PieceRig(path, text, grade: grade);
        // These two hurt without a collider.
        var beams = Others ? rig.Scene.FindAll<LaserEmitter>(alsoInactive: true) : [];
        var jaws = Others ? rig.Scene.FindAll<WallFlowerEvil>(alsoInactive: true) : [];
        var line = rig.Fruit.SelectMany(fruit => Cells(rig, Area.Around(fruit.At, default), graze: 0)).ToHashSet();
        var swept = new Dictionary<(int Column, int Row), int>();
        var size = new Vector2(Draft.Width, rig.Piece.height) * TileMap.tileHeight;
        var near = new List<Collider>();
        int frames = 0;
        climb.Replay(rig, allFruit: true, () =>
        {
            frames++;
            line.UnionWith(Cells(rig, Bounds(rig.Player.deathCollider), graze: 0));
            rig.Scene.Physics.Box(rig.Piece.Position + size / 2, size, near, ~Layers.Mask(Layers.UI));
            var areas = near.Where(Hurts).Select(Bounds)
                .Concat(beams.Where(beam => beam.isFiring).Select(beam => beam.DeadlyArea()))
                .Concat(jaws.Select(flower => Area.Around(flower.Position + TileMap.CellMiddle, default)));
            foreach (var cell in areas.SelectMany(area => Cells(rig, area, Graze)).Distinct())
                swept[cell] = swept.GetValueOrDefault(cell) + 1;
        });
        if (swept.Count == 0 || line.Count == 0) return "it does not stir while he climbs";

        // The player cannot enter a cell that is deadly most of the time: there it is enough that he passes next to it.
        var gaps = from danger in swept
                   from his in line
                   let apart = Math.Max(Math.Abs(danger.Key.Column - his.Column), Math.Abs(danger.Key.Row - his.Row))
                   select (Cells: apart - (danger.Value > frames / 2 ? 1 : 0), Danger: danger.Key, His: his);
        var (cells, at, passed) = gaps.Min();
        return cells <= 0 ? null : $"it gets to {at.Column},{at.Row} and he to {passed.Column},{passed.Row}";
    }

    public bool Hurts(Collider collider)
    {
        var thing = collider.Object;
        if (thing.Name.StartsWith(Thing.Thorns, StringComparison.Ordinal)) return Thorns;
        return Others && (thing.IsIn(harmful)
            || thing.Tag == "Spike"
            || thing.Get<Gas>() != null
            || thing.GetInParents<EnemyBase>() != null
            || thing.GetInParents<NewEnemyBase>() != null
            || !collider.IsTrigger && (thing.GetInParents<SquashBlock>() != null || thing.GetInParents<HomingBlock>() != null));
    }

    static Area Bounds(Collider collider) => new(collider.Min.X, collider.Min.Y, collider.Max.X, collider.Max.Y);

    /// <summary>The cells of the core under a box.</summary>
    IEnumerable<(int Column, int Row)> Cells(PieceRig rig, Area area, float graze)
    {
        var half = Vector2.Max(area.Size / 2 - new Vector2(graze), default);
        var ((left, bottom), (right, top)) = (rig.CellAt(area.Middle - half), rig.CellAt(area.Middle + half));
        for (int row = Math.Max(top, FirstRow - Feet.Gap); row <= Math.Min(bottom, FirstRow + Rows - 1); row++)
            for (int column = Math.Max(left, 0); column <= Math.Min(right, Draft.Width - 1); column++)
                yield return (column, row);
    }
}
