/*
 * Plays ash spouts and loose ash tiles in drawn stages and checks what they do to the player, and
 * when. Crossing builds the room the spout tests share, with him shut in a cellar below it. Visit
 * drops him at a spot for two steps and takes him back, so that he sets something off without
 * staying there. The tests then step the stage until a state is reached and compare the number of
 * steps, about 50 to the second, or look at colliders, pictures and sounds.
 */
namespace Plinder.Tests;

public class AshTests
{
    /// <summary>The spout has four free cells on each side, its middle at (88, 136). He waits in the cellar.</summary>
    private static (Stage, AshSpout) Crossing(string template)
    {
        // The 14 rows make the room 224 high. The s is in row 8 from the floor and column 5, hence
        // the middle at 8 * 16 + 8 = 136 and 5 * 16 + 8 = 88.
        var stage = new Stage("""
            ###########
            #.........#
            #.........#
            #.........#
            #.........#
            #....s....#
            #.........#
            #.........#
            #.........#
            #.........#
            ###########
            #.........#
            #P........#
            ###########
            """, ('s', () => Template.Named(template)!.Build()));
        stage.Steps(2);
        return (stage, stage.Scene.Find<AshSpout>()!);
    }

    /// <summary>
    /// He is in the place for exactly two steps, and these are not part of any count a test starts
    /// afterwards. The way back leads to the middle of his cell in the cellar, a tenth above it so
    /// that he does not begin inside the floor.
    /// </summary>
    private static void Visit(Stage stage, Vector2 place)
    {
        (stage.Player.Position, stage.Player.rb.Velocity) = (place, default);
        stage.Steps(2);
        stage.Player.Position = new Vector2(24, 24.1f);
    }

    [Theory]
    [InlineData("up", 0, 1)]
    [InlineData("right", 1, 0)]
    [InlineData("down", 0, -1)]
    [InlineData("left", -1, 0)]
    public void It_warns_fires_to_the_wall_leaves_ash_and_comes_again_when_that_has_crumbled(string name, float x, float y)
    {
        var (stage, spout) = Crossing("ash_spout_" + name);
        var cell = new Vector2(x, y) * 16;
        Visit(stage, spout.Position + 3 * cell);
        Assert.InRange(stage.StepsUntil(() => spout.currentState == AshSpout.State.GROW), 23, 26);
        // While the fire grows, the cell behind the spout must hold nothing deadly. Going frame by
        // frame checks this all along the growth and not just at its end.
        while (spout.currentState == AshSpout.State.GROW)
        {
            Assert.Null(stage.Scene.Physics.At(spout.Position - cell, Layers.Mask(Layers.deadly)));
            stage.Scene.RunFrame();
        }
        Assert.Equal(spout.Position + 4 * cell, spout.headParent.Position);

        stage.Steps(70);
        Assert.Empty(spout.Object.GetAll<SpoutSegment>());
        // The dot product with the cell vector, divided by 16 * 16, gives the distance in cells
        // along the spout's direction: 48 to the right is 48 * 16 / 256 = 3. The fourth free cell
        // belongs to the head, so ash lies in the three before it.
        Assert.Equal(
            [3, 2, 1], spout.Object.GetAll<AshTile>().Select(tile => Vector2.Dot(tile.Position - spout.Position, cell) / 256));

        // Swapping x and y gives a step across the column, so he brushes the second ash tile from
        // the side: for "up" he stands 32 above the spout and 16.1 to its right.
        Visit(stage, spout.Position + 2 * cell + new Vector2(y, x) * 16.1f);
        Assert.InRange(stage.StepsUntil(() => spout.currentState == AshSpout.State.RESTORE), 6, 17);
        stage.StepsUntil(() => spout.currentState == AshSpout.State.WAIT, 20);
        Assert.Equal(spout.Position + cell, spout.headParent.Position);
        stage.Steps(1);
        Assert.True(stage.Player.IsAlive() && spout.headCollider.On);
    }

    /// <summary>
    /// The expected numbers are wall / 16, rounded with halves to even, less one for the head. So
    /// 24 gives 1.5, then 2, then 1; 40 gives 2.5, also 2, and again 1; 56 gives 3.5, then 4, then
    /// 3.
    /// </summary>
    [Theory]
    [InlineData(20, 0)]
    [InlineData(24, 1)]
    [InlineData(40, 1)]
    [InlineData(56, 3)]
    public void Half_cells_go_to_the_even_number(float wall, int segments) => Assert.Equal(segments, AshSpout.SegmentsFor(wall));

    /// <summary>
    /// The steps count from the start of the warning. In the deadly cases he is put 12 above the
    /// middle of the column and reaches into it; in the others 16.1 keeps him just on top, where
    /// firm ash may carry him but must not kill.
    /// </summary>
    [Theory]
    [InlineData(10, false)]
    [InlineData(36, true)]      // fire
    [InlineData(54, true)]      // glowing ash
    [InlineData(66, false)]
    public void The_column_kills_until_its_ash_has_cooled(int steps, bool deadly)
    {
        var (stage, spout) = Crossing("ash_spout_right");
        spout.ChangeToDetect();
        stage.Steps(steps);
        Visit(stage, spout.Position + new Vector2(32, deadly ? 12 : 16.1f));
        Assert.Equal(deadly, stage.Player.dying);
    }

