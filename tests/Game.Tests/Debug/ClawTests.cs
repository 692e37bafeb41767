/*
 * Plays a round of the claw game by clicks: one starts the claw, one makes it settle on a stop,
 * and a third, if wanted, grabs.
 */
namespace Plinder.Tests;

public class ClawTests : ServiceTest
{
    [Theory]
    [InlineData(29, 34.5f, true)]
    [InlineData(24, 17.25f, true)]
    [InlineData(67, 69, true)]
    [InlineData(29, 34.5f, false)]
    public void The_claw_settles_on_the_nearer_stop_and_brings_a_ball_if_told_to_grab(float pressedAt, float stop, bool grabs)
    {
        Chance.Source = new Random(1);
        Game.Start(scene, ClawSceneManager.Name);
        Run(0.5f);
        var claw = scene.Find<Claw>()!;
        claw.buttonClicked();
        // Stops at the first moment at or past pressedAt. From 24 the stop at 17.25 is nearer than
        // 34.5, from 29 it is the other way round.
        RunUntil(() => claw.Position.X >= pressedAt);
        claw.buttonClicked();
        RunUntil(() => claw.state == Claw.STATE.MOVING_VERTICALY);
        Assert.Equal(stop, claw.Position.X);

        if (grabs) claw.buttonClicked();
        Run(15);
        Assert.Equal(Claw.STATE.FINAL, claw.state);
        var delivered = ClawSceneManager.balls.Where(ball => Vector2.Distance(ball.Position, claw.finalPosition.Position) < 12);
        Assert.Equal(grabs ? 1 : 0, delivered.Count());
    }
}
