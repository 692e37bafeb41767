/*
 * Tries the King's bullets and mines on a small walled stage, without the King. Each test copies a
 * weapon from its Template, sets the player's position and speed by hand where needed, and steps
 * the clock until a sound or a change of state shows that the moment has come. For a mine,
 * bomb_warning and then bomb_explosion mark the phases. xUnit builds the class anew for each case,
 * so no case sees another's stage.
 */
namespace Plinder.Tests;

public class KingWeaponTests
{
    private readonly Stage stage = new("""
        #..................#
        #..................#
        #..................#
        #..................#
        #..................#
        #..................#
        #..................#
        #..................#
        #..................#
        #........P.........#
        ####################
        """);

    private Player Player => stage.Player;

    [Theory]
    [InlineData(0, 24, -200, true)]     // he lands on it
    [InlineData(0, -24, 300, false)]    // he jumps into it
    [InlineData(-26, -2, 90, false)]    // he meets its point, without falling
    public void A_bullet_throws_up_who_falls_on_it_and_kills_all_others(float x, float y, float speedY, bool stomps)
    {
        stage.Steps(2);
        var place = new Vector2(160, 100);
        var bullet = KingBullet.Template.Copy(null, place).Get<KingBullet>()!;
        // The bullet flies towards a player who comes from the left: x = -26 gives LEFT, while he
        // moves right at 115. For x = 0 it flies RIGHT.
        bullet.ReduceSpeed(x < 0 ? Directions.Direction.LEFT : Directions.Direction.RIGHT);
        (Player.Position, Player.rb.Velocity) = (place + new Vector2(x, y), new Vector2(115, speedY));

        // The collider goes off once the bullet has met him, whichever way it ended.
        stage.StepsUntil(() => !bullet.Get<Collider>()!.On);

        Assert.Equal(stomps, Player.IsAlive());
        if (stomps) Assert.Equal(KingBullet.PLAYER_JUMP_FORCE, Player.rb.Velocity);
    }

    [Fact]
    public void He_never_runs_into_a_bullet_that_has_passed_him()
    {
        stage.StepsUntil(() => Player.rb.Velocity.X > 100);
        // At 26 units this is as near as the deadly case above, but here the bullet flies the same
        // way as he runs.
        var bullet = KingBullet.Template.Copy(null, Player.Position + new Vector2(26, 0)).Get<KingBullet>()!;
        bullet.ReduceSpeed(Directions.Direction.RIGHT);
        stage.Steps(50);
        Assert.True(Player.IsAlive());
    }

    [Theory]
    [InlineData(40, 0, true)]
    [InlineData(60, 0, true, 0.45f)]
    [InlineData(100, 0, false)]
    [InlineData(20, 0.64f, false)]      // he comes when it is over
    public void A_mine_kills_near_at_once_and_far_a_moment_later(float distance, float arrives, bool dies, float after = 0)
    {
        var mine = KingMine.Template.Copy(null, new(160, 100)).Get<KingMine>()!;
        mine.TestActivate();
        stage.StepsUntil(() => stage.Sounds.Contains("bomb_warning"));
        // He can't be hurt between the warning and his arrival, so only what the blast does from
        // then on counts.
        Player.invulnerable = true;
        stage.StepsUntil(() => stage.Sounds.Contains("bomb_explosion"));
        var place = mine.Position + new Vector2(distance, 0);
        stage.Steps((int)(arrives / Clock.Step));

        Player.invulnerable = false;
        // He is put back at rest before each step, so the count is the time he survives at that
        // distance: about 0 at 40 units, about 0.45 seconds at 60. At 20 units he lives if he
        // comes 0.64 seconds late.
        int steps = 0;
        for (; steps < 50 && Player.IsAlive(); steps++)
        {
            (Player.Position, Player.rb.Velocity) = (place, default);
            stage.Steps(1);
        }
        Assert.Equal(dies, !Player.IsAlive());
        if (dies) Assert.Equal(after, steps * Clock.Step, 0.05f);
    }

    [Fact]
    public void The_ring_of_a_mine_warns_until_it_goes_off_and_who_stands_outside_it_lives()
    {
        var mine = KingMine.Template.Copy(null, new(160, 100)).Get<KingMine>()!;
        mine.TestActivate();
        var reach = mine.Object.Child("reach")!;
        stage.Steps(5);
        Assert.False(reach.Active);
        stage.StepsUntil(() => stage.Sounds.Contains("bomb_warning"));
        Assert.True(reach.Active);
        stage.StepsUntil(() => stage.Sounds.Contains("bomb_explosion"));
        stage.Steps(1);
        var fire = stage.Scene.FindAll<SpriteRenderer>().FindAll(picture => picture.Name?.StartsWith("blast") == true);
        Assert.NotEmpty(fire);
        Assert.All(fire, picture => Assert.Equal(KingParts.Order, picture.Order));      // no floor hides what kills
        // Half the widest row is the radius. It reaches the player's half width beyond 48, give or
        // take 3.
        Assert.Equal(48 + Player.halfWidth, reach.GetAll<Plate>().Max(row => row.Size.X) / 2, 3f);
        // Measured before the ring is switched off. The loop below adds half his width, so that
        // only his edge touches the outermost dot.
        float ring = reach.GetAll<Renderer>().Max(dot => dot.Position.X) - mine.Position.X;
        // The cast rounds down, and the extra step makes sure that the full 0.1 seconds have
        // passed.
        stage.Steps((int)(0.1f / Clock.Step) + 1);
        Assert.False(reach.Active);

        for (int step = 0; step < 50; step++)
        {
            (Player.Position, Player.rb.Velocity) = (mine.Position - new Vector2(ring + Player.halfWidth, 0), default);
            stage.Steps(1);
            // The next round would read the position of a mine that is gone.
            if (!mine.Exists()) break;
        }
        Assert.True(Player.IsAlive());
    }

    [Fact]
    public void A_mine_that_he_runs_into_flies_off_and_comes_back_from_the_wall()
    {
        stage.Steps(2);
        var mine = KingMine.Template.Copy(null, Player.Position + new Vector2(21, 3));
        mine.Get<KingMine>()!.TestActivate();
        var body = mine.Get<Body>()!;

        stage.StepsUntil(() => body.Velocity.X > 100);
        Assert.Equal(150, body.Velocity.Length(), 1f);
        // A speed to the left means that it has bounced off the right wall; he is still alive, so
        // running into it did not set it off against him.
        stage.StepsUntil(() => body.Velocity.X < -100);
        Assert.True(Player.IsAlive());
    }
}
