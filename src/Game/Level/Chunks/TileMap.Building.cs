/*
 * Turns the waiting tiles into scene objects, then joins them. Placing comes first, because it
 * files each object in objects under its cell number, and LinkPaths and LinkConnections look their
 * cells up there. Enemies are spawned outside the chunk, so originalPositions remembers how to
 * make them again and Wake has to switch them one by one.
 */
namespace Plinder;

/// <summary>Makes what the file names, and joins what belongs together.</summary>
public sealed partial class TileMap
{
    /// <summary>Where an enemy stood at first, to bring it back after a death.</summary>
    public sealed record ORIGINAL_POSITION(Vector2 p, Template template, int index)
    {
        /// <summary>
        /// Null until LinkPaths finds a way for this cell; it is then the same object that the
        /// rider follows.
        /// </summary>
        public HalvernPath? path;
    }

    public readonly List<ORIGINAL_POSITION> originalPositions = [];
    /// <summary>Enemies hang beside the chunks, not under them, and go to sleep with theirs.</summary>
    public readonly List<SceneObject> enemiesInThisChunk = [];

    public void InstantiateWholeLevelFromTileMap()
    {
        StackedHeight = getHeight(false);
        // The list is swapped for an empty one first, so a second call doesn't place the same
        // tiles again.
        var tiles = tilesToInstantiate;
        tilesToInstantiate = [];
        foreach (var tile in tiles)
            if ((tile.template == null ? PlaceEnemy(tile) : PlaceTile(tile, tile.template)) is { } item)
                objects[tile.index] = item;
        if (backing is { Object: null })
        {
            backing.RunOnBehind(Matrix<AutoTileBase>());
            Object.Add(new SceneObject("backing").Add(backing));
        }
        CheckAutotiling();
        LinkPaths();
        LinkConnections();
    }

    /// <summary>
    /// A turn about the top left corner swings the tile out of its cell, and the shift brings it
    /// back: 90 degrees clockwise puts it one width too far left, so it moves right by tileWidth.
    /// </summary>
    private SceneObject PlaceTile(TileDef tile, Template template)
    {
        // Turned tiles stay in their cell.
        var shift = Math.Abs(tile.rotation) switch
        {
            90 => new Vector2(tileWidth, 0),
            180 => new Vector2(tileWidth, -tileHeight),
            270 => new Vector2(0, -tileHeight),
            _ => default,
        };
        var item = template.Copy(Object, tile.position + shift, -tile.rotation);
        if (item.Get<IPlacedByChunk>() is { } placed) placed.Placed(this);
        return item;
    }

    private SceneObject? PlaceEnemy(TileDef tile)
    {
        // The instancer is asked even for an absent tile. A null result leaves the cell without an
        // entry in objects, so no path or connection can find it.
        var key = EnemyInstancer.instance!.getEnemyToSpawnFromRange(tile.enemyAttrs, preferredEnemyName, endChunk);
        if (tile.absent || EnemyTemplate(key) is not { } template) return null;
        var place = Object.Position + tile.position;
        originalPositions.Add(new ORIGINAL_POSITION(place, template, tile.index));
        // No path yet: LinkPaths hands it over once all tiles stand.
        return SpawnEnemy(template, place, null);
    }

    private SceneObject SpawnEnemy(Template template, Vector2 place, HalvernPath? path)
    {
        var enemy = template.CopyInWorld(Level.spawnedEnemies, place);
        if (enemy.Get<IChunkEnemy>() is { } living) living.SetChunk(this, Object.Position, EnemySeed());
        else path?.resetStartTime();        // a bare rider has nobody else to begin its path anew
        if (path != null && enemy.Get<OnPath>() is { } rider) rider.path = path;
        enemiesInThisChunk.Add(enemy);
        return enemy;
    }

    /// <summary>Enemies that choose their own place do so by this number, the same on every machine.</summary>
    private int EnemySeed() => Object.Name.Sum(c => c > 127 ? '?' : c) + enemyElements;

    private void LinkPaths()
    {
        foreach (var path in pathToLink)
        {
            // Cells count row by row from the top: with a width of 10, column 3 of row 2 is 23.
            // Without a layerStep added, this is the main layer.
            int key = path.X + path.Y * width;
            if (!objects.TryGetValue(key, out var item) || item.Get<OnPath>() is not { } rider) continue;
            var way = new HalvernPath();
            way.processPoints(path.Points, height);
            // A path without length is skipped with a warning, and the object stays where it is
            // without it.
            if (way.length == 0)
            {
                Scene.Log.Warn($"{Object.Name}: the path at {path.X},{path.Y} has no two points");
                continue;
            }
            rider.path = way;
            rider.init();
            // An enemy's record gets the path too, so that a later spawn can be given it.
            foreach (var enemy in originalPositions)
                if (enemy.index == key) enemy.path = way;
            if (item.Get<IPathShaped>() is { } shaped) shaped.TakePath(way);
        }
        pathToLink.Clear();
    }

    /// <summary>
    /// Two main layer objects become each other's partner. If either cell is empty there, the first
    /// cell is tried one layer up for a cloud: from (2,3) to (5,7) it gets 3 tile widths and minus
    /// 4 tile heights, whichever way the connection was drawn.
    /// </summary>
    private void LinkConnections()
    {
        foreach (var c in connToLink)
        {
            int from = c.FromX + c.FromY * width, to = c.ToX + c.ToY * width;
            if (objects.TryGetValue(from, out var a) && objects.TryGetValue(to, out var b))
            {
                if (a.Get<OnConnection>() is not { } first || b.Get<OnConnection>() is not { } second) continue;
                (first.other, second.other) = (second, first);
            }
            else if (objects.TryGetValue(from + layerStep, out var front) && front.Get<ISpanned>() is { } cloud)
                cloud.setCollider(MathF.Abs(c.ToX - c.FromX) * tileWidth, -MathF.Abs(c.ToY - c.FromY) * tileHeight);
        }
        connToLink.Clear();
    }

    // ---- asleep and awake

    internal void Wake(bool near)
    {
        // Those in waitingEnemies are passed over and keep their state.
        foreach (var enemy in enemiesInThisChunk)
            if (!waitingEnemies.Contains(enemy)) WakeEnemy(enemy, near);
        if (appendedChunk != null)
            foreach (var enemy in appendedChunk.enemiesInThisChunk) WakeEnemy(enemy, near);
        WakeOffspring(near);
        Object.Active = near;
    }

    private static void WakeEnemy(SceneObject enemy, bool near)
    {
        if (!enemy.Exists() || enemy.Active == near) return;
        if (near)
        {
            // Only an enemy that says MayWake is false stays asleep; one without IChunkEnemy
            // wakes.
            if (enemy.Get<IChunkEnemy>() is not { MayWake: false }) enemy.Active = true;
            return;
        }
        foreach (var emitter in enemy.GetAll<ConstantParticles>()) emitter.Clear();
        enemy.Active = false;
    }
}
