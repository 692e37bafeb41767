namespace Plinder;

/// <summary>
/// The plainest of the castle folk: it paces its floor, turns after whoever sneaks up behind it, and one stomp ends it.
/// It also stands in wherever a chunk names an enemy that does not exist.
/// </summary>
public static class Basic
{
    public static readonly Template Template = new("basic", o => o
        .WithStandingBody(width: 14, height: 14)
        .Add(new EnemyWalking
        {
            stompable = true,
            velocity = 22,
            halfWidth = 7,
            shouldJumpOffCliffs = false,
            shouldFollow = true,
            shouldPlayTurnAnim = true,
            staticWhileTurning = true,
            backDistance = 28,
        })
        .Add(new EnemyAnimWalking("basic")));
}
