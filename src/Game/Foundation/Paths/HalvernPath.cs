namespace Plinder;

/// <summary>
/// A line through a chunk's grid and somebody who rides it: round and round when it is closed, else there and back again.
/// Where he is follows from a clock of his own and his speed.
/// </summary>
/// <remarks>
/// Asking for the position is part of the motion: it begins new rounds and drops what the old one overshot. Ask once a
/// physics step and keep the answer. While the speed is 0 the answer is the first point; riders don't ask then.
/// </remarks>
public sealed partial class HalvernPath
{
    public readonly record struct Segment(Vector2 a, Vector2 b, float startLength, float endLength)
    {
        public float Length => endLength - startLength;
        public Vector2 At(float distance) => Length == 0 ? a : Vector2.Lerp(a, b, (distance - startLength) / Length);
    }

    public enum MovementDirection { NORMAL, INVERTED }

    private const float Tile = TileMap.tileWidth;

    public readonly List<Vector2> points = [];
    public readonly List<Segment> segments = [];
    public float length;
    /// <summary>Closed: it ends where it began.</summary>
    public bool loop;
    /// <summary>What the timer showed when the rider was at the first point.</summary>
    public float startTime;
    public float speed = 35;
    /// <summary>Of the last answer.</summary>
    public int currentSegmentIndex;
    public float pathTimer;
    public MovementDirection currentMovementDirection;

    private float Period => loop ? length : 2 * length;

    // ---- drawing the line

    /// <summary>
    /// Reads "[2,5]>[2,9]>[7,9]": columns, and rows from the top of a chunk <paramref name="height"/> rows high.
    /// </summary>
    public void processPoints(string text, int height)
    {
        foreach (var (column, row) in ChunkPath.Cells(text)) addPoint(new Vector2(column, height - row) * Tile);
        loop = points.Count > 0 && Vector2.DistanceSquared(points[0], points[^1]) < 1e-10f;
        startTime = pathTimer;
    }

    public void addPoint(Vector2 p)
    {
        if (points.Count > 0)
        {
            var end = length + Vector2.Distance(points[^1], p);
            segments.Add(new(points[^1], p, length, end));
            length = end;
        }
        points.Add(p);
    }

    // ---- the clock

    /// <summary>One physics step on, or back.</summary>
    public void UpdateTimer() => pathTimer += currentMovementDirection == MovementDirection.NORMAL ? Clock.Step : -Clock.Step;

    public void resetStartTime() => startTime = pathTimer;
    public void addToStartTime(float t) => startTime += t;
    /// <summary>The distance travelled in this round.</summary>
    public float getCurrentTime() => (pathTimer - startTime) * speed;
    public void CacheSpeed(float s) => cachedSpeed = s;
    public void ChangeMovementDirection(MovementDirection direction) => currentMovementDirection = direction;

    /// <summary>Another speed from here on, without a jump.</summary>
    public void ChangeSpeed(int newSpeed)
    {
        if (newSpeed != 0)
        {
            var travelled = getCurrentTime();
            startTime = pathTimer;
            pathTimer += travelled / newSpeed;
        }
        speed = newSpeed;
    }

    public void Reset()
    {
        haveTargetLength = false;
        targetLength = startTime = pathTimer = 0;
        currentMovementDirection = MovementDirection.NORMAL;
    }

    // ---- where

    public Vector2 getPosition()
    {
        var travelled = getCurrentTime();
        if (travelled < 0)
        {
            pathTimer = startTime + Period / speed - Clock.Step;
            travelled = Period - 1;
        }
        if (travelled >= Period)
        {
            startTime = pathTimer;
            travelled = 0;
        }
        if (segments.Count == 0) return points.FirstOrDefault();
        var distance = FromStart(travelled);
        return getSegment(distance).At(distance);
    }

    /// <summary>Where he would be after this distance; changes nothing.</summary>
    public Vector2 getPosition(float t)
    {
        if (length == 0) return points.FirstOrDefault();
        t -= Period * MathF.Floor(t / Period);
        var distance = FromStart(t >= Period ? 0 : t);
        int index = SegmentIndexAt(distance);
        return index < 0 ? default : segments[index].At(distance);
    }

    /// <summary>How far along the line he is: less and less on the way back.</summary>
    private float FromStart(float travelled) => !loop && travelled >= length ? 2 * length - travelled : travelled;

    /// <summary>The segment at this distance, which becomes the current one.</summary>
    public Segment getSegment(float l)
    {
        int index = SegmentIndexAt(l);
        if (index < 0) return default;
        currentSegmentIndex = index;
        return segments[index];
    }

    private int SegmentIndexAt(float l)
    {
        var index = segments.Count - 1;
        if (l != length) while (index >= 0 && !(segments[index].startLength <= l && l < segments[index].endLength)) index--;
        return index;
    }

    // ---- asking about segments

    /// <summary>The point so far into a segment, from its start or from its end.</summary>
    public Vector2 getPositionOnSegment(float t, int i, bool goingForward)
    {
        var segment = segments[i];
        t = Math.Clamp(goingForward ? t : segment.Length - t, 0, segment.Length);
        return segment.At(segment.startLength + t);
    }

    public float getSegmentLength(int i) => segments[i].Length;
    public bool isPositionOnSegmentFinished(float t, int i, bool goingForward) => t >= segments[i].Length;
    public int getNumberOfSegments() => segments.Count;
    public bool isLooped() => loop;
    public List<Vector2> getPointList() => points;

    /// <summary>Runs backwards, or is on the way back of an open path.</summary>
    public bool isReversed() => currentMovementDirection == MovementDirection.INVERTED || getCurrentTime() >= length;

    /// <summary>
    /// Indices beyond the last segment go on with the first one of a closed path, and back from the last one of an open path.
    /// </summary>
    public Vector2 getNormalizedDirectionOfSegment(int i, bool forward)
    {
        var n = segments.Count;
        if (i >= n) i = loop ? i % n : 2 * n - 1 - i;
        else if (i < 0) i = loop && currentMovementDirection == MovementDirection.NORMAL ? n + i : 0;
        var way = segments[i].b - segments[i].a;
        if (way.Length() <= 1e-5f) return default;
        return Vector2.Normalize(forward ? way : -way);
    }

    public bool isSegmentHorizontal(int i) => MathF.Abs(DirectionOfTravel(i).X) > 0.95f;
    public bool isSegmentVertical(int i) => MathF.Abs(DirectionOfTravel(i).Y) > 0.95f;
    public bool isSegmentLeftToRight(int i) => DirectionOfTravel(i).X > 0.95f;
    public bool isSegmentUpToDown(int i) => DirectionOfTravel(i).Y < -0.95f;
    private Vector2 DirectionOfTravel(int i) => getNormalizedDirectionOfSegment(i, !isReversed());

    /// <summary>From here to the corner ahead.</summary>
    public float distanceToEndOfSegment()
    {
        var position = getPosition();
        var segment = segments[currentSegmentIndex];
        return Vector2.Distance(position, isReversed() ? segment.a : segment.b);
    }
}
