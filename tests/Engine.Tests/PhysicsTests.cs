/*
 * Tests the physics of a scene from outside: it builds small worlds, runs fixed steps and compares
 * positions, speeds, callbacks and query results with numbers worked out by hand. Add, Tile, Floor
 * and Runner set up the objects, Steps drives the simulation, and an Ear records what the handlers
 * heard. Three numbers return throughout: a step lasts 0.02 s, gravity takes 19.62 units a second
 * from the speed in a step, and solids rest 0.1 apart. Random tests use fixed seeds so that a
 * failure can be repeated.
 */
namespace Plinder.Engine.Tests;

public class PhysicsTests
{
    /// <summary>
    /// Half the height of 8 plus the gap of 0.1 that is kept between solids; two such bodies
    /// therefore rest 16.1 apart.
    /// </summary>
    private const float Rest = 8.1f;        // a body of 16 x 16 rests with its middle so high
    private readonly Scene scene = new();

    public PhysicsTests() => scene.Log.Strict = true;

    /// <summary>
    /// Writes down the callbacks of its object in order of arrival, so that a test can compare a
    /// whole history and not just the last state.
    /// </summary>
    private sealed class Ear : Component
    {
        public readonly List<string> Heard = [];
        /// <summary>
        /// Normal is set when a contact begins and then stays; Relative is renewed while the
        /// contact lasts, so it tells the state of the latest step.
        /// </summary>
        public Vector2 Normal, Relative;
        /// <summary>
        /// Lets a test change the world from inside a callback, while the step that raised it is
        /// still at work.
        /// </summary>
        public Action<Collider>? OnEnter;
        protected override void TriggerEntered(Collider other)
        {
            Heard.Add("entered " + other.Object.Name);
            OnEnter?.Invoke(other);
        }
        protected override void TriggerLeft(Collider other) => Heard.Add("left " + other.Object.Name);
        protected override void CollisionBegan(Collision collision)
        {
            // Held tells whether the contact really stops the body; a one-way platform that lets
            // him through is reported with "passes".
            Heard.Add((collision.Held ? "met " : "passes ") + collision.Other.Object.Name);
            (Normal, Relative) = (collision.Normal, collision.RelativeVelocity);
        }
        protected override void CollisionStays(Collision collision) => Relative = collision.RelativeVelocity;
        protected override void CollisionEnded(Collider other) => Heard.Add("parted from " + other.Object.Name);
    }

    /// <summary>
    /// The components go onto the object before the scene takes it, so it enters the world
    /// complete. The object is returned, so a caller can go on to set its angle or keep it for
    /// later.
    /// </summary>
    private SceneObject Add(string name, float x, float y, params Component[] parts)
    {
        var item = new SceneObject(name).At(x, y);
        foreach (var part in parts) item.Add(part);
        return scene.Take(item);
    }

    private SceneObject Tile(float x, float y) => Add("tile", x, y, new BoxCollider(16, 16));

    /// <summary>
    /// Lays tiles side by side from x = 0 with their upper side at top: Floor(4) covers x 0 to 64
    /// with middles at 8, 24, 40 and 56.
    /// </summary>
    private void Floor(int tiles, float top = 0)
    {
        for (int i = 0; i < tiles; i++) Tile(i * 16 + 8, top - 8);
    }

    /// <summary>
    /// A 16 x 16 body that cannot tip over, together with an Ear, so tests about places need not
    /// allow for turning. The body starts as dynamic; tests that want another type set it
    /// afterwards.
    /// </summary>
    private (SceneObject Object, Body Body, Ear Ear) Runner(float x, float y, string name = "runner")
    {
        var (body, ear) = (new Body { Freeze = Freeze.Angle }, new Ear());
        return (Add(name, x, y, body, new BoxCollider(16, 16), ear), body, ear);
    }

    /// <summary>
    /// The action runs before its step. A speed set in it acts on that very step, while a check in
    /// it sees the result of the step before, and the state after the last step has to be checked
    /// by the caller.
    /// </summary>
    private void Steps(int count, Action? each = null)
    {
        for (int i = 0; i < count; i++)
        {
            each?.Invoke();
            scene.RunPhysicsStep();
        }
    }

    // ---- bodies

    [Fact]
    public void A_jump_rises_66_units_and_lands_after_36_steps()
    {
        Floor(4);
        var (item, body, ear) = Runner(24, Rest);
        // Lets the body settle first, so that the height is measured from true rest and the normal
        // of the ground has been recorded.
        Steps(10);
        float ground = item.Position.Y;
        Assert.Equal(Vector2.Zero, body.Velocity);
        Assert.Equal(Vector2.UnitY, ear.Normal);
        body.Velocity = new Vector2(0, 370);
        float top = 0;
        int steps = 0;
        // The speed falls by 19.62 a step from 370, which never lands on exactly 0 in the air, so
        // a zero means he has landed. The bound of 100 ends the loop if he never does.
        do
        {
            Steps(1);
            steps++;
            top = MathF.Max(top, item.Position.Y - ground);
        }
        while (body.Velocity.Y != 0 && steps < 100);
        // After 18 steps the height is 0.02 * (370 * 18 - 19.62 * 171) = 66.1, and the next step
        // already goes down. The textbook value of 69.8 for smooth motion would be wrong here, as
        // gravity is applied before each move.
        Assert.Equal(66.1f, top, 0.1f);
        Assert.InRange(steps, 36, 37);
        Assert.Equal(ground, item.Position.Y, 0.15f);
    }

