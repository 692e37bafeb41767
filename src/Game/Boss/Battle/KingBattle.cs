namespace Plinder;

/// <summary>
/// The last fight of the day on which the King flies. It waits in its chunk until the player comes in. Then go round after
/// round: three attacks, and the engine hangs out. Three hits on it end him. All places are told from the chunk's foot.
/// </summary>
public sealed partial class KingBattle : Component, IPlacedByChunk
{
    public enum State { NONE, INIT, INTRO, SPIKES, BULLETS, MINES, DRILLS, WAIT, VULNERABLE, DEATH, END }
    public enum PHASE { NONE, FIRST, SECOND, FINAL }

    /// <param name="waitTurnsAmount">The attacks before the engine comes out.</param>
    public readonly record struct PhaseData(int waitTurnsAmount);

    public const int INITIAL_HP = 3;
    public const float CHUNK_HEIGHT = 448;
    public const string KING_SEQUENCE_ID = "KING_BATTLE_ID", KING_VULNERABLE_ID = "KING_BATTLE_VULNERABLE";
    private const State INITIAL_STATE = State.INIT;
    private const float Middle = 112, CameraHeight = 150;

    private static readonly Dictionary<PHASE, PhaseData> PHASES_DATA = new()
    {
        [PHASE.FIRST] = new(3),
        [PHASE.SECOND] = new(3),
        [PHASE.FINAL] = new(3),
    };
    private static readonly State[] ATTACK_STATES = [State.SPIKES, State.BULLETS, State.MINES];

    /// <summary>Above the view, whatever the window's shape.</summary>
    private static readonly Vector2 kingInitialPos = new(Middle, 560);

    public static event Action? onBossBattleEnter, onBossBattleMidIntro, onBossBattleExit, onBossBattleDamage;

    /// <summary>Never raised: the day is won at the trophy.</summary>
    public static event Action? onBossBattleComplete { add { } remove { } }

    public TileMap? tileMap;
    public float timeBetweenAttacks = 1.5f;

    private readonly KingRig rig = new(KING_SEQUENCE_ID);
    private BossBarrier? bossBarrier;
    private State currentActiveAttack = State.NONE;
    private float attackTimer;

    /// <summary>The player has died. The King goes on until he is back, but for nobody.</summary>
    private bool abandoned;

    public State currentState { get; private set; } = INITIAL_STATE;
    public int currentHealthPoints { get; private set; } = INITIAL_HP;

    /// <summary>The pauses before an attack since the engine was last out.</summary>
    public int waitTurnsIndex { get; private set; }

    public static readonly Template Template = new("king_battle", o =>
    {
        var battle = new KingBattle();
        battle.rig.BuildOn(o);
        battle.BuildEngine();
        o.Add(battle.sweatPool)
            .Add(battle.smokeBallPool)
            .Add(battle.cogPool)
            .Add(battle);
    });

    public void Placed(TileMap chunk) => Init(chunk);

    public void Init(TileMap _tileMap)
    {
        tileMap = _tileMap;
        Object.LocalPosition = kingInitialPos;
    }

    public bool IsKingActive() => currentState is not (State.INIT or State.DEATH or State.END);
    public bool IsKingOnInit() => currentState == State.INIT;
    public bool ShouldKingShowLifesUI() => currentState is not (State.INIT or State.END) && !abandoned;

    protected override void Started()
    {
        if (MainCanvas.instance is { } canvas) canvas.kingBattle = this;
    }

    protected override void Enabled()
    {
        Player.onEnterChunk += CheckBossBattleChunk;
        Player.onDeathEvent += OnPlayerDeath;
        Player.onRespawnEvent += ResetKing;
        Player.onTriggerPowerUp += OnPlayerUsePowerup;
    }

    protected override void Disabled()
    {
        Player.onEnterChunk -= CheckBossBattleChunk;
        Player.onDeathEvent -= OnPlayerDeath;
        Player.onRespawnEvent -= ResetKing;
        Player.onTriggerPowerUp -= OnPlayerUsePowerup;
        // When the last flag is far below, the chunk is asleep before he is back, and would never hear of it.
        if (currentState != State.INIT && !abandoned) Abandon();
        ResetKing();
    }

    protected override void FrameStep()
    {
        if (IsKingActive() && IsPlayerLockedOut()) LetEscape();
        if (currentState is State.INTRO or State.DEATH) Player.instance?.LookOn();
        if (currentState == State.WAIT) CheckNextAttack();
        if (currentState is not (State.VULNERABLE or State.DEATH)) return;
        RefreshSpawnSweat();
        RefreshSpawnSmokeBalls();
        RefreshSpawnCogs();
    }

    // ---- coming and going

    /// <summary>
    /// Begins the battle when the player climbs in. Falling out and coming back does not begin it anew, and flying through in the
    /// suit begins none.
    /// </summary>
    private void CheckBossBattleChunk(int chunkIndex)
    {
        if (currentState != State.INIT || chunkIndex != GetChunkIndex()) return;
        if (Player.instance is { } player && (!player.IsAlive() || player.IsPowerupActive(Player.Power.ironsuit))) return;
        EnterBossBattleChunk();
    }

