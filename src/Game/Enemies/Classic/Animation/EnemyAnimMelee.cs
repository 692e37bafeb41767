namespace Plinder;

/// <summary>The controller of an enemy with a weapon: it shows NAME.attack, and stretches the weapon frame by frame.</summary>
public sealed class EnemyAnimMelee : EnemyAnimStriding
{
    public const float WeaponAtRest = 0.5f;

    public Look[] attackingSprites;
    public int attackingFPS;
    public readonly FrameAnimation attacking = new();
    /// <summary>The weapon's x scale in each frame of the attack; the last one holds for the rest.</summary>
    public required float[] attackScale;

    public EnemyAnimMelee(string species) : base(species) => (attackingSprites, attackingFPS) = Frames(species + ".attack");

    protected override void Started()
    {
        base.Started();
        attacking.Init(attackingSprites, attackingFPS, loop: false);
    }

    protected override void DrawLiving(EnemyBase.STATE state)
    {
        base.DrawLiving(state);
        if (state != EnemyBase.STATE.ATTACKING) return;
        bool over = PlayToEnd(attacking);
        enemyBase.setMeleeScale(over ? WeaponAtRest : attackScale[Math.Min(attacking.index, attackScale.Length - 1)]);
        if (over) enemyBase.endAttacking();
    }

    protected override void DrawDying()
    {
        base.DrawDying();
        enemyBase.setMeleeScale(0);
    }

    public override void setAttackAnimation() => attacking.Reset();

    /// <summary>From now on it walks and strikes with the frames of this name, at its old rates.</summary>
    public void SwapSprites(string species)
    {
        walking.Init(Look.All(species + ".walk"), walkingFPS, loop: true);
        attacking.Init(Look.All(species + ".attack"), attackingFPS, loop: false);
    }
}
