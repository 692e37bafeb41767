namespace Plinder;

/// <summary>
/// An enemy that crawls along a path laid round blocks of tiles, and turns its feet to the tile beside it. The path runs
/// through the free cells: its origin is the middle of such a cell, and its feet are 8 below that.
/// </summary>
public class WalkerOnPath : EnemyBase
{
    /// <summary>Where the tile is that it stands on.</summary>
    public enum LAST_ORIENTATION { TILE_DOWN, TILE_UP, TILE_LEFT, TILE_RIGHT }

    private const float ProbeLength = 16;

    /// <summary>From a point of the path, which is the top left corner of a cell.</summary>
    public Vector2 offset;
    public bool log;
    public bool shouldRotate = true;
    /// <summary>Degrees in a step.</summary>
    public float rotationSpeed = 5;
    public LAST_ORIENTATION lastOrientation;
    /// <summary>It has left its path for good, and its body moves it.</summary>
    public bool stopPath;
    /// <summary>So far before an outer corner it begins to turn.</summary>
    public float ROTATION_DIST = 6;

    /// <summary>Alive, out of its puff, and not stopped by a blow.</summary>
    protected bool CanAct => !dead && !stopPath && animBase.IsPresent;

    /// <summary>Adds what all path walkers are made of. The box, which is what kills, rises from the feet.</summary>
    protected SceneObject Build(SceneObject o, float width, float height, OnPath rider, Animator animator)
    {
        var picture = new SpriteRenderer { Order = EnemyParts.BodyOrder };
        offset = TileMap.CellMiddle;
        return o.In(Layers.enemy)
            .Add(new Body { Type = BodyType.Kinematic })
            .Add(new BoxCollider(width, height, 0, height / 2 + offset.Y))
            .Add(picture)
            .Add(animator)
            .Add(rider)
            .Add(this)
            .Add(new EnemyAnimClips { restartsPath = false });      // its successor does that itself, and may have stopped since
    }

    protected override void Started()
    {
        Position += offset;
        base.Started();
        // After the player's death the path is still as the walker before this one left it.
        onPath?.path?.Reset();
        onPath?.Resume();
    }

    protected override void PhysicsStep()
    {
        BaseStep();
        if (stopPath || onPath?.path is not { } path || path.CheckReachTarget()) return;
        if (path.speed != 0) PathOrientation();
        if (ShouldRotate()) newUpdateRotation();
    }

    /// <summary>A call after so much of its waking time. It is dropped when the walker can no longer act.</summary>
    protected void Later(float seconds, Action call)
    {
        StartRoutine(StateTimer._CheckTimeForCallback(CallIfAble, seconds), restsWhileOff: true);

        void CallIfAble()
        {
            if (CanAct) call();
        }
    }

    public bool CanAnimate() => anim != null && Object.Active;

    /// <summary>Also while it sleeps: it must wake in the pose of its state.</summary>
    public void AnimBool(string name, bool value) => anim?.Set(name, value);

    // ---- following the path

    public bool ShouldRotate() => shouldRotate;
    public void StopPath() => stopPath = true;
    public void ResumePath() => stopPath = false;
    public bool IsPathStopped() => stopPath;

    public void newUpdateRotation() => Object.Angle =
        HalvernUtils.slideAngleDegrees(PositiveAngle, targetRotation, rotationSpeed);

    /// <summary>Chooses how to stand from where it is, then goes to where the path has come.</summary>
    public void PathOrientation()
    {
        if (onPath?.path is not { segments.Count: > 0 } path) return;
        var place = path.getPosition() + offset;
        float toCorner = path.distanceToEndOfSegment();
        int segment = path.currentSegmentIndex;
        if (log) Scene.Log.Line("dist:" + toCorner);
        if (mudDebug) Scene.Log.Line("op.path.currentSegmentIndex: " + segment);

        if (toCorner < ROTATION_DIST) TurnEarly(path, segment);
        else FindFooting(path, segment);

        if (!parentChunkObject.Exists()) return;
        Position = parentChunkObject.Position
            + new Vector2(float.IsNaN(place.X) ? -1000 : place.X, float.IsNaN(place.Y) ? 0 : place.Y);
    }

