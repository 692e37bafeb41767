/*
 * Carries the player along the cable by moving a carrier object and setting him on it. PlayerEnter
 * takes hold of him and picks the segment; after a short delay FrameStep moves the carrier towards
 * one end of that segment, and NextSegment goes on from there or lets him out.
 * electricityDirection decides which end it is, so a change of current during the ride sends him
 * back. PlayerExit goes through End, which cancels the entry delays and gives up the hold.
 */
namespace Plinder;

/// <summary>The ride: in at any piece, along the segments, and out.</summary>
public sealed partial class CableLine : IHoldsPlayer
{
    private const string PLAYER_ENTER_DELAY_TWEEN_ID = "PLAYER_ENTER_DELAY";
    /// <summary>
    /// With the lift of 4 the circle reaches from 8 below the carrier, the lower edge of its cell,
    /// to 16 above.
    /// </summary>
    private const float MOVING_PLAYER_RADIUS_SIZE = 12;
    /// <summary>
    /// The circle that must be free for a jump is raised so far that a floor just below the cable is outside it.
    /// </summary>
    private const float jumpRoomLift = 4;
    private const float inputDelay = 0.1f, sidewaysImpulseShare = 0.75f;

    public float moveSpeed = 160, startMoveDelay = 0.12f, totalAccTime = 0.4f, impulseSpeed = 280;
    public Func<float, float> moveCurve = Ease.InQuad;
    public bool sparkParticleActive = true;
    public float sparkParticleTime = 0.06f;
    public Vector2 sparkPunchScale = new(0.4f, 0.4f);
    public float sparkPunchTime = 0.2f, sparkPunchPosForce = 5, sparkPunchPosTime = 0.3f;

    private readonly List<Collider> inTheWay = [];
    private bool isPlayerInside, playerDelay = true;
    /// <summary>
    /// It is -1 while nobody rides; Segment and Way must not be read then.
    /// </summary>
    private int playerSegmentIndex = -1;
    private float currentSpeed, currentAccTimer, timerSparkParticle;

    public bool LetsHimJump => true;
    private bool RunsForward => electricityDirection == ElectricityDirection.NORMAL;
    private PathSegment Segment => path.pathSegments[playerSegmentIndex];
    private Directions.Direction Way => Segment.GetDirectionWithElectricity(electricityDirection);

    public bool IsPlayerActive() => isPlayerInside;
    public bool CanPlayerEnter() => !isPlayerInside;
    public bool IsSparkParticleActive() => sparkParticleActive;
    public bool CanMove() => isPlayerInside && !playerDelay;

    /// <summary>Something solid is where he would come out.</summary>
    public bool IsPlayerOnSolid() => Scene.Physics.Circle(
        movingPlayerTransform.Position + new Vector2(0, jumpRoomLift), MOVING_PLAYER_RADIUS_SIZE,
        inTheWay, Layers.Mask(Layers.scenery)) > 0;

    public void PlayerEnter(PathCell parameters, Directions.Direction direction)
    {
        // TryHold comes last because it takes hold of him when it succeeds: an entry refused for
        // another reason must leave no hold behind.
        if (!CanPlayerEnter() || Player.instance is not { } player || !player.TryHold(this)) return;
        isPlayerInside = playerDelay = true;
        currentSpeed = currentAccTimer = 0;
        playerSegmentIndex = parameters.SegmentIndex;
        movingPlayerTransform.Active = true;
        player.EnterCable(this);
        MoveCarrier(Segment.GetPathPointWithLocal(Object, parameters.PointIndex) + TileMap.CellMiddle);
        FaceAlongSegment();

        // The punches come after FaceAlongSegment, which would end them and which sets the scale
        // used here. With that scale a mirrored spark, at x -1, is punched by -0.4 and swells to
        // -1.4 instead of shrinking.
        var spark = movingPlayerSpriteTrans;
        Scene.Tweens.PunchScale(spark, sparkPunchScale * spark.LocalScale, sparkPunchTime);
        Scene.Tweens.PunchPosition(spark, Directions.GetVectorValue(direction) * sparkPunchPosForce, sparkPunchPosTime);
        // In game time: else a pause would give him input, and the tap that ends the pause would be a jump.
        Scene.Tweens.After(this, inputDelay, () => player.AllowInput = true).InGameTime().Named(PLAYER_ENTER_DELAY_TWEEN_ID);
        // Both delays bear the same name, so End stops both; one left over would act after he had
        // got out.
        Scene.Tweens.After(this, startMoveDelay, () => playerDelay = false).Named(PLAYER_ENTER_DELAY_TWEEN_ID);
    }

