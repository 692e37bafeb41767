/*
 * Walks its path and breaks off to drop a ball of acid when a ray cast downwards meets the player
 * first. FrameStep looks for him while the state is MOVE, then turns the sprite the way it has
 * travelled. ChangeState runs the cycle: sight leads to DETECT, and delayed calls lead on to SHOOT
 * and back to MOVE. The path stands still from DETECT until MOVE resumes it.
 */
namespace Plinder;

/// <summary>A steel crawler that stops when it sees the player straight below, and lets a ball of acid drop.</summary>
public sealed class MetalTrunkyOnPath : WalkerOnPath
{
    public enum State { NONE, MOVE, DETECT, SHOOT, DEATH }

    public const State initialState = State.MOVE;

    /// <summary>The player, and what hides him.</summary>
    public uint checkLayer = Layers.Ground | Layers.Mask(Layers.death);
    /// <summary>Seconds from seeing him until it shoots.</summary>
    public float detectTime = 0.35f;
    /// <summary>
    /// Counted from the start of SHOOT, as createAcidBallTime is, and must be the longer of the
    /// two, or it walks on before the ball drops. From sighting, the ball leaves after 0.35 + 0.15
    /// = 0.5 s and the walk resumes after 1.25 s.
    /// </summary>
    public float shootTime = 0.9f;
    /// <summary>Seconds into the shot at which the ball leaves.</summary>
    public float createAcidBallTime = 0.15f;
    public readonly ObjectPool acidBallPool = new(AcidBall.Template, 4) { customParentName = "acid balls" };
    public readonly SceneObject acidBallInitPoint = new SceneObject("spout").At(8, 7);

    public State currentState;
    public Directions.Direction currentDirection;
    /// <summary>
    /// Makes the first move infinitely large and positive, so the first check yields RIGHT.
    /// </summary>
    private float cachedHorizontalPos = float.NegativeInfinity;

    public static readonly Template Template = new("MetalTrunky", o =>
    {
        var animator = new Animator { KeepsState = true }
            .Clip("walk", "metaltrunky.walk")
            .Clip("alert", "metaltrunky.alert")
            .Clip("shoot", "metaltrunky.shoot")
            .Clip("dead", "metaltrunky.dead")
            .Go("walk", "alert", "Detect")
            .Go("alert", "shoot", "Shoot")
            .Go("shoot", "walk", "!Shoot")
            .Go("*", "dead", "Death");
        var trunky = new MetalTrunkyOnPath { stompable = true };
        trunky.Build(o, width: 14, height: 13, new OnPath { speed = 32 }, animator)
            .Add(trunky.acidBallPool)
            .Add(trunky.acidBallInitPoint);
    });

    protected override void Started()
    {
        base.Started();
        ChangeState(initialState);
    }

    protected override void FrameStep()
    {
        Object.Tremble(CanAct && currentState == State.DETECT);
        if (!CanAct) return;
        if (currentState == State.MOVE && Clock.Runs) CheckPlayerBelow();
        CheckDirection();
    }

    public void ChangeState(State newState)
    {
        if (newState == currentState) return;
        currentState = newState;
        // Both flags are written at each change. Detect has to be off again by the time the walk
        // clip returns, or the animator would go straight back to alert.
        anim!.Set("Detect", newState == State.DETECT);
        anim.Set("Shoot", newState == State.SHOOT);
        switch (newState)
        {
            case State.MOVE:
                onPath!.Resume();
                break;
            case State.DETECT:
                onPath!.Stop();
                Later(detectTime, () => ChangeState(State.SHOOT));
                break;
            case State.SHOOT:
                Later(createAcidBallTime, CreateAcidBall);
                Later(shootTime, () => ChangeState(State.MOVE));
                break;
        }
    }

    public void CheckPlayerBelow()
    {
        // The ray reports what it hits first, so ground between the two hides him. If it hits
        // nothing, Object is null and the state stays.
        if (Scene.Physics.Ray(Position, -Vector2.UnitY, layers: checkLayer).Object?.Tag == "Player") ChangeState(State.DETECT);
    }

    public void CreateAcidBall()
    {
        acidBallPool.GetObject().Get<AcidBall>()!.Init(acidBallPool, acidBallInitPoint.Position);
        SoundManager.instance.playSound("mud_jump", Volume);
    }

    // ---- facing

    public void CheckDirection()
    {
        ChangeDirection(GetNewDirection());
        cachedHorizontalPos = Position.X;
    }

    public Directions.Direction GetNewDirection()
    {
        const float noMove = 0.001f;
        float moved = Position.X - cachedHorizontalPos;
        // Standing still or moving straight up or down keeps the old facing. Going from x = 40 to
        // 39.5 gives -0.5, so LEFT.
        return MathF.Abs(moved) < noMove ? currentDirection : moved > 0 ? Directions.Direction.RIGHT : Directions.Direction.LEFT;
    }

    public void ChangeDirection(Directions.Direction direction)
    {
        if (direction == currentDirection) return;
        currentDirection = direction;
        // Upside down its left is the world's right: it would go round each lower corner backwards.
        if (targetRotation == 0) Object.LocalScale = GetCurrentDirectionScale();
    }

    public Vector2 GetCurrentDirectionScale() => new(currentDirection == Directions.Direction.LEFT ? -1 : 1, 1);
}
