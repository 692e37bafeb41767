/*
 * Switches a path walker between walking and standing, through a state machine that the player's
 * jumps drive. Started picks the first TURNING state by colour and subscribes to the jump event. A
 * jump moves a settled bot, ON_WALKING or OFF_IDLE, into the opposite TURNING state; UpdateStates
 * then times the change in physics steps until StepSwitching enters the next settled state. Both
 * directions share animationTimer, and each settled state begins with a cooldown that shuts out
 * jumps.
 */
namespace Plinder;

/// <summary>
/// A robot that each jump of the player switches off or on. While on it walks and kills from all sides; while off it stands
/// still, and he passes through it.
/// </summary>
public abstract class BotWalkerOnPath : WalkerOnPath
{
    /// <summary>Seconds after a switching in which it hears no jump.</summary>
    public const float COOLDOWN_TOTAL_TIME = 0.2f;
    /// <summary>The same both ways: else a quick second jump would reach one colour alone, and put the two in step.</summary>
    private const float SwitchTime = 0.15f;

    /// <summary>
    /// Going off, the colliders change almost at once; going on, near the end. The toggle time must
    /// stay below SwitchTime, or a switching could finish with the colliders unchanged.
    /// </summary>
    public EnemyBot.Animation turnOffAnimation = new(SwitchTime, toggleCollidersTime: 0.01f);
    public EnemyBot.Animation turnOnAnimation = new(SwitchTime, toggleCollidersTime: 0.13f);
    public EnemyBot.State botState;
    /// <summary>On, or switching on.</summary>
    public bool isBotActive;
    private bool cooldownActive;
    private float cooldownTimer, animationTimer;
    /// <summary>The first switching off of a red one, through which it walks on to find its footing.</summary>
    private bool shouldTurnOffAtStart = true;
    /// <summary>
    /// Kept so that Destroyed unsubscribes from the very player that Started subscribed to, even if
    /// Player.instance has changed since.
    /// </summary>
    private Player? heard;

    public abstract EnemyBot.Color GetBotColor();

    protected void Build(SceneObject o, string sprites)
    {
        forcePetKillable = true;
        Build(o, width: 12, height: 15, new OnPath { speed = 42 }, new Animator { KeepsState = true }
            .Clip("off", sprites + ".off")
            .Clip("wake", sprites + ".wake")
            .Clip("walk", sprites + ".walk")
            .Clip("doze", sprites + ".doze")
            .Clip("dead", sprites + ".dead")
            .Go("off", "wake", "TurnOn")
            .Go("wake", "walk", "On")
            .Go("walk", "doze", "TurnOff")
            .Go("doze", "off", "!On")
            .Go("*", "dead", "Death"));
    }

    protected override void Started()
    {
        base.Started();
        shouldTurnOffAtStart = GetBotColor() == EnemyBot.Color.RED;
        // botState is still INITIAL here, so either state counts as a change. The flag must be set
        // first, since TurnOff reads it.
        ChangeBotState(shouldTurnOffAtStart ? EnemyBot.State.TURNING_OFF : EnemyBot.State.TURNING_ON);
        heard = Player.instance;
        if (heard != null) heard.playerJumpSolidEvent += OnPlayerJumpSolid;
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        if (heard != null) heard.playerJumpSolidEvent -= OnPlayerJumpSolid;
    }

    protected override void PhysicsStep()
    {
        base.PhysicsStep();
        if (dead) return;
        CheckCooldown();
        UpdateStates();
    }

    public void OnPlayerJumpSolid(bool isABSolid)
    {
        // A jump during the cooldown or during a switching is dropped, not kept for later.
        if (dead || !CanChangeState()) return;
        if (botState == EnemyBot.State.OFF_IDLE) ChangeBotState(EnemyBot.State.TURNING_ON);
        else if (botState == EnemyBot.State.ON_WALKING) ChangeBotState(EnemyBot.State.TURNING_OFF);
    }

    // ---- states

    public void ChangeBotState(EnemyBot.State newState)
    {
        if (newState == botState) return;
        botState = newState;
        switch (newState)
        {
            case EnemyBot.State.ON_WALKING: StartOnWalking(); break;
            case EnemyBot.State.TURNING_OFF: TurnOff(); break;
            case EnemyBot.State.OFF_IDLE: StartOffIdle(); break;
            case EnemyBot.State.TURNING_ON: TurnOn(); break;
        }
    }

    private void TurnOn()
    {
        AnimBool("TurnOn", true);
        isBotActive = true;
        turnOnAnimation.Init();
    }

    private void StartOnWalking()
    {
        onPath!.Resume();
        AnimBool("TurnOn", false);
        AnimBool("On", true);
        StartCooldown();
    }

    private void TurnOff()
    {
        AnimBool("TurnOff", true);
        isBotActive = false;
        // The first time, the path runs on until StartOffIdle stops it and clears the flag; later
        // switchings stop it here.
        if (!shouldTurnOffAtStart) onPath!.Stop();
        turnOffAnimation.Init();
    }

    private void StartOffIdle()
    {
        AnimBool("TurnOff", false);
        AnimBool("On", false);
        shouldTurnOffAtStart = false;
        onPath!.Stop();
        StartCooldown();
    }

    private void UpdateStates()
    {
        if (botState == EnemyBot.State.TURNING_ON) TurningOnUpdate();
        else if (botState == EnemyBot.State.TURNING_OFF) TurningOffUpdate();
    }

    private void TurningOnUpdate() => StepSwitching(ref turnOnAnimation, EnemyBot.State.ON_WALKING);

    private void TurningOffUpdate() => StepSwitching(ref turnOffAnimation, EnemyBot.State.OFF_IDLE);

    /// <summary>
    /// The animation is a struct, passed by ref so that clearing canToggleColliders lasts; on a
    /// copy the colliders would be toggled again at each further step. With steps of 0.02 s, going
    /// off toggles them at the first step and ends at the eighth (0.16 &gt; 0.15); going on toggles
    /// them at the seventh (0.14 &gt; 0.13).
    /// </summary>
    private void StepSwitching(ref EnemyBot.Animation animation, EnemyBot.State goal)
    {
        animationTimer += Clock.Delta;
        if (animation.ShouldToggleColliders(animationTimer))
        {
            ToggleColliders(isBotActive);
            animation.canToggleColliders = false;
        }
        if (!animation.IsFinish(animationTimer)) return;
        // Zeroed before the state changes, because the next switching, either way, counts on from
        // this same timer.
        animationTimer = 0;
        ChangeBotState(goal);
    }

    public void ToggleColliders(bool on) => SwitchColliders(on);

    // ---- cooldown

    public bool IsCooldownActive() => cooldownActive;
    public bool CanChangeState() => !IsCooldownActive();
    private void StartCooldown() => (cooldownActive, cooldownTimer) = (true, 0);
    private void EndCooldown() => cooldownActive = false;

    private void CheckCooldown()
    {
        if (cooldownActive && (cooldownTimer += Clock.Delta) > COOLDOWN_TOTAL_TIME) EndCooldown();
    }
}
