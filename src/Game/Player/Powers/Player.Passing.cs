namespace Plinder;

/// <summary>While he is protected he passes through the enemies that he cannot kill.</summary>
public sealed partial class Player
{
    /// <summary>Enemies turn passable this near: more than he covers in a step.</summary>
    public float invincibleCheckRadius = 32;
    public uint invincibleCheckLayer = Layers.Mask(Layers.enemy, Layers.melee);

    private readonly List<EnemyBase> storedPassableEnemies = [];
    private readonly List<NewEnemyBase> storedPassableNewEnemies = [];
    private readonly List<Collider> closeEnemies = [];

    private void InvincibilityEnemyRadiusCheck()
    {
        if (!IsInvincible()) return;
        foreach (var collider in CloseEnemies()) InvincibilityCheckCloseEnemy(collider.Object);
    }

    private void ShieldEnemyRadiusCheck()
    {
        if (!isPlayerInvulnerable) return;
        foreach (var collider in CloseEnemies()) ShieldCheckCloseEnemy(collider.Object);
    }

    /// <summary>
    /// It comes up just where he is. A shield takes the blow at once, and he passes through it before it can press him into the
    /// floor.
    /// </summary>
    public void GiveWayTo(EnemyBase enemy)
    {
        if (!IsShieldActive()) return;
        HitShield();
        ShieldCheckCloseEnemy(enemy.Object);
    }

    private List<Collider> CloseEnemies()
    {
        Scene.Physics.Circle(Position, invincibleCheckRadius, closeEnemies, invincibleCheckLayer);
        return closeEnemies;
    }

    private void InvincibilityCheckCloseEnemy(SceneObject enemy)
    {
        if (enemy.Get<EnemyBase>() is { } classic && IsValidEnemyBaseForInvincibility(classic))
        {
            classic.MakeInvincibilityChanges();
            AddStoredPassableEnemy(classic);
        }
        if (enemy.Get<NewEnemyBase>() is { } companion && IsValidNewEnemyBaseForInvincibility(companion))
        {
            companion.MakeInvincibilityChanges();
            AddStoredPassableNewEnemy(companion);
        }
    }

    private void ShieldCheckCloseEnemy(SceneObject enemy)
    {
        if (enemy.Get<EnemyBase>() is { } classic && IsValidEnemyBaseForShield(classic))
        {
            classic.MakeShieldChanges();
            AddStoredPassableEnemy(classic);
        }
        if (enemy.Get<NewEnemyBase>() is { } companion && IsValidNewEnemyBaseForShield(companion))
        {
            companion.MakeShieldChanges();
            AddStoredPassableNewEnemy(companion);
        }
    }

    private bool IsValidEnemyBaseForInvincibility(EnemyBase enemy)
        => enemy.ShouldChangeForInvincibility() && !storedPassableEnemies.Contains(enemy);

    private bool IsValidNewEnemyBaseForInvincibility(NewEnemyBase enemy)
        => enemy.ShouldChangeForInvincibility() && !storedPassableNewEnemies.Contains(enemy);

    private bool IsValidEnemyBaseForShield(EnemyBase enemy)
        => enemy.ShouldChangeForShield() && !storedPassableEnemies.Contains(enemy);

    private bool IsValidNewEnemyBaseForShield(NewEnemyBase enemy)
        => enemy.ShouldChangeForShield() && !storedPassableNewEnemies.Contains(enemy);

    public void AddStoredPassableEnemy(EnemyBase enemy) => storedPassableEnemies.Add(enemy);
    public void AddStoredPassableNewEnemy(NewEnemyBase enemy) => storedPassableNewEnemies.Add(enemy);

    /// <summary>His protection is over: all whom he has made passable are solid again.</summary>
    public void ClearPassableEnemies()
    {
        foreach (var enemy in storedPassableEnemies)
            if (enemy.Exists()) enemy.RevertInvincibilityChanges();
        foreach (var enemy in storedPassableNewEnemies)
            if (enemy.Exists() && !enemy.isDizzy) enemy.EndCollisionsPassable();      // the dazed do so when they wake
        storedPassableEnemies.Clear();
        storedPassableNewEnemies.Clear();
    }
}
