/*
 * Checks cannons, the things they shoot, rotating blocks and powder crates in drawn stages. Room
 * sets one template in the middle with the player penned in below, and Ramps gives a barrel two
 * floors to roll along. Next steps the stage until a shot exists and hands it over, and the tests
 * follow that shot until it is gone. Positions of placed things are their upper left corners, so a
 * middle is reached by adding (8, -8).
 */
namespace Plinder.Tests;

public class CannonTests
{
    private static (char, Func<SceneObject>) Sign(char sign, string template) => (sign, () => Template.Named(template)!.Build());

    /// <summary>
    /// Takes a shot that is already there if there is one. A test that wants a new shot must
    /// therefore first wait until the last is gone, as the test of the rotating cannons does.
    /// </summary>
    private static T Next<T>(Stage stage) where T : Component
    {
        stage.StepsUntil(() => stage.Scene.Find<T>() != null);
        return stage.Scene.Find<T>()!;
    }

    /// <summary>The cannon in the middle of a room, and the player out of its way.</summary>
    private static Stage Room(string template) => new("""
        ###########
        #.........#
        #.........#
        #.........#
        #....C....#
        #.........#
        #.........#
        #.........#
        ###########
        #P..#######
        ###########
        """, Sign('C', template));

    [Theory]
    [InlineData("fire_cannon_right", 1, 0)]
    [InlineData("fire_cannon_left", -1, 0)]
    [InlineData("fire_cannon_up", 0, 1)]
    [InlineData("fire_cannon_down", 0, -1)]
    [InlineData("bullet_cannon_right", 1, 0)]
    [InlineData("bullet_cannon_left", -1, 0)]
    [InlineData("bullet_cannon_up", 0, 1)]
    public void A_shot_gets_clear_of_its_cannon_and_bursts_at_the_wall(string template, int x, int y)
    {
        var stage = Room(template);
        var middle = stage.Scene.Find<Cannon>()!.Position + new Vector2(8, -8);
        // The kind of shot to wait for comes from the template's name: what starts with "fire"
        // shoots fireballs, the rest here bullets.
        var shot = template.StartsWith("fire") ? Next<Fireball>(stage).Object : Next<BouncyBullet>(stage).Object;
        stage.StepsUntil(() => !shot.Exists(), 70);

        // A shot that is gone still tells where it ended. The walls begin 8 + 64 = 72 from the
        // cannon's middle at the sides and 8 + 48 = 56 above and below, so less than 45 means that
        // it burst at its own cannon or on the way.
        var way = shot.LocalPosition - middle;
        Assert.InRange(way.Length(), 45, 72);
        Assert.Equal(new Vector2(x, y), Vector2.Round(way.Normalized()));
    }

    /// <summary>Its soft side is up when it flies.</summary>
    [Theory]
    [InlineData("bullet_cannon_up")]
    [InlineData("rotating_bullet_left")]
    public void A_shell_stands_upright_in_the_muzzle_too(string template)
    {
        var stage = Room(template);
        var shell = stage.Scene.Find<Cannon>()!.m_Shell!;
        for (int shots = 0; shots < 3; shots++)
        {
            stage.StepsUntil(() => shell.Active);
            // On the rotating block the cannon points another way at each shot, so a shell that
            // simply turned along with it would fail here from the second shot on.
            Assert.Equal(0, shell.Angle);
            stage.StepsUntil(() => !shell.Active, atMost: 27);
        }
    }

    [Theory]
    [InlineData("fire_cannon_right")]
    [InlineData("rotating_fire_left")]
    public void Its_load_shows_and_it_trembles_half_a_second_before_the_shot(string template)
    {
        var stage = Room(template);
        var picture = stage.Scene.Find<Cannon>()!.m_Anim!.sr!;
        stage.StepsUntil(() => picture.Frame > 0);
        // About half a second at 50 steps to the second. By the time the ball is out the trembling
        // has to be over, or the picture would stay shifted.
        Assert.InRange(stage.StepsUntil(() => stage.Scene.Find<Fireball>() != null), 22, 28);
        Assert.Equal(default, picture.Object.Sway);
    }

    [Theory]
    [InlineData("rotating_fire_left", -1)]
    [InlineData("rotating_fire_right", 1)]
    public void A_cannon_on_a_rotating_block_fires_once_in_each_rest_the_way_it_points(string template, int side)
    {
        var stage = Room(template);
        var ways = new List<Vector2>();
        for (int turns = 0; turns < 6; turns++)
        {
            var ball = Next<Fireball>(stage);
            ways.Add(ball.Get<Body>()!.Velocity.Normalized());
            // A multiple of 90 means that the block is at rest. Waiting for the ball to be gone
            // before the next round keeps one shot from being counted twice.
            Assert.Equal(0, stage.Scene.Find<RotatingBlockTrap>()!.Object.Angle % 90);
            stage.StepsUntil(() => !ball.Exists());
        }
        // Quarter turns towards the given side, beginning with up: for -1 the shots go up, left,
        // down, right, up, left. A missed or doubled shot in any rest would shift the list.
        Assert.Equal([new(0, 1), new(side, 0), new(0, -1), new(-side, 0), new(0, 1), new(side, 0)], ways);
    }

