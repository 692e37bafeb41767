/*
 * Sends enemies along a closed path round a floating block and checks their turning, attacks,
 * timing and contact with the player. Walker must be called first in a test: it prepares the enemy
 * and its path, creates the shared stage and hangs the player out of reach. Hold and Drop then
 * place him on that stage, fixed in the air or falling, to provoke a reaction. Places on the ring
 * are given as column and row and turned into positions by TrackStage.MiddleOf.
 */
namespace Plinder.Tests;

/// <summary>The enemies that crawl round a block.</summary>
public class PathWalkerTests
{
    // 'B' is the block. The ring round it runs from column 4 to 9 and from row 4 to 7, counted from the floor.
    private const string Room = """
        #............#
        #............#
        #...E........#
        #....BBBB....#
        #....BBBB....#
        #............#
        #............#
        #............#
        #P...........#
        ##############
        """;

    /// <summary>
    /// Corners as (column, row), from above the block's left end to the right, down, back below it
    /// and up again. The last equals the first, which closes a ring of 4 + 3 + 5 + 3 + 1 = 16
    /// cells.
    /// </summary>
    private static readonly (int, int)[] clockwise = [(5, 7), (9, 7), (9, 4), (4, 4), (4, 7), (5, 7)];
    private static readonly Vector2 outOfReach = new(112, 600);

    /// <summary>
    /// Null until Walker has run; Hold and Drop rely on it.
    /// </summary>
    private Stage stage = null!;

    private T Walker<T>(string key, (int, int)[]? corners = null, string? block = null) where T : WalkerOnPath
    {
        var enemy = TrackStage.Along(key, corners ?? clockwise)();
        // The loop flag is set before the path is initialised, so the walker starts out on a
        // closed ring.
        enemy.Get<OnPath>()!.path!.loop = true;
        enemy.Get<OnPath>()!.init();
        // Without the puff the walker is active from the first steps, and the step counts in the
        // tests need not allow for it.
        enemy.Get<EnemyAnimBase>()!.shouldPlayAppear = false;
        var walker = enemy.Get<T>()!;
        walker.parentChunkObject = new SceneObject("chunk");
        // Plain solid scenery unless a test names a block of its own, as the mud monster does for
        // its patch.
        var makeBlock = block == null ? () => Stage.Tile("block", Layers.scenery, oneWay: false) : TrackStage.Plain(block);
        stage = new Stage(Room, ('E', () => enemy), ('B', makeBlock));
        stage.Listen();
        Hold(outOfReach);
        return walker;
    }

    private void Hold(Vector2 place) => (stage.Player.Position, stage.Player.rb.Freeze) = (place, Freeze.All);

    /// <summary>
    /// Undoes the full freeze of Hold; otherwise he would hang in the air in spite of his speed.
    /// </summary>
    private void Drop(Vector2 from)
        => (stage.Player.Position, stage.Player.rb.Velocity, stage.Player.rb.Freeze) = (from, new(0, -200), Freeze.Angle);

    [Theory]
    [InlineData(false, 1, new float[] { 0, 270, 180, 90, 0 })]
    [InlineData(true, -1, new float[] { 0, 90, 180, 270, 0 })]
    public void It_goes_round_head_first_with_its_feet_on_the_block(bool backwards, int mirror, float[] angles)
    {
        // The list begins and ends at the same corner, so reversing it changes the direction but
        // not the start.
        var trunky = Walker<MetalTrunkyOnPath>("MetalTrunky", backwards ? [.. Enumerable.Reverse(clockwise)] : clockwise);
        var rested = new List<float>();
        for (int step = 0; step < 410; step++)
        {
            float before = trunky.PositiveAngle;
            stage.Steps(1);
            // Notes an angle only if a step has left it unchanged and it is not the one noted
            // last. The angles passed through while turning a corner are thus skipped, and 0 at
            // both ends shows a complete round.
            if (trunky.PositiveAngle == before && (rested.Count == 0 || rested[^1] != before)) rested.Add(before);
            if (step > 2) Assert.Equal(mirror, trunky.Object.LocalScale.X);
        }
        Assert.Equal(angles, rested);
    }

    [Fact]
    public void A_stomped_walker_falls_off_its_path_and_shoots_no_more()
    {
        var trunky = Walker<MetalTrunkyOnPath>("MetalTrunky");
        stage.Steps(5);
        // Puts it on the point of shooting, so that the stomp has an attack to cut short.
        trunky.ChangeState(MetalTrunkyOnPath.State.DETECT);
        Drop(trunky.Position + new Vector2(0, 18));
        stage.StepsUntil(() => trunky.dead, atMost: 6);
        Hold(outOfReach);
        stage.Steps(60);

        // The block and the floor lie below it; a height under 0 means that it has dropped past
        // both.
        Assert.True(trunky.Position.Y < 0);
        Assert.DoesNotContain("mud_jump", stage.Sounds);
    }

    [Fact]
    public void The_trunky_sees_him_only_past_the_block_and_its_acid_lies_deadly_for_a_while()
    {
        var trunky = Walker<MetalTrunkyOnPath>("MetalTrunky");
        // Column 7, row 1 is straight below the block, which hides him while the trunky is on top.
        // It has to reach the underside, at 180 degrees, before it detects him.
        Hold(TrackStage.MiddleOf(7, 1));
        stage.StepsUntil(() => trunky.currentState == MetalTrunkyOnPath.State.DETECT);
        Assert.Equal(180, trunky.PositiveAngle);

        Hold(outOfReach);
        stage.StepsUntil(() => stage.Sounds.Contains("splat"));
        var puddle = Assert.Single(stage.Scene.FindAll<AcidTile>());
        Assert.Equal(puddle.Position, puddle.Object.ShownPosition);
        // He hangs just above the puddle, close enough to touch it.
        Hold(puddle.Position + new Vector2(0, 16.1f));
        stage.Steps(2);
        Assert.True(stage.Player.dying);
        stage.StepsUntil(() => !puddle.Exists(), atMost: 90);
    }

