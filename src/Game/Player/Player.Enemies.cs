namespace Plinder;

/// <summary>What he does to enemies, and which of them he passes through. <see cref="Attacks"/> finds the species' answer.</summary>
public sealed partial class Player
{
    /// <summary>Enemies turn passable this near: more than he covers in a step.</summary>
    public float invincibleCheckRadius = 32;
    public uint invincibleCheckLayer = Layers.Mask(Layers.enemy, Layers.melee);

    private readonly List<NewEnemyBase> storedPassableNewEnemies = [];
    private readonly List<Collider> closeEnemies = [];

    /// <summary>Whether the touch of a standalone enemy is deadly to who he is now.</summary>
    /// <param name="enemy">What he has touched, where that may spare the helmet.</param>
    public bool ShouldNewEnemyKillPlayer(SceneObject? enemy = null)
    {
        if (IsCurrentCharacterNewHelmet() && enemy.Exists())
        {
            Scene.Log.Line(enemy.Name);
            if (enemy.GetInParents<ISparesHelmet>()?.SparesHelmet(this, enemy) == true) return false;
            if (enemy.Get<NewEnemyBase>() is { isDizzy: true }) return false;
        }
        return !IsCurrentCharacterMuscleYolk() || muscleYolkState == MuscleYolk.TransformationState.SMALL;
    }

    public bool IsSpikeNewEnemy(SceneObject spike) => spike.Get<SpikeIsEnemy>() != null;

    // ---- the invincible touch

    private void CheckInvincibilityNewEnemyBase(SceneObject enemy)
    {
        if (enemy.Get<NewEnemyBase>()?.CanBeKillByInvincibility() != true) return;
        if (IsPowerupActive(Power.invincible_draining)) AddInvincibleDrainingTime(0);
        enemy.Strike(Attack.Invincible);
    }

    private static void CheckSnowball(SceneObject thing) => thing.GetInParents<BigSnowball>()?.Hit();

    // ---- weapons

    /// <summary>The helmet's spike or the bouncing shot has hit something.</summary>
    public void KillEnemy(SceneObject target)
    {
        CheckStopNewEnemyBase(target);
        AttackEnemy(target);
    }

    public void CheckStopNewEnemyBase(SceneObject target) => target.Strike(Attack.WeaponStop);
    public void StopEnemyOnCollision(SceneObject target) => CheckStopNewEnemyBase(target);

    public void AttackEnemy(SceneObject target)
    {
        if (Scene.Log.Loud) Scene.Log.Line("neb: " + target.Get<NewEnemyBase>());
        target.Strike(Attack.Weapon);
    }

    public bool CanEnemyBeAttacked(SceneObject target) => CanEnemyBeAttackedByMuscleYolk(target);

    public bool CanEnemyBeAttackedByMuscleYolk(SceneObject target)
        => target.Get<NewEnemyBase>()?.CanBeAttackByMuscleYolk() == true;

    // ---- passing through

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

    private List<Collider> CloseEnemies()
    {
        Scene.Physics.Circle(Position, invincibleCheckRadius, closeEnemies, invincibleCheckLayer);
        return closeEnemies;
    }

    private void InvincibilityCheckCloseEnemy(SceneObject enemy)
    {
        if (enemy.Get<NewEnemyBase>() is { } companion && IsValidNewEnemyBaseForInvincibility(companion))
        {
            companion.MakeInvincibilityChanges();
            AddStoredPassableNewEnemy(companion);
        }
    }

    private void ShieldCheckCloseEnemy(SceneObject enemy)
    {
        if (enemy.Get<NewEnemyBase>() is { } companion && IsValidNewEnemyBaseForShield(companion))
        {
            companion.MakeShieldChanges();
            AddStoredPassableNewEnemy(companion);
        }
    }

    private bool IsValidNewEnemyBaseForInvincibility(NewEnemyBase enemy)
        => enemy.ShouldChangeForInvincibility() && !storedPassableNewEnemies.Contains(enemy);

    private bool IsValidNewEnemyBaseForShield(NewEnemyBase enemy)
        => enemy.ShouldChangeForShield() && !storedPassableNewEnemies.Contains(enemy);

    public void AddStoredPassableNewEnemy(NewEnemyBase enemy) => storedPassableNewEnemies.Add(enemy);

    /// <summary>His protection is over: all whom he has made passable are solid again.</summary>
    public void ClearPassableEnemies()
    {
        foreach (var enemy in storedPassableNewEnemies)
            if (enemy.Exists()) enemy.EndCollisionsPassable();
        storedPassableNewEnemies.Clear();
    }
}
