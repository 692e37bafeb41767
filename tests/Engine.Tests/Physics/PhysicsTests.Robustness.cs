/*
 * Puts physics under conditions that break simple solvers: handlers that change the world during a
 * step, speeds that are no numbers, frozen axes, turned tiles and shapes that cannot be solid. One
 * long random run only asks that the scene goes on with finite positions; the other tests compare
 * places and speeds with values worked out from steps of 0.02 s and a gap of 0.1 between solids.
 * Meddler is the source of disorder in the random run and draws from the same Random as the test,
 * so the fixed seed governs both.
 */
namespace Plinder.Engine.Tests;

public partial class PhysicsTests
{
    /// <summary>Does one random thing to whom it touches or to its own object.</summary>
    private sealed class Meddler(Random random) : Component
    {
        protected override void TriggerEntered(Collider other) => Meddle(other.Object);
        protected override void CollisionBegan(Collision collision) => Meddle(Object);
        protected override void CollisionEnded(Collider other) => Meddle(other.Object);

        public void Meddle(SceneObject item)
        {
            // Tiles are left alone so that the floor lasts through the run. An object may already
            // be destroyed when a callback names it.
            if (!item.Exists() || item.Name == "tile") return;
            var (body, collider) = (item.Get<Body>(), item.Get<Collider>());
            switch (random.Next(13))
            {
                case 0: item.Active = !item.Active; break;
                case 1: item.Destroy(); break;
                case 2: body?.Type = (BodyType)random.Next(3); break;
                case 3: body?.Freeze = (Freeze)random.Next(8); break;
                // Next(-2, 3) gives -2 to 2, so a width of zero and mirrored shapes occur as well.
                case 4: item.LocalScale = new Vector2(random.Next(-2, 3), 1); break;
                case 5: item.LocalAngle = random.Next(360); break;
                case 6: collider?.IsTrigger = !collider.IsTrigger; break;
                case 7: collider?.On = !collider.On; break;
                // An object is hung below the meddler's only if it has no parent and is not the
                // root above the meddler; otherwise it is set free. Without the second check an
                // object could become its own ancestor.
                case 8: item.SetParent(item.Parent == null && Object.Root != item ? Object : null); break;
                case 9: if (body == null) item.Add(new Body()); else body.Destroy(); break;
                case 10: item.Position += new Vector2(random.Next(-20, 20), random.Next(-20, 20)); break;
                // Sizes run from 0 to 29, so boxes without any area are among them.
                case 11: (collider as BoxCollider)?.Size = new Vector2(random.Next(30), random.Next(30)); break;
                case 12: item.Layer = (byte)random.Next(4); break;
            }
        }
    }

    [Fact]
    public void Whatever_handlers_change_the_world_goes_on()
    {
        var random = new Random(11);
        Floor(20);
        var things = new List<SceneObject>();
        for (int i = 0; i < 3000; i++)
        {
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
            // This change comes between steps; those from the callbacks come out of the step
            // itself.
            one.Get<Meddler>()?.Meddle(one);
            scene.RunPhysicsStep();
            // A frame runs after every second step only, so destroyed objects also go through
            // steps with no frame between.
            if (i % 2 == 0) scene.RunFrame();
            // Whoever fell past the floor leaves the list and is replaced, one new thing a step.
            // He is not taken out of the scene.
            things.RemoveAll(thing => !thing.Exists() || thing.Position.Y < -500);
            // One check covers both coordinates: NaN or infinity in either makes the squared
            // length not finite.
            Assert.All(things, thing => Assert.True(float.IsFinite(thing.Position.LengthSquared())));
        }
    }

