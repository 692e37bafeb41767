/*
 * Checks the remaining traps one by one: saws, maces, fire, gas, heavy blocks, blades, portals,
 * lifts, bubbles, laser guns and flying things. Most tests start from Hall, which sets one thing
 * in a hall with a camera and may send it along a path; others draw a stage of their own. They
 * then step the stage until a state or a sound comes and compare places, step counts, about 50 to
 * the second, or the list of sounds heard.
 */
namespace Plinder.Tests;

public class TrapTests
{
    private static (char, Func<SceneObject>) Sign(char sign, string name) => (sign, () => Template.Named(name)!.Build());

    /// <summary>A hall of 14 x 8 cells, the player in a pen at the left, and something on a path.</summary>
    private static (Stage Stage, SceneObject Thing) Hall(string name, string? path = null, bool pen = true)
    {
        // Set by the builder below while the stage is being built, so it is the very object that
        // stands in the stage.
        SceneObject thing = null!;
        var stage = new Stage($"""
            #............#
            #............#
            #............#
            #......t.....#
            #............#
            #............#
            #P.{(pen ? '#' : '.')}.........#
            ##############
            """, ('t', () => thing = Template.Named(name)!.Build()));
        // In a path the rows count from the top, and a cell stands for its upper left corner: in
        // this hall, 128 high, [7,3] is (112, 80), which is also where t puts the thing.
        if (path != null) stage.Send(thing, path);
        // What happens in view is heard.
        stage.Scene.Take(new SceneObject("camera").At(112, 64).Add(new Camera()).Add(new GameCamera()));
        return (stage, thing);
    }

    [Fact]
    public void A_saw_rides_its_path_and_rings_at_corners()
    {
        var (stage, saw) = Hall("saw", "[7,3]>[9,3]>[9,5]");
        stage.Steps(45);
        // The saw moves 0.7 a step, 31.5 in 45 steps, and is then just short of the corner at 32.
        // So it must still be silent, and five steps later have rung once.
        Assert.Equal(new Vector2(112 + 31.5f, 80), saw.Position, (a, b) => Vector2.Distance(a, b) < 1.5f);
        Assert.DoesNotContain("sawblade", stage.Sounds);
        stage.Steps(5);
        Assert.Single(stage.Sounds, "sawblade");
    }

    [Theory]
    [InlineData("mace", 3)]
    [InlineData("mace_double", 2)]
    public void A_mace_keeps_its_ball_at_the_end_of_the_chain(string name, int links)
    {
        var (stage, mace) = Hall(name);
        // The mace's position is the corner of its cell; the chain turns about the cell's middle.
        var pivot = mace.Position + new Vector2(8, -8);
        for (int i = 0; i < 5; i++)
        {
            stage.Steps(37);
            var balls = mace.Children.Where(part => part.Tag == "Spike").ToList();
            Assert.All(balls, ball => Assert.Equal(16f * links, Vector2.Distance(ball.Position, pivot), 0.1f));
            // Two balls 32 a link apart, each 16 a link from the pivot, can only be opposite each
            // other. With 2 links that is 64 and 32.
            if (balls.Count == 2) Assert.Equal(32f * links, Vector2.Distance(balls[0].Position, balls[1].Position), 0.1f);
        }
    }

    [Fact]
    public void A_brick_warns_half_a_second_before_it_burns_and_then_is_armed_again()
    {
        var stage = new Stage("""
            #.......#
            #P......#
            ####f####
            """, Sign('f', "fire_brick"));
        var brick = stage.Scene.Find<Fire>()!;
        var heat = brick.Get<AnimatedElement>()!;
        stage.StepsUntil(() => heat.started);
        // He walks over the brick and must outlive its flame, so that he can come back and set it
        // off again. That second flame is the last thing waited for.
        stage.Player.invulnerable = true;
        Assert.InRange(stage.StepsUntil(() => brick.fire.Active), 23, 28);
        Assert.Single(stage.Sounds, "fire_brick_flame");
        Assert.InRange(stage.StepsUntil(() => !brick.fire.Active), 58, 62);
        stage.StepsUntil(() => stage.Sounds.Count(s => s == "fire_brick_flame") == 2);
    }

