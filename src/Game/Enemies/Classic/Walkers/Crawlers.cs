namespace Plinder;

/// <summary>
/// Walkers on suction feet, which go round and round their block: over it, down its side and along its underside.
/// </summary>
public static class Crawlers
{
    /// <summary>A beetle. One stomp ends it.</summary>
    public static readonly Template Plain = new("walkerreg", o => Crawler(o, "beetle", speed: 28, stompable: true));

    /// <summary>A burr, which is quicker and can't be landed on from any side.</summary>
    public static readonly Template Spiked = new("walkerspike", o => Crawler(o, "burr", speed: 36, stompable: false));

    // The box turns with the body, and is about square so that it fits into the inner corners.
    private static SceneObject Crawler(SceneObject o, string sprites, float speed, bool stompable) => o
        .WithStandingBody(width: 14, height: 14)
        .Add(new EnemyWalking
        {
            stompable = stompable,
            velocity = speed,
            halfWidth = 7,
            shouldJumpOffCliffs = false,
            shouldCrawlWalls = true,
            shouldCrawlCeilings = true,
        })
        .Add(new EnemyAnimWalking(sprites));
}
