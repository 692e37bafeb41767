/*
 * Runs the walkers of the castle through their own tricks: crawling round blocks, hopping,
 * shooting, exploding, striking with a tongue, losing a head, rising again and tumbling. Most
 * tests get their enemy from On by its template key, on the usual room or on a drawn picture whose
 * cells are 16 wide. They then place the player, let steps pass and compare picture, position,
 * sounds and who is dying. Step counts matter, since many checks fall inside a warning, an attack
 * or a recovery.
 */
namespace Plinder.Tests;

public class CastleWalkerTests
{
    /// <summary>
    /// The ledge fills columns 4 to 9, from 64 to 160, with its top at 16 and no floor beside it,
    /// so a walker that steps off is lost.
    /// </summary>
    private const string Ledge = """
        ..............
        .......E......
        ....======....
        """;

    /// <summary>
    /// The templates are read from the assembly that holds Player before one is asked for by its
    /// key.
    /// </summary>
    private static EnemyOnStage<EnemyWalking> On(string key, string picture = EnemyOnStage<EnemyWalking>.Room)
    {
        Template.ReadAll(typeof(Player).Assembly);
        return new(Template.Named(key)!, picture);
    }

    [Theory]
    [InlineData("tiny")]
    [InlineData("runner")]
    [InlineData("trunky")]
    [InlineData("bomb")]
    [InlineData("meleegreen")]
    [InlineData("meleered")]
    [InlineData("spring")]
    [InlineData("skullsoldier")]
    [InlineData("zombie")]
    public void No_teasing_makes_it_leave_its_ledge(string key)
    {
        var walker = On(key, Ledge);
        // The seed is constant, so a failing run repeats move for move.
        var luck = new Random(1);
        // A touch in one of the 60 rounds would otherwise kill him and end the teasing.
        walker.Player.invulnerable = true;
        // Next leaves out its upper bound: he is 70 to the left or right, level or 60 higher, with
        // 1 or 2 jumps left, for 3 to 29 steps.
        for (int i = 0; i < 60; i++)
        {
            // He jumps, or shows himself before it or behind it, just out of its way.
            walker.HoldPlayerAt(walker.Enemy.Position + new Vector2(luck.Next(2) * 140 - 70, luck.Next(2) * 60));
            walker.Player.jumpAllowance = luck.Next(1, 3);
            walker.Stage.Steps(luck.Next(3, 30));
            // This is the ledge with 4 to spare at either end; the height check catches one that
            // has dropped below its top.
            Assert.InRange(walker.Enemy.Position.X, 60, 164);
            Assert.True(walker.Enemy.Position.Y > 16);
        }
    }

    [Theory]
    [InlineData("walkerreg", false)]
    [InlineData("walkerspike", true)]
    public void A_crawler_goes_round_its_block_and_only_the_burr_kills_from_above(string key, bool kills)
    {
        var crawler = On(key, "......E.......\n.....###......\n.....###......\n..............\n..............");
        var way = crawler.Watch(700, e => (e.Position, e.PositiveAngle));
        // The block spans 80 to 128 by 32 to 64, so its middle is (104, 48) and its corners are
        // about 29 from there; 42 leaves room for the crawler's own body but not for straying.
        Assert.All(way, at => Assert.True(Vector2.Distance(at.Position, new(104, 48)) < 42));
        // The four right angles stand for the four faces, and each must be met exactly, not just
        // passed near.
        Assert.All([0f, 90, 180, 270], angle => Assert.Contains(way, at => at.PositiveAngle == angle));

        // The stomp needs it upright on the top face and away from the corners, where it would be
        // tilted.
        crawler.Stage.StepsUntil(() => crawler.Enemy is { PositiveAngle: 0, Position.X: > 95 and < 110 });
        crawler.Stomp();
        Assert.Equal((kills, !kills), (crawler.Player.dying, crawler.Enemy.dead));
    }

