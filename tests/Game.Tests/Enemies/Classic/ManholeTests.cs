/*
 * Follows the manhole monster through its cycle of hiding, appearing, shooting and disappearing,
 * and checks its facing, its shots and what its body does to the player. Until lets the stage run
 * to a given state, and the player is placed between two such waits, so a test depends on the
 * order of the states. Sounds tell what a shot has done, since the stage records them in order.
 */
namespace Plinder.Tests;

public class ManholeTests
{
    private static EnemyOnStage<ManholeMonster> Monster(string row = "#.....E......#")
        => new(ManholeMonster.Template, $"##############\n#............#\n#............#\n#............#\n{row}\n##############");

    private static void Until(EnemyOnStage<ManholeMonster> on, ManholeMonster.State state)
        => on.Stage.StepsUntil(() => on.Enemy.currentState == state);

    /// <summary>
    /// The monsters of the last two cases have a wall close to one side, and the player stands on
    /// that same side: it has to turn from the wall although he is there. In the first two the
    /// walls are far, and his side decides.
    /// </summary>
    [Theory]
    [InlineData("#.....E......#", 30, Directions.Direction.LEFT)]
    [InlineData("#.....E......#", 200, Directions.Direction.RIGHT)]
    [InlineData("#..........E.#", 210, Directions.Direction.LEFT)]
    [InlineData("#....#E.#....#", 30, Directions.Direction.RIGHT)]
    public void It_faces_away_from_a_wall_and_else_towards_him(string row, float playerX, Directions.Direction facing)
    {
        var on = Monster(row);
        // He is moved while it hides, because it chooses its side on the way to APPEAR.
        Until(on, ManholeMonster.State.HIDE);
        on.HoldPlayerAt(new(playerX, 600));
        Until(on, ManholeMonster.State.APPEAR);
        Assert.Equal(facing, on.Enemy.currentDirection);
    }

    [Fact]
    public void Each_shot_bounces_three_times_and_is_gone_at_its_fourth_wall()
    {
        var on = Monster();
        on.Stage.Steps(1200);
        string[] life = ["manhole_bounce1", "manhole_bounce2", "manhole_bounce3", "manhole_spit_end"];
        var heard = on.Stage.Sounds.FindAll(life.Contains);
        // 20 sounds are five whole lives of a shot, so the pattern is seen to repeat.
        Assert.True(heard.Count >= 20, "the fifth is the first one again");
        // Sound i must be number i % 4 of a life: sound 4 is "manhole_bounce1" again. A missing
        // bounce or one too many shifts all that follow.
        Assert.Equal(heard.Select((_, i) => life[i % 4]), heard);
    }

    [Theory]
    [InlineData("manhole_bounce1", -24)]
    [InlineData("manhole_spit_end", 0)]
    public void Its_slime_kills_also_while_it_shrinks_away(string after, float distance)
    {
        var on = Monster();
        on.Stage.StepsUntil(() => on.Stage.Sounds.Contains(after));
        // Meets the shot a little off its place after the first bounce, and right on it once it
        // has begun to end.
        on.HoldPlayerAt(on.Stage.Scene.FindAll<ManholeShot>()[0].Position + new Vector2(distance, distance));
        on.Stage.StepsUntil(() => on.Player.dying, atMost: 25);
    }

    [Fact]
    public void Its_lid_is_harmless_and_a_stomp_before_it_spits_saves_the_shot()
    {
        var on = Monster();
        // Waiting for DISAPPEAR first makes this the hiding after a full appearance.
        Until(on, ManholeMonster.State.DISAPPEAR);
        Until(on, ManholeMonster.State.HIDE);
        on.HoldPlayerAt(on.Enemy.Position + new Vector2(16, -7.9f));
        on.Stage.Steps(20);
        Assert.False(on.Player.dying);

        on.SendPlayerAway();
        Until(on, ManholeMonster.State.SHOOT);
        // Earlier cycles may have left a spit in the list, which would spoil the last check.
        on.Stage.Sounds.Clear();
        on.Stomp();
        on.SendPlayerAway();
        on.Stage.Steps(60);
        Assert.True(on.Enemy.dead);
        Assert.DoesNotContain("manhole_spit", on.Stage.Sounds);
    }

    [Theory]
    [InlineData(Player.Power.none, 20, -350, true)]
    [InlineData(Player.Power.invincible, 20, -350, true)]
    [InlineData(Player.Power.shield, 20, -350, true)]
    [InlineData(Player.Power.shield, 24, -100, true)]
    [InlineData(Player.Power.shield, 16, 0, false)]
    [InlineData(Player.Power.shield, 24, 0, false)]
    public void Who_is_over_its_hole_as_it_comes_out_stomps_it_if_he_falls_and_else_a_shield_takes_the_blow(
        Player.Power power, float x, float speedY, bool stomps)
    {
        // The three flags at the end sum up the cases: he never dies; falling, he kills it and
        // keeps his state; with no fall, the shield is spent, which leaves him invulnerable for a
        // time and the monster alive.
        var on = Monster();
        var lid = on.Enemy.Position + new Vector2(x, -7.9f);
        Until(on, ManholeMonster.State.HIDE);
        Until(on, ManholeMonster.State.APPEAR);
        if (power != Player.Power.none) on.Player.triggerPowerUp(power);
        on.Player.rb.Freeze = Freeze.Angle;
        var body = on.Enemy.Get<BoxCollider>()!;
        on.Stage.StepsUntil(() =>
        {
            // Puts him back with the same speed before each step until the body's collider is on,
            // so that he meets it at exactly this place and speed. The loop also ends if the
            // monster is already dead.
            if (!body.On) (on.Player.Position, on.Player.rb.Velocity) = (lid, new(115, speedY));
            return body.On || on.Enemy.dead;
        });
        on.Stage.Steps(20);
        Assert.Equal((false, stomps, !stomps), (on.Player.dying, on.Enemy.dead, on.Player.isPlayerInvulnerable));
    }
}