    [Theory]
    [InlineData("rotating_barrel_left")]
    [InlineData("rotating_barrel_right")]
    public void Barrels_get_clear_of_a_rotating_block_and_do_not_pile_up(string template)
    {
        var stage = Room(template);
        var ways = new HashSet<(int, int)>();
        var known = new HashSet<Barrel>();
        for (int step = 0; step < 600; step++)
        {
            stage.Steps(1);
            var barrels = stage.Scene.FindAll<Barrel>();
            Assert.InRange(barrels.Count, 0, 2);
            // The set's Add is true only for a barrel not seen before, so its speed is taken once,
            // in the step in which it appears and before a wall or floor can change it.
            foreach (var speed in barrels.Where(known.Add).Select(barrel => barrel.Get<Body>()!.Velocity))
                ways.Add((MathF.Sign(speed.X), MathF.Sign(speed.Y)));
        }
        // A set has no order of its own, so the ways are sorted, by x and then by y, as the
        // expected list is.
        Assert.Equal([(-1, -1), (-1, 1), (1, -1), (1, 1)], ways.Order());
    }

    [Fact]
    public void A_block_that_sleeps_in_the_middle_of_a_turn_wakes_square_with_its_springs_pointing_true()
    {
        var stage = Room("rotating_spring_right");
        var block = stage.Scene.Find<RotatingBlockTrap>()!.Object;
        // The block turns clockwise, so its angle falls from 0 to -90, and at -10 it is surely
        // between two rests.
        stage.StepsUntil(() => block.Angle < -10);
        block.Parent!.Active = false;
        stage.Steps(30);
        block.Parent.Active = true;

        // No step runs between waking and these checks: the turn has to be completed by the waking
        // itself. A quarter turn clockwise takes a spring that pointed up to the right, which is
        // UnitX.
        Assert.Equal(-90, block.Angle);
        Assert.All(block.GetAll<Spring>(), spring => Assert.Equal(Vector2.UnitX, spring.direction));
    }

    private static Stage Ramps() => new("""
        ##########
        #........#
        #C.......#
        ######...#
        #........#
        #^.......#
        ##########
        #P..######
        ##########
        """, Sign('C', "barrel_cannon_right"), Sign('^', "generic"));

    /// <summary>
    /// Both barrel tests get theirs here, so that it knows its base height before another step
    /// runs.
    /// </summary>
    private static Barrel FirstBarrel(Stage stage)
    {
        var barrel = Next<Barrel>(stage);
        barrel.SetChunkBaseHeight(stage.Size.Y);        // a stage is no chunk
        return barrel;
    }

