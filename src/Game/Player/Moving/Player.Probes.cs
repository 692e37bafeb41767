namespace Plinder;

/// <summary>Short rays from the corners of his 16 x 16 box: what he stands on, touches and bumps into.</summary>
public sealed partial class Player
{
    private const float groundReach = 6, sideReach = 2;
    private const float gravity = Physics.Gravity * DEFAULT_GRAVITY_SCALE;
    /// <summary>How far a ceiling may press into his box while he still runs below it.</summary>
    private const float headPinch = 0.5f;
    /// <summary>Whose soles are deeper in a cloud than this falls through it.</summary>
    private const float cloudDepth = 1.5f;
    private readonly List<Hit> onTheWay = [];

    private Hit Probe(float x, float y, Vector2 way, float length, uint layers)
        => Scene.Physics.Ray(Position + new Vector2(x, y), way, length, layers, Object);

    /// <summary>Ground within 6 below either foot, whatever he runs through on it. LENIENT takes triggers too.</summary>
    public bool IsGrounded(GroundedCollisionCheck check)
    {
        var (left, right) = (Below(-halfWidth), Below(halfWidth));
        return !IsBubble(left) && !IsBubble(right) && (left ?? right) != null;

        Collider? Below(float x)
        {
            var foot = Position + new Vector2(x, -halfHeight);
            Scene.Physics.RayAll(foot, -Vector2.UnitY, groundReach, onTheWay, Layers.Seen, Object);
            foreach (var hit in onTheWay)
                if (Carries(hit.Collider!) && (check == GroundedCollisionCheck.LENIENT || hit.Collider is { IsTrigger: false }))
                    return hit.Collider;
            return null;
        }

        static bool IsBubble(Collider? ground)
            => ground?.Object.Name.StartsWith("InvincibleBubble", StringComparison.Ordinal) == true;
    }

    /// <summary>What lies below (-1) or above (1): the left ray's hit, then the right one's.</summary>
    public (Hit Left, Hit Right) VerticalCollision(int way, float length)
        => (Probe(-halfWidth, way * halfHeight, new Vector2(0, way), length, collidingLeftRightMask),
            Probe(halfWidth, way * halfHeight, new Vector2(0, way), length, collidingLeftRightMask));

    /// <summary>A cloud lets him fall unless he stands on it, or rises fast enough to reach its top.</summary>
    private bool Carries(Collider floor)
    {
        if (!floor.OneWay || footing != null) return true;
        float rise = rb.Velocity.Y > 0 ? rb.Velocity.Y * rb.Velocity.Y / (2 * gravity) : 0;
        return floor.Max.Y - cloudDepth < Position.Y - halfHeight + rise;
    }

    /// <summary>What stands at the left (-1) or right (1): the lower ray's hit, then the upper one's.</summary>
    public (Hit Lower, Hit Upper) SideCollision(int way)
    {
        var upper = Side(halfHeight + 0.2f);
        // A block that has come down on his head is a ceiling, though the ray starts inside it: he looks along below it.
        float belowHead = halfHeight - headPinch;
        if (bottomColliding && upper is { Distance: 0, Collider: { IsTrigger: false } above }
            && above.Min.Y > Position.Y + belowHead)
            upper = Side(belowHead);
        return (Side(-halfHeight + 0.2f), upper);

        Hit Side(float height) => Probe(way * halfWidth, height, new Vector2(way, 0), sideReach, collidingLeftRightMask);
    }

    public bool IsTopColliding()
    {
        var (left, right) = VerticalCollision(1, groundReach);
        return left.Collider is { IsTrigger: false } || right.Collider is { IsTrigger: false };
    }

    public bool IsLeftSideColliding(string tags)
    {
        var (lower, upper) = SideCollision(-1);
        if (AreFlipperOnThisLevel()) CheckLeftSideVerticalFlippers(lower, upper);
        return IsWall(lower, tags) || IsWall(upper, tags);
    }

    public bool IsRightSideColliding(string tags)
    {
        var (lower, upper) = SideCollision(1);
        if (AreFlipperOnThisLevel()) CheckRightSideVerticalFlippers(lower, upper);
        return IsWall(lower, tags) || IsWall(upper, tags);
    }

    private static bool IsWall(Hit hit, string tags) => hit.Collider is { } wall && tags.Contains(wall.Tag);

    public bool IsSliding() => AnySide && !stuck;
    public bool IsAnyStopFlagOn() => stuck || isFiringFruit || pipeStuck || inBubble || usingGrapplingHook || IsHeld || IsHalted;
    public bool IsVelocityAscending() => rb.Velocity.Y > 0;
    public bool IsVelocityDescending() => rb.Velocity.Y < 0;
    public Vector2 GetBottomPos() => bottomPoint.Position;

    public void LimitDescentVelocity(float maxDescentVelocity)
    {
        if (rb.Velocity.Y >= maxDescentVelocity) return;
        SetSpeedY(maxDescentVelocity);
        Scene.Log.Line(rb.Velocity.ToString());
    }
}