    /// <summary>
    /// The number is how far above the trap's upper edge he is held while it gets going: 8 has him
    /// stand on the edge, 40 leaves room below him.
    /// </summary>
    [Theory]
    [InlineData("saw", 8)]
    [InlineData("mace", 8)]
    [InlineData("fire_brick", 8)]      // burns only for who stands on it
    [InlineData("laser_guns", 40)]     // fire when he has just passed
    public void What_looks_deadly_kills(string name, float above)
    {
        var (stage, trap) = Hall(name);
        Collider? Deadly() => trap.GetAll<Collider>().Find(part => part.Live && part.Tag == "Spike");
        stage.Player.invulnerable = true;
        // He is put back in place before every step, unhurt, until some part tagged as a spike is
        // live.
        stage.StepsUntil(() =>
        {
            stage.Player.Position = trap.Position + new Vector2(8, above);
            return Deadly() != null;
        });
        stage.Player.invulnerable = false;
        stage.StepsUntil(() =>
        {
            // The part may move or come and go, so he is set into its middle again at each step,
            // and stays where he is while there is none.
            if (Deadly() is { } part) stage.Player.Position = (part.Min + part.Max) / 2;
            return stage.Player.dying;
        }, atMost: 60);
    }

    [Fact]
    public void Gas_kills_after_five_seconds_and_fresh_air_helps()
    {
        var stage = new Stage("""
            #......#
            #P.....#
            ########
            """);
        var gas = Template.Named("gas")!.Build().At(16, 48);
        gas.Get<ISpanned>()!.setCollider(80, -16);
        stage.Scene.Take(gas);
        stage.Steps(200);
        // 200 steps are 4 seconds in the gas, one short of the deadly five.
        Assert.InRange(stage.Player.timeInGas, 3.8f, 4.2f);
        int Skulls() => stage.Scene.FindAll<PoisonMeterUnit>().Count(unit => unit.Get<SpriteRenderer>()!.Frame > 0);
        Assert.InRange(Skulls(), 9, 11);
        gas.Active = false;
        stage.Steps(50);
        // A second of fresh air takes off about three seconds of gas, 4 - 3 = 1, and the skulls go
        // back with it. From there 4 more seconds, or 200 steps, are needed to kill him, which the
        // last check looks for.
        Assert.InRange(stage.Player.timeInGas, 0.8f, 1.2f);
        Assert.InRange(Skulls(), 1, 3);
        gas.Active = true;
        Assert.InRange(stage.StepsUntil(() => stage.Player.dying), 190, 210);
    }

    [Fact]
    public void A_heavy_block_rests_slams_and_crushes()
    {
        var (stage, block) = Hall("squash_block", "[7,1]>[7,5]", pen: false);
        // Hall puts the block at (112, 80), so it is lifted to the start of its path, [7,1]. He is
        // held below it by freezing his x, as he would otherwise run off in a hall without the
        // pen.
        block.Position = new Vector2(112, 112);
        stage.Player.Position = new Vector2(128, 24);
        stage.Player.rb.Freeze = Freeze.X | Freeze.Angle;
        stage.Steps(95);
        Assert.Equal(112, block.Position.Y, 0.1f);
        stage.StepsUntil(() => stage.Player.dying, 60);
        stage.StepsUntil(() => stage.Sounds.Contains("stomp"), 60);
        // The end of the path, [7,5], is at 128 - 80 = 48.
        Assert.Equal(48, block.Position.Y, 4f);
    }

    [Fact]
    public void A_face_strikes_out_and_slides_back_slowly()
    {
        var (stage, block) = Hall("retracting_block", "[7,3]>[10,3]");
        Assert.InRange(stage.StepsUntil(() => stage.Sounds.Contains("stomp")), 115, 125);
        stage.StepsUntil(() => block.Position.X < 160);
        stage.Steps(20);
        // The strike ends at column 10, x = 160. On the way back it makes about 1 a step, so 20
        // steps after leaving it is near 140.
        Assert.Equal(140, block.Position.X, 1.5f);
    }

