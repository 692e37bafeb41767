/*
 * Sets a frozen player at chosen distances from a bouncer on a track, and checks its push, whom it
 * spares and when it gives up.
 */
namespace Plinder.Tests;

public class BouncerTests
{
    /// <summary>
    /// The test framework makes a new instance for each case, so every case has its own stage and
    /// hit count.
    /// </summary>
    private readonly Stage stage = new("P.....B.......", ('B', TrackStage.Along("bouncer", (6, 10), (12, 10))));
    private readonly Bouncer bouncer;

    public BouncerTests()
    {
        bouncer = stage.Scene.FindAll<Bouncer>()[0];
        bouncer.Get<OnPath>()!.init();
        stage.Player.rb.Freeze = Freeze.All;
        stage.Steps(110);
    }

    /// <summary>
    /// Distances of 29 and about 28.3 are hit and 30.1 is not, so its reach ends between 29 and
    /// 30.1.
    /// </summary>
    [Theory]
    [InlineData(0, 29, 0, 580)]
    [InlineData(-20, -20, -200, -100)]
    [InlineData(30.1f, 0, 0, 0)]
    public void It_flings_him_away_and_upwards_most(float x, float y, float speedX, float speedY)
    {
        stage.Player.Position = bouncer.Position + new Vector2(x, y);
        stage.Player.rb.Velocity = default;
        // Called directly, without a step, so no other movement changes the speeds that are
        // compared.
        bouncer.updatePlayerCollision();
        Assert.Equal(speedX, stage.Player.rb.Velocity.X, 0.01f);
        Assert.Equal(speedY, stage.Player.rb.Velocity.Y, 0.01f);
    }

    [Theory]
    [InlineData(Player.Power.ironsuit)]
    [InlineData(Player.Power.invincible_bubble)]
    public void It_leaves_alone_whom_something_else_carries_past(Player.Power kind)
    {
        stage.Player.Position = bouncer.Position + new Vector2(0, 24);
        stage.Give(kind);
        if (kind == Player.Power.invincible_bubble) stage.Player.CreateBubble();
        stage.Steps(10);
        Assert.Equal((0, Player.maxJumpAllowance), (bouncer.numHits, stage.Player.jumpAllowance));
    }

    [Fact]
    public void It_lets_go_of_who_cannot_get_away_and_goes_on_from_where_it_stopped()
    {
        var stop = bouncer.Position;
        stage.Player.Position = stop + new Vector2(0, 26);
        stage.Steps(30);
        // Thirty steps bring only 20 hits, so it stops by itself although he is still within
        // reach.
        Assert.Equal(20, bouncer.numHits);

        stage.Player.Position = default;
        stage.StepsUntil(() => !bouncer.hit);
        stage.Steps(2);
        // A small advance shows that its time on the track stood still during the hits.
        Assert.InRange(bouncer.Position.X - stop.X, 0.5f, 3);
    }
}