    [Fact]
    public void A_runner_crosses_a_floor_of_tiles_at_full_speed()
    {
        Floor(60);
        var (item, body, _) = Runner(24, Rest);
        Steps(10);
        float x = item.Position.X;
        body.Velocity = new Vector2(115, 0);
        // The speed is set once and must survive 43 seams between tiles unchanged; a body that
        // caught on an edge would lose some of it or be thrown upwards.
        Steps(300, () => Assert.Equal(new Vector2(115, 0), body.Velocity));
        Assert.Equal(x + 115 * 6, item.Position.X, 0.5f);
    }

    [Fact]
    public void A_slide_along_a_wall_of_tiles_neither_drifts_nor_sticks()
    {
        // The right side of the wall is at x = 0. It reaches down to -3192, far more than the 1200
        // units that 300 steps at 4 units each cover.
        for (int i = 0; i < 200; i++) Tile(-8, i * -16);
        var (item, body, _) = Runner(Rest, 0);
        body.GravityScale = 0;
        for (int i = 0; i < 300; i++)
        {
            body.Velocity = new Vector2(-20, -200);     // presses into the wall
            Steps(1);
            // He falls past a seam every fourth step. A tile's upper side taken for ground there
            // would brake him.
            Assert.Equal(-200, body.Velocity.Y, 0.01f);
            Assert.InRange(item.Position.X, 8, 8.2f);
            // Neither foot finds ground in the wall.
            Assert.False(scene.Physics.Ray(item.Position - new Vector2(8), -Vector2.UnitY, 6, except: item).Any);
            // Puts his edge exactly on the wall, without the gap of 0.1. The ray then runs along
            // the face itself, the hardest case for telling a side from a floor, and the next step
            // has to start from there.
            item.Position = new Vector2(8, item.Position.Y);
            Assert.False(scene.Physics.Ray(item.Position - new Vector2(8), -Vector2.UnitY, 6, except: item).Any);
        }
    }

    /// <summary>He rose beside a ledge, pressed to it: on his way down he must not hang on its corner.</summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.01f)]
    [InlineData(0)]
    public void Whoever_falls_along_a_ledge_passes_its_corner(float gap)
    {
        // The ledge covers x 0 to 16. One body falls along either side of it with the given gap
        // between; at 0 the edges share one line.
        Tile(8, -8);
        var (right, _, _) = Runner(24 + gap, 20);
        var (left, _, _) = Runner(-8 - gap, 20);
        Steps(100);
        Assert.True(right.Position.Y < -40 && left.Position.Y < -40, $"{right.Position} {left.Position}");
        var (rising, body, _) = Runner(24 + gap, -60);
        // From -60 this speed carries him about 73 units up in 15 steps, to 13. If the lower
        // corner held him, he would stay below the tile at about -24.
        body.Velocity = new Vector2(0, 400);
        Steps(15);
        Assert.True(rising.Position.Y > 10, $"{rising.Position}");
    }

    [Fact]
    public void Random_landings_neither_sink_in_nor_lose_speed()
    {
        const float ground = -8000;     // as far down as levels go: rounding is worst there
        // The floor covers x 0 to 1600. Starts lie between 400 and 1200 and he drifts at most 60
        // units in 20 steps, so he cannot miss it.
        Floor(100, ground);
        var random = new Random(7);
        var (item, body, _) = Runner(800, ground + 20);
        for (int i = 0; i < 3000; i++)
        {
            // The lowest start is 0.4 above rest, so he never begins inside the floor.
            item.Position = new Vector2(400 + 800 * random.NextSingle(), ground + 8.5f + 40 * random.NextSingle());
            float run = random.NextSingle() * 300 - 150;
            body.Velocity = new Vector2(run, -420 * random.NextSingle());
            // From the greatest height and with no speed the fall takes 14 steps, so 20 are enough
            // for any start. The loop ends as soon as the ground has taken the downward speed.
            for (int j = 0; j < 20 && body.Velocity.Y != 0; j++)
            {
                Steps(1);
                Assert.InRange(item.Position.Y, ground + 8, ground + 60);
            }
            Assert.Equal(0, body.Velocity.Y);
            // Landing may take the speed into the ground but none of that along it, since no
            // friction has been set.
            Assert.Equal(run, body.Velocity.X, 0.01f);
        }
    }

    [Theory]
    [InlineData(750)]
    [InlineData(2000)]
    public void Great_speeds_are_kept_and_stopped_by_a_single_tile(float speed)
    {
        // At 2000 a body moves 40 units in a step. Tile and body together are only 32 wide, so a
        // look at the end points alone could miss the tile altogether.
        Tile(1508, 0);
        var (item, body, _) = Runner(0, 0);
        body.GravityScale = 0;
        body.Velocity = new Vector2(speed, 0);
        Steps(10);
        // Ten steps are a fifth of a second; free flight must not be cut by some limit on speed.
        Assert.Equal(speed / 5, item.Position.X, 0.01f);
        Steps(100);
        Assert.Equal(1508 - 16 - 0.1f, item.Position.X, 0.1f);
    }

