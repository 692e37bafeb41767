namespace Plinder;

/// <summary>
/// A slow old soldier. The first stomp leaves only his head, which rolls about as fast as the player runs, and off every
/// ledge: his piece needs a floor that catches it. The second stomp ends him.
/// </summary>
public static class SkullSoldier
{
    private static readonly Template arrow = LoosePart.Of("soldier.arrow"), legs = LoosePart.Of("soldier.legs");

    public static readonly Template Template = new("skullsoldier", o => o
        .WithStandingBody(width: 13, height: 22)
        .Add(new EnemyWalking
        {
            stompable = true,
            health = 2,
            velocity = 15,
            halfWidth = 5,
            shouldJumpOffCliffs = false,
        })
        .Add(new EnemyAnimSkullSoldier("soldier")
        {
            arrowPrefab = arrow,
            legsPrefab = legs,
            puffOffset = new(0, 4),
            stompEffectOffset = new(0, 10),
        }));
}
