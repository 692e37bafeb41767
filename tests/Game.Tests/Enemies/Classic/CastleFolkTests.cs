/*
 * Pins down the plainest walker: how it paces a ledge, dies of a stomp, kills by touch and turns
 * to face the player. Each test sets up its own stage with Basic.Template, moves the player where
 * he is needed, and reads the walker's state after some steps.
 */
namespace Plinder.Tests;

public class CastleFolkTests
{
    [Theory]
    [InlineData("....E.........")]      // its origin is then on the very edge
    [InlineData("........E.....")]
    public void Basic_paces_the_whole_of_its_ledge_and_never_falls(string row)
    {
        var basic = new EnemyOnStage<EnemyWalking>(Basic.Template, row + "\n....=====.....");
        basic.Stage.Steps(100);
        var way = basic.Watch(400, e => e.Position.X);
        // Cells are 16 wide, so the ledge in columns 4 to 8 spans 64 to 144; both turning points
        // must lie within 10 of its ends.
        Assert.InRange(way.Min(), 64, 74);
        Assert.InRange(way.Max(), 134, 144);
        Assert.True(basic.Enemy.grounded);
    }

    [Fact]
    public void Basic_dies_of_one_stomp_and_falls_out_of_the_level()
    {
        var basic = new EnemyOnStage<EnemyWalking>(Basic.Template);
        // Emptied first, so that the 2 found below can only have come from the stomp.
        basic.Player.jumpAllowance = 0;
        basic.Stomp();
        Assert.Equal((300, 2, false), (basic.Player.rb.Velocity.Y, basic.Player.jumpAllowance, basic.Player.dying));
        Assert.Equal((0, true), (basic.Enemy.health, basic.Enemy.dead));
        Assert.Single(basic.Stage.Sounds, "enemy_hit3");

        basic.Stage.Steps(1);
        Assert.Equal("basic.dead", basic.Shows);
        basic.Stage.StepsUntil(() => !basic.Enemy.Object.Active);
        Assert.False(basic.Enemy.MayWake);
    }

    [Fact]
    public void Basic_kills_whoever_runs_into_it()
    {
        var basic = new EnemyOnStage<EnemyWalking>(Basic.Template);
        basic.Touch();
        Assert.Equal((true, false), (basic.Player.dying, basic.Enemy.dead));
    }

    [Fact]
    public void Basic_faces_a_player_behind_it_only_after_its_turning_frames()
    {
        var basic = new EnemyOnStage<EnemyWalking>(Basic.Template);
        basic.HoldPlayerAt(basic.Enemy.Position + new Vector2(34, 0));
        // Ten steps in it is still turning, and goingRight must not flip before those frames have
        // run.
        basic.Stage.Steps(10);
        Assert.Equal(("basic.turn", false), (basic.Shows, basic.Enemy.goingRight));
        basic.Stage.StepsUntil(() => basic.Enemy.goingRight, atMost: 20);
        Assert.Equal(("basic.walk", 1), (basic.Shows, basic.Enemy.Object.LocalScale.X));
    }
}
