/*
 * Tests small helpers, most of them with no link to each other: sorting, angles, directions,
 * shuffling and a text check, then components that move, hide or re-layer their object. The
 * helpers are called directly with numbers. The components are put on objects in a scene, which
 * has to run frames before they act. Static state such as Globals.isIphoneX is reset before each
 * test.
 */
namespace Plinder.Tests;

public class UtilityTests
{
    private readonly Scene scene = new() { Log = { Strict = true } };

    public UtilityTests() => Statics.Reset();

    private void Frames(int count)
    {
        for (var i = 0; i < count; i++) scene.RunFrame();
    }

    /// <summary>
    /// Runs of digits compare as numbers, so 2 comes before 10. Equal numbers with fewer leading
    /// zeros come first, and a name comes before its own longer form. The numbers of eleven and
    /// twelve digits are too large for an int. Only the sign of the result counts.
    /// </summary>
    [Theory]
    [InlineData("a2", "a10", -1)]
    [InlineData("a10", "a10b", -1)]
    [InlineData("a1", "a01", -1)]
    [InlineData("a99999999999", "a100000000000", -1)]
    [InlineData("b1", "a2", 1)]
    [InlineData("a7", "a7", 0)]
    public void Names_sort_as_people_sort_them(string a, string b, int order) =>
        Assert.Equal(order, Math.Sign(AlphanumComparatorFast.Compare(a, b)));

    /// <summary>
    /// The result is not brought back into 0 to 360. From 350 to 10 the start is taken as -10, and
    /// 5 more gives -5; from 10 to 350 it is taken as 370, and 5 less gives 365. From 8 the step of
    /// 5 stops at the goal, 10.
    /// </summary>
    [Theory]
    [InlineData(350, 10, 5, -5)]
    [InlineData(8, 10, 5, 10)]
    [InlineData(10, 350, 5, 5 + 360)]
    public void Angles_turn_the_short_way(float from, float to, float by, float expected) =>
        Assert.Equal(expected, HalvernUtils.slideAngleDegrees(from, to, by), 0.001f);

    [Fact]
    public void Angles_and_vectors_agree()
    {
        // AngleFromVector2 has 0 pointing up and 90 to the right. The helpers below count
        // otherwise: vectorFromAngle has 90 pointing up, with 3 as the reach in y, and RotateVec2
        // turns up to the left. Their angles cannot be exchanged.
        Assert.Equal([0, 90, 180, 270],
            new Vector2[] { new(0, 1), new(1, 0), new(0, -1), new(-1, 0) }.Select(HalvernUtils.AngleFromVector2));
        Assert.True(Vector2.Distance(new(0, 3), HalvernUtils.vectorFromAngle(90, 2, 3)) < 0.001f);
        Assert.True(Vector2.Distance(new(-1, 0), HalvernUtils.RotateVec2(new(0, 1), 90)) < 0.001f);
    }

    /// <summary>
    /// With 0.6 on both axes the vertical one wins, and a vector of zero length gives DOWN.
    /// </summary>
    [Theory]
    [InlineData(0.6f, -0.6f, Directions.Direction.DOWN)]
    [InlineData(-0.8f, 0.6f, Directions.Direction.LEFT)]
    [InlineData(0, 0, Directions.Direction.DOWN)]
    public void The_closest_direction_prefers_the_vertical(float x, float y, Directions.Direction expected) =>
        Assert.Equal(expected, Directions.GetClosestDirectionFromVector(new(x, y)));

    [Fact]
    public void A_shuffle_leaves_nobody_in_his_place()
    {
        // Each item equals its index, so an item left in its place is one equal to its index.
        // Sorting afterwards shows that none was lost or doubled.
        List<int> list = [0, 1, 2, 3, 4, 5, 6, 7];
        HalvernUtils.shuffle(list);
        Assert.All(list, (item, index) => Assert.NotEqual(index, item));
        Assert.Equal(Enumerable.Range(0, 8), list.Order());
    }

    [Theory]
    [InlineData("<Data count=\"3\">\n\t<a b=\"x\"/>\n</Data>", true)]
    [InlineData("", true)]
    [InlineData("<Data version=\"1.0\"/>", false)]
    [InlineData("<a/>\r\n", false)]
    public void Only_plain_markup_passes(string text, bool passes) => Assert.Equal(passes, TextValidator.isValid(text));

    [Fact]
    public void Things_hold_on_to_what_the_camera_sees()
    {
        var camera = new SceneObject().At(100, 300).Add(new Camera());
        scene.Take(camera);
        var view = camera.Get<Camera>()!.View;
        // Puts a thing on the left-right middle with the component to be tested. Its own position
        // is what the component starts from.
        SceneObject Put(Component how, float y = 0)
            => scene.Take(new SceneObject().At(0, y).Add(new SpriteRenderer("digits")).Add(how));
        var (top, right, far) = (Put(new PositionTop(4)), Put(new PositionRight(4)), Put(new Parallax(0.5f), y: 100));
        Frames(1);
        // The parallax thing starts at 100 and the camera stands at 300; with 0.5 it ends
        // half-way, at 200.
        Assert.Equal((view.Top - 4, view.Right - 8 - 4, 200f), (top.Position.Y, right.Position.X, far.Position.Y));
    }

