namespace Plinder;

/// <summary>Carries an attack to whatever it has hit, so that the player, his pets and his shots need to know no species.</summary>
public static class Attacks
{
    /// <summary>Attacks any object. False when it is no enemy, or one that this attack does not reach.</summary>
    /// <param name="hitVector">For <see cref="Attack.MuscleHit"/>: the impulse with which the enemy flies off.</param>
    public static bool Strike(this SceneObject target, Attack attack, Vector2 hitVector = default)
    {
        if (!target.Exists()) return false;     // a blow may land after its target has gone
        return target.Get<NewEnemyBase>() is { } companion && Allows(companion, attack)
            && target.Get<StandaloneEnemy>() is { } species && species.React(attack, hitVector);
    }

    /// <summary>An enemy that pets, blasts and the bouncing shot go for.</summary>
    public static bool IsPetPrey(this SceneObject target)
        => target.Get<NewEnemyBase>() is { dead: false, petKillable: true };

    private static bool Allows(NewEnemyBase companion, Attack attack) => attack switch
    {
        Attack.Invincible => companion.CanBeKillByInvincibility(),
        Attack.Pet or Attack.Bite => !companion.dead && companion.petKillable,
        Attack.FireFruit => companion.CanBeKillByFireFruit(),
        Attack.MuscleStop => companion.CanBeAttackByMuscleYolk(),
        _ => true,
    };
}