    [Theory]
    [InlineData("...E..........\n..##....##....\n..##....##....\n..########....")]
    [InlineData(".......E......\n......##......\n....####......\n..######......")]
    [InlineData(".....E........\n..#######.....\n....###.......")]
    public void A_crawler_keeps_its_feet_on_short_faces_and_in_inner_corners(string shape)
    {
        foreach (string key in new[] { "walkerreg", "walkerspike" })
        {
            var crawler = On(key, shape + "\n..............");
            // Counts the steps in a row without ground and starts again at 0 on each landing: 17
            // are allowed for rounding a corner, the 18th fails.
            int adrift = 0;
            foreach (bool grounded in crawler.Watch(1100, e => e.grounded))
                Assert.True((adrift = grounded ? 0 : adrift + 1) < 18, key);
        }
    }

    [Fact]
    public void Tiny_hops_and_turns_back_when_the_player_jumps()
    {
        var tiny = On("tiny");
        float floor = tiny.Enemy.Position.Y;
        tiny.HoldPlayerAt(new(190, 80));
        // The lowered allowance is what passes for a jump here; he himself is just held in the
        // air.
        tiny.Player.jumpAllowance = 1;
        Assert.InRange(tiny.Watch(30, e => e.Position.Y).Max() - floor, 16, 24);
        Assert.True(tiny.Enemy.goingRight);
    }

    [Fact]
    public void The_runner_raises_dust_only_while_he_skids_round()
    {
        var runner = On("runner");
        var dust = runner.Enemy.Object.GetInChildren<ConstantParticles>()!;
        // It sets out to the left, so 50 to the right is behind it and makes it skid round.
        runner.HoldPlayerAt(runner.Enemy.Position + new Vector2(50, 0));
        runner.Stage.Steps(5);
        runner.SendPlayerAway();
        Assert.Equal(("runner.turn", true), (runner.Shows, dust.Playing));
        runner.Stage.Steps(30);
        Assert.Equal((true, false), (runner.Enemy.goingRight, dust.Playing));
    }

    [Fact]
    public void Who_jumps_up_against_a_runner_is_seen_to_die_beside_it_not_above()
    {
        var runner = On("runner");
        runner.HoldPlayerAt(runner.Enemy.Position + new Vector2(-13, 15.5f));
        // With nothing but the angle frozen, the velocity set next can carry him into the runner.
        runner.Player.rb.Freeze = Freeze.Angle;
        runner.Player.rb.Velocity = new Vector2(115, 380);
        runner.Stage.StepsUntil(() => runner.Player.dying, atMost: 2);
        // His position is 8 above his feet. They must be lower than the top of the runner's box,
        // or he would seem to die standing on it.
        float feet = runner.Player.Position.Y - 8;
        Assert.True(feet < runner.Enemy.Get<BoxCollider>()!.Max.Y);
    }

    /// <summary>
    /// The second row puts a block at 64 to 80, between the trunky at 152 and the player at 30, so
    /// the shot must end there with a splat.
    /// </summary>
    [Theory]
    [InlineData("#........E...#", true)]
    [InlineData("#...#....E...#", false)]
    public void The_trunkys_shot_hits_who_stands_on_its_floor_unless_a_block_is_between(string row, bool hits)
    {
        var trunky = On("trunky", row + "\n##############");
        trunky.HoldPlayerAt(new(30, 24));
        Assert.InRange(trunky.Stage.StepsUntil(() => trunky.Stage.Sounds.Contains("trunky_shot")), 29, 33);
        trunky.Stage.Steps(30);
        Assert.Equal((hits, !hits), (trunky.Player.dying, trunky.Stage.Sounds.Contains("splat")));

        // A missile must not outlive its shooter for long, whether or not it has hit something.
        trunky.Enemy.Object.Destroy();
        trunky.Stage.Steps(55);
        Assert.Empty(trunky.Stage.Scene.FindAll<Missile>());
    }

