/*
 * Checks what moving, one-way, vanishing and newly built ground does to the bodies on or beside
 * it. Ground is moved in two ways, by MoveTo on a kinematic body or by writing the position of an
 * object without a body, and riders must fare alike. Expected places follow from half sizes plus
 * the gap of 0.1 that is kept between solids, and from steps of 0.02 s.
 */
namespace Plinder.Engine.Tests;

public partial class PhysicsTests
{
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(true, true)]
    public void A_lift_carries_its_rider_and_neither_throws_nor_drops_him(bool oneWay, bool byHand)
    {
        var lift = new Body { Type = BodyType.Kinematic };
        var platform = Add("platform", 0, 0, new BoxCollider(48, 16) { OneWay = oneWay });
        if (!byHand) platform.Add(lift);
        var (item, body, ear) = Runner(0, 16.1f);
        Steps(5);
        for (int i = 0; i < 400; i++)
        {
            // A zigzag between 0 and 120: i = 0 gives 0, i = 80 gives 120 and i = 160 gives 0
            // again, so 400 steps hold several turns at both ends.
            var next = new Vector2(0, MathF.Abs((i * 1.5f + 120) % 240 - 120));     // turns at 75 units a second
            if (byHand) platform.Position = next;
            else lift.MoveTo(next);
            Steps(1);
            Assert.InRange(item.Position.Y - platform.Position.Y, 16, 16.2f);
            // The ride is no speed of the rider's own: relative to the platform he stands still,
            // also in the step where it turns.
            Assert.Equal((0f, 0f), (body.Velocity.Y, ear.Relative.Y));
        }
        Assert.Equal(["met platform"], ear.Heard);
    }

    [Fact]
    public void A_block_moved_by_hand_shifts_who_is_in_its_way()
    {
        Floor(20);
        var block = Tile(20, 9);
        var (item, body, _) = Runner(60, Rest);
        // The block covers 90 units and meets the runner after 24; from there he is shifted
        // without gaining any speed.
        Steps(60, () => block.Position += new Vector2(1.5f, 0));
        Assert.Equal(block.Position.X + 16.1f, item.Position.X, 0.05f);
        Assert.Equal(Vector2.Zero, body.Velocity);
    }

    [Fact]
    public void A_one_way_platform_lets_through_from_below_says_so_and_carries_from_above()
    {
        Floor(4);
        for (int i = 0; i < 3; i++) Add("cloud", 16 + i * 16, 40, new BoxCollider(16, 8) { OneWay = true });
        var (item, body, ear) = Runner(32, Rest);
        Steps(5);
        ear.Heard.Clear();
        body.Velocity = new Vector2(0, 370);
        Steps(60);
        // The clouds end at 44, and 8.1 above that is 52.1. The jump peaks near 74, so he comes
        // down on them from above.
        Assert.Equal(52.1f, item.Position.Y, 0.05f);
        Assert.Contains("passes cloud", ear.Heard);
        Assert.Equal("met cloud", ear.Heard[^1]);
        body.GravityScale = 0;
        // Now he flies level through the row from its side, which must not slow him either.
        item.Position = new Vector2(-20, 40);
        body.Velocity = new Vector2(115, 0);
        Steps(40);
        Assert.Equal(-20 + 115 * 0.8f, item.Position.X, 0.1f);
    }

    [Fact]
    public void Tiles_that_break_or_appear_count_at_once()
    {
        Floor(4);
        var (item, body, ear) = Runner(24, Rest);
        Steps(5);
        var under = scene.Physics.Box(new Vector2(24, -8), new Vector2(16, 8), []);
        foreach (var tile in scene.RootObjects.Where(o => o.Name == "tile").ToArray()) tile.Active = false;
        Steps(2);
        // One step of gravity gives -19.62, two give -39.24: below -30 he has been falling since
        // the first step without tiles.
        Assert.True(body.Velocity.Y < -30 && under > 0);
        Assert.Equal("parted from tile", ear.Heard[^1]);
        // A wall that loses its neighbour has a side again.
        item.Position = new Vector2(0, 200);
        body.GravityScale = 0;
        var near = Tile(40, 200);
        Tile(56, 200);
        Steps(40, () => body.Velocity = new Vector2(115, 0));
        Assert.Equal(23.9f, item.Position.X, 0.05f);
        near.Destroy();
        scene.RunFrame();
        Steps(40, () => body.Velocity = new Vector2(115, 0));
        Assert.Equal(39.9f, item.Position.X, 0.05f);
    }

    [Fact]
    public void A_kinematic_body_follows_its_carrier_and_goes_on_from_there()
    {
        var carrier = Add("carrier", 0, 0);
        var (item, body, _) = Runner(50, 50);
        Steps(2);
        body.Type = BodyType.Kinematic;
        body.Velocity = default;
        item.SetParent(carrier);
        item.LocalPosition = default;
        // The carrier ends at (60, 40). Its motion must not remain in the body as speed, or the
        // step after the release would go further than 2 units.
        Steps(20, () => carrier.Position += new Vector2(3, 2));
        Assert.Equal((new Vector2(60, 40), Vector2.Zero), (item.Position, item.LocalPosition));
        item.SetParent(null);
        body.Type = BodyType.Dynamic;
        body.Velocity = new Vector2(100, 0);
        Steps(1);
        Assert.Equal(new Vector2(62, 39.61f), item.Position, Near);
        Assert.Equal(-19.62f, body.Velocity.Y, 0.01f);
    }

    [Fact]
    public void A_body_added_in_play_takes_over_the_colliders_below_it()
    {
        Floor(4);
        var item = new SceneObject("crate").At(24, 40).Add(new SceneObject("box").Add(new BoxCollider(16, 16)));
        scene.Take(item);
        Steps(5);
        Assert.Equal(40, item.Position.Y);
        item.Add(new Body());
        Steps(60);
        Assert.Equal(Rest, item.Position.Y, 0.05f);
    }
}
