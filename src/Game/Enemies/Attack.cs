namespace Plinder;

/// <summary>The ways to hurt an enemy, but for landing on it. <see cref="Attacks.Strike"/> delivers them.</summary>
public enum Attack
{
    /// <summary>The touch of an invincible player.</summary>
    Invincible,
    /// <summary>A pet's lightning, the invincible bubble, a blast.</summary>
    Pet,
    /// <summary>The pet that bites.</summary>
    Bite,
    /// <summary>The robot's shot.</summary>
    FireFruit,
    /// <summary>The muscle yolk takes hold of it ...</summary>
    MuscleStop,
    /// <summary>... and his blow lands, half a second later.</summary>
    MuscleHit,
    /// <summary>The helmet's spike and the bouncing shot first stop it ...</summary>
    WeaponStop,
    /// <summary>... and then hit, in the same step.</summary>
    Weapon,
}