    [Fact]
    public void A_lit_bomb_stays_in_its_place_and_its_ring_and_blast_are_as_wide_as_it_kills()
    {
        var bomb = new EnemyOnStage<Bomb>(Bomb.Template);
        bomb.Stomp();
        bomb.SendPlayerAway();
        float place = bomb.Enemy.Position.X;
        bomb.Stage.Steps(25);
        var ring = bomb.Enemy.ring;
        Assert.True(ring.Visible);
        // The point (30, 40) lies 50 from the ring's own middle, so 50 in the world shows that the
        // ring is centred on the bomb and drawn at full size.
        Assert.Equal(50, Vector2.Distance(ring.Object.ToWorld(new(30, 40)), bomb.Enemy.Position), 0.1f);
        Assert.All(["bomb.ring", "bomb.blast"],
            name => Assert.Equal(2 * bomb.Enemy.explodeRange, SpriteSheets.Shared.Find(name)!.Width));

        bomb.Stage.StepsUntil(() => bomb.Enemy.dead, atMost: 30);
        Assert.Equal(place, bomb.Stage.Scene.Find("BombBlast(Clone)")!.Position.X, 1f);
        Assert.False(ring.Visible);
    }

    /// <summary>
    /// Negative offsets are in front. The green tongue reaches a player at 43 but not at 50, and
    /// not behind; the red one reaches 59 but not 66, on either side.
    /// </summary>
    [Theory]
    [InlineData("meleegreen", -43, true)]
    [InlineData("meleegreen", -50, false)]
    [InlineData("meleegreen", 43, false)]
    [InlineData("meleered", -59, true)]
    [InlineData("meleered", -66, false)]
    [InlineData("meleered", 59, true)]
    public void A_tongue_kills_as_far_as_it_is_drawn_and_only_after_the_warning(string key, float offset, bool kills)
    {
        var toad = On(key);
        toad.HoldPlayerAt(toad.Enemy.Position + new Vector2(offset, 0));
        // These steps fall within the warning, so even a player in reach must still live.
        toad.Stage.Steps(15);
        Assert.False(toad.Player.dying);
        toad.Stage.Steps(30);
        Assert.Equal(kills, toad.Player.dying);
    }

    [Fact]
    public void A_tongue_that_meets_a_wall_does_not_move_the_toad()
    {
        var toad = On("meleered", "#...E........#\n##############");
        toad.Player.invulnerable = true;
        toad.HoldPlayerAt(new(26, 24));
        toad.Stage.Steps(3);
        // The attack is under way by now and must go on without him.
        toad.SendPlayerAway();
        Assert.Equal("toad.attack", toad.Shows);
        // Rounded places leave room for tiny shifts, but a push from the wall would give a second
        // value.
        Assert.Single(toad.Watch(45, e => MathF.Round(e.Position.X)).Distinct());
    }

    [Fact]
    public void A_stomp_in_the_midst_of_its_attack_costs_the_red_toad_the_attack_and_the_helmet()
    {
        var toad = On("meleered");
        toad.HoldPlayerAt(toad.Enemy.Position - new Vector2(80, 0));
        // Far enough into the attack that the stomp has something to break off.
        toad.Stage.Steps(18);
        toad.Stomp();
        toad.SendPlayerAway();
        toad.Stage.Steps(2);
        // The tongue's collider must be off too, or a toad that looks stunned could still kill.
        Assert.Equal(("toad.stomped", false), (toad.Shows, toad.Enemy.meleeSprite!.Get<Collider>()!.On));
        toad.Stage.StepsUntil(() => toad.Shows == "toad.bare.walk", atMost: 50);
        toad.Stomp();
        Assert.Equal((true, false), (toad.Enemy.dead, toad.Player.dying));
    }

    [Fact]
    public void The_springer_throws_him_high_again_and_again_but_kills_from_the_side()
    {
        var springer = On("spring");
        for (int i = 0; i < 3; i++)
        {
            springer.Stomp();
            // Basic's bounce is 300. The same 530 must come from the second and third stomp, so it
            // neither wears out nor adds up.
            Assert.Equal(530, springer.Player.rb.Velocity.Y);
            springer.SendPlayerAway();
            springer.Stage.Steps(25);
        }
        springer.Touch();
        Assert.Equal((true, false), (springer.Player.dying, springer.Enemy.dead));
    }

