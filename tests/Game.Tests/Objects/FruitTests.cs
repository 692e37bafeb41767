/*
 * Checks fruit: how it is counted, drawn, collected and pulled. Place puts one fruit into a chunk
 * made for it and runs a step, while Hall supplies a stage in which a wall keeps the player away
 * from it. One test uses DrawnPiece instead, as he has to run through the fruit there.
 */
namespace Plinder.Tests;

public class FruitTests
{
    /// <summary>A fruit in a chunk of its own, far from the player.</summary>
    private static FruitBase Place(Stage stage, string name, int chunkNumber = 0, bool cables = false)
    {
        var chunk = new SceneObject("chunk").Add(new TileMap { level = null!, chunkNumber = chunkNumber });
        // The cables join the chunk before the scene takes it, so they are there from the fruit's
        // first step.
        if (cables) chunk.Add(CableLine.Template.Build());
        var fruit = Template.Named(name)!.Build().At(160, 64);
        stage.Scene.Take(chunk.Add(fruit));
        stage.Steps(1);
        return fruit.Get<FruitBase>()!;
    }

    private static Stage Hall()
    {
        var stage = new Stage("""
            #............#
            #............#
            #....#.......#
            #.P..#.......#
            ######.......#
            """);
        // A static value, set after the stage is built and before any fruit is placed, because it
        // decides which fruit stays active.
        Globals.unlockedCheckpointNumber = 7;
        return stage;
    }

    [Fact]
    public void All_fruit_counts_also_what_an_earlier_climb_has_passed()
    {
        var stage = Hall();
        Assert.True(Place(stage, "fruit0", 7).Object.Active);
        Assert.False(Place(stage, "fruit1path", 8).Object.Active);
        Assert.False(Place(stage, "fruit2big", 9).Object.Active);
        // All three count although two are switched off, and the big one counts for five.
        Assert.Equal(1 + 1 + 5, stage.Player.fruitsTotalCount);
    }

    /// <summary>
    /// In a chunk without unlocked progress plain fruit goes behind the cables at -2; in chunk 9,
    /// or on a path, it gets 2.
    /// </summary>
    [Theory]
    [InlineData("fruit0", 0, -2)]
    [InlineData("fruit0", 9, 2)]
    [InlineData("fruit0path", 0, 2)]
    public void Among_cables_riding_and_hidden_fruit_lies_in_front(string name, int chunkNumber, int order)
    {
        var stage = Hall();
        var fruit = Place(stage, name, chunkNumber, cables: true);
        // The fruit in chunk 9 is inactive, so its picture is found only when inactive ones are
        // searched as well.
        Assert.Equal(order, fruit.Object.GetInChildren<SpriteRenderer>(alsoInactive: true)!.Order);
    }

    [Theory]
    [InlineData("moving_cloud")]
    [InlineData("falling_cloud")]
    [InlineData("elevator")]
    [InlineData("riding_block")]
    [InlineData("squash_block")]
    [InlineData("homing_block")]
    public void No_fruit_is_lost_behind_what_moves_across_it(string mover)
    {
        var stage = Hall();
        var fruit = Place(stage, "fruit0").Object.GetInChildren<SpriteRenderer>()!;
        var pictures = Template.Named(mover)!.Build().GetAll<SpriteRenderer>().Where(picture => picture.Visible);
        // Strictly lower: with equal orders it would not be settled which is drawn in front.
        // Pictures that are not visible are left out.
        Assert.All(pictures, picture => Assert.True(picture.Order < fruit.Order, picture.Name));
    }

    [Fact]
    public void Who_runs_through_the_lower_end_of_a_big_fruit_has_it()
    {
        var piece = new DrawnPiece("""
            ##############
            #.....f......#
            #............#
            ##############
            """, "f fruit0big");
        // Hold sets him down in the lower row, and LetGo lets him run from there. The fruit's cell
        // is one row higher, so he meets only its lower end.
        piece.Hold(2, 2);
        piece.LetGo();
        piece.SecondsUntil(() => piece.Player.FruitCount == 5);
    }

    [Theory]
    [InlineData("fruit3", false)]
    [InlineData("fruit3", true)]
    [InlineData("fruit3big", false)]
    public void The_players_pull_wins_until_he_dies_or_has_the_cup(string name, bool hasCup)
    {
        var stage = Hall();
        var fruit = Place(stage, name);
        var start = fruit.Position;
        var mouth = stage.Scene.Take(new SceneObject("mouth").At(160, 300));
        fruit.magnetiseFruitToTransform(mouth);
        stage.Steps(30);
        Assert.True(fruit.Position.Y > start.Y + 3, "up to the mouth");
        fruit.magnetiseFruit();
        // Asking for the mouth again after the player's pull must change nothing: the fruit still
        // has to move more than 20 to the left, towards him.
        fruit.magnetiseFruitToTransform(mouth);
        stage.Steps(20);
        Assert.True(fruit.Position.X < start.X - 20, "down to the player");
        if (hasCup) stage.Player.startBeaming();
        else stage.Player.StartDeath(true);
        stage.Steps(2);
        // Two steps after he dies or gets the cup, the fruit must be back within 5 of where it
        // began.
        Assert.InRange(Vector2.Distance(fruit.Position, start), 0, 5);
    }
}
