namespace Plinder;

/// <summary>
/// The rays with which a walker feels its way. "Right side" is its front and "left side" its back, as it is drawn.
/// </summary>
public partial class EnemyWalking
{
    /// <summary>What it walks on and turns at. The water layer holds the rollers that stop enemies alone.</summary>
    public const uint Walkable = Layers.Ground | 1u << Layers.Water;
    /// <summary>Its feet must lie less than this below its origin, or it never feels the ground.</summary>
    public const float FootReach = 8;
    private const float LedgeReach = 16, FrontReach = 2, BackReach = 4;
    /// <summary>The name of a saw's mount in the side wall: not even a crawler climbs that.</summary>
    private const string TurningWall = "generic_06";

    /// <summary>There is a surface under its middle.</summary>
    public bool grounded;
    /// <summary>There is ground below x - <see cref="halfWidth"/>.</summary>
    public bool rightGrounded;
    /// <summary>There is ground below x + <see cref="halfWidth"/>.</summary>
    public bool leftGrounded;
    /// <summary>Steps in a row in which one of these three was missing.</summary>
    public int notGroundedCnt;
    /// <summary>Steps with something in the way, since it last answered that.</summary>
    public int rightSideCollidingCnt, leftSideCollidingCnt;
    /// <summary>What is in the way is a wall that it must turn at.</summary>
    public bool rightSideCollidingWithWall, leftSideCollidingWithWall;

    /// <summary>Casts all rays of a step, and tells whether something is before it and behind it.</summary>
    private (bool Front, bool Back) Probe()
    {
        bool front = IsRightSideColliding(), back = IsLeftSideColliding();
        if (!updateScaleWithDirection) (front, back) = (GetNoUpdateScaleRightCollide(front), GetNoUpdateScaleLeftCollide(back));
        CheckNewCollisionSystem();
        grounded = IsCrawlingGrounded();
        rightGrounded = Meets(Position - new Vector2(halfWidth, 0), -Vector2.UnitY, LedgeReach);
        leftGrounded = Meets(Position + new Vector2(halfWidth, 0), -Vector2.UnitY, LedgeReach);
        if (IgnoreGrounded())
        {
            rightGrounded = leftGrounded = true;
            front = back = false;
        }
        if (front) rightSideCollidingCnt++;
        if (back) leftSideCollidingCnt++;
        notGroundedCnt = grounded && leftGrounded && rightGrounded ? 0 : notGroundedCnt + 1;
        return (front, back);
    }

    private bool Meets(Vector2 from, Vector2 direction, float length) => Scene.Physics.Ray(from, direction, length, Walkable).Any;

    // ---- ground

    public bool IsCrawlingGrounded()
    {
        if (dead) return false;
        var ground = Scene.Physics.Ray(Position, Turned(-Vector2.UnitY), FootReach, Walkable);
        if (ground.Any) standingHeight = ground.Distance;
        return ground.Any;
    }

    /// <summary>There is a surface under one of its ends.</summary>
    public virtual bool IsGrounded()
    {
        var down = Turned(-Vector2.UnitY);
        return !dead && (Meets(Object.ToWorld(new(-halfWidth, -halfHeight)), down, LedgeReach)
            || Meets(Object.ToWorld(new(halfWidth, -halfHeight)), down, LedgeReach));
    }

    /// <summary>
    /// For those whose body gravity has no hold on: pulls it down until this point of it is just above the floor.
    /// </summary>
    protected void KeepToFloor(Vector2 point, uint layers)
    {
        var floor = Scene.Physics.Ray(point, -Vector2.UnitY, layers: layers);
        if (floor.Distance > MIN_FLOOR_RAY_DISTANCE) Position -= new Vector2(0, floor.Distance - MIN_FLOOR_RAY_DISTANCE);
    }

    /// <summary>Always no: its probes do not tell clouds from other ground.</summary>
    public bool isHittingCloudPlatform() => false;

    // ---- sides

    public Vector2 GetRightSideRaycastDirection() => !updateScaleWithDirection || goingRight ? Vector2.UnitX : -Vector2.UnitX;
    public Vector2 GetLeftSideRaycastDirection() => -GetRightSideRaycastDirection();
    public virtual float GetRightSideHalfWidth() => halfWidth;
    public virtual float GetLeftSideHalfWidth() => halfWidth;

    public bool IsRightSideColliding()
    {
        // On its way up a wall it passes through clouds, as the player does.
        uint layers = crawlingWall && crawlingRightWall == goingRight ? Layers.Mask(Layers.scenery) : Walkable;
        return IsSideColliding(
            GetRightSideHalfWidth(), GetRightSideRaycastDirection(), FrontReach, layers, out rightSideCollidingWithWall);
    }

    public bool IsLeftSideColliding()
        => IsSideColliding(
            -GetLeftSideHalfWidth(), GetLeftSideRaycastDirection(), BackReach, Walkable, out leftSideCollidingWithWall);

    private bool IsSideColliding(float localX, Vector2 direction, float length, uint layers, out bool mustTurn)
    {
        mustTurn = false;
        if (dead) return false;
        var (upper, lower) = CastPair(localX, direction, length, layers);
        mustTurn = IsTurningWall(upper) || IsTurningWall(lower);
        return upper.Any || lower.Any;
    }

    private static bool IsTurningWall(Hit hit) => hit.Object?.Name.Contains(TurningWall) ?? false;

    // ---- for species with probes of their own

    public virtual bool GetNoUpdateScaleRightCollide(bool rightCollide) => rightCollide;
    public virtual bool GetNoUpdateScaleLeftCollide(bool leftCollide) => leftCollide;
    /// <summary>True makes the walker's own rays report open floor.</summary>
    public virtual bool IgnoreGrounded() => false;
    public virtual bool IsNewLeftSideColliding() => false;
    public virtual bool IsNewRightSideColliding() => false;
    public virtual bool IsNewLeftGrounded() => false;
    public virtual bool IsNewRightGrounded() => false;

    public bool ShouldCheckNewCollisionSystem() => useNewCollisionSystem;

    /// <summary>
    /// Turns it where the four "IsNew" probes find a wall or no ground ahead. Their sides are those of the world.
    /// </summary>
    public void CheckNewCollisionSystem()
    {
        if (!ShouldCheckNewCollisionSystem()) return;
        bool wayEnds = goingRight
            ? IsNewRightSideColliding() || !IsNewRightGrounded()
            : IsNewLeftSideColliding() || !IsNewLeftGrounded();
        if (wayEnds) changeDirection();
    }
}