    [Theory]
    [InlineData(TurtleSnailOnPath.State.MOVE, true)]
    [InlineData(TurtleSnailOnPath.State.RECOVER, false)]
    public void The_turtle_carries_him_only_after_its_volley(TurtleSnailOnPath.State when, bool dies)
    {
        var turtle = Walker<TurtleSnailOnPath>("TurtleSnail");
        stage.Steps(150);
        Assert.DoesNotContain("turtle_fire", stage.Sounds);
        // Takes the turtle back to the start of its path after the 150 steps without a player, so
        // that both cases begin at the same place.
        turtle.onPath!.path!.Reset();
        Hold(TrackStage.MiddleOf(1, 4));
        stage.Steps(2);
        stage.StepsUntil(() => turtle.currentState == when);
        // While it moves, no spike has been fired; in RECOVER the volley of 5 is on its way.
        Assert.Equal(dies ? 0 : 5, stage.Scene.FindAll<TurtleSpike>().Count(spike => spike.isActive));

        // Only after the volley is he kept back for 25 more steps, and then the bare shell must
        // bear him.
        stage.Steps(dies ? 0 : 25);
        Drop(turtle.Position + new Vector2(0, 20));
        stage.Steps(5);
        Assert.Equal(dies, stage.Player.dying);
        Assert.True(dies || stage.Player.bottomColliding);
    }

    [Fact]
    public void The_turtle_stays_bare_through_a_pause_and_a_sleep()
    {
        var turtle = Walker<TurtleSnailOnPath>("TurtleSnail");
        stage.Steps(1);
        turtle.ChangeState(TurtleSnailOnPath.State.PREPARE);
        stage.StepsUntil(() => turtle.currentState == TurtleSnailOnPath.State.RECOVER);
        // The pause and the sleep both last longer than the turtle stays bare, so its spikes would
        // be back too early if either counted.
        stage.Scene.Clock.Hold(this);
        for (int frame = 0; frame < 300; frame++) stage.Scene.RunFrame();
        stage.Scene.Clock.LetGo(this);
        turtle.Object.Active = false;
        stage.Steps(250);
        turtle.Object.Active = true;

        // The full wait of 160 to 170 steps must still lie ahead, counted in steps that the turtle
        // is awake for.
        Assert.InRange(stage.StepsUntil(() => turtle.Tag == "Spike"), 160, 170);
    }

    [Theory]
    [InlineData("ABBlueBot", true)]
    [InlineData("ABRedBot", false)]
    public void A_jump_switches_a_bot_unless_it_has_only_just_switched(string key, bool beginsOn)
    {
        var bot = Walker<BotWalkerOnPath>(key);
        stage.Steps(25);
        Assert.Equal((beginsOn, beginsOn), WalksAndHurts());

        Drop(TrackStage.MiddleOf(2, 1));
        // He needs to be on the floor before the tap can make him jump.
        stage.Steps(5);
        stage.Tap();
        stage.Steps(11);
        // The second tap comes 11 steps after the first. If it switched the bot as well, the two
        // would cancel out and the bot would be as it began, so the reversed state below shows
        // that it was ignored.
        stage.Tap();
        stage.Steps(3);
        Hold(outOfReach);
        stage.Steps(25);
        Assert.Equal((!beginsOn, !beginsOn), WalksAndHurts());

        (bool, bool) WalksAndHurts()
        {
            // Moving and hurting are read together, because a bot that is off must neither walk
            // nor have its collider on.
            var before = bot.Position;
            stage.Steps(3);
            return (bot.Position != before, bot.Get<Collider>()!.On);
        }
    }

    [Theory]
    [InlineData(5, 4, 0, 0.05f)]
    [InlineData(9, 5, -0.05f, 0)]
    public void The_mud_monster_swims_to_where_he_touched_its_patch_and_sinks(int column, int row, float nudgeX, float nudgeY)
    {
        var monster = Walker<MudMonsterOnPath>("HomingMud", block: "mud_monster_tile");
        stage.Steps(20);
        // The block is 4 cells wide and 2 high, and the monster has taken all 8 as its patch.
        Assert.Equal(8, monster.tiles.Count);
        Assert.False(monster.Get<Collider>()!.On);

        var touched = TrackStage.MiddleOf(column, row);
        // Shifts him slightly away from the block: by 0.35 downwards in the cell below it, or by
        // 0.05 to the right and 0.3 down in the cell beside it. He only grazes the patch.
        Hold(touched - new Vector2(nudgeX, nudgeY + 0.3f));
        stage.Steps(2);
        Hold(outOfReach);
        // He is already gone, so the monster has to swim to the place it remembers.
        stage.StepsUntil(() => monster.mudMonsterState == MudMonster.State.ACTIVE, atMost: 25);
        Assert.True(monster.Get<Collider>()!.On);

        stage.StepsUntil(() => monster.mudMonsterState == MudMonster.State.DOWN, atMost: 150);
        Assert.InRange(Vector2.Distance(monster.Position, touched), 0, 40);     // it never stops in a corner
        // The collider is on only while the monster is up; below, it is harmless again.
        Assert.False(monster.Get<Collider>()!.On);
        Assert.Contains("mud_monster", stage.Sounds);
    }
}
