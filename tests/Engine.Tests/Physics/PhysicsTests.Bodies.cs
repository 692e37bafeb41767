/*
 * Checks how bodies fall, slide, bounce and hold their place, against numbers worked out
 * beforehand. Tests lay tiles with Floor or Tile, put bodies in with Runner or Add, write speeds
 * or forces and let Steps run; a function handed to Steps checks or changes things along the way.
 * A step is 0.02 s, so a steady speed covers speed / 50 units in it. Tiles and runners are 16 wide
 * and placed by their middle, so a runner touches a surface 8 units away.
 */
namespace Plinder.Engine.Tests;

public partial class PhysicsTests
{
    [Fact]
    public void A_jump_rises_66_units_and_lands_after_36_steps()
    {
        Floor(4);
        var (item, body, ear) = Runner(24, Rest);
        Steps(10);
        float ground = item.Position.Y;
        Assert.Equal(Vector2.Zero, body.Velocity);
        Assert.Equal(Vector2.UnitY, ear.Normal);
        body.Velocity = new Vector2(0, 370);
        float top = 0;
        int steps = 0;
        // A vertical speed of exactly 0 is taken as the landing, so a runner that still trembled
        // on the floor would run into the limit of 100 steps and fail.
        do
        {
            Steps(1);
            steps++;
            top = MathF.Max(top, item.Position.Y - ground);
        }
        while (body.Velocity.Y != 0 && steps < 100);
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
        Steps(300, () => Assert.Equal(new Vector2(115, 0), body.Velocity));
        // 300 steps are 6 seconds.
        Assert.Equal(x + 115 * 6, item.Position.X, 0.5f);
    }

    [Fact]
    public void A_slide_along_a_wall_of_tiles_neither_drifts_nor_sticks()
    {
        for (int i = 0; i < 200; i++) Tile(-8, i * -16);
        var (item, body, _) = Runner(Rest, 0);
        body.GravityScale = 0;
        for (int i = 0; i < 300; i++)
        {
            // A step goes 4 units down and would go 0.4 into the wall, whose face is at x = 0. The
            // wall stops the sideways speed, so it is written anew each time.
            body.Velocity = new Vector2(-20, -200);     // presses into the wall
            Steps(1);
            Assert.Equal(-200, body.Velocity.Y, 0.01f);
            Assert.InRange(item.Position.X, 8, 8.2f);
            // Neither foot finds ground in the wall.
            Assert.False(scene.Physics.Ray(item.Position - new Vector2(8), -Vector2.UnitY, 6, except: item).Any);
            // This puts the lower left corner exactly on the face of the wall, so the ray runs
            // along the line between wall and air.
            item.Position = new Vector2(8, item.Position.Y);
            Assert.False(scene.Physics.Ray(item.Position - new Vector2(8), -Vector2.UnitY, 6, except: item).Any);
        }
    }

    /// <summary>A runner who rose beside a ledge, pressed to it, must not hang on its corner on his way down.</summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.01f)]
    [InlineData(0)]
    public void Whoever_falls_along_a_ledge_passes_its_corner(float gap)
    {
        // The tile covers x from 0 to 16 and has its top at 0, so with a gap of 0 the runners'
        // sides touch it exactly.
        Tile(8, -8);
        var (right, _, _) = Runner(24 + gap, 20);
        var (left, _, _) = Runner(-8 - gap, 20);
        Steps(100);
        Assert.True(right.Position.Y < -40 && left.Position.Y < -40, $"{right.Position} {left.Position}");
        var (rising, body, _) = Runner(24 + gap, -60);
        body.Velocity = new Vector2(0, 400);
        Steps(15);
        // At 10 the runner's lower edge is 2 above the top of the tile, so neither corner has held
        // it back.
        Assert.True(rising.Position.Y > 10, $"{rising.Position}");
    }

