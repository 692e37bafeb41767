/*
 * Two traps share one cell and reach for him in the same run: TryHold lets one have him, and the
 * other leaves him as he is. The one that got him draws him down and would free him after a
 * second, unless the hold is broken first. The tests break in with a death, a pause and random
 * taps, and look at what is left of the hold.
 */
namespace Plinder.Tests;

public class HoldTests
{
    /// <summary>Does all that holders do, drags him into the floor and lets go only after a second.</summary>
    private sealed class Trap : Component, IHoldsPlayer
    {
        public int broken;

        protected override void TriggerEntered(Collider other)
        {
            var player = Player.instance!;
            if (!player.TryHold(this)) return;
            // Kept before the tween draws him down to 8, the middle of the floor's row, so that he
            // is let go 32 above where he was caught.
            var from = player.Position;
            player.stuck = true;
            player.StopMovement();
            player.disableColliders();
            player.EnableInsideSpriteMaskInteraction();
            Scene.Tweens.MoveY(player.Object, 8, 0.2f);
            After(1, () =>
            {
                player.Position = from + new Vector2(0, 32);
                player.BreakHold();
            });
        }

        public void HoldBroken()
        {
            broken++;
            // Without this the release would still come and move a player who is no longer held.
            CancelCalls();
        }
    }

    private readonly List<Trap> traps = [];
    private readonly Stage stage;

    public HoldTests() => stage = new Stage("""
        ########
        #......#
        #......#
        #......#
        #P...T.#
        ########
        """, ('T', () => new SceneObject("two traps").Add(MakeTrap()).Add(MakeTrap())));

    private SceneObject MakeTrap()
    {
        traps.Add(new Trap());
        return new SceneObject("trap").Add(new BoxCollider(16, 16, 8, -8) { IsTrigger = true }).Add(traps[^1]);
    }

    [Fact]
    public void Of_two_that_want_him_one_gets_him_and_hears_of_his_death()
    {
        stage.StepsUntil(() => stage.Player.IsHeld);
        stage.Player.StartDeath(true);

        Assert.False(stage.Player.IsHeld);
        Assert.False(stage.Player.TryHold(traps[0]));
        Assert.Equal(1, traps.Sum(trap => trap.broken));
    }

    [Fact]
    public void A_pause_does_not_let_him_jump_out()
    {
        stage.StepsUntil(() => stage.Player.IsHeld);
        stage.Pause(true);
        stage.Pause(false);
        stage.Tap();
        stage.Steps(2);

        Assert.False(stage.Player.firstJump);
    }

    [Fact]
    public void Whatever_ends_a_hold_he_is_whole_again()
        => Assert.InRange(stage.TapAtRandom(seed: 1, frames: 10_000, traps[0].Object.Parent!), 20, int.MaxValue);
}
