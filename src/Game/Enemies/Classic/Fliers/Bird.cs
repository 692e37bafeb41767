namespace Plinder;

/// <summary>A bird that flies to and fro at the height of the day, and stops every few seconds to drop an egg.</summary>
public static class Bird
{
    public static readonly Template Template = new("bird", o => o
        .WithFlyingBody(width: 14, height: 11)
        .Add(new EnemyFlying
        {
            stompable = true,
            startingDir = Vector2.UnitX,
            velocity = 40,
            shouldBounce = true,
            boundHorizontally = true,
            shouldPlayTurnAnimOnBounce = false,     // its turning frames are those of laying
            spawning = EnemyBase.SPAWNING.OBJECT,
            EnemiesToSpawn = [ShellFragments.Template],
            spawnTimer = 3.5f,
            spawnMax = 0,
            pauseOnSpawn = true,
            pauseWindupTime = 0.6f,
        })
        .Add(new EnemyAnimWalking("bird"))
        .Add(new FlyerPlacement()));
}
