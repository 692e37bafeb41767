namespace Plinder;

/// <summary>The worm's small cousin: it crawls round its room, and lets go of the ceiling when the player is below.</summary>
public static class WalkingWorm
{
    private const float FallingHeight = 12;

    public static readonly Template Template = new("walkingWorm", o =>
    {
        // It hangs head down, so far that it stands on its feet when it is turned over and lowered by this box.
        var falling = new BoxCollider(8, FallingHeight, 0, ClassicBodies.Feet + FallingHeight / 2) { On = false };
        o.WithStandingBody(width: 14, height: 10)
            .Add(falling)
            .Add(new EnemyWalking
            {
                stompable = true,
                velocity = 30,
                halfWidth = 8,
                shouldJumpOffCliffs = false,
                shouldCrawlWalls = true,
                shouldCrawlCeilings = true,
                staticWhileTurning = true,
            })
            .Add(new EnemyAnimWalking("grub"))
            .Add(new WormDangle
            {
                mainBox = o.Get<BoxCollider>()!,
                fallingBox = falling,
                recoverFrames = Look.All("grub.recover"),
            });
    });
}
