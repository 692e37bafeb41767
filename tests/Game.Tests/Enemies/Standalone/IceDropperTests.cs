/*
 * Follows the ice dropper through its patrol, its fall on a player below, its time stuck in the
 * floor and its way back up. Set draws a pen between two walls, with a floor of '#' or '=' and the
 * player shut out on the right until he is pinned underneath.
 */
using static Plinder.IceDropper.STATE;

namespace Plinder.Tests;

public class IceDropperTests
{
    private static (Stage, IceDropper) Set(char floor = '#') => EnemyStage.With<IceDropper>(IceDropper.Template, $"""
        #...E..#....
        #......#....
        #......#....
        #......##.P#
        #{new string(floor, 6)}#####
        """);

    [Theory]
    [InlineData('#')]
    [InlineData('=')]
    public void It_drops_on_who_is_below_sticks_and_returns_to_its_height(char floor)
    {
        var (stage, dropper) = Set(floor);
        stage.PinPlayer(new Vector2(40, 24));
        stage.StepsUntil(() => dropper.state == PREFALLING, 20);
        Assert.InRange(stage.StepsUntil(() => dropper.state == FALLING), 49, 51);
        stage.StepsUntil(() => stage.Player.dying, 25);
        stage.Player.Object.Active = false;
        stage.StepsUntil(() => dropper.state == PREASCENDING, 10);
        Assert.InRange(stage.StepsUntil(() => dropper.state == ASCENDING), 149, 152);
        stage.StepsUntil(() => dropper.Patrols, 50);
        // 80 is the upper edge of the row in which it was drawn.
        Assert.Equal(80, dropper.Position.Y, 0.1f);
    }

    [Fact]
    public void It_leaves_a_wall_that_it_touches_already()
    {
        var (stage, dropper) = Set();
        stage.StepsUntil(() => dropper.state == RIGHT, 60);
        // It has just turned at the left wall and still touches it. Sent left again, it must turn
        // once more and cross to the wall at 112.
        dropper.state = LEFT;
        stage.StepsUntil(() => dropper.Position.X > 100, 190);
        stage.StepsUntil(() => dropper.state == LEFT, 20);
    }

    [Fact]
    public void One_that_dies_in_the_floor_does_not_rise_again()
    {
        var (stage, dropper) = Set();
        stage.Steps(1);
        dropper.FallWait();
        stage.StepsUntil(() => dropper.state == PREASCENDING);
        dropper.Object.Strike(Attack.Bite);
        // 160 steps outlast the 149 to 152 for which a living one sticks, so the sound of a rise
        // would have been heard by then.
        stage.Steps(160);
        Assert.DoesNotContain("charger_retract2", stage.Sounds);
    }
}
