namespace Plinder;

/// <summary>
/// An armadillo that lurks until the player comes level with it. Then it curls up and rolls to and fro for good.
/// </summary>
public static class Beast
{
    public static readonly Template Template = new("beast", o => o
        .WithStandingBody(width: 15, height: 15)
        .Add(new EnemyWalking
        {
            state = EnemyBase.STATE.IDLE,
            stompable = true,
            velocity = 95,
            halfWidth = 8,
            shouldJumpOffCliffs = false,
        })
        .Add(new EnemyAnimWalking("beast"))
        .Add(new BeastTrigger { windingUpSprites = Look.All("beast.windup") }));
}
