namespace Plinder;

/// <summary>Takes all enemies away after a death and lets each chunk place its own again.</summary>
public static class EnemiesTracker
{
    public static void resetEnemies()
    {
        foreach (var enemy in Level.spawnedEnemies!.Children.ToArray()) enemy.Destroy();
        foreach (var chunk in Level.instance!.chunks) chunk.resetEnemies();
    }
}