    [Fact]
    public void The_soldiers_head_rolls_off_his_ledge_and_dies_of_the_second_stomp()
    {
        var soldier = On("skullsoldier", "#......E.....#\n#....====....#\n#............#\n#............#\n##############");
        soldier.Stomp();
        soldier.SendPlayerAway();
        soldier.Stage.Steps(200);
        // The ledge's top is at 64 and the floor's at 16, so 17 means that the head has rolled off
        // and lies on the floor.
        Assert.Equal(("soldier.head.spin", 17), (soldier.Shows, (int)soldier.Enemy.Position.Y));
        Assert.Contains("helmet_bounce", soldier.Stage.Sounds);
        soldier.Stomp();
        Assert.True(soldier.Enemy.dead);
    }

    [Fact]
    public void The_zombie_is_harmless_until_it_has_groaned_and_risen()
    {
        var zombie = On("zombie");
        zombie.Stomp();
        zombie.SendPlayerAway();
        // It is still down after 150 steps, and the touch that follows must do nothing; the same
        // touch kills once it walks.
        zombie.Stage.Steps(150);
        zombie.Touch();
        Assert.False(zombie.Player.dying);
        zombie.SendPlayerAway();
        zombie.Stage.StepsUntil(() => zombie.Shows == "zombie.walk", atMost: 50);
        Assert.Contains("zombie", zombie.Stage.Sounds);
        zombie.Touch();
        Assert.True(zombie.Player.dying);
    }

    [Fact]
    public void The_zombie_groans_after_the_blow_that_kills_it_too()
    {
        var zombie = On("zombie");
        // This blow kills outright, without the fall and rise that a stomp brings, and yet the
        // groan must follow.
        zombie.Enemy.Object.Strike(Attack.Invincible);
        Assert.True(zombie.Enemy.dead);
        zombie.Stage.StepsUntil(() => zombie.Stage.Sounds.Contains("zombie"), atMost: 165);
    }

    /// <summary>
    /// The block is two cells wide, so on the ledge from 64 to 160 its last rests are 144, covering
    /// 128 to 160, and 80, covering 64 to 96. In the second picture the wall at 128 stops it at
    /// 112.
    /// </summary>
    [Theory]
    [InlineData(".....E........\n....======....", new[] { 112, 144, 112, 80, 112 })]      // placed with its face to the drop
    [InlineData("#....E..######\n##############", new[] { 48, 80, 112, 80, 48 })]
    public void The_block_tumbles_two_cells_at_a_time_and_turns_back_at_drops_and_walls(string picture, int[] rests)
    {
        var block = On("rotatingblock", picture);
        foreach (int x in rests)
        {
            // Waiting for the walk first matters: at its rest it is idle already, and the next
            // wait would end at once in the old place.
            block.Stage.StepsUntil(() => block.Enemy.state == EnemyBase.STATE.WALKING);
            block.Stage.StepsUntil(() => block.Enemy.state == EnemyBase.STATE.IDLE);
            Assert.Equal(x, block.Enemy.Position.X);
        }
    }

    /// <summary>
    /// One tumble takes 50 steps, and 25 more land in the middle of a rest. After one turn the
    /// spikes point up and down, after two they are at the sides again.
    /// </summary>
    [Theory]
    [InlineData(0, "tumbler.idle", false)]
    [InlineData(1, "tumbler.idle.up", true)]
    [InlineData(2, "tumbler.idle", false)]
    public void Only_the_faces_of_the_block_that_show_spikes_kill(int turns, string picture, bool topKills)
    {
        // Each side gets a new block and player, since the first meeting may have killed him.
        foreach (bool fromAbove in new[] { true, false })
        {
            var block = On("rotatingblock");
            block.Stage.Steps(50 * turns + 25);
            Assert.Equal(picture, block.Shows);
            block.HoldPlayerAt(block.Enemy.Position + (fromAbove ? new Vector2(0, 44) : new Vector2(-34, 1)));
            block.Player.rb.Freeze = Freeze.Angle;
            block.Stage.Steps(12);
            // Where the top kills the side must not, and the other way round, so he dies just when
            // both flags agree.
            Assert.Equal(fromAbove == topKills, block.Player.dying);
        }
    }
}
