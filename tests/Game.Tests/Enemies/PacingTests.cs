/*
 * Draws small terrains as text and watches how an enemy paces, turns or drops in them. Set builds
 * the stage and places the enemy without its puff, with the player pinned far off. The tests then
 * record X and facing for each step with Watch, or wait for a position with StepsUntil. Cells are
 * 16 wide and the bottom row of a picture begins at height 0, which is where the numbers in the
 * checks come from.
 */
namespace Plinder.Tests;

/// <summary>What turns an enemy on its beat, and what it does where it has no room for one.</summary>
public class PacingTests
{
    /// <summary>The enemy is there from the start, in the middle of the cell 'E'. The player hangs far above.</summary>
    private static (Stage, SceneObject) Set(string key, string picture)
    {
        // Filled by the factory while the Stage is being built, so it is set by the time the puffs
        // are switched off.
        SceneObject enemy = null!;
        var stage = new Stage("P\n" + picture, ('E', () => enemy = Template.Named(key)!.Build()));
        foreach (var puff in enemy.GetAll<EnemyPuff>()) (puff.shouldPlayAppear, puff.appearTime) = (false, 0);
        stage.PinPlayer(new Vector2(8, 900));
        // Half a cell, from the left edge of the cell to its middle.
        enemy.Position += new Vector2(8, 0);
        return (stage, enemy);
    }

    private static List<(float X, float Way)> Watch(Stage stage, SceneObject enemy, int steps)
    {
        var seen = new List<(float, float)>();
        for (int i = 0; i < steps; i++)
        {
            stage.Steps(1);
            seen.Add((enemy.Position.X, enemy.LocalScale.X));
        }
        return seen;
    }

    [Theory]
    [InlineData("piggy")]
    [InlineData("woolyJumper")]
    [InlineData("mushroomMan")]
    [InlineData("iceCharger")]
    [InlineData("woolyTrunky")]
    [InlineData("candleSoldier")]
    [InlineData("basic")]
    [InlineData("redsquid")]
    public void On_a_post_of_one_cell_it_stands_and_a_floor_lets_it_go_on(string key)
    {
        var (stage, enemy) = Set(key, """
            ...E...............
            ...#...############
            """);
        stage.Steps(100);
        var seen = Watch(stage, enemy, 300);
        // Pairs each step with the next and counts changes of facing. Six in 300 steps are
        // allowed, so an enemy that flips to and fro on its post fails.
        Assert.True(seen.Zip(seen.Skip(1)).Count(pair => pair.First.Way != pair.Second.Way) <= 6);
        // The post is column 3, from 48 to 64, with 4 to spare on either side.
        Assert.All(seen, moment => Assert.InRange(moment.X, 44, 68));

        // 208 is column 13, well inside the long floor that runs from 112 to 304.
        enemy.Position = enemy.Position with { X = 208 };
        seen = Watch(stage, enemy, 300);
        Assert.True(seen.Max(moment => moment.X) - seen.Min(moment => moment.X) > 30);
    }

    [Theory]
    [InlineData("piggy", "#.E.#")]
    [InlineData("iceDropper", "#.E##")]
    public void A_fast_one_paces_also_with_little_room(string key, string pen)
    {
        var (stage, enemy) = Set(key, pen + "\n#####");
        stage.Steps(50);
        var seen = Watch(stage, enemy, 200);
        Assert.True(seen.Zip(seen.Skip(1)).Count(pair => pair.First.Way != pair.Second.Way) > 6);
    }

    [Theory]
    [InlineData("spring")]
    [InlineData("woolyJumper")]
    public void It_turns_at_rock_that_only_its_head_meets(string key)
    {
        // The row it walks in is open at both ends. Only the rock above, which ends at 64 and
        // begins again at 160, can turn it back between the two marks.
        var (stage, enemy) = Set(key, """
            ####......####
            ####......####
            ......E.......
            ##############
            """);
        for (int round = 0; round < 2; round++)
        {
            stage.StepsUntil(() => enemy.Position.X < 80);
            stage.StepsUntil(() => enemy.Position.X > 144);
        }
    }

    [Theory]
    [InlineData(2.5f)]
    [InlineData(-2.5f)]
    public void A_bat_turns_at_rock_that_only_its_ears_or_its_feet_meet(float aboveMiddle)
    {
        var (stage, bat) = Set("fruitBat", """
            #......#######
            #....E.......#
            #......#######
            """);
        // 24 is the middle of the passage, which from column 7 on is one cell high. At 2.5 off the
        // middle, only the upper or the lower edge of the bat meets the rock at its mouth.
        bat.Position = new Vector2(bat.Position.X, 24 + aboveMiddle);
        stage.StepsUntil(() => bat.LocalScale.X < 0);
        stage.StepsUntil(() => bat.Position.X < 48);
    }

    [Fact]
    public void A_blob_in_love_hops_out_of_a_niche_between_two_near_walls()
    {
        var (stage, blob) = Set("valentinesBlob", """
            #............#
            #............#
            #............#
            #............#
            #..#.........#
            #E.#.........#
            ##############
            """);
        stage.Player.invulnerable = true;
        stage.PinPlayer(new Vector2(112, 24));
        var seen = Watch(stage, blob, 400);
        // The niche is shut by a wall from 48 to 64, so beyond 72 the blob has got over it.
        Assert.True(seen.Max(moment => moment.X) > 72);
        Assert.True(seen.Zip(seen.Skip(1)).Count(pair => pair.First.Way != pair.Second.Way) <= 16);
    }

    [Theory]
    [InlineData("iceDropper")]
    [InlineData("face")]
    public void One_that_begins_half_in_its_ceiling_drops_more_than_once(string key)
    {
        var (stage, enemy) = Set(key, """
            ##############
            #......E.....#
            #............#
            #............#
            #............#
            #............#
            ##############
            """);
        stage.Player.invulnerable = true;
        stage.Steps(5);
        float height = enemy.Position.Y;
        for (int drop = 0; drop < 2; drop++)
        {
            stage.StepsUntil(() =>
            {
                // Done again at every check, so he stays right below an enemy that moves sideways.
                stage.PinPlayer(enemy.Position with { Y = 24 });
                return enemy.Position.Y < height - 16;
            }, 100);
            // Takes him away once the drop has begun, so that nothing calls for another before it
            // has climbed back to within 1 of its first height.
            stage.PinPlayer(new Vector2(8, 900));
            stage.StepsUntil(() => enemy.Position.Y < 40, 50);
            stage.StepsUntil(() => enemy.Position.Y > height - 1, 300);
        }
    }
}
