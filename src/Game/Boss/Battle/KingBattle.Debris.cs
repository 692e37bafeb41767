/*
 * Sheds sweat, smoke and cogs from the King's body, each kind with a flag, a pool and one or two
 * timers. A Start method raises the flag and sets a timer; the Refresh method, called by FrameStep
 * during VULNERABLE and DEATH, spawns a piece when the time is up and draws a new random gap. An
 * End method lowers the flag and stops the timers, and can be called again without effect, which
 * StopKing and Repair rely on. Outside those two states nothing is spawned, even with a flag still
 * up.
 */
namespace Plinder;

/// <summary>What he sheds: sweat in his panic, smoke while the engine hangs out, and cogs at his end.</summary>
public sealed partial class KingBattle
{
    private const float minSpawnSweatTime = 0.06f, maxSpawnSweatTime = 0.18f;
    private const float minSpawnSmokeBallTime = 0.12f, maxSpawnSmokeBallTime = 0.3f;
    private const float minSpawnEngineSmokeTime = 0.2f, maxSpawnEngineSmokeTime = 0.4f;
    private const float minSpawnCogTime = 0.08f, maxSpawnCogTime = 0.2f;

    // On his body.
    private static readonly Vector2 sweatSpawnPoint = new(0, -4), sweatSpawnRadius = new(20, 6);
    private static readonly Vector2 smokeBallLeftSpawnPoint = new(-26, -74), smokeBallRightSpawnPoint = new(26, -74);
    private static readonly Vector2 engineSmokeSpawnPoint = new(0, -72), engineSmokeSpawnRadius = new(18, 5);
    private static readonly Vector2[] cogSpawnPoints = [new(-28, -62), new(0, -68), new(28, -62)];

    private readonly ObjectPool sweatPool = new(KingSweat.Template, 24);
    /// <summary>
    /// Shared by the puffs from his sides and those from the engine.
    /// </summary>
    private readonly ObjectPool smokeBallPool = new(KingSmoke.Template, 12);
    private readonly ObjectPool cogPool = new(KingCog.Template, 24);
    private readonly SpawnTimer spawnSweatTimer = new(), spawnSmokeBallsTimer = new();
    private readonly SpawnTimer engineSmokeTimer = new(), spawnCogsTimer = new();
    /// <summary>
    /// A stopped timer does not hold a spawn back, so the flags have to.
    /// </summary>
    private bool shouldSpawnSweat, shouldSpawnSmokeBalls, shouldSpawnCogs;

    /// <summary>
    /// Goes by the rig's own transform, so shakes and punches on it count. The result holds only
    /// for the moment it is asked for.
    /// </summary>
    private Vector2 OnBody(Vector2 place) => rig.parentTransform.ToWorld(place);

    // ---- sweat

    private void StartSweatDrops()
    {
        shouldSpawnSweat = true;
        ResetSweatTimer();
    }

    private void EndSweatDrops()
    {
        shouldSpawnSweat = false;
        StopSweatTimer();
    }

    private void RefreshSpawnSweat()
    {
        // With the flag down the timer is not even advanced. A long frame still gives one drop,
        // not several.
        if (shouldSpawnSweat && spawnSweatTimer.IsOverAfter(Clock.Delta)) SpawnSweatDrop();
    }

    private void SpawnSweatDrop()
    {
        sweatPool.GetObject().Get<KingSweat>()!.Init(sweatPool, OnBody(sweatSpawnPoint), sweatSpawnRadius);
        ResetSweatTimer();
    }

    private void ResetSweatTimer() => spawnSweatTimer.Reset(minSpawnSweatTime, maxSpawnSweatTime);
    private void StopSweatTimer() => spawnSweatTimer.Stop();

    // ---- smoke. The engine's first puff comes at once.

    private void StartSmokeBalls()
    {
        shouldSpawnSmokeBalls = true;
        // The engine's timer is not set here. It is still stopped, and so it is over on the first
        // refresh.
        ResetSmokeBallsTimer();
    }

    private void EndSmokeBalls()
    {
        shouldSpawnSmokeBalls = false;
        StopSmokeBallsTimer();
    }

    private void RefreshSpawnSmokeBalls()
    {
        if (!shouldSpawnSmokeBalls) return;
        if (spawnSmokeBallsTimer.IsOverAfter(Clock.Delta)) SpawnSmokeBalls();
        if (engineSmokeTimer.IsOverAfter(Clock.Delta)) SpawnEngineSmoke();
    }

    private void SpawnSmokeBalls()
    {
        var direction = Directions.GetRandomHorizontalDirection();
        // One draw decides both the starting point and the direction handed to the puff, so the
        // two cannot disagree.
        var from = OnBody(direction == Directions.Direction.LEFT ? smokeBallLeftSpawnPoint : smokeBallRightSpawnPoint);
        smokeBallPool.GetObject().Get<KingSmoke>()!.InitDirection(smokeBallPool, from, direction);
        ResetSmokeBallsTimer();
    }

    private void SpawnEngineSmoke()
    {
        smokeBallPool.GetObject().Get<KingSmoke>()!.Init(smokeBallPool, OnBody(engineSmokeSpawnPoint), engineSmokeSpawnRadius);
        ResetEngineSmokeTimer();
    }

    private void ResetSmokeBallsTimer() => spawnSmokeBallsTimer.Reset(minSpawnSmokeBallTime, maxSpawnSmokeBallTime);
    private void ResetEngineSmokeTimer() => engineSmokeTimer.Reset(minSpawnEngineSmokeTime, maxSpawnEngineSmokeTime);

    private void StopSmokeBallsTimer()
    {
        spawnSmokeBallsTimer.Stop();
        engineSmokeTimer.Stop();
    }

    // ---- cogs

    private void StartCogs()
    {
        shouldSpawnCogs = true;
        ResetCogsTimer();
    }

    private void EndCogs()
    {
        shouldSpawnCogs = false;
        StopCogsTimer();
    }

    private void RefreshSpawnCogs()
    {
        if (shouldSpawnCogs && spawnCogsTimer.IsOverAfter(Clock.Delta)) SpawnCog();
    }

    private void SpawnCog()
    {
        // Gives index 0, 1 or 2. The range follows the array, so another point can be added
        // without a change here.
        var from = OnBody(cogSpawnPoints[Chance.Range(0, cogSpawnPoints.Length)]);
        cogPool.GetObject().Get<KingCog>()!.Init(cogPool, from);
        ResetCogsTimer();
    }

    private void ResetCogsTimer() => spawnCogsTimer.Reset(minSpawnCogTime, maxSpawnCogTime);
    private void StopCogsTimer() => spawnCogsTimer.Stop();
}