    [Fact]
    public void A_blade_falls_on_whoever_passes_below_and_only_then()
    {
        var (stage, blade) = Hall("blade", "[7,1]>[7,4]", pen: false);
        // The picture's frame tells whether the blade has noticed somebody: 1 when it has, 0 again
        // once it hangs at the top.
        var eye = blade.Get<SquashBlock>()!.sr!;
        blade.Position = new Vector2(112, 112);
        stage.Player.Position = new Vector2(40, 24);
        stage.StepsUntil(() => eye.Frame == 1);
        // He started at 40 and ran, so the blade took no notice until he was at its own column,
        // which begins at 112. Then it waits not quite half a second before it drops.
        Assert.InRange(stage.Player.Position.X, 110, 120);
        Assert.InRange(stage.StepsUntil(() => blade.Position.Y < 111), 20, 25);
        stage.StepsUntil(() => stage.Sounds.Contains("blade_impact"), 60);
        stage.StepsUntil(() => blade.Position.Y == 112, 150);
        Assert.Equal(0, eye.Frame);
    }

    [Fact]
    public void One_portal_leads_to_the_other_at_the_same_pace()
    {
        var stage = new Stage("""
            #.....#.......#
            #.....#.......#
            #P...i#q......#
            ###############
            """, Sign('i', "portal"), ('q', TurnedPortal));
        // The portals are joined by hand, each to the other. One link alone would not make a pair.
        var portals = stage.Scene.FindAll<Portal>();
        var (entrance, exit) = (portals[0], portals[1]);
        (entrance.Get<OnConnection>()!.other, exit.Get<OnConnection>()!.other) =
            (exit.Get<OnConnection>(), entrance.Get<OnConnection>());
        stage.StepsUntil(() => stage.Sounds.Contains("portal"));
        // The other portal's cell begins at 112, behind the wall that he could not have passed.
        // The single sound at the end shows that the exit did not send him back again.
        Assert.InRange(stage.Player.Position.X, 112, 132);
        stage.Steps(5);
        Assert.Equal(115, stage.Player.rb.Velocity.X, 0.5f);
        Assert.Single(stage.Sounds, "portal");
    }

    [Fact]
    public void Who_comes_out_of_a_portal_below_a_ceiling_flies_on()
    {
        var stage = new Stage("""
            #.......###
            #........i#
            #.........#
            #.........#
            #q...P....#
            ###########
            """, Sign('i', "portal"), ('q', TurnedPortal));
        var portals = stage.Scene.FindAll<Portal>();
        (portals[0].Get<OnConnection>()!.other, portals[1].Get<OnConnection>()!.other) =
            (portals[1].Get<OnConnection>(), portals[0].Get<OnConnection>());
        stage.Player.ChangeDirectionVelocity(Player.Direction.LEFT);
        stage.StepsUntil(() => stage.Sounds.Contains("portal"));
        // The check comes before the step, so the speed is tested from the moment he comes out.
        // Touching the ceiling right above the exit must neither stop nor turn him.
        for (int step = 0; step < 20; step++, stage.Steps(1)) Assert.Equal(-115, stage.Player.rb.Velocity.X, 0.5f);
    }

    /// <summary>A portal with its opening to the right, and still in its cell.</summary>
    private static SceneObject TurnedPortal()
    {
        // A half turn about the upper left corner would swing the portal out of its cell, up and
        // to the left. Moving it one cell right and one down brings it back, and the holder around
        // it takes the place the stage gives.
        var portal = Template.Named("portal")!.Build().At(16, -16);
        portal.LocalAngle = 180;
        return new SceneObject("cell").Add(portal);
    }

    [Fact]
    public void The_edge_of_the_shaft_leads_to_its_other_side()
    {
        var stage = new Stage("""
            #............#
            l............r
            l......P.....r
            ##############
            """, Sign('l', "portal_edge"), Sign('r', "portal_edge_right"));
        // He starts in column 7 and runs right, so he can be left of 100 only after passing the
        // right edge and coming out at the left one.
        stage.StepsUntil(() => stage.Player.Position.X < 100);
        Assert.InRange(stage.Player.Position.X, 25, 28);
        Assert.Equal(115, stage.Player.rb.Velocity.X, 0.5f);
        Assert.Contains("wrapper", stage.Sounds);
    }

    [Fact]
    public void A_lift_rises_a_stage_when_he_has_left_it_and_comes_down_when_he_dies()
    {
        var (stage, lift) = Hall("elevator", "[7,3]>[7,1]");
        stage.Player.Position = new Vector2(112, 90);
        stage.StepsUntil(() => stage.Player.bottomColliding);
        stage.Steps(5);
        // With him on it the lift stays at [7,3], which is 80. It sets off for [7,1], at 112, only
        // after he has gone.
        Assert.Equal(80, lift.Position.Y, 0.1f);
        stage.StepsUntil(() => stage.Sounds.Contains("elevator_move"));
        stage.Steps(55);
        Assert.Equal(112, lift.Position.Y, 0.5f);
        stage.Player.StartDeath(true);
        stage.Steps(160);
        Assert.Equal(80, lift.Position.Y, 0.5f);
    }

