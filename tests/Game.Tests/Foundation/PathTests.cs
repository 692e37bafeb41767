/*
 * Checks HalvernPath, which turns a text of tile coordinates into points and moves a rider along
 * them at a steady speed. Path builds one and Ride advances it by physics steps of a fiftieth of a
 * second, calling UpdateTimer before getPosition each time. A tile is 16 units and rows count
 * downwards from the height, so with a height of 10 the tile [0,4] lies at (0, 96).
 */
namespace Plinder.Tests;

public class PathTests
{
    /// <summary>
    /// The first is open and 64 units long, so there and back is 128. The second ends where it
    /// began, which makes it a loop of 256.
    /// </summary>
    private const string ThereAndBack = "[0,0]>[0,4]", Round = "[0,0]>[4,0]>[4,4]>[0,4]>[0,0]";

    private static HalvernPath Path(string text, float speed = 35)
    {
        var path = new HalvernPath { speed = speed };
        path.processPoints(text, height: 10);
        path.CacheSpeed(speed);
        return path;
    }

    /// <summary>A rider who asks every physics step, as all do.</summary>
    private static Vector2 Ride(HalvernPath path, float seconds)
    {
        var at = path.getPosition();
        for (var step = 0; step < MathF.Round(seconds * 50); step++)
        {
            path.UpdateTimer();
            at = path.getPosition();
        }
        return at;
    }

    [Fact]
    public void Looking_ahead_leaves_the_rider_on_his_segment()
    {
        var path = Path("[0,0]>[4,0]>[4,4]");
        // 64 units lead to the corner and the other 36 go down from 160 to 124. The query must not
        // move the rider's own segment index.
        Assert.Equal(new Vector2(64, 124), path.getPosition(100));
        Assert.Equal(0, path.currentSegmentIndex);
    }

    [Fact]
    public void An_open_path_goes_there_and_back()
    {
        var path = Path(ThereAndBack);
        Assert.Equal([new(0, 160), new(0, 96)], path.points);
        Assert.Equal((64f, false), (path.length, path.loop));
        Near(125, Ride(path, 1).Y);
        Assert.False(path.isReversed());
        // 70 units in two seconds are 64 to the far end and 6 back, which is y = 102.
        Near(160 - 58, Ride(path, 1).Y);
        Assert.True(path.isReversed());
        // A step is 0.7 units, so step 183 passes the round of 128 at 128.1 and starts again at 0.
        // The 17 steps left make 11.9, not 12.
        Near(160 - 11.9f, Ride(path, 2).Y);     // a new round has begun; what the old one overshot is dropped
    }

    [Fact]
    public void A_closed_path_goes_round_either_way()
    {
        var path = Path(Round, speed: 50);
        Assert.True(path.loop);
        Near(new Vector2(64, 160 - 36), Ride(path, 2));
        Assert.True(path.isSegmentUpToDown(path.currentSegmentIndex));
        Near(28, path.distanceToEndOfSegment());
        path.ChangeMovementDirection(HalvernPath.MovementDirection.INVERTED);
        // 151 units backwards from 100 cross the start and go 51 down the last segment, which runs
        // upwards in the normal direction. Hence the segment counts as up to down once inverted.
        Near(new Vector2(0, 160 - 51), Ride(path, 3.02f), 1.5f);
        Assert.True(path.isSegmentUpToDown(path.currentSegmentIndex));
    }

    [Fact]
    public void Another_speed_makes_no_jump()
    {
        var path = Path(Round);
        // pathTimer counts seconds, but getCurrentTime returns the distance covered. The new speed
        // must rescale the timer to keep 100, and one more second at 70 then gives 170.
        path.pathTimer = 100 / 35f;
        path.ChangeSpeed(70);
        Near(100, path.getCurrentTime());
        path.pathTimer += 1;
        Near(170, path.getCurrentTime());
    }

    /// <summary>
    /// Distances wrap in both directions. On the round of 256, 300 is the same as 44, and -10 lies
    /// 10 before the start. On the open path, 100 is 64 out and 36 back.
    /// </summary>
    [Theory]
    [InlineData(Round, 300, 64 - 20, 160)]
    [InlineData(Round, -10, 0, 160 - 10)]
    [InlineData(ThereAndBack, 100, 0, 160 - 28)]
    [InlineData(ThereAndBack, 128, 0, 160)]
    public void Any_distance_has_its_place(string text, float distance, float x, float y) =>
        Near(new Vector2(x, y), Path(text).getPosition(distance));

    /// <summary>
    /// Paths without length must not divide by zero or index an empty list. With no points at all
    /// the position is the zero vector, which FirstOrDefault yields as well.
    /// </summary>
    [Theory]
    [InlineData("", 0)]
    [InlineData("[3,3]", 1)]
    [InlineData("[3,3]>[3,3]", 2)]
    public void A_path_that_leads_nowhere_keeps_its_rider_in_place(string text, int points)
    {
        var path = Path(text);
        Assert.Equal(points, path.points.Count);
        Assert.Equal(path.points.FirstOrDefault(), Ride(path, 1));
        Assert.Equal(path.points.FirstOrDefault(), path.getPosition(17));
    }

    [Theory]
    [InlineData("[0,0]>[3,0]>[3,9]", 5, 4)]                 // 48 and 144 long: 3 + 1 and 9 + 1
    [InlineData("[0,0]>[3,0]>[3,3]>[0,3]>[0,0]", 5, 3)]
    public void Sample_points_lie_a_tile_apart(string text, int inSecondSegment, int first)
    {
        var path = Path(text);
        path.CalculateBetweenPoints();
        // Samples lie half a tile right of and below the path, so the corner (48, 160) becomes
        // (56, 152). The second segment begins at index 4 on the open path and at 3 on the closed
        // one.
        Near(new Vector2(48 + 8, 160 - 8), path.betweenPoints[first]);
        Near(new Vector2(48 + 8, 160 - 8 - 16), path.betweenPoints[first + 1]);
        Assert.True(path.betweenPoints.Count >= first + inSecondSegment - 2);
    }

    [Theory]
    [InlineData("[0,0]>[1,0]>[1,9]")]                       // a corner right after the start
    [InlineData("[0,0]>[9,0]>[9,1]")]                       // and right before the end
    [InlineData("[0,0]>[8,0]>[8,1]>[0,1]>[0,0]")]
    public void Every_place_along_a_path_can_be_reached(string text)
    {
        var path = Path(text);
        path.CalculateBetweenPoints();
        var arrivals = 0;
        path.reachTargetEvent += () => arrivals++;
        for (var i = 0; i < path.betweenPoints.Count; i++)
        {
            path.AimTo(path.betweenPoints[i]);
            // 2000 steps of 0.7 units are 1400, over four times the longest round here (320), so a
            // target still missed then is out of reach. Arrival is reported once: the event fires
            // and the next check is false.
            for (var step = 0; step < 2000 && !path.CheckReachTarget(); step++) Ride(path, 0.02f);
            Assert.Equal(i + 1, arrivals);
            Assert.False(path.CheckReachTarget());
        }
    }

    private static void Near(float expected, float actual) => Assert.Equal(expected, actual, 0.1f);
    private static void Near(Vector2 expected, Vector2 actual, float by = 0.1f)
        => Assert.InRange(Vector2.Distance(expected, actual), 0, by);
}
