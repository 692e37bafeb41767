namespace Plinder;

/// <summary>What he does to enemies. <see cref="Attacks"/> finds the species' answer.</summary>
public sealed partial class Player
{
    /// <summary>Whether the touch of a standalone enemy is deadly to who he is now.</summary>
    /// <param name="enemy">What he has touched, where that may spare the helmet.</param>
    public bool ShouldNewEnemyKillPlayer(SceneObject? enemy = null)
    {
        if (IsCurrentCharacterNewHelmet() && enemy.Exists())
        {
            Scene.Log.Line(enemy.Name);
            if (enemy.GetInParents<ISparesHelmet>()?.SparesHelmet(this, enemy) == true) return false;
        }
        return !IsCurrentCharacterMuscleYolk() || muscleYolkCurrentState == MuscleYolk.TransformationState.SMALL;
    }

    public bool IsSpikeNewEnemy(SceneObject spike) => spike.Get<SpikeIsEnemy>() != null;

    // ---- the invincible touch

    private void CheckInvincibilityEnemyBase(SceneObject enemy)
    {
        if (enemy.Get<EnemyBase>() != null) TouchInvincibly(enemy);
    }

    public void CheckInvincibilityNewEnemyBase(SceneObject enemy)
    {
        if (enemy.Get<NewEnemyBase>()?.CanBeKillByInvincibility() == true) TouchInvincibly(enemy);
    }

    /// <summary>An enemy feeds the invincibility that drains, as a fruit does.</summary>
    private void TouchInvincibly(SceneObject enemy)
    {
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

    public void CheckStopEnemyBase(SceneObject target) => target.Get<EnemyBase>()?.MuscleYolkStop();
    public void CheckStopNewEnemyBase(SceneObject target) => target.Strike(Attack.WeaponStop);
    public void StopEnemyOnCollision(SceneObject target) => CheckStopNewEnemyBase(target);

    public void AttackEnemy(SceneObject target)
    {
        if (Scene.Log.Loud) Scene.Log.Line("neb: " + target.Get<NewEnemyBase>());
        target.Strike(Attack.Weapon);
    }

    public bool CanEnemyBeAttacked(SceneObject target) => CanEnemyBeAttackedByMuscleYolk(target);

    public bool CanEnemyBeAttackedByMuscleYolk(SceneObject target)
        => target.Get<EnemyBase>()?.CanBeAttackByMuscleYolk() == true
            || target.Get<NewEnemyBase>()?.CanBeAttackByMuscleYolk() == true;
}
