/*
 * Defines two walkers, the hen and the chick that she names in EnemiesToSpawn. Neither sets a
 * velocity on its EnemyWalking; the pace is given to ChickenSpawning as baseVelocity, together
 * with the hatching pictures.
 */
namespace Plinder;

/// <summary>A hen that hatches from a big egg and lays small ones, out of which quick chicks come. Stomp her first.</summary>
public static class Chicken
{
    /// <summary>
    /// Quicker than the hen by half, 48 against 32. It sets no EnemiesToSpawn of its own, and its
    /// totalSpawnable is 0.
    /// </summary>
    public static readonly Template Chick = new("chick", o => o
        .WithStandingBody(width: 9, height: 10)
        .Add(new EnemyWalking
        {
            stompable = true,
            halfWidth = 5,
            shouldJumpOffCliffs = false,
        })
        .Add(new EnemyAnimWalking("chick") { silent = true, puffOffset = new(0, -2) })
        .Add(new ChickenSpawning { totalSpawnable = 0, baseVelocity = 48, hatchingSprites = Look.All("chick.hatch") }));

    public static readonly Template Template = new("chicken", o => o
        .WithStandingBody(width: 14, height: 16)
        .Add(new EnemyWalking
        {
            stompable = true,
            halfWidth = 7,
            shouldJumpOffCliffs = false,
            EnemiesToSpawn = [Chick],
            spawnTimer = 3,
            spawnMax = 0,
            instantSpawn = true,
            pauseOnSpawn = true,
            pauseWindupTime = 0.4f,
        })
        .Add(new EnemyAnimWalking("chicken") { silent = true })
        .Add(new ChickenSpawning { baseVelocity = 32, hatchingSprites = Look.All("chicken.hatch") }));
}