    [Fact]
    public void Who_dies_on_a_lift_has_not_left_it()
    {
        var (stage, lift) = Hall("elevator", "[7,3]>[7,1]");
        stage.Player.Position = new Vector2(112, 90);
        stage.StepsUntil(() => stage.Player.bottomColliding);
        stage.Steps(5);
        // Dying takes him off the lift as well, but must not count as leaving: when he is alive
        // again it still has to be at the bottom.
        stage.Player.StartDeath(true);
        stage.StepsUntil(stage.Player.IsAlive);
        Assert.Equal(80, lift.Position.Y, 0.5f);
    }

    [Fact]
    public void A_bubble_gives_a_free_jump_and_both_jumps_back()
    {
        var (stage, bubble) = Hall("bubble");
        stage.Steps(2);
        stage.Player.Position = new Vector2(118, 120);
        stage.Player.rb.Velocity = default;
        // Without jumps and without speed before the fall, what he has afterwards comes from the
        // bubble.
        stage.Player.JumpAllowance = 0;
        stage.StepsUntil(() => stage.Sounds.Contains("bubble"));
        Assert.True(stage.Player.rb.Velocity.Y > 300);
        Assert.Equal(2, stage.Player.JumpAllowance);
        Assert.InRange(stage.StepsUntil(() => bubble.Get<Bubble>()!.state == Bubble.STATE.ACTIVE), 250, 300);
    }

    [Fact]
    public void Laser_guns_fire_along_their_path_and_fall_silent_once()
    {
        // Here and in the tests below the saw only stands by; what is wanted is the hall with its
        // camera.
        var (stage, _) = Hall("saw");
        var guns = Template.Named("laser_guns")!.Build().At(112, 32);
        // The path is given before the scene takes the guns, so that they have it from their first
        // step. Their place is its start: [7,6] is (112, 32).
        stage.Send(guns, "[7,6]>[7,4]");
        stage.Scene.Take(guns);
        var controller = guns.Get<LaserGunController>()!;
        stage.Steps(3);
        Assert.Contains("laser_start", stage.Sounds);
        var left = controller.leftGun.Get<LaserGun>()!;
        Assert.InRange(stage.StepsUntil(() => left.state == LaserGun.STATE.ANNIHILATING), 30, 38);
        Assert.True(left.blast!.Get<BoxCollider>()!.On);
        Assert.InRange(stage.StepsUntil(() => left.state == LaserGun.STATE.DISAPPEARING), 31, 35);
        stage.Steps(3);
        Assert.False(left.blast!.Get<BoxCollider>()!.On);
        // This counts both guns together, one end each. A higher number would mean that the end
        // was played again in the steps after it.
        Assert.Equal(2, stage.Sounds.Count(s => s == "laser_finish"));
    }

    [Fact]
    public void The_beams_hum_ends_with_the_last_of_them()
    {
        var (stage, _) = Hall("saw");
        stage.Listen();
        SoundManager.instance.toggleSound();
        var guns = Template.Named("laser_guns")!;
        var (first, last) = (guns.Build().At(112, 32), guns.Build().At(112, 32));
        stage.Send(first, "[7,6]>[7,4]");
        stage.Scene.Take(first);
        stage.Scene.Take(last);
        stage.StepsUntil(() => Fires(first) && Fires(last));
        // The pair with the path stops before the pair without one, and in between the shared hum
        // has to go on. It may end only when the second pair has stopped too.
        stage.StepsUntil(() => !Fires(first));
        Assert.True(SoundManager.instance.isSFXPlaying("laser_loop"));
        stage.StepsUntil(() => !Fires(last));
        Assert.False(SoundManager.instance.isSFXPlaying("laser_loop"));

        static bool Fires(SceneObject pair)
            => pair.Get<LaserGunController>()!.leftGun.Get<LaserGun>()!.state == LaserGun.STATE.ANNIHILATING;
    }

