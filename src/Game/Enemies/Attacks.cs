namespace Plinder;

/// <summary>
/// Carries an attack to whatever it has hit, so that the player, his pets and his shots need to know no species.
/// </summary>
public static class Attacks
{
    /// <summary>Attacks any object. False when it is no enemy, or one that this attack does not reach.</summary>
    /// <param name="hitVector">For <see cref="Attack.MuscleHit"/>: the impulse with which the enemy flies off.</param>
    public static bool Strike(this SceneObject target, Attack attack, Vector2 hitVector = default)
    {
        if (!target.IsOpenTo(attack)) return false;
        if (target.Get<EnemyBase>() is { } classic) Deliver(attack, classic, hitVector);
        else target.Get<StandaloneEnemy>()!.React(attack, hitVector);
        return true;
    }

    /// <summary>Whether this is an enemy whom the attack would hurt now. Pets and powers that look for prey ask this.</summary>
    public static bool IsOpenTo(this SceneObject target, Attack attack)
    {
        if (!target.Exists()) return false;     // a blow may land after its target has gone
        // One that was spawned earlier in this very step is not set up yet.
        if (target.Get<EnemyBase>() is { } classic) return !classic.AwaitsStart && Reaches(attack, classic);
        return target.Get<StandaloneEnemy>() is { AwaitsStart: false } species
            && Reaches(attack, species.neb) && species.IsOpenTo(attack);
    }

    /// <summary>Whether the enemy that this is, or is a part of, can't hurt him, or not before it has recovered.</summary>
    public static bool IsBeaten(this SceneObject part)
        => part.GetInParents<EnemyBase>()?.IsBeaten == true || part.GetInParents<NewEnemyBase>()?.IsBeaten == true;

    private static bool Reaches(Attack attack, NewEnemyBase companion) => attack switch
    {
        Attack.Invincible => companion.CanBeKillByInvincibility(),
        Attack.Pet or Attack.Bite => !companion.dead && companion.petKillable,
        Attack.FireFruit => companion.CanBeKillByFireFruit(),
        Attack.MuscleStop => companion.CanBeAttackByMuscleYolk(),
        _ => true,
    };

    private static bool Reaches(Attack attack, EnemyBase enemy) => attack switch
    {
        Attack.Invincible => enemy.CanBeKillByInvincibility(),
        Attack.Pet or Attack.Bite => !enemy.dead && !enemy.IsLyingZombie
            && (enemy.forcePetKillable || enemy.petKillable && (enemy.exploding || enemy.stompable)),
        Attack.FireFruit => enemy.CanBeKillByFireFruit(),
        Attack.MuscleStop => enemy.CanBeAttackByMuscleYolk(),
        Attack.MuscleHit => enemy.muscleYolkKillable || enemy.canDizzyMuscleYolk,
        Attack.Weapon => !enemy.shouldIgnoreNewHelmet,
        _ => false,
    };

    private static void Deliver(Attack attack, EnemyBase enemy, Vector2 hitVector)
    {
        switch (attack)
        {
            case Attack.Invincible: enemy.InvinciblePlayerContact(); break;
            case Attack.Pet or Attack.Bite: enemy.powerUpContact(); break;
            case Attack.FireFruit: enemy.RobotFruitContact(); break;
            case Attack.MuscleStop: enemy.MuscleYolkStop(); break;
            case Attack.MuscleHit: enemy.MuscleYolkAttack(hitVector); break;
            case Attack.Weapon: enemy.NewHelmetAttack(); break;
        }
    }
}