    private void FindFooting(HalvernPath path, int segment)
    {
        if (path.isSegmentHorizontal(segment))
        {
            int way = path.isSegmentLeftToRight(segment) ? 1 : -1;
            if (isTileDown()) StandOn(LAST_ORIENTATION.TILE_DOWN, way);
            else if (isTileUp()) StandOn(LAST_ORIENTATION.TILE_UP, -way);
        }
        else if (path.isSegmentUpToDown(segment))
        {
            if (isTileLeft()) StandOn(LAST_ORIENTATION.TILE_LEFT, 1);
            else if (isTileRight()) StandOn(LAST_ORIENTATION.TILE_RIGHT, -1);
        }
        else if (isTileRight()) StandOn(LAST_ORIENTATION.TILE_RIGHT, 1);
        else if (isTileLeft()) StandOn(LAST_ORIENTATION.TILE_LEFT, -1);
    }

    private void StandOn(LAST_ORIENTATION face, int mirror)
    {
        lastOrientation = face;
        targetRotation = RotationOn(face);
        Object.LocalScale = new Vector2(mirror, 1);
    }

    private static float RotationOn(LAST_ORIENTATION face) => face switch
    {
        LAST_ORIENTATION.TILE_UP => 180,
        LAST_ORIENTATION.TILE_LEFT => -90,
        LAST_ORIENTATION.TILE_RIGHT => 90,
        _ => 0,
    };

    /// <summary>Where the path bends towards its feet, the block will lie on the side that it comes from.</summary>
    private void TurnEarly(HalvernPath path, int segment)
    {
        if (log) Scene.Log.Line("CLOSE TO END");
        int next = segment + (path.isReversed() ? -1 : 1);
        if (path.isLooped() && next < 0) next += path.getNumberOfSegments();
        if (path.isSegmentHorizontal(segment))
        {
            var inside = path.isSegmentUpToDown(next) ? LAST_ORIENTATION.TILE_DOWN : LAST_ORIENTATION.TILE_UP;
            if (path.isSegmentHorizontal(next) || lastOrientation != inside) return;
            targetRotation = RotationOn(
                path.isSegmentLeftToRight(segment) ? LAST_ORIENTATION.TILE_LEFT : LAST_ORIENTATION.TILE_RIGHT);
        }
        else
        {
            var inside = path.isSegmentLeftToRight(next) ? LAST_ORIENTATION.TILE_RIGHT : LAST_ORIENTATION.TILE_LEFT;
            if (path.isSegmentVertical(next) || lastOrientation != inside) return;
            targetRotation = RotationOn(path.isSegmentUpToDown(segment) ? LAST_ORIENTATION.TILE_UP : LAST_ORIENTATION.TILE_DOWN);
        }
    }

    public bool isTileDown() => IsTile(-Vector2.UnitY);
    public bool isTileUp() => IsTile(Vector2.UnitY);
    public bool isTileLeft() => IsTile(-Vector2.UnitX);
    public bool isTileRight() => IsTile(Vector2.UnitX);
    private bool IsTile(Vector2 direction) => Scene.Physics.Ray(Position, direction, ProbeLength, Layers.Ground);

    /// <summary>Puts its feet on a tile at once.</summary>
    public override void orientate()
    {
        if (isTileRight()) lastOrientation = LAST_ORIENTATION.TILE_RIGHT;
        else if (isTileLeft()) lastOrientation = LAST_ORIENTATION.TILE_LEFT;
        else if (isTileDown()) lastOrientation = LAST_ORIENTATION.TILE_DOWN;
        else if (isTileUp()) lastOrientation = LAST_ORIENTATION.TILE_UP;
        else return;
        Object.Angle = targetRotation = RotationOn(lastOrientation);
    }

    public override void reset()
    {
        base.reset();
        orientate();
    }

    // ---- leaving it

    /// <summary>Whatever the cause: a stomped one would else walk on dead.</summary>
    public override void EnemyDeath() => StopPath();

    public override void powerUpContact()
    {
        HaltBody(Freeze.Angle);
        base.powerUpContact();
    }

    public override void KillByInvincibility()
    {
        HaltBody(Freeze.Angle);
        base.KillByInvincibility();
    }

    public override void MuscleYolkStop()
    {
        base.MuscleYolkStop();
        StopPath();
    }
}