    /// <summary>
    /// With extraScaling 2 the view is twice as wide, so drawing must halve: the plate 20 wide at
    /// 200 appears 10 wide around 100, from 95 to 105. A press at the right edge is seen at
    /// Camera.Width, as half the doubled view lies right of the middle.
    /// </summary>
    [Fact]
    public void A_camera_that_sees_more_draws_and_points_in_the_same_measure()
    {
        var camera = new Camera();
        scene.Take(new SceneObject().Add(camera).Add(new GenericCamera { extraScaling = 2, pinToBottom = true }));
        scene.Take(new SceneObject().At(200, 40).Add(new Plate(20, 20, Rgba.White)));
        scene.Pointer.Press(new Vector2(1, 0));
        Frames(2);
        Assert.Equal(0, camera.Bottom, 0.01f);
        Assert.True(Vector2.Distance(new(Camera.Width, 0), scene.Pointer.Seen(camera)) < 0.01f);
        var quad = Assert.Single(scene.Drawing.Quads.ToArray());
        Assert.Equal((95, 105), (quad.A.X, quad.C.X));
    }

    /// <summary>
    /// Functions and not components, because the test needs a fresh component for each of its two
    /// rounds. In a thing turned by 90 degrees the first moves along the thing's own axes, so (4,
    /// 0) becomes (0, 4); the others keep the axes of the world.
    /// </summary>
    public static TheoryData<Func<Component>, float, float> MovesForANotch => new()
    {
        { () => new iPhoneXAdjustPosition(new(4, 0)), 0, 4 },
        { () => new MovePositioniPhoneX(new(4, 0)), 4, 0 },
        { () => new MovePositioniPhoneX(), 0, -16 },
    };

    /// <summary>
    /// Functions cannot be serialized for test discovery, so the cases are listed only when the
    /// test runs.
    /// </summary>
    [Theory]
    [MemberData(nameof(MovesForANotch), DisableDiscoveryEnumeration = true)]
    public void A_turned_thing_makes_room_only_where_there_is_a_notch(Func<Component> how, float x, float y)
    {
        // The flag is set before the thing enters the scene. Without a notch it must stay at the
        // origin.
        foreach (bool notch in new[] { false, true })
        {
            Globals.isIphoneX = notch;
            var thing = scene.Take(new SceneObject { LocalAngle = 90 }.Add(how()));
            Frames(1);
            Assert.True(Vector2.Distance(notch ? new(x, y) : default, thing.Position) < 0.001f);
        }
    }

    [Fact]
    public void A_layer_is_lent_and_given_back()
    {
        var swap = new LayerSwap(Layers.deadly, 0.5f);
        var change = new TemporaryChangeLayer(Layers.passableEnemy, 0.5f);
        var barrel = scene.Take(new SceneObject().In(Layers.scenery).Add(swap));
        var block = scene.Take(new SceneObject().In(Layers.enemy).Add(change));
        // The swap waits for its timer and changes only after 0.5, so 20 frames later the barrel
        // is still scenery. The block has changed without being asked.
        swap.StartTimer();
        Frames(20);
        Assert.Equal((Layers.scenery, Layers.passableEnemy), (barrel.Layer, block.Layer));
        // Starts the block's time anew: 40 frames after the beginning it is still lent, and 40
        // after this call it is given back. The barrel gets its layer back by being switched off.
        change.SwapLayer();
        Frames(20);
        Assert.Equal((Layers.deadly, Layers.passableEnemy), (barrel.Layer, block.Layer));
        barrel.Active = false;
        Frames(20);
        Assert.Equal((Layers.scenery, Layers.enemy), (barrel.Layer, block.Layer));
    }

    [Fact]
    public void Things_blink_and_sway_in_their_rhythm()
    {
        var light = new SpriteRenderer("digits");
        scene.Take(new SceneObject().Add(light).Add(new Blink(onTime: 0.5f, offTime: 0.2f)));
        var sway = new MoveBreathe { amplitude = 4, period = 0.1f, sinWaveMode = BreatheData.SinWaveMode.QUICK };
        var leaf = scene.Take(new SceneObject().At(5, 5).Add(sway));
        float highest = 0;
        var shown = 0;
        // The 42 frames hold one round of 0.5 shown and 0.2 hidden. Five sevenths of them are 30,
        // with one frame of play either way.
        for (var i = 0; i < 42; i++)
        {
            Frames(1);
            highest = Math.Max(highest, leaf.Position.Y);
            if (light.Visible) shown++;
        }
        Assert.Equal(11, highest, 0.1f);
        Assert.InRange(shown, 29, 31);
        // Stopping puts the leaf back where it began, at once and from any point of its sway.
        sway.StopMove();
        Assert.Equal(new Vector2(5, 5), leaf.Position);
    }
}