    [Fact]
    public void A_ball_bounces_back_to_its_height_again_and_again()
    {
        Floor(4);
        var ball = Add("ball", 24, 100, new Body(), new CircleCollider(8) { Bounce = 1 });
        float top = 0;
        // With a bounce of 1 no height may be lost or won, and 500 steps hold more than ten
        // bounces in which a small error would add up.
        Steps(500);
        // Down and up again takes about 43 steps, so 60 steps are sure to contain a highest point.
        Steps(60, () => top = MathF.Max(top, ball.Position.Y));
        Assert.Equal(100, top, 1f);
    }

    [Fact]
    public void A_shot_bounces_about_a_room_of_tiles_and_keeps_its_speeds()
    {
        // The side tiles stand 8 apart though they are 16 high and so overlap; the shot must not
        // notice inner edges there. The free room reaches from -8 to 312 and from 8 to 152.
        for (int i = 0; i < 20; i++)
        {
            Tile(i * 16, 0);
            Tile(i * 16, 160);
            Tile(-16, i * 8 + 8);
            Tile(320, i * 8 + 8);
        }
        var body = new Body { GravityScale = 0 };
        var shot = Add("shot", 100, 70, body, new CircleCollider(5) { Bounce = 1 });
        body.Velocity = new Vector2(180, 133);
        // A wall may only turn the sign of one part of the speed, so the amounts of both must stay
        // the same through 3000 steps. A hit on a seam that gave a slanted normal would mix them.
        Steps(3000, () => Assert.Equal(new Vector2(180, 133), Vector2.Abs(body.Velocity), Near));
        Assert.InRange(shot.Position.X, 0, 320);
    }

    [Fact]
    public void A_force_counts_for_one_step_and_weighs_the_mass()
    {
        var (item, body, _) = Runner(0, 0);
        (body.GravityScale, body.Freeze, item.LocalAngle) = (0, Freeze.None, 90);
        body.Push(new Vector2(5000, 0));
        // PushAlong takes its direction from the object, which is turned by 90 degrees, so the x
        // given here acts in y.
        body.PushAlong(new Vector2(15000, 0));
        // Two steps, though the forces were given once: 5000 * 0.02 = 100 must be there and not
        // 200, since a force is spent after its step.
        Steps(2);
        Assert.Equal(new Vector2(100, 300), body.Velocity, Near);
        body.Mass = 2;
        body.Velocity = default;
        // A kick changes the speed at once by 50 / 2 = 25, without the time of a step. The push
        // adds 5000 * 0.02 / 2 = 50, which makes 75.
        body.Kick(new Vector2(50, 0));
        body.Push(new Vector2(5000, 0));
        body.Twist(1000);
        Steps(2);
        Assert.Equal(new Vector2(75, 0), body.Velocity, Near);
        // A square of mass m and side a resists turning by m * a * a / 6.
        Assert.Equal(1000 / (2 * 256 / 6f) * 0.02f * 180 / MathF.PI, body.Spin, 0.5f);
    }

    [Fact]
    public void A_frozen_axis_holds_against_speeds_forces_and_others()
    {
        Floor(10);
        var (post, body, _) = Runner(60, 20);
        body.Freeze = Freeze.X | Freeze.Angle;
        var (_, runner, _) = Runner(24, Rest);
        // Writes a speed and a force against the frozen axis before each step, while the runner
        // presses from the left. The post may still fall in y, which is free.
        Steps(80, () =>
        {
            body.Velocity = new Vector2(50, body.Velocity.Y);
            body.Push(new Vector2(5000, 0));
            runner.Velocity = new Vector2(115, runner.Velocity.Y);
        });
        Assert.Equal(new Vector2(60, Rest), post.Position, Near);
        Assert.Equal(60 - 16.1f, runner.Position.X, 0.05f);
        Assert.Equal(0, body.Velocity.X);

        body.Freeze = Freeze.All;
        post.Position = new Vector2(60, 100);       // a written place counts all the same
        // The runner is placed above the post, which now hangs in the air, and must come to rest
        // on it at 100 + 16.1.
        runner.Position = new Vector2(60, 130);
        Steps(60);
        Assert.Equal(new Vector2(60, 100), post.Position);
        Assert.Equal(116.1f, runner.Position.Y, 0.05f);
    }

