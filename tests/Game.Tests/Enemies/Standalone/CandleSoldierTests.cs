/*
 * Checks where the candle soldier turns, and at which steps a falling player kills him or dies.
 */
namespace Plinder.Tests;

public class CandleSoldierTests
{
    [Fact]
    public void He_strides_between_a_ledge_and_a_block_and_not_while_his_puff_hides_him()
    {
        var stage = new Stage("""
            ..E...#
            .######
            """, ('E', CandleSoldier.Template.Build));
        var soldier = stage.Scene.Find<CandleSoldier>()!;
        stage.Steps(70);
        // Still exactly on his starting place, column 2, after 70 steps.
        Assert.Equal(32, soldier.Position.X);
        for (int round = 0; round < 2; round++)
        {
            stage.StepsUntil(() => soldier.goingRight);
            // The floor ends at 16 and the block begins at 96, so he turns 6 to 9 away from
            // either.
            Assert.InRange(soldier.Position.X, 22, 25);
            stage.StepsUntil(() => !soldier.goingRight);
            Assert.InRange(soldier.Position.X, 87, 90);
        }
    }

    /// <summary>
    /// For the lit one, a drop after 155 steps still kills the player, 175 and 305 stomp the
    /// soldier, and 325 kills again. The unlit one begins the other way round.
    /// </summary>
    [Theory]
    [InlineData(true, 10, false)]
    [InlineData(true, 155, false)]
    [InlineData(true, 175, true)]
    [InlineData(true, 305, true)]
    [InlineData(true, 325, false)]
    [InlineData(false, 10, true)]
    [InlineData(false, 175, false)]
    public void He_can_be_stomped_only_while_his_candle_is_out(bool lit, int steps, bool stomped)
    {
        var (stage, soldier) = EnemyStage.With<CandleSoldier>(lit ? CandleSoldier.Template : CandleSoldier.Unlit, """
            #..E..#.P.#
            ###########
            """);
        stage.Steps(steps);
        stage.DropPlayer(soldier.Position + new Vector2(0, 22));
        stage.Steps(5);
        Assert.Equal((stomped, !stomped), (soldier.Dead, stage.Player.dying));
    }
}