    [Fact]
    public void Random_landings_neither_sink_in_nor_lose_speed()
    {
        const float ground = -8000;     // as far down as levels go: rounding is worst there
        Floor(100, ground);
        var random = new Random(7);
        var (item, body, _) = Runner(800, ground + 20);
        for (int i = 0; i < 3000; i++)
        {
            // The start is at least half a unit clear of the floor and far from its ends: 20 steps
            // at a speed of 150 cover 60 units.
            item.Position = new Vector2(400 + 800 * random.NextSingle(), ground + 8.5f + 40 * random.NextSingle());
            float run = random.NextSingle() * 300 - 150;
            body.Velocity = new Vector2(run, -420 * random.NextSingle());
            for (int j = 0; j < 20 && body.Velocity.Y != 0; j++)
            {
                Steps(1);
                Assert.InRange(item.Position.Y, ground + 8, ground + 60);
            }
            Assert.Equal(0, body.Velocity.Y);
            Assert.Equal(run, body.Velocity.X, 0.01f);
        }
    }

    /// <summary>
    /// At 2000 a step covers 40 units, more than the 32 over which a runner and a tile can overlap.
    /// A look at the places after each step could miss the tile altogether.
    /// </summary>
    [Theory]
    [InlineData(750)]
    [InlineData(2000)]
    public void Great_speeds_are_kept_and_stopped_by_a_single_tile(float speed)
    {
        Tile(1508, 0);
        var (item, body, _) = Runner(0, 0);
        body.GravityScale = 0;
        body.Velocity = new Vector2(speed, 0);
        Steps(10);
        Assert.Equal(speed / 5, item.Position.X, 0.01f);
        Steps(100);
        // The tile's face is at 1500, so the runner's middle can reach 1492; a gap of up to 0.2
        // may remain.
        Assert.Equal(1508 - 16 - 0.1f, item.Position.X, 0.1f);
    }

    [Fact]
    public void A_ball_bounces_back_to_its_height_again_and_again()
    {
        Floor(4);
        var ball = Add("ball", 24, 100, new Body(), new CircleCollider(8) { Bounce = 1 });
        float top = 0;
        Steps(500);
        // These 60 steps, or 1.2 s, must take in the top of a bounce, 10 s after the drop.
        Steps(60, () => top = MathF.Max(top, ball.Position.Y));
        Assert.Equal(100, top, 1f);
    }

    [Fact]
    public void A_shot_bounces_about_a_room_of_tiles_and_keeps_its_speeds()
    {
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
        // A bounce turns the sign of a speed and keeps its size, so absolute values are compared.
        Steps(3000, () => Assert.Equal(new Vector2(180, 133), Vector2.Abs(body.Velocity), Near));
        Assert.InRange(shot.Position.X, 0, 320);
    }

    [Fact]
    public void A_force_counts_for_one_step_and_weighs_the_mass()
    {
        var (item, body, _) = Runner(0, 0);
        (body.GravityScale, body.Freeze, item.LocalAngle) = (0, Freeze.None, 90);
        body.Push(new Vector2(5000, 0));
        body.PushAlong(new Vector2(15000, 0));
        Steps(2);
        // At mass 1 a push of 5000 for 0.02 s gives 100. PushAlong follows the item's own X, which
        // points up at 90 degrees, and gives 300. If the forces lasted for both steps, the speeds
        // would be twice as great.
        Assert.Equal(new Vector2(100, 300), body.Velocity, Near);
        body.Mass = 2;
        body.Velocity = default;
        body.Kick(new Vector2(50, 0));
        body.Push(new Vector2(5000, 0));
        body.Twist(1000);
        Steps(2);
        // The kick gives 50 / 2 = 25 at once, and the push adds 5000 * 0.02 / 2 = 50.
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
        Steps(80, () =>
        {
            body.Velocity = new Vector2(50, body.Velocity.Y);
            body.Push(new Vector2(5000, 0));
            runner.Velocity = new Vector2(115, runner.Velocity.Y);
        });
        Assert.Equal(new Vector2(60, Rest), post.Position, Near);
        // Two half widths and a gap of 0.1 keep the runner 16.1 from the middle of the post;
        // landing on top of it below gives 116.1 in the same way.
        Assert.Equal(60 - 16.1f, runner.Position.X, 0.05f);
        Assert.Equal(0, body.Velocity.X);

        body.Freeze = Freeze.All;
        post.Position = new Vector2(60, 100);       // a written place counts all the same
        runner.Position = new Vector2(60, 130);
        Steps(60);
        Assert.Equal(new Vector2(60, 100), post.Position);
        Assert.Equal(116.1f, runner.Position.Y, 0.05f);
    }

    private static bool Near(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < 0.05f;
}