    [Fact]
    public void A_death_at_any_time_puts_it_back_as_it_was()
    {
        // The rounds run from 5 to 117 steps and so cover warning, fire, ash and crumbling. Up to
        // 90 the spout is left alone and the second call to Steps gets a count below zero, which
        // is to run nothing. From 93 on, a tile is made to crumble after 90 steps and only the
        // rest, here 3, passes before he dies.
        for (int steps = 5; steps < 125; steps += 8)
        {
            var (stage, spout) = Crossing("ash_spout_up");
            string before = Looks();
            spout.ChangeToDetect();
            stage.Steps(Math.Min(steps, 90));
            if (steps > 90) spout.Object.GetInChildren<AshTile>()!.Crumble();
            stage.Steps(steps - 90);
            stage.Player.StartDeath(true);
            stage.StepsUntil(stage.Player.IsAlive);
            stage.Steps(20);
            Assert.Equal((AshSpout.State.WAIT, before), (spout.currentState, Looks()));

            // Names and places of the pictures and the number of colliders that are on, in one
            // string, so that two moments can be compared by value and a failure shows what
            // differs.
            string Looks() => string.Join(
                ' ', spout.Object.GetAll<SpriteRenderer>().Select(picture => $"{picture.Name}{picture.Position}"))
                + spout.Object.GetAll<Collider>().Count(collider => collider.On);
        }
    }

    [Fact]
    public void The_sleeping_one_minds_only_who_steps_off_its_head()
    {
        var (stage, spout) = Crossing("ash_spout_touch_right");
        // In line with the spout and 56 away he would wake an ordinary one. This one has to wait
        // until he has stood on the head, one cell out, and is gone again.
        Visit(stage, spout.Position + new Vector2(56, 0));
        stage.Steps(5);
        Assert.Equal(AshSpout.State.WAIT, spout.currentState);
        Visit(stage, spout.Position + new Vector2(16, 16.1f));
        stage.Steps(2);
        Assert.Equal(AshSpout.State.DETECT, spout.currentState);
    }

    [Fact]
    public void Placed_ash_crumbles_tile_by_tile_sets_off_the_spout_it_covers_and_is_back_after_a_death()
    {
        var stage = new Stage("""
            ############
            #..........#
            #..........#
            #P....aa...#
            ########c###
            """, ('a', AshTile.Template.Build),
            ('c', () => new SceneObject().Add(Template.Named("ash_spout_up")!.Build()).Add(AshTile.Template.Build())));
        stage.Listen();
        // The search goes through the roots because the third tile sits inside a holder together
        // with its spout. The indexes below count on the order of the roots: two tiles in his way,
        // then the one over the spout.
        var tiles = stage.Scene.RootObjects.SelectMany(root => root.GetAll<AshTile>()).ToList();
        stage.StepsUntil(tiles[0].IsCrumbling);
        Assert.InRange(stage.StepsUntil(tiles[2].IsCrumbling), 11, 14);
        stage.StepsUntil(() => stage.Sounds.Contains("ashspout_trigger"), 12);

        stage.Player.StartDeath(true);
        stage.Player.Position = new Vector2(24, 24.1f);
        stage.StepsUntil(stage.Player.IsAlive);
        Assert.All(tiles, tile => Assert.True(tile.CanCrumble() && tile.triggerCollider.On && tile.frontSpriteRend.Live));
    }

    [Fact]
    public void Ash_that_crumbles_under_him_waits_out_a_pause()
    {
        var stage = new Stage("""
            #............#
            #P...........#
            #####aaaa#####
            """, ('a', AshTile.Template.Build));
        var tiles = stage.Scene.FindAll<AshTile>().ToList();
        stage.StepsUntil(() => tiles.Exists(tile => tile.IsCrumbling()));
        int crumbling = tiles.Count(tile => tile.IsCrumbling());
        stage.Pause(true);
        // Frames go by while the game is paused, so neither the tiles that have begun nor those
        // still whole may move on.
        for (int frame = 0; frame < 120; frame++) stage.Scene.RunFrame();
        Assert.Equal((crumbling, false), (tiles.Count(tile => tile.IsCrumbling()), tiles.Exists(tile => tile.isFinish)));
        stage.Pause(false);
        stage.StepsUntil(() => tiles.TrueForAll(tile => tile.isFinish));
    }

    /// <summary>
    /// The seed is fixed, so a failure comes back in the next run. The check for the crumbling
    /// sound at the end makes sure that ash really lay in his way and the run proved something.
    /// </summary>
    [Fact]
    public void Random_taps_between_crossing_spouts_never_shut_him_in()
    {
        var stage = new Stage("""
            #######d######
            #............#
            #............#
            #r...........#
            #............#
            #P...........#
            ##########u###
            """, Spout('d', "down"), Spout('r', "right"), Spout('u', "touch_up"));
        stage.Listen();
        // The one on the floor stays awake: it could wake with its head around him, which no chunk does.
        stage.TapAtRandom(seed: 1, frames: 6000, [.. stage.Scene.RootObjects.Where(root => root.Name.StartsWith("ash_spout_r"))]);
        Assert.Contains("ashspout_crumble", stage.Sounds);

        static (char, Func<SceneObject>) Spout(char sign, string name)
            => (sign, () => Template.Named("ash_spout_" + name)!.Build());
    }
}
