namespace Plinder;

/// <summary>
/// The King as he hunts the player up the tower of his day: he waits, attacks, and waits again, with more weapons the higher
/// it goes. Below the arena he stands down for <see cref="KingBattle"/>. On other days the scene does not hold him.
/// </summary>
public sealed partial class King : Component
{
    public enum State { NONE, INIT, INTRO, WAIT, ATTACK, BOSS_FIGHT }
    public enum Attack { BULLETS, SPIKE_CHARGE, MINES, DRILLS, Length, NONE }
    public enum Difficulty { NONE, EASY, MEDIUM, HARD }
    public enum VerticalLane { LEFT, CENTER, RIGHT, Length }
    public enum HorizontalLane { TOP, CENTER, BOTTOM, Length }

    public const string KING_SEQUENCE_ID = "KING_CHASER_ID";
    public const int BOSS_BATTLE_AREA_CHUNK_INDEX = 44;
    private const State INITIAL_STATE = State.INIT;
    private const float REDUCE_TIMER_AMOUNT = 2, DISAPPEAR_EFFECT_TIME = 0.6f;

    /// <summary>Of the tallest window. He comes and goes beyond it.</summary>
    private const float HALF_SCREEN_CAMERA_HEIGHT = 252;

    private static readonly Vector2 belowView = new(0, -HALF_SCREEN_CAMERA_HEIGHT - 20);
    private static readonly Vector2 INIT_DISAPPEAR_EFFECT_POS = new(-1.8f, -57.5f);

    private static readonly Attack[] EASY_ATTACKS_POOL = [Attack.BULLETS];
    private static readonly Attack[] MEDIUM_ATTACKS_POOL = [Attack.BULLETS, Attack.DRILLS];
    private static readonly Attack[] HARD_ATTACKS_POOL = [Attack.BULLETS, Attack.DRILLS, Attack.SPIKE_CHARGE];
    private static readonly Attack[] TESTING_ATTACKS_POOL = [Attack.SPIKE_CHARGE, Attack.DRILLS, Attack.BULLETS];

    private static readonly Template disappearEffect = new("king_puff", o => o
        .Add(new ParticleSystem("king.smoke", KingParts.BodyOrder)
        {
            PlaysOnStart = true,
            Burst = 32,
            Duration = 0,
            Box = new(70, 80),
            Life = (0.4f, DISAPPEAR_EFFECT_TIME),
            SpeedX = (-50, 50),
            SpeedY = (-10, 80),
            DestroysObjectWhenDone = true,
        }));

    public float timeBetweenAttacks = 5;

    private readonly KingRig rig = new(KING_SEQUENCE_ID) { MincerVolume = 0.4f };
    private bool isActivate, isPaused;
    private float attackTimer;

    /// <summary>Where he was when the player died, if he was to be seen.</summary>
    private Vector2? disappearEfectPos;

    public State currentState { get; private set; } = INITIAL_STATE;
    public Attack currentActiveAttack { get; private set; } = Attack.NONE;

    public static readonly Template Template = new("king", o =>
    {
        var king = new King();
        king.rig.BuildOn(o);
        o.Add(king);
    });

    /// <summary>-1 on the left, 1 on the right, else 0.</summary>
    public static int SideOf(VerticalLane lane) => lane switch { VerticalLane.LEFT => -1, VerticalLane.RIGHT => 1, _ => 0 };

    public static float GetVerticalLaneXPos(VerticalLane lane) => SideOf(lane) * LANE_SIDE_SCREEN_CAMERA_WIDTH;

    public static float GetHorizontalLaneYPos(HorizontalLane lane)
        => lane switch { HorizontalLane.TOP => 200, HorizontalLane.BOTTOM => 0, _ => 100 };

    public bool IsActivate() => isActivate;

    protected override void Created()
    {
        if (Level.instance is { } level) level.king = this;
    }

    protected override void Enabled()
    {
        Player.onDeathEvent += OnPlayerDeath;
        Player.onRespawnEvent += OnPlayerRespawn;
        Player.onEnterChunk += CheckBossBattleChunk;
        GameCamera.onExitCenterScreenEvent += PauseKing;
        GameCamera.onEnterCenterScreenEvent += ResumeKing;
        GameServices.onIntermissionStartEvent += PauseKing;
        AdTransitionDisplay.onIntermissionSlideOutEvent += ResumeKing;
    }

    protected override void Disabled()
    {
        Player.onDeathEvent -= OnPlayerDeath;
        Player.onRespawnEvent -= OnPlayerRespawn;
        Player.onEnterChunk -= CheckBossBattleChunk;
        GameCamera.onExitCenterScreenEvent -= PauseKing;
        GameCamera.onEnterCenterScreenEvent -= ResumeKing;
        GameServices.onIntermissionStartEvent -= PauseKing;
        AdTransitionDisplay.onIntermissionSlideOutEvent -= ResumeKing;
    }

