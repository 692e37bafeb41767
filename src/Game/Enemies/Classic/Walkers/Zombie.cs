namespace Plinder;

/// <summary>A shambler that no stomp can kill: it lies in a harmless heap for four seconds, and gets up again.</summary>
public static class Zombie
{
    public static readonly Template Template = new("zombie", o => o
        .WithStandingBody(width: 12, height: 18)
        .Add(new EnemyWalking
        {
            stompable = true,
            isZombie = true,
            shouldBlockStomp = true,
            velocity = 16,
            halfWidth = 5,
            shouldJumpOffCliffs = false,
        })
        .Add(new EnemyAnimZombie("zombie") { puffOffset = new(0, 2), stompEffectOffset = new(0, 6) }));
}