    [Fact]
    public void Who_comes_back_to_laser_guns_that_fired_sees_nothing_of_them()
    {
        var (stage, _) = Hall("saw");
        var guns = stage.Scene.Take(Template.Named("laser_guns")!.Build().At(112, 32));
        var gun = guns.Get<LaserGunController>()!.leftGun.Get<LaserGun>()!;
        stage.StepsUntil(() => gun.state == LaserGun.STATE.ANNIHILATING);
        // Put to sleep in the middle of firing, so that beams and flashes are on show at that
        // moment. After waking, no picture with a name may still be visible.
        guns.Active = false;
        stage.Player.Position = new Vector2(24, 130);       // out of their reach
        stage.Steps(5);
        guns.Active = true;
        stage.Steps(5);
        Assert.DoesNotContain(guns.GetAll<SpriteRenderer>(), picture => picture is { Visible: true, Name: not null });
    }

    [Theory]
    [InlineData(Grade.Mild, 1.25)]
    [InlineData(Grade.Middle, 0.71)]
    public void Laser_guns_show_where_they_aim_and_take_longer_where_he_may_meet_them_first(Grade grade, double seconds)
    {
        var (stage, _) = Hall("saw");
        var guns = Template.Named("laser_guns")!.Build().At(112, 32);
        // No map places these guns, so they are told their grade by hand, and before the scene
        // takes them.
        guns.Get<LaserGunController>()!.Placed(new TileMap { level = new Level(), grade = grade });
        stage.Scene.Take(guns);
        var gun = guns.Get<LaserGunController>()!.leftGun.Get<LaserGun>()!;
        var aim = gun.aim!.Get<SpriteRenderer>()!;
        stage.StepsUntil(() => gun.state == LaserGun.STATE.APPEARING);
        Assert.True(aim.Visible);
        // StepsUntil counts steps; times the length of a step this gives seconds. The mild grade
        // warns 1.25 seconds, the middle one 0.71.
        Assert.Equal(seconds, Clock.Step * stage.StepsUntil(() => gun.state == LaserGun.STATE.ANNIHILATING), 0.08);
        stage.Steps(3);
        Assert.False(aim.Visible);
    }

    [Fact]
    public void A_fireball_spares_the_cannon_that_shot_it()
    {
        var stage = new Stage("""
            #...............
            #...............
            #...............
            #P#.............
            ################
            """);
        // Two boxes alike but for their names. The ball starts at the place of the first and must
        // leave it unharmed, yet burst at the second.
        stage.Scene.Take(new SceneObject("Cannon").In(Layers.scenery).At(100, 50).Add(new BoxCollider(16, 16)));
        stage.Scene.Take(new SceneObject("wall").In(Layers.scenery).At(200, 50).Add(new BoxCollider(16, 16)));
        var ball = Template.Named("fireball")!.Copy(null, new Vector2(100, 50));
        ball.Get<Body>()!.Velocity = new Vector2(100, 0);
        stage.StepsUntil(() => ball.Position.X > 150);
        // At 100 a second the ball makes about 2 a step, so the 50 left from 150 to the wall take
        // no more than 25.
        stage.StepsUntil(() => !ball.Exists(), 30);
        Assert.NotNull(stage.Scene.Find("fireball_burst(Clone)"));
    }

    [Fact]
    public void An_arrow_sticks_then_snaps_and_an_egg_breaks_where_it_falls()
    {
        var (stage, _) = Hall("saw");
        var arrow = Template.Named("arrow")!.Copy(null, new Vector2(150, 60));
        arrow.Get<Body>()!.Velocity = new Vector2(200, 0);
        var egg = Template.Named("egg")!.Copy(null, new Vector2(100, 60));
        // Waits for the later of the two, the arrow striking the wall or the egg hitting the
        // floor.
        stage.StepsUntil(() => stage.Sounds.Contains("helmet_bounce") && stage.Sounds.Contains("egg_break"));
        Assert.Equal(default, arrow.Get<Body>()!.Velocity);
        stage.Steps(30);
        Assert.False(arrow.Exists());
        // When the stuck arrow snaps it is replaced by its back part, which flies off to the left,
        // away from the wall.
        Assert.True(stage.Scene.Find("arrow.back(Clone)")!.Get<Body>()!.Velocity.X < 0);
        // This count begins after the 30 steps above, so the broken egg lies there for at least 65
        // steps in all.
        Assert.InRange(stage.StepsUntil(() => !egg.Exists()), 35, 50);
    }
}
