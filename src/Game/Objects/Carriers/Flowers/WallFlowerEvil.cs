/*
 * Adds a bite to the states of WallFlowerBase, which calls EnterState and ExitState on each
 * change. Entering EAT tries to seize the player, and entering RETRACT finishes him if he is still
 * held. catchPlayer links the two: while it is set, the base does not drop back to IDLE in the
 * frame of the bite, and clearing it early spares him.
 */
namespace Plinder;

/// <summary>The flower with teeth: he may run over it or slide past it, but if he jumps off it, it eats him.</summary>
public sealed class WallFlowerEvil : WallFlowerBase, IHoldsPlayer
{
    public const float EAT_ANIM_TIME = 0.2f;
    private const int inFrontOfPlayer = 11;

    /// <summary>Where in its mouth he is held.</summary>
    public SceneObject playerEatParent = null!;
    private SceneObject[] leftSideOrigins = [], rightSideOrigins = [];
    private bool catchPlayer;
    private int restingOrder;

    protected override (string, float) Action => ("Eat", EAT_ANIM_TIME);
    protected override bool HoldsPlayer => catchPlayer;

    protected override void Started()
    {
        base.Started();
        restingOrder = spriteRenderer.Order;
        // With feelers at -10 to 10, left keeps -10 to 5 and right -5 to 10. An empty array would
        // throw here.
        leftSideOrigins = checkPlayerRaysOrigin[..^1];
        rightSideOrigins = checkPlayerRaysOrigin[1..];
    }

    protected override void Disabled()
    {
        // The base goes straight to IDLE without RETRACT, so CheckKillPlayer would not run to end
        // the hold.
        if (catchPlayer) Player.instance?.BreakHold();
        base.Disabled();
    }

    /// <summary>
    /// The bite plays on, but CheckKillPlayer then finds nobody to kill.
    /// </summary>
    public void HoldBroken() => catchPlayer = false;

    public bool IsDirectionHorizontal() => Directions.IsHorizontal(direction);
    public bool ShouldTryEatPlayer() => ShouldTryToAct();
    public bool CanCatchPlayer() => IsPlayerAboveWithDirection();
    public bool IsPlayerAboveWithDirection() => FindsPlayer(GetRaysWithPlayerDirection());

    /// <summary>The rays that look for the player. The flower does not bite with the corner over which he is leaving.</summary>
    public SceneObject[] GetRaysWithPlayerDirection()
        => IsDirectionHorizontal() ? checkPlayerRaysOrigin
        : Player.instance?.GetPlayerDirection() == Player.Direction.RIGHT ? leftSideOrigins : rightSideOrigins;

    protected override void EnterState(State state)
    {
        switch (state)
        {
            case State.STOMP:
                Player.instance?.AddTouchingWallFlowerEvil(this);
                break;
            // EAT has the value of SPRING, so the base's timer leads from here to RETRACT after
            // EAT_ANIM_TIME.
            case State.EAT:
                Play("wallflower_eat");
                spriteRenderer.Order = inFrontOfPlayer;
                CheckCatchPlayer();
                break;
            case State.RETRACT:
                CheckKillPlayer();
                break;
        }
    }

    protected override void ExitState(State state)
    {
        if (state == State.STOMP) Player.instance?.RemoveTouchingWallFlowerEvil(this);
        if (state == State.EAT) spriteRenderer.Order = restingOrder;
    }

    public void CheckCatchPlayer()
    {
        // TryHold comes last, so that the hold is only asked for when he is within reach; a
        // refusal means no catch.
        if (!CanCatchPlayer() || Player.instance is not { } player || !player.TryHold(this)) return;
        catchPlayer = true;
        player.FlowerEatStart(playerEatParent);
    }

    public void CheckKillPlayer()
    {
        if (!catchPlayer) return;
        catchPlayer = false;
        Player.instance?.EndHold(this);
        Player.instance?.FlowerEatEnd();
    }
}