    private int? GetChunkIndex() => tileMap?.levelIndexNumber + 1;

    private float GetChunkCameraHeight() => tileMap!.Position.Y + CameraHeight;

    private void EnterBossBattleChunk()
    {
        onBossBattleEnter?.Invoke();
        GameCamera.instance?.LockAtHeight(GetChunkCameraHeight());
        bossBarrier = tileMap!.Object.GetInChildren<BossBarrier>();
        rig.parentTransform.Active = true;
        ChangeState(State.INTRO);
    }

    private void OnPlayerDeath()
    {
        if (currentState == State.INIT) return;
        rig.cannonCollider.On = false;
        Abandon();
    }

    public void OnPlayerUsePowerup(Player.Power powerup)
    {
        if (powerup != Player.Power.ironsuit) return;
        GameCamera.instance?.FinishLockHeight();        // he flies off, even while the King still falls
        if (IsKingActive()) LetEscape();
    }

    /// <summary>Something has carried him up before the barrier was shut. He could never come down to fight.</summary>
    private bool IsPlayerLockedOut() => bossBarrier is { IsClosed: true } && Player.instance?.Position.Y > bossBarrier.Position.Y;

    private void LetEscape()
    {
        Abandon();
        ResetKing();
    }

    private void Abandon()
    {
        abandoned = true;
        GameCamera.instance?.FinishLockHeight();
        onBossBattleExit?.Invoke();
    }

    /// <summary>Whole and hidden again, for the next fight.</summary>
    private void ResetKing()
    {
        if (currentState == State.INIT) return;
        StopKing();
        Repair();
        ResetHealth();
        abandoned = false;
        ChangeState(State.INIT);
    }

    private void StopKing()
    {
        rig.Stop();
        Scene.Tweens.Kill(KING_VULNERABLE_ID);
        ResetAttack();
        EndVulnerableState(ignoreEnd: true);
        rig.parentTransform.Active = false;
        Object.LocalPosition = kingInitialPos;
    }

    // ---- states

    internal void ChangeState(State newState)
    {
        if (newState == currentState) return;
        ExitState(currentState);
        currentState = newState;
        EnterState(newState);
    }

    private void EnterState(State state)
    {
        currentActiveAttack = state is State.SPIKES or State.BULLETS or State.MINES or State.DRILLS ? state : State.NONE;
        switch (state)
        {
            case State.INTRO:
                Globals.EnableCutsceneMode();
                waitTurnsIndex = 0;
                StartIntroSequence();
                break;
            case State.SPIKES: StartSpikeChargeAttack(); break;
            case State.BULLETS: StartBulletAttack(); break;
            case State.MINES: StartMinesAttack(); break;
            case State.DRILLS: StartDrillAttack(); break;
            case State.WAIT:
                attackTimer = 0;
                waitTurnsIndex++;
                break;
            case State.VULNERABLE: StartVulnerableState(); break;
            case State.DEATH:
                Globals.EnableCutsceneMode();
                StartDeathState();
                break;
            case State.END: StartEndState(); break;
        }
    }

    private void ExitState(State state)
    {
        if (state is State.INTRO or State.DEATH) Globals.DisableCutsceneMode();
        if (state == State.VULNERABLE)
        {
            isVulnerable = false;
            rig.verticalWaveMovement.ResetOriginalWaveEffect();
            ToggleBounceCollisions(false);
        }
        rig.ResetWavePositions();
    }

    private void CheckNextAttack()
    {
        attackTimer += Clock.Delta;
        if (attackTimer > timeBetweenAttacks) EndWait();
    }

    private void EndWait()
    {
        if (ShouldBeVulnerable())
        {
            waitTurnsIndex = 0;
            ChangeState(State.VULNERABLE);
        }
        else ChangeState(GetNextAttack());
    }

    private static State GetNextAttack() => ATTACK_STATES[Chance.Range(0, ATTACK_STATES.Length)];

    // ---- his health

    private void LoseHealthPoint()
    {
        currentHealthPoints--;
        onBossBattleDamage?.Invoke();
    }

    private bool HaveAnyHealthLeft() => currentHealthPoints > 0;

    private void ResetHealth() => currentHealthPoints = INITIAL_HP;

    private PHASE GetCurrentPhase() => currentHealthPoints switch { 1 => PHASE.FINAL, 2 => PHASE.SECOND, _ => PHASE.FIRST };

    public int GetCurrentPhaseWaitTurns() => PHASES_DATA[GetCurrentPhase()].waitTurnsAmount;

    private bool ShouldBeVulnerable() => GetCurrentPhaseWaitTurns() < waitTurnsIndex;

    private Tween MoveTo(Vector2 place, float seconds) => Scene.Tweens.MoveLocal(Object, place, seconds);
}
