/*
 * Checks how the small and the big trunky walk, spot the player and shoot, and what their balls
 * do. Set builds a stage from a picture and returns it with its trunky, which Shown has made
 * visible from the start so that step counts are not shifted by a puff. The small one's shot comes
 * about 36 steps after it begins shooting, and the test of its death during the wind-up relies on
 * that number.
 */
namespace Plinder.Tests;

public class WoolyTrunkyTests
{
    /// <summary>'w' is the small one and 'W' the big one; both are there from the start.</summary>
    private static (Stage, WoolyTrunky) Set(string picture)
    {
        var stage = new Stage(picture, ('w', () => Shown(WoolyTrunky.Template)), ('W', () => Shown(BigWoolyTrunky.Template)));
        stage.Listen();
        return (stage, stage.Scene.Find<WoolyTrunky>()!);
    }

    private static SceneObject Shown(Template template)
    {
        var enemy = template.Build();
        enemy.Get<AppearDisappear>()!.shouldPlayAppear = false;
        return enemy;
    }

    [Theory]
    [InlineData('w')]
    [InlineData('W')]
    public void It_paces_between_a_wall_and_a_ledge_also_when_it_shoots_at_the_wall(char sign)
    {
        var (stage, trunky) = Set($"""
            ...{sign}.#
            .==###
            """);
        for (int round = 0; round < 2; round++)
        {
            // Past 64 it is close to the wall, whose face is at 80, so the shot begins just before
            // it would turn.
            stage.StepsUntil(() => trunky.Position.X > 64);
            trunky.ShootWait();
            trunky.switchDirection();       // comes to nothing, and must not make it walk backwards afterwards
            stage.StepsUntil(() => trunky.Facing < 0, 120);
            stage.StepsUntil(() => trunky.Facing > 0, 200);
            // The floor's left end is at 16, so it turns with its edge flush with the ledge. The
            // second round would show a facing left wrong by the first.
            Assert.Equal(16 + trunky.halfWidth, trunky.Position.X, 1f);
            Assert.Equal(32, trunky.Position.Y, 0.5f);
        }
    }

    [Fact]
    public void The_small_one_shoots_at_who_is_ahead_after_a_wind_up_and_its_ball_kills()
    {
        var (stage, trunky) = Set("""
            #.w......P#
            ###########
            """);
        stage.Player.rb.Freeze = Freeze.All;
        stage.StepsUntil(() => trunky.state == WoolyTrunky.STATE.SHOOTING, 2);
        Assert.InRange(stage.StepsUntil(() => stage.Sounds.Contains("trunky_shot")), 35, 37);
        stage.StepsUntil(() => stage.Player.dying, 30);
        stage.StepsUntil(() => trunky.state == WoolyTrunky.STATE.RIGHT, 10);
        Assert.Null(stage.Scene.Find<EnemyShot>());
    }

    [Fact]
    public void One_that_dies_in_its_wind_up_fires_nothing()
    {
        var (stage, trunky) = Set("""
            .w.
            ###
            """);
        trunky.ShootWait();
        // Twenty steps fall inside the wind-up of about 36, and the 50 after the strike run well
        // past the moment of the shot.
        stage.Steps(20);
        trunky.Object.Strike(Attack.Pet);
        stage.Steps(50);
        Assert.Equal(["enemy_hit3"], stage.Sounds);
    }

    /// <summary>
    /// The watched band reaches from about 20 above its own height to about 180 below, as the pairs
    /// 19 and 21, -179 and -181 show. It extends at least 500 ahead and not behind.
    /// </summary>
    [Theory]
    [InlineData(50, 19, true)]
    [InlineData(50, 21, false)]
    [InlineData(500, -179, true)]
    [InlineData(50, -181, false)]
    [InlineData(-50, 0, false)]
    public void The_big_one_watches_a_band_ahead_and_below(float x, float y, bool shoots)
    {
        var (stage, trunky) = Set("""
            P.......W....
            #.....#######
            """);
        // Switched off, he can neither fall nor run out of the spot under test; the trunky watches
        // his position all the same.
        stage.Player.Object.Active = false;
        stage.Player.Position = trunky.Position + new Vector2(x, y);
        stage.Steps(3);
        Assert.Equal(shoots, stage.Sounds.Contains("wooly_trunky_birth"));
    }

    [Fact]
    public void His_ball_rolls_off_the_ledge_and_breaks_at_the_wall_and_then_he_shoots_again()
    {
        var (stage, trunky) = Set("""
            #.W......#...
            #####....#...
            #........#.P.
            #############
            """);
        // He must stay on the ledge, so that the ball's path and the time of the second shot come
        // out the same.
        trunky.Speed = 0;
        stage.Player.Object.Active = false;
        stage.StepsUntil(() => stage.Scene.Find<BigSnowball>() != null, 35);
        var ball = stage.Scene.Find<BigSnowball>()!;
        stage.StepsUntil(() => ball.dead, 120);
        // The wall's face is at 144 and the floor's top at 16, so the ball breaks about 11 before
        // the wall while lying 10 above the floor.
        Assert.Equal(133, ball.Position.X, 1.5f);
        Assert.Equal(26, ball.Position.Y, 0.5f);
        stage.StepsUntil(() => !ball.Exists(), 20);
        stage.StepsUntil(() => stage.Sounds.Count(name => name == "wooly_trunky_birth") == 2);
        Assert.InRange(stage.Scene.Clock.Game, 3.25f, 3.35f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_big_ball_kills_but_breaks_on_the_invincible(bool invincible)
    {
        var stage = new Stage("""
            #P.......#
            ##########
            """);
        if (invincible) stage.Player.currentActivePowerups.Add(Player.Power.invincible);
        var ball = BigSnowball.Template.Copy(null, new Vector2(100, 26)).Get<BigSnowball>()!;
        // He runs towards the ball by himself; 25 steps are enough for them to meet.
        stage.Steps(25);
        Assert.Equal((invincible, !invincible), (ball.dead, stage.Player.dying));
    }
}
