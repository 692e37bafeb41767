namespace Plinder;

/// <summary>Takes all enemies away when the player continues after a death, and lets each chunk place its own again.</summary>
public sealed class EnemiesTracker : Component
{
    public readonly record struct ORIGINAL_POSITION(Vector2 p, Template prefab);

    public static EnemiesTracker? instance;

    /// <summary>Notes for a maker who hunts a lost enemy. The chunks keep the records from which enemies come back.</summary>
    public readonly List<ORIGINAL_POSITION> originalPositions = [];

    private static IEnumerable<TileMap> Chunks => Level.levels?.Children.Select(c => c.Get<TileMap>()).OfType<TileMap>() ?? [];

    protected override void Started() => instance = this;

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }

    /// <summary>Sleepers go at once, the others in a puff. What has no puff, such as a shot, ends by itself.</summary>
    public void resetEnemies()
    {
        if (Level.spawnedEnemies.Exists())
            foreach (var enemy in Level.spawnedEnemies.Children.ToArray()) Remove(enemy);
        foreach (var chunk in Chunks) chunk.resetEnemies();
    }

    private static void Remove(SceneObject enemy)
    {
        enemy.Get<OnPath>()?.Resume();      // its successor gets the same path, and would wait for ever on a stopped one
        if (enemy.Active) enemy.Get<EnemyPuff>()?.disappear();
        else enemy.Destroy();
    }

    public void addEnemyPosition(Vector2 p, Template prefab) => originalPositions.Add(new ORIGINAL_POSITION(p, prefab));

    public void fixEnemyPositions(Vector2 d)
    {
        foreach (var chunk in Chunks) chunk.fixEnemyPositions(d);
    }

    public void findEnemy(Template g)
    {
        foreach (var entry in originalPositions)
            if (entry.prefab == g) Scene.Log.Line("OBJECT FOUND!");
    }
}