    protected override void FrameStep()
    {
        // A talk at a flag takes the player's button away. Nobody is shot at meanwhile.
        if (currentState == State.ATTACK && Globals.IS_CUTSCENE_ACTIVE)
        {
            SpawnDisappearEffect(PuffPlace);
            ResetKing();
        }
        if (currentState == State.WAIT && !isPaused && !Globals.IS_CUTSCENE_ACTIVE) CheckAttack();
    }

    /// <summary>The first press of the day. A player who starts from a flag below the arena is past the chase already.</summary>
    public void InitPlay()
    {
        isActivate = true;
        if (currentState != State.BOSS_FIGHT) ChangeState(opening != null ? State.INTRO : State.WAIT);
    }

    // ---- states

    private void ChangeState(State newState)
    {
        if (newState == currentState) return;
        ExitState(currentState);
        currentState = newState;
        EnterState(newState);
    }

    private void EnterState(State state)
    {
        attackTimer = 0;
        if (state == State.INTRO) IntroEnterState();
        if (state == State.WAIT) InitAllColliders();
        if (state == State.ATTACK) ShowBody(true);
    }

    private void ExitState(State state)
    {
        if (state == State.INTRO) IntroExitState();
        if (state != State.ATTACK) return;
        ShowBody(false);
        rig.ResetWavePositions();
    }

    /// <summary>At a flag the clock hangs just where he comes in, and would hide what he is up to.</summary>
    private void ShowBody(bool shown)
    {
        rig.parentTransform.Active = shown;
        NewLevelClock.instance?.MakeWay(shown);
    }

    private void CheckAttack()
    {
        attackTimer += Clock.Delta;
        if (attackTimer > timeBetweenAttacks) ExecuteAttack(GetRandomAttack(GetDifficulty()));
    }

    private static Difficulty GetDifficulty() => (Difficulty?)Level.instance?.GetKingDifficulty() ?? Difficulty.EASY;

    internal static Attack GetRandomAttack(Difficulty difficulty)
    {
        var pool = difficulty switch
        {
            Difficulty.EASY => EASY_ATTACKS_POOL,
            Difficulty.MEDIUM => MEDIUM_ATTACKS_POOL,
            Difficulty.HARD => HARD_ATTACKS_POOL,
            _ => TESTING_ATTACKS_POOL,
        };
        return pool[Chance.Range(0, pool.Length)];
    }

    // ---- what stops him

    private void StopKing()
    {
        rig.Stop();
        ResetAttack();
    }

    /// <summary>The player runs before the first press too; nothing that happens to him then wakes the King.</summary>
    private void ResetKing()
    {
        if (!isActivate) return;
        StopKing();
        ReduceTimer();
        if (ShouldResetWait()) ChangeState(State.WAIT);
    }

    private void ReduceTimer() => attackTimer = MathF.Max(attackTimer - REDUCE_TIMER_AMOUNT, 0);

    private bool ShouldResetWait() => currentState != State.BOSS_FIGHT;

    private void PauseKing()
    {
        isPaused = true;
        ResetKing();
    }

    private void ResumeKing() => isPaused = false;

    private void CheckBossBattleChunk(int chunkIndex)
    {
        if (chunkIndex >= BOSS_BATTLE_AREA_CHUNK_INDEX) EnterBossArea();
        else ExitBossArea();
    }

    private void EnterBossArea()
    {
        if (currentState == State.ATTACK) SpawnDisappearEffect(PuffPlace);
        if (currentState != State.BOSS_FIGHT) FinishKing();
    }

    private void ExitBossArea()
    {
        if (currentState == State.BOSS_FIGHT) ChangeState(isActivate ? State.WAIT : INITIAL_STATE);
    }

    private void FinishKing()
    {
        StopKing();
        ChangeState(State.BOSS_FIGHT);
    }

    // ---- the player's death

    private void OnPlayerDeath()
    {
        disappearEfectPos = currentState == State.ATTACK ? PuffPlace : null;
        DisableAllColliders();
    }

    private void OnPlayerRespawn()
    {
        if (disappearEfectPos is { } place) SpawnDisappearEffect(place);
        disappearEfectPos = null;
        ResetKing();
        InitAllColliders();     // also when he was waiting all along
    }

    private void InitAllColliders()
    {
        rig.ToggleDrillColliders(false);
        rig.mincerCollider.On = true;
    }

    private void DisableAllColliders()
    {
        rig.ToggleDrillColliders(false);
        rig.mincerCollider.On = false;
    }

    private Vector2 PuffPlace => rig.parentTransform.ToWorld(INIT_DISAPPEAR_EFFECT_POS);

    private static void SpawnDisappearEffect(Vector2 place) => disappearEffect.Copy(null, place);
}
