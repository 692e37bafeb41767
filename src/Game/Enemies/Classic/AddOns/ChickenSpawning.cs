namespace Plinder;

/// <summary>
/// Makes a walker begin as an egg each time it wakes, hatch, and then lay while the player is near and its chunk has room.
/// </summary>
public sealed class ChickenSpawning : Component
{
    private const float LeastEggTime = 1.5f, MostEggTime = 2.43f, HatchTime = 0.93f;
    private const int FPS = 15, SpeedSpread = 10;
    private const float LaysWithin = 300, MostDelay = 2;

    /// <summary>It lays only while fewer enemies than this live in its chunk.</summary>
    public int totalSpawnable = 5;
    public required Look[] hatchingSprites;
    /// <summary>Each one walks a little faster or slower, so that a brood spreads out.</summary>
    public float baseVelocity;
    public bool hatching, hatched;
    private EnemyWalking eb = null!;
    private EnemyAnimWalking controller = null!;

    protected override void Enabled()
    {
        Reset();
        StartRoutine(Hatch());
    }

    public void Reset()
    {
        hatching = hatched = false;
        eb = Get<EnemyWalking>()!;
        controller = Get<EnemyAnimWalking>()!;
        eb.spawning = EnemyBase.SPAWNING.NOTHING;
        eb.lastSpawn = 0;
        eb.state = EnemyBase.STATE.IDLE;
        // It may have fallen asleep in the midst of walking, laying or hatching.
        eb.RigidBody.Velocity = default;
        eb.windingup = false;
        ShowEgg();
    }

    private IEnumerator<Wait> Hatch()
    {
        hatching = true;
        var picture = Get<SpriteRenderer>()!;
        picture.Order = EnemyParts.BodyOrder - 1;       // behind the hen that has laid it
        yield return Wait.Seconds(Chance.Range(LeastEggTime, MostEggTime));
        controller.SwapIdleSprites(hatchingSprites, FPS, loop: false);
        yield return Wait.Seconds(HatchTime);
        eb.velocity = baseVelocity + Chance.Range(-SpeedSpread, SpeedSpread);
        eb.state = EnemyBase.STATE.WALKING;
        picture.Order = EnemyParts.BodyOrder;
        eb.lastSpawn = Clock.Process;
        hatched = true;
        ShowEgg();
    }

    private void ShowEgg() => controller.SwapIdleSprites(controller.idleSprites, FPS);

    protected override void FrameStep()
    {
        if (!hatched || !Clock.Runs) return;
        bool lays = Player.instance is { } player && MathF.Abs(player.Position.Y - Position.Y) < LaysWithin
            && CountLiving() < totalSpawnable;
        eb.spawning = lays ? EnemyBase.SPAWNING.WALKER : EnemyBase.SPAWNING.NOTHING;
        if (lays) return;
        eb.lastSpawn = Clock.Process + Chance.Range(0, MostDelay);
        eb.windingup = false;       // else this egg would come without warning, as soon as there is room again
    }

    private int CountLiving()
    {
        if (eb.tileMap == null) return 0;
        int living = 0;
        foreach (var enemy in eb.tileMap.enemiesInThisChunk)
            if (enemy.Exists() && enemy.Get<EnemyBase>() is { dead: false }) living++;
        return living;
    }
}
