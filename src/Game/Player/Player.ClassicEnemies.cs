namespace Plinder;

/// <summary>The classic enemies that he has made passable.</summary>
public sealed partial class Player
{
    private readonly List<EnemyBase> storedPassableEnemies = [];

    public void AddStoredPassableEnemy(EnemyBase enemy) => storedPassableEnemies.Add(enemy);
}
