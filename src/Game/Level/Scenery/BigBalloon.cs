/*
 * Fires the balloon's cannons in an endless round of six salvoes, each starting its own
 * explosions, if it has some. Started builds the table and sets the first timer; Shoot then sets
 * the next one itself.
 */
namespace Plinder;

/// <summary>A war balloon far behind the tower: six salvoes in turn, and what they hit.</summary>
public sealed class BigBalloon : Component
{
    public required AnimatedElement Cannons, Explosion1, Explosion2, Explosion3, Explosion4, Explosion5;
    public float cannonFireFPS = 20;
    public Look[] cannonFire1Sprites = [], cannonFire2Sprites = [], cannonFire3Sprites = [], cannonFire4Sprites = [],
        cannonFire5Sprites = [], cannonFire6Sprites = [];
    public float ShootTime = 1;
    private (Look[] Fire, AnimatedElement[] Hits)[] salvoes = [];
    private int next;

    protected override void Started()
    {
        // Built here and not in the field, because it copies references to sprites and explosions
        // that must be assigned by then.
        salvoes =
        [
            (cannonFire1Sprites, [Explosion3]),
            (cannonFire2Sprites, []),
            (cannonFire3Sprites, [Explosion1, Explosion5]),
            (cannonFire4Sprites, []),
            (cannonFire5Sprites, [Explosion2, Explosion4]),
            (cannonFire6Sprites, []),
        ];
        After(ShootTime, Shoot);
    }

    private void Shoot()
    {
        var (fire, hits) = salvoes[next];
        // After index 5 comes (5 + 1) % 6 = 0, the first salvo again.
        next = (next + 1) % salvoes.Length;
        Cannons.init(fire, cannonFireFPS, looping: false);
        Cannons.start();
        foreach (var hit in hits) hit.start();
        After(ShootTime, Shoot);
    }
}