    /// <summary>
    /// Passed to Assert.Equal as its comparer, so that vectors may differ by rounding; the distance
    /// has to stay below 0.05.
    /// </summary>
    private static bool Near(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < 0.05f;

    // ---- platforms

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    [InlineData(true, true)]
    public void A_lift_carries_its_rider_and_neither_throws_nor_drops_him(bool oneWay, bool byHand)
    {
        var lift = new Body { Type = BodyType.Kinematic };
        var platform = Add("platform", 0, 0, new BoxCollider(48, 16) { OneWay = oneWay });
        // Moved by hand the platform has no body at all. The rider must then be carried on the
        // strength of the written positions alone.
        if (!byHand) platform.Add(lift);
        var (item, body, ear) = Runner(0, 16.1f);
        Steps(5);
        for (int i = 0; i < 400; i++)
        {
            // A zigzag: i = 0 gives 0, i = 80 gives 120 and i = 160 gives 0 again. The 400 steps
            // turn twice at the top and twice at the bottom, and there a rider who kept the
            // platform's speed would fly off or be left behind.
            var next = new Vector2(0, MathF.Abs((i * 1.5f + 120) % 240 - 120));     // turns at 75 units a second
            if (byHand) platform.Position = next;
            else lift.MoveTo(next);
            Steps(1);
            Assert.InRange(item.Position.Y - platform.Position.Y, 16, 16.2f);
            // The rider's own speed does not include the ride: both it and the speed against the
            // platform are exactly zero, though both move by 1.5 units a step.
            Assert.Equal((0f, 0f), (body.Velocity.Y, ear.Relative.Y));
        }
        // One single entry: the contact was not broken and made anew at any turn.
        Assert.Equal(["met platform"], ear.Heard);
    }

    [Fact]
    public void A_block_moved_by_hand_shifts_who_is_in_its_way()
    {
        Floor(20);
        // The block's lower side is at 1, just above the floor. The tiles of the floor therefore
        // do not matter to it.
        var block = Tile(20, 9);
        var (item, body, _) = Runner(60, Rest);
        // The block starts 24 units from the runner's side and moves 90, so it pushes him most of
        // the way and ends at 110, with him at 126.1.
        Steps(60, () => block.Position += new Vector2(1.5f, 0));
        Assert.Equal(block.Position.X + 16.1f, item.Position.X, 0.05f);
        // He is moved out of the way but gets no speed from it; otherwise he would slide on when
        // the block stops.
        Assert.Equal(Vector2.Zero, body.Velocity);
    }

    [Fact]
    public void A_one_way_platform_lets_through_from_below_says_so_and_carries_from_above()
    {
        Floor(4);
        for (int i = 0; i < 3; i++) Add("cloud", 16 + i * 16, 40, new BoxCollider(16, 8) { OneWay = true });
        var (item, body, ear) = Runner(32, Rest);
        Steps(5);
        // Forgets the floor, so that the list holds only what the jump brings.
        ear.Heard.Clear();
        body.Velocity = new Vector2(0, 370);
        Steps(60);
        // The upper side of the clouds is at 44, which gives 44 + 8.1. He jumps to about 74, so he
        // passes them going up and lands on them coming down.
        Assert.Equal(52.1f, item.Position.Y, 0.05f);
        Assert.Contains("passes cloud", ear.Heard);
        Assert.Equal("met cloud", ear.Heard[^1]);
        body.GravityScale = 0;
        // Starts left of the row at its own height and crosses it in 40 steps, which are 0.8 s.
        // One-way means that the sides do not stop him either.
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
        // Counts the tiles under his feet before they go; the check below needs it to show that
        // the query saw them.
        var under = scene.Physics.Box(new Vector2(24, -8), new Vector2(16, 8), []);
        foreach (var tile in scene.RootObjects.Where(o => o.Name == "tile").ToArray()) tile.Active = false;
        Steps(2);
        // A step without ground gives -19.62, so only two full steps get below -30: the floor has
        // to be gone from the very first one.
        Assert.True(body.Velocity.Y < -30 && under > 0);
        Assert.Equal("parted from tile", ear.Heard[^1]);
        // A wall that loses its neighbour has a side again.
        item.Position = new Vector2(0, 200);
        body.GravityScale = 0;
        var near = Tile(40, 200);
        Tile(56, 200);
        // Presses on with a new speed before each step, as the wall takes it away. The first
        // tile's side is at 32, which stops him at 32 - 8.1.
        Steps(40, () => body.Velocity = new Vector2(115, 0));
        Assert.Equal(23.9f, item.Position.X, 0.05f);
        near.Destroy();
        scene.RunFrame();
        Steps(40, () => body.Velocity = new Vector2(115, 0));
        // The left side of the second tile, at 48, was covered by its neighbour and must hold him
        // now that it is free.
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
        // The carrier has no body; it is simply moved by 20 times (3, 2) and the child has to come
        // along, keeping its local place at zero.
        Steps(20, () => carrier.Position += new Vector2(3, 2));
        Assert.Equal((new Vector2(60, 40), Vector2.Zero), (item.Position, item.LocalPosition));
        item.SetParent(null);
        body.Type = BodyType.Dynamic;
        body.Velocity = new Vector2(100, 0);
        Steps(1);
        // From (60, 40) a single step leads 100 * 0.02 = 2 to the right and 19.62 * 0.02 = 0.39
        // down. Were the carrier's motion kept as speed, he would land further on.
        Assert.Equal(new Vector2(62, 39.61f), item.Position, Near);
        Assert.Equal(-19.62f, body.Velocity.Y, 0.01f);
    }

    [Fact]
    public void A_body_added_in_play_takes_over_the_colliders_below_it()
    {
        Floor(4);
        // The collider sits on a child and has no body above it yet, so it counts as fixed and
        // hangs in the air at 40.
        var item = new SceneObject("crate").At(24, 40).Add(new SceneObject("box").Add(new BoxCollider(16, 16)));
        scene.Take(item);
        Steps(5);
        Assert.Equal(40, item.Position.Y);
        // The body goes onto the parent. The collider below must now belong to it and fall,
        // without being added again.
        item.Add(new Body());
        Steps(60);
        Assert.Equal(Rest, item.Position.Y, 0.05f);
    }

    // ---- who touches whom

    [Theory]
    [InlineData(BodyType.Dynamic)]
    [InlineData(BodyType.Kinematic)]
    public void Triggers_tell_both_sides_who_came_and_who_left(BodyType type)
    {
        var zone = new Ear();
        var trigger = Add("zone", 0, 0, new BoxCollider(40, 40) { IsTrigger = true }, zone);
        var (item, body, ear) = Runner(0, 0);
        // The type is set after the runner has joined the scene; both types have to report
        // triggers alike.
        body.Type = type;
        body.GravityScale = 0;
        Steps(2);
        // Still inside the zone he is mirrored, changes his type and shrinks. Each of these may
        // rebuild something inside, but none may be told as leaving or entering.
        item.LocalScale = new Vector2(-1, 1);
        body.Type = type == BodyType.Dynamic ? BodyType.Kinematic : BodyType.Dynamic;
        item.Get<BoxCollider>()!.Size = new Vector2(14, 14);
        Steps(2);
        Assert.Equal(["entered zone"], ear.Heard);
        trigger.Active = false;
        Steps(2);
        trigger.Active = true;
        Steps(2);
        Assert.Equal(["entered zone", "left zone", "entered zone"], ear.Heard);
        // The zone hears of the runner's leaving even though it was the zone that was switched
        // off.
        Assert.Equal(["entered runner", "left runner", "entered runner"], zone.Heard);
        // 10 steps at 500 are 100 units. They part at 20 + 7 = 27, half the zone plus half the
        // smaller runner, so he is surely out.
        body.Velocity = new Vector2(500, 0);
        Steps(10);
        Assert.Equal("left runner", zone.Heard[^1]);
    }

    [Fact]
    public void A_contact_reaches_the_colliders_object_and_its_bodys_and_survives_what_handlers_do()
    {
        var (item, body, above) = Runner(0, 0);
        body.GravityScale = 0;
        var own = new Ear();
        // The hand's collider lies at x 18 to 22. The runner's own box ends at 8 and cannot touch
        // the fruit, so what the body's object hears comes from the hand alone.
        item.Add(new SceneObject("hand").Add(new BoxCollider(4, 4, 20, 0) { IsTrigger = true }).Add(own));
        var other = new Ear();
        var fruit = Add("fruit", 20, 0, new CircleCollider(3) { IsTrigger = true }, other);
        // The first handler switches the fruit off and the second destroys it, within one step.
        // Both sides must nevertheless hear of the entry that was already found.
        own.OnEnter = _ => fruit.Active = false;
        above.OnEnter = _ => { item.Get<Body>()!.Type = BodyType.Kinematic; fruit.Destroy(); };
        scene.RunPhysicsStep();
        // The lists are joined by listener, which says nothing about the order of the calls. The
        // fruit hears the name of the hand, the collider's object, and not that of the runner who
        // has the body.
        Assert.Equal(["entered fruit", "entered fruit", "entered hand"], own.Heard.Concat(above.Heard).Concat(other.Heard));
        scene.RunFrame();
        Steps(2);
        // Leaving is told to the hand and to the body's object as well, though the fruit no longer
        // exists.
        Assert.Equal(("left fruit", "left fruit"), (own.Heard[^1], above.Heard[^1]));
    }

    [Fact]
    public void Turning_round_on_the_spot_is_no_new_contact()
    {
        Floor(8);
        var (body, ear) = (new Body { Freeze = Freeze.Angle }, new Ear());
        // The box is set off by 3, so mirroring moves it from x 57 to 77 over to 51 to 71. The
        // same two tiles lie below it both ways, and no contact has a reason to begin or end.
        var item = Add("walker", 64, Rest, body, new BoxCollider(20, 16, 3, 0), ear);
        Steps(10);
        ear.Heard.Clear();
        for (int i = 0; i < 20; i++)
        {
            item.LocalScale = new Vector2(-item.LocalScale.X, 1);
            Steps(3);
        }
        Assert.Empty(ear.Heard);
        Assert.Equal(Rest, item.Position.Y, 0.05f);
    }

    [Fact]
    public void Layers_that_do_not_meet_pass_each_other_also_when_changed_in_play()
    {
        // Set before anyone is on layer 3, so it touches nobody until the runner changes over.
        scene.Physics.SetMeets(3, 0, false);
        Floor(4);
        var (item, _, ear) = Runner(24, Rest);
        Steps(5);
        // He already rests on the floor, so an existing contact must be dropped. Ten steps of
        // falling make about 21 units and bring him below 0.
        item.Layer = 3;
        Steps(10);
        Assert.True(item.Position.Y < 0);
        Assert.StartsWith("parted", ear.Heard[^1]);
    }

    // ---- queries

    [Fact]
    public void Queries_see_triggers_fresh_moves_and_where_they_start()
    {
        var physics = scene.Physics;
        var trigger = Add("trigger", 50, 0, new BoxCollider(10, 10) { IsTrigger = true });
        var wall = Tile(100, 0);
        var hit = physics.Ray(default, Vector2.UnitX, 200);
        // The trigger's left side is at 50 - 5. The normal points back against the ray.
        Assert.Equal((trigger.Get<Collider>(), new Vector2(45, 0), -Vector2.UnitX, 45f),
            (hit.Collider, hit.Point, hit.Normal, hit.Distance));
        var all = new List<Hit>();
        Assert.Equal(2, physics.RayAll(new Vector2(300, 0), -Vector2.UnitX, 400, all));
        // Seen from 300 the wall comes first, with its right side at 108: the list runs from near
        // to far.
        Assert.Equal((wall, 192f), (all[0].Object, all[0].Distance));
        trigger.Position = new Vector2(150, 0);
        // The trigger was moved with no step between, and the ray already finds the wall first.
        // Queries must not answer from the places of the last step.
        Assert.Equal(92, physics.Ray(default, Vector2.UnitX).Distance);
        Assert.Equal(145, physics.Ray(default, Vector2.UnitX, except: wall).Distance);
        // A ray that starts inside a collider reports it at distance 0, not the far side.
        Assert.Equal((wall, 0f), (physics.Ray(new Vector2(100, 0), Vector2.UnitX, 5).Object,
            physics.Ray(new Vector2(100, 0), Vector2.UnitX, 5).Distance));
        // Half the box is 10 wide, so it touches the wall at 92 after 82 units.
        Assert.Equal(82, physics.BoxCast(default, new Vector2(20, 4), Vector2.UnitX, 200).Distance, 0.02f);
        // With no direction and no length the cast still tests where it stands: the box reaches 95
        // and the wall begins at 92.
        Assert.Equal(wall, physics.BoxCast(new Vector2(85, 0), new Vector2(20, 4), Vector2.Zero, 0).Object);
        wall.Active = false;
        // The trigger at 145 is out of reach and the wall is off; a miss equals the default Hit.
        Assert.Equal(default, physics.Ray(default, Vector2.UnitX, 100));
        wall.Active = true;
        wall.Layer = 5;
        // Hides the layer from queries without a mask. The second look gives a mask itself and
        // finds the wall all the same.
        physics.Unseen = 1 << 5;
        Assert.Null(physics.At(new Vector2(100, 0)));
        Assert.Equal(wall, physics.At(new Vector2(100, 0), 1 << 5)!.Object);
    }

    [Fact]
    public void Random_queries_agree_with_a_look_at_every_collider()
    {
        var random = new Random(5);
        float Between(float low, float high) => low + (high - low) * random.NextSingle();
        var all = new List<Collider>();
        for (int i = 0; i < 400; i++)
        {
            // One in 40 is very large, to cover a wide stretch among small ones. As 40 divides by
            // 4 these are circles, with a radius of 250.
            float size = i % 40 == 0 ? 500 : Between(4, 60);
            Collider c = (i % 4) switch
            {
                0 => new CircleCollider(size / 2, 3, 0),
                1 => new PolygonCollider(new(0, 0), new(size, 0), new(size, size / 2)),
                _ => new BoxCollider(size, Between(4, 60)),
            };
            var item = Add("thing", Between(-900, 900), Between(-900, 900), c);
            if (i % 3 == 0) item.LocalAngle = Between(0, 360);
            if (i % 5 == 0) item.LocalScale = new Vector2(-1, 1);
            all.Add(c);
        }
        var found = new List<Collider>();
        for (int i = 0; i < 250; i++)
        {
            var moved = all[random.Next(all.Count)];
            moved.Object.Position = new Vector2(Between(-900, 900), Between(-900, 900));
            // Switched off in one of five cases, so the query also has to forget colliders and
            // take them up again.
            moved.On = random.Next(5) > 0;
            var from = new Vector2(Between(-900, 900), Between(-900, 900));
            var (sin, cos) = MathF.SinCos(Between(0, 7));
            // Every fourth direction is exactly upright, where a division by the x of the
            // direction would be one by zero.
            var direction = i % 4 == 0 ? Vector2.UnitY : new Vector2(cos, sin);
            float radius = i % 3 == 0 ? Between(1, 20) : 0;
            var hit = radius > 0
                ? scene.Physics.CircleCast(from, radius, direction, 600)
                : scene.Physics.Ray(from, direction, 600);
            float way = 0;
            // Walks along the ray in half units and asks every collider at each place. It is slow
            // but simple, and so fit to judge the fast query. A ray without width gets a radius of
            // 0.01 here.
            while (way < 600 && !all.Any(c => c.Live && Shapes.Overlap(c, from + direction * way, MathF.Max(radius, 0.01f))))
                way += 0.5f;
            // The slow walk may step over a corner that the ray cuts.
            if (way < 600) Assert.InRange(hit.Distance, hit.Any ? 0 : 1, way + 0.05f);
            if (hit.Any) Assert.True(Shapes.Overlap(hit.Collider!, hit.Point, radius + 0.05f));

            scene.Physics.Circle(from, 70, found);
            Assert.Equal(all.Where(c => c.Live && Shapes.Overlap(c, from, 70)).ToHashSet(), found.ToHashSet());
            // Comparing sets would hide a collider that was listed twice; the count does not.
            Assert.Equal(found.Distinct().Count(), found.Count);
        }
        // A box larger than the whole field must find exactly those that are live, including those
        // switched on again.
        Assert.Equal(all.Count(c => c.Live), scene.Physics.Box(default, new Vector2(50000), found));
    }

    // ---- all at once

    /// <summary>Does one random thing to whom it touches or to its own object.</summary>
    private sealed class Meddler(Random random) : Component
    {
        protected override void TriggerEntered(Collider other) => Meddle(other.Object);
        protected override void CollisionBegan(Collision collision) => Meddle(Object);
        protected override void CollisionEnded(Collider other) => Meddle(other.Object);

        public void Meddle(SceneObject item)
        {
            // A callback may name an object that an earlier handler destroyed. Tiles are spared,
            // so that the floor stays for the whole run.
            if (!item.Exists() || item.Name == "tile") return;
            var (body, collider) = (item.Get<Body>(), item.Get<Collider>());
            switch (random.Next(13))
            {
                case 0: item.Active = !item.Active; break;
                case 1: item.Destroy(); break;
                // Where there is no body nothing is assigned and no random number is drawn for it.
                case 2: body?.Type = (BodyType)random.Next(3); break;
                case 3: body?.Freeze = (Freeze)random.Next(8); break;
                case 4: item.LocalScale = new Vector2(random.Next(-2, 3), 1); break;
                case 5: item.LocalAngle = random.Next(360); break;
                case 6: collider?.IsTrigger = !collider.IsTrigger; break;
                case 7: collider?.On = !collider.On; break;
                // Hangs the object below the meddler's only if it is free and not the root above
                // it, since a parent below its own child would close a circle. Otherwise it is cut
                // loose.
                case 8: item.SetParent(item.Parent == null && Object.Root != item ? Object : null); break;
                case 9: if (body == null) item.Add(new Body()); else body.Destroy(); break;
                case 10: item.Position += new Vector2(random.Next(-20, 20), random.Next(-20, 20)); break;
                case 11: (collider as BoxCollider)?.Size = new Vector2(random.Next(30), random.Next(30)); break;
                case 12: item.Layer = (byte)random.Next(4); break;
            }
        }
    }

    [Fact]
    public void Whatever_handlers_change_the_world_goes_on()
    {
        // Shared by the test and its meddlers, so one seed fixes the choices of both as long as
        // the callbacks come in the same order.
        var random = new Random(11);
        Floor(20);
        var things = new List<SceneObject>();
        for (int i = 0; i < 3000; i++)
        {
            // Refills by at most one thing a step, so the crowd grows over the first steps and is
            // then kept near 40.
            if (things.Count < 40)
            {
                Collider shape = random.Next(3) switch
                {
                    0 => new CircleCollider(6),
                    1 => new PolygonCollider(new(0, 0), new(12, 0), new(4, 9)),
                    _ => new BoxCollider(12, 8),
                };
                shape.IsTrigger = random.Next(4) == 0;
                things.Add(Add("thing", random.Next(320), random.Next(20, 100),
                    new Body { Velocity = new(random.Next(-900, 900), 0) }, shape, new Meddler(random)));
            }
            var one = things[random.Next(things.Count)];
            // Also changes things between steps; the callbacks do it during them.
            one.Get<Meddler>()?.Meddle(one);
            scene.RunPhysicsStep();
            // Frames run after every other step, so the steps have to cope with objects destroyed
            // since the last frame.
            if (i % 2 == 0) scene.RunFrame();
            // Only the list forgets those who fell off; they stay in the scene and go on falling.
            things.RemoveAll(thing => !thing.Exists() || thing.Position.Y < -500);
            Assert.All(things, thing => Assert.True(float.IsFinite(thing.Position.LengthSquared())));
        }
    }

    [Theory]
    [InlineData(BodyType.Dynamic)]
    [InlineData(BodyType.Kinematic)]
    public void A_speed_or_force_that_is_no_number_counts_as_zero_and_stops_nobody_else(BodyType type)
    {
        var warnings = new List<string>();
        // Collects the messages instead of passing them on, so their number can be checked.
        scene.Log.Write = warnings.Add;
        var (falling, _, _) = Runner(0, 0);
        var (lost, body, _) = Runner(100, 0, "lost");
        (body.Type, body.GravityScale) = (type, 0);
        // Normalize divides zero by zero here and yields NaN, a slip that is easy to make when a
        // direction is empty.
        Steps(5, () => body.Velocity = Vector2.Normalize(Vector2.Zero));
        Steps(5, () => body.Push(new(float.PositiveInfinity, 0)));
        Steps(5, () => body.MoveTo(new(float.NaN)));
        Assert.True(falling.Position.Y < -40);
        Assert.Equal(new Vector2(100, 0), lost.Position);
        // Three kinds of bad input over 15 steps may give one warning in all, and it has to name
        // the object.
        Assert.Contains("lost", Assert.Single(warnings));
        Assert.Equal(Vector2.Zero, Vector2.Zero.Normalized());
    }

    [Theory]
    [InlineData(Freeze.All, 0, 0, 0)]
    [InlineData(Freeze.X, 0, 50, 90)]
    [InlineData(Freeze.Y | Freeze.Angle, 50, 0, 0)]
    public void Freezing_holds_a_kinematic_body(Freeze freeze, float x, float y, float angle)
    {
        var body = new Body { Type = BodyType.Kinematic, Freeze = freeze };
        var item = Add("walker", 0, 0, body, new BoxCollider(16, 16));
        // Half a second at 50 units and 90 degrees a second: 25 units and 45 degrees on the axes
        // that are free.
        Steps(25, () => (body.Velocity, body.Spin) = (new(50), 90));
        // Adds 25 units by MoveTo, which must heed the frozen axes too. No turn is added, so half
        // of the given angle is expected at the end.
        Steps(25, () => body.MoveTo(item.Position + Vector2.One));
        Assert.Equal((x, y, angle / 2), (MathF.Round(item.Position.X), MathF.Round(item.Position.Y), MathF.Round(item.Angle)));
    }

    [Fact]
    public void A_runner_crosses_tiles_that_are_turned_by_quarters()
    {
        for (int i = 0; i < 60; i++) Add("tile", i * 16 + 8, -8, new BoxCollider(16, 16)).Angle = i % 2 == 0 ? 90 : -90;
        for (int run = 0; run < 8; run++)
        {
            // The runs differ in where they start and how far they fall, so they land at different
            // places on the tiles.
            var (item, body, _) = Runner(24 + run * 1.7f, Rest + run * 9);
            Steps(200, () => body.Velocity = body.Velocity with { X = 115 });
            Assert.Equal(24 + run * 1.7f + 115 * 4, item.Position.X, 0.5f);
            // Clears the way for the next runner, who starts almost at the same place.
            item.Active = false;
        }
        var plank = new BoxCollider(10, 4, 5, 1);
        Add("plank", 0, 0, plank).Angle = 90;
        // The plank covers x 0 to 10 and y -1 to 3 before it turns; (x, y) becomes (-y, x). The
        // bounds must be exact, without the rounding of sine and cosine.
        Assert.Equal((new Vector2(-3, 0), new Vector2(1, 10)), (plank.Min, plank.Max));
    }

    [Theory]
    [InlineData(90, false)]
    [InlineData(180, false)]
    [InlineData(90, true)]
    public void A_block_that_turns_through_a_quarter_does_not_fling_its_rider(float quarter, bool spins)
    {
        var turner = new Body { Type = BodyType.Kinematic };
        var block = Add("block", 0, -16, turner, quarter == 90 ? new BoxCollider(32, 64) : new BoxCollider(64, 32));
        block.Angle = quarter - 5;
        var (item, _, _) = Runner(0, Rest + 1);
        Steps(10);
        turner.Spin = spins ? 50 : 0;
        // Goes from 5 degrees before the quarter to 5 beyond, one degree a step by hand or by a
        // spin of 50. At the quarter the sides are exactly upright and level, and a change in
        // treatment there must not throw the rider.
        Steps(10, () =>
        {
            if (!spins) block.Angle += 1;
            Assert.InRange(item.Position.X, -6, 6);
            Assert.InRange(item.Position.Y, 7.5f, 9.5f);
        });
    }

    [Fact]
    public void A_body_frozen_in_x_keeps_its_own_weight_in_y()
    {
        Floor(4);
        var (below, _, _) = Runner(24, Rest);
        var (above, dropped, _) = Runner(24, 60);
        dropped.Freeze = Freeze.X | Freeze.Angle;
        Steps(60);
        // The upper body is frozen in x but must weigh no more in y than before, or it would press
        // the lower one into the floor.
        Assert.Equal(Rest, below.Position.Y, 0.2f);
        Assert.Equal(Rest + 16.1f, above.Position.Y, 0.2f);

        var (_, balloon, _) = Runner(200, 0);
        var (_, hammer, _) = Runner(200, 30);
        (balloon.Freeze, balloon.GravityScale) = (Freeze.X | Freeze.Angle, 0);
        (hammer.Velocity, hammer.GravityScale) = (new(0, -100), 0);
        Steps(20);
        // Both have the same mass and meet without bounce, so -100 and 0 are shared as -50. They
        // are beyond the floor, which ends at 64.
        Assert.Equal(-50, balloon.Velocity.Y, 1f);
    }

    [Fact]
    public void A_body_frozen_in_x_stays_at_rest_while_another_comes_and_goes()
    {
        Floor(10);
        var (post, body, _) = Runner(64, Rest);
        body.Freeze = Freeze.X | Freeze.Angle;
        var (_, runner, _) = Runner(24, Rest);
        Steps(5);
        foreach (int speed in new[] { 115, -115, 115 })
            Steps(20, () =>
            {
                // At 2.3 units a step the runner reaches the post after 11 steps and presses on.
                // Then he withdraws and comes back, and neither the touch nor its end may stir the
                // post.
                runner.Velocity = new(speed, 0);
                Assert.Equal(new Vector2(64, Rest), post.Position, Near);
                Assert.Equal(Vector2.Zero, body.Velocity);
            });
    }

    [Fact]
    public void A_body_with_friction_comes_to_rest_on_plain_tiles()
    {
        Floor(20);
        var (item, body, _) = Runner(24, Rest);
        item.Get<Collider>()!.Friction = 1;
        body.Velocity = new(100, 0);
        Steps(25);
        Assert.Equal(Vector2.Zero, body.Velocity);
        // A slide of 4 to 16 units: longer than a sudden stop, shorter than a body without
        // friction would make. Only his own friction is set; the tiles keep theirs.
        Assert.InRange(item.Position.X, 28, 40);
    }

    [Fact]
    public void A_polygon_that_could_be_no_solid_is_refused()
    {
        // Steps round a circle of radius 10. A negative value goes clockwise, and 2 with five
        // corners skips every other one and draws a star.
        Vector2[] Ring(int corners, int every) => [.. Enumerable.Range(0, corners)
            .Select(i => MathF.SinCos(MathF.Tau * i * every / corners)).Select(way => new Vector2(way.Cos, way.Sin) * 10)];

        var sound = new PolygonCollider(Ring(8, 1));
        Vector2[] dented = [new(0, 0), new(10, 0), new(2, 2), new(0, 10)];
        // Nine corners are too many and two too few; then come a clockwise square, a star that
        // crosses itself and a shape with a dent. The ring of eight above is accepted.
        foreach (var wrong in new[] { Ring(9, 1), Ring(2, 1), Ring(4, -1), Ring(5, 2), dented })
        {
            Assert.Throws<ArgumentException>(() => new PolygonCollider(wrong));
            // Points must check as strictly as the constructor, or a sound polygon could be made
            // wrong later.
            Assert.Throws<ArgumentException>(() => sound.Points = wrong);
        }
    }
}