    [Fact]
    public void A_barrel_rolls_down_turns_at_the_wall_and_blows_up_once_on_thorns()
    {
        var stage = Ramps();
        var barrel = FirstBarrel(stage);
        // A speed below zero means that it has met the right wall and rolls back. That wall begins
        // at 9 * 16 = 144, and the barrel turns a little before it.
        stage.StepsUntil(() => barrel.RollSpeed < 0);
        Assert.InRange(barrel.Position.X, 128, 132);
        stage.StepsUntil(() => !barrel.Exists());

        // The thorns fill the cell from 16 to 32, so the barrel ends at their right edge, having
        // dropped to the lower floor.
        Assert.InRange(barrel.Position.X, 30, 40);
        Assert.Single(stage.Scene.RootObjects, item => item.Name.StartsWith("barrel_explosion"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_barrel_kills_him_or_blows_up_at_his_shield(bool shielded)
    {
        var stage = Ramps();
        var barrel = FirstBarrel(stage);
        stage.StepsUntil(() => barrel.ReadyToRoll);
        stage.Player.isPlayerInvulnerable = shielded;
        stage.Player.Position = barrel.Position + new Vector2(2, 20);
        stage.Player.ClearVelocity();
        stage.Steps(10);

        // The two outcomes exclude each other: with the shield he lives and the barrel is gone,
        // without it he dies and the barrel stays.
        Assert.Equal((shielded, !shielded), (stage.Player.IsAlive(), barrel.Exists()));
    }

    /// <summary>
    /// The first two cases come from above, one at rest and one falling fast and off the middle.
    /// The third rises into the bullet from below and the fourth runs into its side at 115.
    /// </summary>
    [Theory]
    [InlineData(0, 40, 0, true)]
    [InlineData(12, 40, -400, true)]
    [InlineData(0, -24, 370, false)]
    [InlineData(24, -4, 120, false)]
    public void A_bullet_throws_him_who_lands_on_it_and_kills_him_who_comes_otherwise(float x, float y, float speed, bool stomps)
    {
        var stage = Room("generic");
        var player = stage.Player;
        var bullet = BouncyBullet.Template.Copy(null, new Vector2(40, 96));
        // Set by hand because this bullet is a bare copy that no cannon has shot.
        bullet.Get<BouncyBullet>()!.ReadyToDie = true;
        player.Position = bullet.Position + new Vector2(x, y);
        player.rb.Velocity = new Vector2(x > 20 ? -115 : 0, speed);
        player.jumpAllowance = 0;
        stage.StepsUntil(() => !bullet.Exists() || player.dying, 20);

        Assert.Equal(stomps, player.IsAlive());
        // Checked in the very step in which the bullet goes, since later steps would change his
        // speed. His jumps were set to 0 before, so the 2 can only come from the bullet.
        if (stomps) Assert.Equal((new Vector2(100, 300), 2), (player.rb.Velocity, player.jumpAllowance));
    }

    [Fact]
    public void Two_bullets_that_meet_burst_once_each()
    {
        var stage = new Stage("""
            R......L
            ........
            #P..####
            ########
            """, Sign('R', "bullet_cannon_right"), Sign('L', "bullet_cannon_left"));
        var bullet = Next<BouncyBullet>(stage);
        // When the first is gone the second must be gone in the same step, hence no further steps
        // before the checks.
        stage.StepsUntil(() => !bullet.Exists(), 40);

        Assert.Null(stage.Scene.Find<BouncyBullet>());
        Assert.Equal(2, stage.Scene.RootObjects.Count(item => item.Name.StartsWith("bullet_burst")));
    }

    [Fact]
    public void Powder_goes_off_crate_by_crate_breaks_only_its_neighbours_and_spares_him()
    {
        var stage = new Stage("""
            #..bF.#
            #TTT.F#
            #.#####
            #P#####
            #######
            """, Sign('T', "tnt_block"), Sign('b', "break_block"), Sign('F', "break_block"));
        // Roots without a block give null, which OfType drops. Crates are blocks as well and stay
        // in this list, so the check below covers them too.
        var blocks = stage.Scene.RootObjects.Select(item => item.Get<BreakBlock>()).OfType<BreakBlock>().ToList();
        var crates = blocks.OfType<TNTBlock>().ToList();
        stage.Tap();
        stage.StepsUntil(() => crates[0].exploding, 30);

        // The counting starts afresh for each crate where the last one ended. If all went off
        // together, the second would take far fewer than 9 steps.
        Assert.All(crates, crate => Assert.InRange(stage.StepsUntil(() => !crate.col.On), 9, 12));
        // What is left is the block two cells to the right of the last crate: column 5, row 3 from
        // the floor, so (5 * 16, 4 * 16). The one above that crate and the one diagonal to it have
        // gone.
        Assert.Equal([new Vector2(80, 64)], blocks.Where(block => block.col.On).Select(block => block.Position));
        Assert.True(stage.Player.IsAlive());

        crates[2].Reset();
        crates[2].ActivateBlock();
        stage.Pause(true);
        for (int frame = 0; frame < 60; frame++) stage.Scene.RunFrame();
        Assert.True(crates[2].col.On);
        stage.Pause(false);
        // Reset must also put out a fuse that is burning: the 20 steps after it are more than the
        // 12 a crate takes at most.
        crates[2].Reset();
        stage.Steps(20);
        Assert.True(crates[2].col.On);
    }

    [Fact]
    public void A_blast_kills_enemies_twice_as_far_as_it_breaks_blocks()
    {
        var stage = new Stage("""
            #...T.....#
            ###########
            #P..#######
            ###########
            """, Sign('T', "tnt_block"));
        var crate = stage.Scene.Find<TNTBlock>()!;
        // Measured from the crate's middle, this enemy starts 34 away and the other 64. In the
        // test of the chain a block at 32 was spared, so the near one is already out of reach for
        // blocks.
        var near = Template.Named("basic")!.Copy(null, crate.Position + new Vector2(-26, -8)).Get<EnemyBase>()!;
        var far = Template.Named("basic")!.Copy(null, crate.Position + new Vector2(72, -8)).Get<EnemyBase>()!;
        crate.ActivateBlock();
        stage.Steps(20);

        Assert.Equal((true, false), (near.dead, far.dead));
    }
}