    [Theory]
    [InlineData(BodyType.Dynamic)]
    [InlineData(BodyType.Kinematic)]
    public void A_speed_or_force_that_is_no_number_counts_as_zero_and_stops_nobody_else(BodyType type)
    {
        var warnings = new List<string>();
        scene.Log.Write = warnings.Add;
        var (falling, _, _) = Runner(0, 0);
        var (lost, body, _) = Runner(100, 0, "lost");
        (body.Type, body.GravityScale) = (type, 0);
        // Normalizing a zero vector divides by zero and gives NaN in both parts.
        Steps(5, () => body.Velocity = Vector2.Normalize(Vector2.Zero));
        Steps(5, () => body.Push(new(float.PositiveInfinity, 0)));
        Steps(5, () => body.MoveTo(new(float.NaN)));
        // 15 steps of free fall make about 47 units, so the bad values of one body did not hold up
        // the other.
        Assert.True(falling.Position.Y < -40);
        Assert.Equal(new Vector2(100, 0), lost.Position);
        // Fifteen bad steps of three kinds give a single warning, and it names the object.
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
        // 25 steps are half a second: 25 units and 45 degrees where nothing is frozen. The steps
        // with MoveTo add 25 units more but no turn, hence angle / 2 below.
        Steps(25, () => (body.Velocity, body.Spin) = (new(50), 90));
        Steps(25, () => body.MoveTo(item.Position + Vector2.One));
        Assert.Equal((x, y, angle / 2), (MathF.Round(item.Position.X), MathF.Round(item.Position.Y), MathF.Round(item.Angle)));
    }

    [Fact]
    public void A_runner_crosses_tiles_that_are_turned_by_quarters()
    {
        // Turned by 90 or -90 degrees a square covers the same place, but rounding in sine and
        // cosine could leave tiny ledges at the seams.
        for (int i = 0; i < 60; i++) Add("tile", i * 16 + 8, -8, new BoxCollider(16, 16)).Angle = i % 2 == 0 ? 90 : -90;
        for (int run = 0; run < 8; run++)
        {
            var (item, body, _) = Runner(24 + run * 1.7f, Rest + run * 9);
            Steps(200, () => body.Velocity = body.Velocity with { X = 115 });
            Assert.Equal(24 + run * 1.7f + 115 * 4, item.Position.X, 0.5f);
            item.Active = false;
        }
        // Unturned the plank covers x 0 to 10 and y -1 to 3. A quarter turn takes (x, y) to (-y,
        // x), which gives x -3 to 1 and y 0 to 10.
        var plank = new BoxCollider(10, 4, 5, 1);
        Add("plank", 0, 0, plank).Angle = 90;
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
        // Ten steps of one degree lead from 5 degrees before the quarter to 5 after it. At the
        // quarter itself the block is 64 wide with its top at 0, whichever box was chosen.
        block.Angle = quarter - 5;
        var (item, _, _) = Runner(0, Rest + 1);
        Steps(10);
        turner.Spin = spins ? 50 : 0;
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
        Assert.Equal(Rest, below.Position.Y, 0.2f);
        Assert.Equal(Rest + 16.1f, above.Position.Y, 0.2f);

        var (_, balloon, _) = Runner(200, 0);
        var (_, hammer, _) = Runner(200, 30);
        (balloon.Freeze, balloon.GravityScale) = (Freeze.X | Freeze.Angle, 0);
        (hammer.Velocity, hammer.GravityScale) = (new(0, -100), 0);
        Steps(20);
        // Equal masses share the speed when they meet without bounce: -100 and 0 become -50 for
        // both. The frozen x must not make the balloon heavier in y.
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
        // The runner needs 11 steps to reach the post, presses on it, backs away and comes again;
        // the post may show none of this.
        foreach (int speed in new[] { 115, -115, 115 })
            Steps(20, () =>
            {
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
        // He must slide at least 4 units and at most 16: friction brakes him, but does not stop
        // him dead.
        Assert.InRange(item.Position.X, 28, 40);
    }

    [Fact]
    public void A_polygon_that_could_be_no_solid_is_refused()
    {
        // Walks round a circle of radius 10 and takes each every-th corner: a negative value runs
        // clockwise, and 2 of 5 draws a star.
        Vector2[] Ring(int corners, int every) => [.. Enumerable.Range(0, corners)
            .Select(i => MathF.SinCos(MathF.Tau * i * every / corners)).Select(way => new Vector2(way.Cos, way.Sin) * 10)];

        var sound = new PolygonCollider(Ring(8, 1));
        Vector2[] dented = [new(0, 0), new(10, 0), new(2, 2), new(0, 10)];
        // In turn: too many corners, too few, the wrong way round, a star that crosses itself, and
        // a corner that points inwards. Eight corners are accepted above.
        foreach (var wrong in new[] { Ring(9, 1), Ring(2, 1), Ring(4, -1), Ring(5, 2), dented })
        {
            Assert.Throws<ArgumentException>(() => new PolygonCollider(wrong));
            Assert.Throws<ArgumentException>(() => sound.Points = wrong);
        }
    }
}
