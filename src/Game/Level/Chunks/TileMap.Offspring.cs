namespace Plinder;

/// <summary>
/// What the chunk's enemies have made: it sleeps with the chunk, or it would fall through the floor that is off.
/// </summary>
public sealed partial class TileMap
{
    private readonly List<SceneObject> offspring = [], sleepingOffspring = [];

    /// <summary>The child sleeps and wakes with this chunk from now on, but is not counted among its enemies.</summary>
    public void AddOffspring(SceneObject child)
    {
        offspring.RemoveAll(static o => !o.Exists());
        if (!offspring.Contains(child)) offspring.Add(child);
    }

    /// <summary>Only who was put to sleep here wakes: one that rests in a pool stays there.</summary>
    private void WakeOffspring(bool near)
    {
        if (near)
        {
            foreach (var child in sleepingOffspring) WakeEnemy(child, true);
            sleepingOffspring.Clear();
            return;
        }
        foreach (var child in offspring)
        {
            if (!child.Exists() || !child.Active) continue;
            WakeEnemy(child, false);
            sleepingOffspring.Add(child);
        }
    }
}
