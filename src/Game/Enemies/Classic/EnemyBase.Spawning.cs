namespace Plinder;

/// <summary>Enemies that lay eggs or let others loose, on a timer.</summary>
public partial class EnemyBase
{
    public enum SPAWNING { NOTHING = -1, WALKER, JUMPER, FLYER, OBJECT }

    private const float FirstSpawnDelay = 1;
    private const float WalkerLaunch = 100, JumperLaunch = 10, FlyerLaunch = 100;
    private const float LayingVolume = 0.4f;

    public SPAWNING spawning = SPAWNING.NOTHING;
    /// <summary>Element 0 is the walker or the object, 1 the jumper, 2 the flier.</summary>
    public Template[] EnemiesToSpawn = [];
    /// <summary>Seconds between two spawns.</summary>
    public float spawnTimer = 5;
    /// <summary>The most in its life; below 1 there is no limit.</summary>
    public int spawnMax = 3;
    /// <summary>Its walkers are there at once, without the puff.</summary>
    public bool instantSpawn;
    /// <summary>
    /// It stands and winds up for <see cref="pauseWindupTime"/> seconds before each spawn, and as long after it.
    /// </summary>
    public bool pauseOnSpawn;
    public float pauseWindupTime = 1;

    public int spawnCount;
    public float lastSpawn, windupStart;
    public bool windingup;
    /// <summary>What the movement saw of <see cref="windingup"/> in its last step.</summary>
    public bool deltaWindup;
    /// <summary>The movement rests while this is set.</summary>
    public bool slowed;

    public float LastSpawn { get => lastSpawn; set => lastSpawn = value; }

    public IEnumerator<Wait> SpawnPause()
    {
        slowed = true;
        yield return Wait.Seconds(pauseWindupTime * 2);
        slowed = false;
    }

    /// <summary>For the step of whoever moves: when a wind-up has just begun, it shows the turning frames and rests.</summary>
    protected void PauseForWindup()
    {
        if (windingup && !deltaWindup)
        {
            BeginTurning();
            StartRoutine(SpawnPause(), restsWhileOff: true);
        }
        deltaWindup = windingup;
    }

    protected void BeginTurning()
    {
        state = STATE.TURNING;
        animBase.setTurningAnimation();
    }

    private void StepSpawning()
    {
        if (animBase.IsLeaving) return;     // what it made now would be left over beside its successor
        float now = Clock.Process;
        if (now - lastSpawn > spawnTimer && (spawnMax < 1 || spawnCount < spawnMax))
        {
            lastSpawn = now;
            if (pauseOnSpawn) BeginWindup(now);
            else Spawn();
        }
        if (windingup && now - windupStart >= pauseWindupTime)
        {
            windingup = false;
            Spawn();
        }
    }

    private void BeginWindup(float now)
    {
        windingup = true;
        windupStart = now;
        if (EnemiesToSpawn[0].Carries<ShellFragments>())
            SoundManager.instance.playSoundInRange("bird_lay", Position, LayingVolume);
    }

    private void Spawn()
    {
        spawnCount++;
        switch (spawning)
        {
            case SPAWNING.WALKER: SpawnWalker(); break;
            case SPAWNING.JUMPER: SpawnStray(EnemiesToSpawn[1], JumperLaunch); break;
            case SPAWNING.FLYER: SpawnStray(EnemiesToSpawn[2], FlyerLaunch); break;
            case SPAWNING.OBJECT: SpawnObject(); break;
        }
    }

    /// <summary>A walker counts as one of the chunk's own enemies.</summary>
    private void SpawnWalker()
    {
        var child = Release(EnemiesToSpawn[0], Turned(Vector2.UnitY) * ScaleShare() * WalkerLaunch);
        if (Get<ChickenSpawning>() != null) PlayLaySound();
        tileMap?.enemiesInThisChunk.Add(child.Object);
        if (!instantSpawn) return;
        var controller = child.Get<EnemyAnimBase>()!;
        controller.playingAppear = EnemyAnimBase.EFFECT_STATE.FINISHED;
        controller.shouldPlayAppear = false;
    }

    /// <summary>Its scale cut to length 1. A depth of 1 counts in that length, so a plain enemy has 0.58 each way.</summary>
    private Vector2 ScaleShare() => Object.LocalScale / MathF.Sqrt(Object.LocalScale.LengthSquared() + 1);

    /// <summary>Jumpers and fliers right themselves by the shorter way.</summary>
    private void SpawnStray(Template template, float speed)
    {
        var child = Release(template, Turned(Vector2.UnitY) * speed);
        Scene.Log.Line("spawn:" + child.RigidBody.Velocity);
        child.targetRotation = PositiveAngle < FullTurn / 2 ? 0 : FullTurn;
        tileMap?.AddOffspring(child.Object);
    }

    private EnemyBase Release(Template template, Vector2 velocity)
    {
        var child = template.Launch(Position, velocity, spawnedEnemies).Get<EnemyBase>()!;
        child.Object.Angle = Object.Angle;
        child.GetTileMap = tileMap;
        return child;
    }

    private void SpawnObject()
    {
        var thing = EnemiesToSpawn[0].CopyInWorld(null, Position);
        tileMap?.AddOffspring(thing);
        if (thing.Get<ShellFragments>() != null) PlayLaySound();
    }

    private void PlayLaySound() => SoundManager.instance.playSoundInRange("chicken_lay", Position, Volume);
}