    protected override void FrameStep()
    {
        if (!CanMove() || !Clock.Runs) return;
        LeaveSparks();
        // The timer runs on while the current is stopped, so once it is full a returning current
        // gives full speed at once.
        currentAccTimer = MathF.Min(currentAccTimer + Clock.Frame, totalAccTime);
        float share = Math.Clamp(moveCurve(currentAccTimer / totalAccTime), 0, 1);
        // At 0.2 s InQuad gives 0.25, which takes a speed of 0 to 40; from 0.4 s the share is 1
        // and the speed is 160.
        currentSpeed = currentStopped ? 0 : float.Lerp(currentSpeed, moveSpeed, share);

        var corner = RunsForward ? Segment.GetEndPosWithLocal(Object) : Segment.GetStartPosWithLocal(Object);
        var target = corner + TileMap.CellMiddle;
        var left = target - movingPlayerTransform.LocalPosition;
        float step = currentSpeed * Clock.Frame;
        // A step that would pass the corner ends on it, however long the step is.
        bool arrives = step > left.Length();
        MoveCarrier(arrives ? target : movingPlayerTransform.LocalPosition + left.Normalized() * step);
        if (arrives) NextSegment();
    }

    private void NextSegment()
    {
        var ahead = RunsForward ? PathSegment.NeighbourType.NEXT : PathSegment.NeighbourType.PREVIOUS;
        int next = path.GetNeighbourIndex(playerSegmentIndex, ahead);
        if (next < 0)
        {
            PlayerExit(jumpOut: false);
            return;
        }
        playerSegmentIndex = next;
        FaceAlongSegment();
    }

    private void MoveCarrier(Vector2 place)
    {
        movingPlayerTransform.LocalPosition = place;
        if (Player.instance is { } player) player.Position = movingPlayerTransform.Position;
    }

    /// <summary>On an upright stretch he keeps looking the way he did, and that is the way he would jump.</summary>
    private void FaceAlongSegment()
    {
        if (Player.instance is not { } player) return;
        var way = Directions.GetVectorValue(Way);
        if (way.X != 0) player.ChangeDirection(way.X > 0 ? Player.Direction.RIGHT : Player.Direction.LEFT);
        Scene.Tweens.Kill(movingPlayerSpriteTrans, complete: true);     // a punch would end on the old facing
        // Read after ChangeDirection, so that the spark is mirrored as he is.
        movingPlayerSpriteTrans.LocalScale = new Vector2(player.Object.LocalScale.X, 1);
        movingPlayerSparkAnimator.Set("dirX", way.X);
        movingPlayerSparkAnimator.Set("dirY", way.Y);
    }

    private void LeaveSparks()
    {
        // The count starts again from 0: at 60 frames a second every fourth frame, at 0.067 s,
        // leaves a spark.
        if (!IsSparkParticleActive() || (timerSparkParticle += Clock.Frame) <= sparkParticleTime) return;
        timerSparkParticle = 0;
        var spark = sparkParticlePool.GetObject();
        spark.Position = movingPlayerTransform.Position;
        spark.Get<SparkParticle>()!.Init(sparkParticlePool);
    }

    public void PlayerExit(bool jumpOut)
    {
        if (!isPlayerInside) return;
        // Read before End, which sets the segment index to -1 and would make Way fail.
        var way = Way;
        End();
        if (jumpOut)
        {
            Player.instance?.ExitCable();
            return;
        }
        var end = RunsForward ? cableTiles[^1] : cableTiles[0];
        var place = end.HaveCustomExitPoint() ? end.GetCustomExitPointPos() : movingPlayerTransform.Position;
        // Gives 210 sideways and 280 up or down.
        float speed = impulseSpeed * (Directions.IsHorizontal(way) ? sidewaysImpulseShare : 1);
        Player.instance?.ExitCable(place, Directions.GetVectorValue(way) * speed);
    }

    public void End()
    {
        StopMovement();
        Scene.Tweens.Kill(PLAYER_ENTER_DELAY_TWEEN_ID);
    }

    /// <summary>
    /// Leaves the entry delays running; End stops those as well.
    /// </summary>
    public void StopMovement()
    {
        isPlayerInside = false;
        playerSegmentIndex = -1;
        movingPlayerTransform.Active = false;
        Player.instance?.EndHold(this);
    }

    public void HoldBroken() => Player.instance?.ExitCableFlags(immediate: true);
}
