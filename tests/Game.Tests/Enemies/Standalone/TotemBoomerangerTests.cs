/*
 * Checks the totem's hopping between two walls and the flight of its boomerang. Set puts the
 * player in a separate cell on the right, and PinPlayer later moves him to where a test needs him.
 */
namespace Plinder.Tests;

public class TotemBoomerangerTests
{
    private static (Stage, totemBoomeranger) Set() => EnemyStage.With<totemBoomeranger>(totemBoomeranger.Template, """
        #..........#....
        #..E.......#.P.#
        ################
        """);

    [Fact]
    public void It_hops_from_wall_to_wall()
    {
        var (stage, totem) = Set();
        stage.StepsUntil(() => !totem.goingRight);
        // The walls' inner faces are at 176 and 16, so it turns 8 to 13 short of either one.
        Assert.InRange(totem.Position.X, 163, 168);
        stage.StepsUntil(() => totem.goingRight);
        Assert.InRange(totem.Position.X, 24, 29);
    }

    [Fact]
    public void Its_boomerang_hurts_only_on_its_way_and_is_thrown_again_after_the_catch()
    {
        var (stage, totem) = Set();
        stage.PinPlayer(new Vector2(160, 24));
        stage.StepsUntil(() => totem.state == totemBoomeranger.STATE.THROWING, 2);
        stage.Steps(40);
        var hand = totem.axe.Position;
        // The boomerang is still in the hand here; five steps of touching it must leave him
        // unharmed.
        stage.PinPlayer(hand);
        stage.Steps(5);
        stage.PinPlayer(new Vector2(160, 24));
        stage.Steps(70);
        Assert.True(stage.Player.IsAlive());
        Assert.Equal(100, Vector2.Distance(hand, totem.axe.Position), 1f);
        Assert.True(totem.axe.Position.Y > hand.Y, "it is thrown upwards, though he stands below");

        Assert.InRange(stage.StepsUntil(() => totem.state == totemBoomeranger.STATE.WALKING), 57, 62);
        // The second throw sound marks a new flight, and 50 steps later the boomerang is out,
        // where its touch must kill.
        stage.StepsUntil(() => stage.Sounds.Count(name => name == "boomerang_throw") == 2, 80);
        stage.Steps(50);
        stage.PinPlayer(totem.axe.Position);
        stage.StepsUntil(() => stage.Player.dying, 2);
    }
}
