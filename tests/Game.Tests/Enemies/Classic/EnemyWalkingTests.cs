/*
 * Runs a walking enemy through small drawn scenes and judges how it moves, turns, climbs and
 * changes its sprite. Dummy sets up the enemy with its settings and hands back a rig; a test then
 * advances the stage with Watch or Steps and checks the values gathered after each step. The two
 * tests about the puff build enemy and stage by hand, because they need the steps before the enemy
 * has appeared. Columns are 16 wide and the middle of column 0 is at x = 0, so an 'E' in column 2
 * starts at 32; the position limits below follow from that.
 */
namespace Plinder.Tests;

public class EnemyWalkingTests
{
    /// <summary>
    /// A closed room: the crawler meets inner corners, so going right on the floor brings it to the
    /// right wall.
    /// </summary>
    private const string Cell = """
        ..#########
        ..#.......#
        ..#.......#
        ..#.......#
        ..#.......#
        ..#...E...#
        ..#########
        """;

    /// <summary>
    /// A block that hangs free: the crawler meets outer corners. Going right it climbs down the
    /// block's right side, which lies to its left, so the tour reads "left" there and "ceiling" on
    /// the underside.
    /// </summary>
    private const string Block = """
        .......E......
        .....#####....
        .....#####....
        ..............
        """;

    /// <summary>
    /// The same with a single row, so the sides to climb are only one cell high.
    /// </summary>
    private const string Beam = """
        .......E......
        .....####.....
        ..............
        """;

    /// <summary>
    /// The ceiling is asked first, so it wins if both flags are set. The side counts only while the
    /// enemy is on a wall.
    /// </summary>
    private static string Surface(EnemyWalking e) => e switch
    {
        { crawlingCeiling: true } => "ceiling",
        { crawlingWall: true } => e.crawlingRightWall ? "right" : "left",
        _ => "floor",
    };

    /// <summary>
    /// Leaves out a value that equals the one just before it, so "floor floor right right floor"
    /// becomes "floor right floor". A value that comes back later is listed again, which lets the
    /// result show a tour or an animation in order.
    /// </summary>
    private static string InTurn<T>(List<T> seen)
        => string.Join(' ', seen.Where((value, i) => i == 0 || !Equals(value, seen[i - 1])));

    [Theory]
    [InlineData(Cell, true, true, "floor right ceiling left floor right")]
    [InlineData(Cell, false, true, "floor left ceiling right floor left")]
    [InlineData(Cell, true, false, "floor right floor left floor")]
    [InlineData(Block, true, true, "floor left ceiling right floor left")]
    [InlineData(Block, false, true, "floor right ceiling left floor right")]
    [InlineData(Beam, true, true, "floor left ceiling right floor left")]
    [InlineData(Beam, false, true, "floor right ceiling left floor right")]
    public void A_crawler_goes_round(string picture, bool right, bool ceilings, string tour)
    {
        var it = Dummy.StandIn(picture, new EnemyWalking
        {
            goingRight = right,
            velocity = 35,
            halfWidth = 7,
            shouldJumpOffCliffs = false,
            shouldCrawlWalls = true,
            shouldCrawlCeilings = ceilings,
        });
        // The number of surfaces reached in 900 steps may exceed the expected tour, so only the
        // beginning is compared.
        var seen = it.Watch(900, e => (Surface: Surface(e), e.grounded));
        Assert.StartsWith(tour, InTurn(seen.ConvertAll(s => s.Surface)));
        // The surface flags alone could change in mid-air; being grounded in more than half of the
        // steps shows that it really clings, with room for lapses at the corners.
        Assert.True(seen.Count(s => s.grounded) > seen.Count / 2, "it has lost its hold");
    }

    [Fact]
    public void By_default_it_walks_off_a_ledge_and_falls_no_faster_than_its_cap()
    {
        var it = Dummy.StandIn("......E\n.....##", new EnemyWalking());
        // The lowest vertical speed is the fastest fall. It must come near the cap, at least 200
        // downwards, without passing 220.
        Assert.InRange(it.Watch(150, e => e.rb!.Velocity.Y).Min(), -220, -200);
    }

    [Fact]
    public void It_turns_at_walls_and_where_the_shaft_has_none()
    {
        // The floor has 18 columns, but the shaft is only 14 wide and ends at 13 * 16 + 8 = 216.
        // The enemy must turn there although floor lies ahead; on the left, the wall in column 8
        // ends at 136.
        var it = Dummy.StandIn("........#.E.......\n##################", new EnemyWalking { velocity = 40 });
        var way = it.Watch(400, e => e.Position.X);
        Assert.InRange(way.Min(), 150, 156);
        Assert.InRange(way.Max(), 214, 216);
    }

    [Fact]
    public void It_stays_put_and_unseen_until_its_puff_and_goes_in_one()
    {
        var enemy = Basic.Template.Build().Get<EnemyWalking>()!;
        var stage = new Stage("..E..\n#####", ('E', () => enemy.Object));
        // After 78 steps it has neither moved nor shown a sprite, and at most 6 more bring it out,
        // so the puff takes 79 to 84 steps.
        stage.Steps(78);
        Assert.Equal((32, null), (enemy.Position.X, enemy.sprite!.Name));
        stage.StepsUntil(() => enemy.sprite.Name == "basic.walk", atMost: 6);

        enemy.animBase.disappear();
        stage.StepsUntil(() => enemy.sprite.Name == null, atMost: 22);
        stage.StepsUntil(() => !enemy.Exists(), atMost: 22);
    }

