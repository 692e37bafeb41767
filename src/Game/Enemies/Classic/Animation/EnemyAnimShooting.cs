namespace Plinder;

/// <summary>
/// The controller of a shooter: NAME.shoot holds the wind-up and the shot, which leaves at <see cref="SHOOT_FRAME"/>.
/// </summary>
public sealed class EnemyAnimShooting : EnemyAnimStriding
{
    public Look[] shootingSprites;
    public int shootingFPS;
    public readonly FrameAnimation shooting = new();
    /// <summary>An aimed shooter fires by itself: give it a frame past the last, or it shoots twice.</summary>
    public int SHOOT_FRAME;
    public bool projectiveShotAlready;

    public EnemyAnimShooting(string species) : base(species) => (shootingSprites, shootingFPS) = Frames(species + ".shoot");

    protected override void Started()
    {
        base.Started();
        shooting.Init(shootingSprites, shootingFPS, loop: false);
        projectiveShotAlready = false;
    }

    protected override void DrawLiving(EnemyBase.STATE state)
    {
        base.DrawLiving(state);
        if (state != EnemyBase.STATE.SHOOTING) return;
        bool over = PlayToEnd(shooting);
        if (shooting.index == SHOOT_FRAME && !projectiveShotAlready)
        {
            enemyBase.shootProjectile();
            projectiveShotAlready = true;
        }
        if (over) enemyBase.endShooting();
    }

    public override void setShootingAnimation()
    {
        projectiveShotAlready = false;
        shooting.Reset();
    }
}
