namespace Plinder;

/// <summary>Riding to a place near somebody: sample points along the path, the shorter way round, one event on arrival.</summary>
public sealed partial class HalvernPath
{
    private const float CHECK_CORNER_EXTRA = 16, MODIFY_CURRENT_TARGET_AMOUNT = 32;
    private const float ArrivalWindow = 5;

    /// <summary>Raised once for each target.</summary>
    public event Action? reachTargetEvent;

    public readonly List<Vector2> betweenPoints = [];
    private readonly List<float> cornerLengths = [];
    private float targetLength;
    private bool haveTargetLength;
    private int currentIndexPos;
    /// <summary>The speed when he rides, kept while he rests.</summary>
    private float cachedSpeed;

    public void CalculateBetweenPoints()
    {
        var indexCorners = new List<int>();
        foreach (var segment in segments)
        {
            if (segment.Length == 0) continue;
            var count = (int)MathF.Round(segment.Length / Tile) + (loop ? 0 : 1);
            if (segment.startLength > 0 && count > 0) indexCorners.Add(betweenPoints.Count);
            var step = Vector2.Normalize(segment.b - segment.a) * Tile;
            for (var i = 0; i < count; i++) betweenPoints.Add(segment.a + step * i + TileMap.CellMiddle);
        }
        foreach (var corner in indexCorners) cornerLengths.Add(length / betweenPoints.Count * corner);
    }

    /// <summary>Heads for the point of the path nearest to a place, in the path's own space.</summary>
    public void AimTo(Vector2 targetPos)
    {
        var count = betweenPoints.Count;
        if (count == 0) return;
        var target = GetIndexOfClosestBetweenPoint(targetPos);
        var part = Math.Clamp((pathTimer - startTime) * cachedSpeed / length, 0, 1);
        currentIndexPos = (int)MathF.Round(part * (count - 1));
        currentMovementDirection = CalculateMovementDirection(target);
        targetLength = RemoveCornersFromTarget(length * target / count);
        haveTargetLength = true;
    }

    public int GetIndexOfClosestBetweenPoint(Vector2 pos)
    {
        var closest = 0;
        for (var i = 1; i < betweenPoints.Count; i++)
            if (Vector2.DistanceSquared(betweenPoints[i], pos) < Vector2.DistanceSquared(betweenPoints[closest], pos))
                closest = i;
        return closest;
    }

    public MovementDirection CalculateMovementDirection(int targetIndex)
    {
        var backwards = loop
            ? Math.Abs(CalculateClockwiseDistanceToTarget(targetIndex))
                >= Math.Abs(CalculateInvertedDistanceToTarget(targetIndex))
            : currentIndexPos >= targetIndex;
        return backwards ? MovementDirection.INVERTED : MovementDirection.NORMAL;
    }

    private int CalculateClockwiseDistanceToTarget(int target) =>
        currentIndexPos < target ? target - currentIndexPos : currentIndexPos - target - betweenPoints.Count;

    private int CalculateInvertedDistanceToTarget(int target) =>
        target < currentIndexPos ? currentIndexPos - target : target - currentIndexPos - betweenPoints.Count;

    /// <summary>
    /// Nobody stops in a corner: the target moves past it, but never off the path, where it would not be reached.
    /// </summary>
    private float RemoveCornersFromTarget(float target)
    {
        if (!loop && target > length - CHECK_CORNER_EXTRA) return length;
        foreach (var corner in cornerLengths)
        {
            if (MathF.Abs(target - corner) > CHECK_CORNER_EXTRA) continue;
            target = corner + (currentMovementDirection == MovementDirection.NORMAL ? 1 : -1) * MODIFY_CURRENT_TARGET_AMOUNT;
            return loop ? (target + length) % length : Math.Clamp(target, 0, length);
        }
        return target;
    }

    /// <summary>For each physics step of the rider: true, and the event, once when he arrives.</summary>
    public bool CheckReachTarget()
    {
        if (!haveTargetLength || speed == 0 || !HaveReachTarget()) return false;
        ReachTarget();
        return true;
    }

    public bool HaveReachTarget() => MathF.Abs(getCurrentTime() - targetLength) < ArrivalWindow;

    public void ReachTarget()
    {
        haveTargetLength = false;
        targetLength = 0;
        reachTargetEvent?.Invoke();
    }
}