    [Fact]
    public void One_that_has_slept_through_its_puff_is_there_at_once_and_heeds_the_ledge_at_its_feet()
    {
        var enemy = Basic.Template.Build().Get<EnemyWalking>()!;
        var stage = new Stage("....E....\n....=====", ('E', () => enemy.Object));
        // One frame lets the puff begin before the enemy is put to sleep; the 200 steps of sleep
        // outlast it.
        stage.Scene.RunFrame();
        enemy.Object.Active = false;
        stage.Steps(200);
        enemy.Object.Active = true;
        stage.Steps(2);
        Assert.Equal("basic.walk", enemy.sprite!.Name);
        stage.Steps(100);
        // It starts at 64, on the leftmost cell of the floor. Being grounded beyond 90 shows that
        // it went inwards and did not step off the edge at 56.
        Assert.True(enemy.grounded && enemy.Position.X > 90, $"it is at {enemy.Position}");
    }

    [Theory]
    [InlineData("...E.....", true, false)]
    [InlineData("...E.....", false, true)]
    [InlineData("........E", true, false)]
    [InlineData("........E", true, true)]
    public void One_that_has_rested_or_struck_at_a_ledge_sets_off_at_once_and_keeps_to_its_floor(
        string row, bool right, bool strikes)
    {
        // The floor covers columns 3 to 8, so both rows put the walker on an outermost cell, in
        // some cases facing the drop.
        var walker = new EnemyWalking { goingRight = right, velocity = 95, halfWidth = 8, shouldJumpOffCliffs = false };
        if (strikes) walker.attackingCnt = 1;
        else walker.state = EnemyBase.STATE.IDLE;
        var it = Dummy.StandIn(row + "\n...======", walker);
        float start = walker.Position.X;
        it.Stage.Steps(100);
        Assert.Equal(start, walker.Position.X);

        // Both reasons to stand still are lifted, whichever of them the case has set.
        walker.endAttacking();
        walker.state = EnemyBase.STATE.WALKING;
        it.Stage.Steps(30);
        // The distance is taken without its sign, since a walker that faces the drop has to set
        // off the other way.
        Assert.InRange(MathF.Abs(walker.Position.X - start), 20, 60);
        Assert.DoesNotContain(false, it.Watch(200, e => e.grounded));
    }

    [Fact]
    public void A_jumping_walker_answers_one_jump_of_a_near_player_with_one_of_its_own()
    {
        // The sprites serve as labels: "basic.turn" means rising and "basic.stomped" means
        // falling.
        var jump = new Jump { jumpForce = new(0, 200), jumpingSprite = new("basic.turn"), fallingSprite = new("basic.stomped") };
        var it = Dummy.Stand(new EnemyWalking(), jump);
        it.Player.jumpAllowance = 1;
        // The player is still far away here, so his used jump must leave the walker unmoved.
        Assert.Equal("basic.walk", InTurn(it.Watch(10, _ => it.Shows)));
        it.HoldPlayerAt(it.Enemy.Position + new Vector2(0, 120));
        Assert.EndsWith("basic.turn basic.stomped basic.walk", InTurn(it.Watch(100, _ => it.Shows)));
    }

    [Fact]
    public void A_hopper_shows_its_flight_and_crouches_once_when_it_has_landed()
    {
        // Four different sprites tell the phases apart in the final string: turn for rising, dead
        // for falling, stomped for the crouch and walk for rest.
        var frames = new EnemyAnimJumper("basic")
        {
            idleSprites = [new("basic.walk")],
            upSprites = [new("basic.turn")],
            downSprites = [new("basic.dead")],
            jumpingSprites = [new("basic.stomped")],
            jumpingFPS = 10,
        };
        var it = Dummy.Stand(new EnemyWalking(), frames);
        Assert.DoesNotContain(false, it.Watch(20, e => e.IsVerticallyStatic()));
        it.Enemy.rb!.Velocity = new(0, 200);
        Assert.Equal("basic.turn basic.dead basic.stomped basic.walk", InTurn(it.Watch(60, _ => it.Shows)));
    }

    [Fact]
    public void A_vertical_patrol_goes_to_and_fro_between_the_floor_and_30_below_the_ceiling()
    {
        var it = Dummy.StandIn(Cell, new EnemyWalking { shouldPatrolVertical = true, velocity = 40 });
        // Without gravity nothing but the patrol moves it up or down.
        it.Enemy.rb!.GravityScale = 0;
        it.Stage.Steps(60);
        var way = it.Watch(200, e => e.Position.Y);
        Assert.InRange(way.Min(), 23, 24);
        Assert.InRange(way.Max(), 66, 68);
    }

    [Fact]
    public void A_skull_soldier_rolls_on_as_a_fast_head()
    {
        // One template serves as both arrow and legs, so a single search by type counts the two
        // parts that the stomp throws off.
        var part = ShellFragments.Template;
        var skull = new EnemyAnimSkullSoldier("basic")
        {
            arrowPrefab = part,
            legsPrefab = part,
            headspinSprites = Dummy.Frames(1),
        };
        var it = Dummy.Stand(new EnemyWalking { stompable = true, health = 2, shouldJumpOffCliffs = false }, skull);
        it.Enemy.ReceiveStomp(false);
        Assert.Equal(2, it.Stage.Scene.FindAll<ShellFragments>().Count);
        // Rounding makes the exact comparison with -150 and 150 possible; both values occur only
        // if the head has rolled both ways.
        var speeds = it.Watch(200, e => MathF.Round(e.rb!.Velocity.X));
        Assert.Equal((-150, 150, true), (speeds.Min(), speeds.Max(), it.Enemy.shouldJumpOffCliffs));
        Assert.Contains("helmet_bounce", it.Stage.Sounds);
    }
}
