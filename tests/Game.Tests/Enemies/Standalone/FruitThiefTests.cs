/*
 * Runs the fruit bat in a drawn piece and two mimics in rooms of their own. The bat tests share
 * one opening, AfterItsFirstMeal, which ends with two fruit swallowed and one left at the right
 * end; each then kills the bat or takes it away and counts what the player can collect. The mimic
 * test stands apart and follows the mimic frame by frame.
 */
namespace Plinder.Tests;

/// <summary>The fruit bat and the mimics.</summary>
public class FruitThiefTests
{
    /// <summary>The bat has swallowed the two fruit on the left. The player is safe below it.</summary>
    private static (DrawnPiece, FruitBat) AfterItsFirstMeal()
    {
        var piece = new DrawnPiece("""
            #============#
            #............#
            #oo.E.......o#
            #............#
            #============#
            #............#
            #============#
            """, "E fruitBat", "o fruit0");
        var bat = piece.Scene.Find<FruitBat>()!;
        piece.Run(2);
        Assert.Equal(0, bat.fruitEaten);
        // Back at column 4 the bat is two cells from the nearer fruit of the left pair and eight
        // from the one in column 12, so the pair is its first meal.
        bat.Position = piece.Cell(4, 2);
        piece.Hold(6, 5);
        piece.SecondsUntil(() => bat.fatness == 1);
        Assert.Equal(2, bat.fruitEaten);
        return (piece, bat);
    }

    [Fact]
    public void The_bat_eats_only_with_him_near_grows_by_its_meals_and_gives_all_to_its_killer()
    {
        var (piece, bat) = AfterItsFirstMeal();
        piece.SecondsUntil(() => bat.fatness == 2);
        Assert.Equal((3, 0), (bat.fruitEaten, piece.Player.fruitsPickedUp));
        bat.Object.Strike(Attack.Pet);
        piece.SecondsUntil(() => piece.Player.fruitsPickedUp == 3);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_bat_that_is_taken_away_leaves_every_fruit_in_its_place(bool justKilled)
    {
        var (piece, bat) = AfterItsFirstMeal();
        // No frame runs between the blow and the removal, so the bat is gone before it has had
        // time to hand anything over.
        if (justKilled) bat.Object.Strike(Attack.Pet);
        bat.Object.Destroy();
        piece.Run(1);
        // Columns 1 and 2 held the swallowed fruit, column 12 the untouched one.
        foreach (int column in (int[])[1, 2, 12])
        {
            piece.Hold(column, 2);
            piece.Run(0.1f);
        }
        Assert.Equal(3, piece.Player.fruitsPickedUp);
    }

    [Theory]
    [InlineData("fruitMimic", 7.2f)]
    [InlineData("fruitMimicNoStop", 0)]
    public void A_mimic_copies_its_neighbours_and_waits_at_the_end_of_its_path_without_a_leap(string key, float wait)
    {
        var room = new EnemyRoom(key);
        var mimic = room.Enemy.Get<FruitMimic>()!;
        Assert.Equal(room.Chunk.Object.GetInChildren<Fruit>()!.fruitID, mimic.type);
        room.Player.Object.Active = false;
        int framesAtEnd = 0;
        for (int frame = 0; frame < 600; frame++)
        {
            var before = mimic.Position;
            if (frame == 200) room.Sleep(1);
            room.Player.Object.Active = false;
            room.Scene.RunFrame();
            // A leap would show as more than 3 units in one frame, also in the frame after the
            // sleep.
            Assert.InRange(Vector2.Distance(before, mimic.Position), 0, 3);
            if (mimic.Position.X == 160) framesAtEnd++;
        }
        // At 60 frames a second a wait of 7.2 is 432 of the 600 frames, and the tolerance allows
        // six either way.
        Assert.Equal(wait, framesAtEnd / 60f, 0.1f);
    }
}
