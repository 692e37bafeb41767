/*
 * Plays the hopping enemies, mostly through EnemyOnStage, which pairs one enemy with a player who
 * can stomp it, touch it or be sent away. A test usually waits for a state of the enemy, acts with
 * the player, runs some steps and then looks at positions, states or sounds. Where it goes on
 * after a stomp, SendPlayerAway comes next, so that the player does not meddle with what follows.
 */
namespace Plinder.Tests;

/// <summary>The classic enemies that hop.</summary>
public class HopperTests
{
    [Fact]
    public void The_toad_hops_every_two_seconds_stops_where_it_lands_and_comes_back_from_the_wall()
    {
        var room = new EnemyOnStage<EnemyJumping>(EnemyJumping.Template);
        var toad = room.Enemy;
        var landings = new List<float>();
        for (int hop = 0; hop < 4; hop++)
        {
            // The wait catches the take-off by its upward speed. Fifty steps later the toad must
            // be crouching again, so the X noted is that of the landing.
            room.Stage.StepsUntil(() => toad.RigidBody.Velocity.Y > 0, 60);
            room.Stage.Steps(50);
            Assert.Equal("jumper.crouch", room.Shows);
            landings.Add(MathF.Round(toad.Position.X));
        }
        // A free hop covers 60 units, as from 201 to 141 and on to 81. The second gains only 29 at
        // the wall, and those after it go left.
        Assert.Equal([172f, 201, 141, 81], landings, (a, b) => MathF.Abs(a - b) <= 3);
    }

    [Fact]
    public void The_thistle_keeps_its_facing_between_steps_and_kills_from_above()
    {
        var room = new EnemyRoom("EnemyOnPath");
        room.Run(0.5f);
        for (int frame = 0; frame < 12; frame++)
        {
            room.Scene.RunFrame();
            Assert.Equal(1, room.Enemy.LocalScale.X);
        }
        var stage = new EnemyOnStage<EnemyOnPath>(EnemyOnPath.Template);
        stage.Stomp();
        // The stomp turns against the player: he is dying and the thistle lives.
        Assert.Equal((true, false), (stage.Player.dying, stage.Enemy.dead));
    }

    [Fact]
    public void A_blob_with_two_lives_takes_two_stomps()
    {
        var room = new EnemyOnStage<SmallBlob>(SmallBlob.Template);
        // Two lives are given by hand, so the first stomp leaves one and the second brings the
        // blob to DYING.
        room.Enemy.health = 2;
        room.Stomp();
        room.SendPlayerAway();
        room.Stage.Seconds(1);
        room.Stomp();
        Assert.Equal(BaseBlob.EnemyState.DYING, room.Enemy.enemyState);
    }

    [Fact]
    public void The_mother_splashes_on_landing_and_her_young_come_out_only_after_she_has_burst()
    {
        var room = new EnemyOnStage<MotherBlob>(MotherBlob.Template);
        var mother = room.Enemy;
        room.Stage.StepsUntil(() => mother.jumpState == BaseBlob.JumpState.LAND);
        // Each entry of blobBallDataOnJump must have its ball in the scene within 15 steps of the
        // landing.
        room.Stage.StepsUntil(() => room.Stage.Scene.FindAll<BlobBall>().Count == mother.blobBallDataOnJump.Length, 15);
        room.Stomp();
        room.SendPlayerAway();
        room.Stage.Steps(40);
        // The young exist already as her childs, so only a hidden sprite and a collider that is
        // off keep them out of play.
        Assert.All(mother.childs, child => Assert.False(child.enemySprite.Visible || child.Get<Collider>()!.On));

        room.Stage.Steps(8);
        Assert.False(mother.IsAlive, "a skull lock would never open");
        // With one child gone and a sleep in between, childs[0] must still get out to the right
        // and childs[1] to the left.
        mother.childs[2].Object.Destroy();
        mother.Object.Active = false;       // her chunk sleeps in the midst of it
        room.Stage.Steps(20);
        mother.Object.Active = true;
        room.Stage.Steps(90);
        Assert.True(mother.childs[0].Position.X > mother.Position.X + 30);
        Assert.True(mother.childs[1].Position.X < mother.Position.X - 30);
    }

    [Fact]
    public void Her_young_kill_as_soon_as_they_are_out()
    {
        var room = new EnemyOnStage<MotherBlob>(MotherBlob.Template);
        var child = room.Enemy.childs[0];
        room.Stomp();
        room.SendPlayerAway();
        room.Stage.StepsUntil(() => child.Get<Collider>()!.On);
        // He is put on the child only once its collider is on, and two steps must then be enough
        // to kill him.
        room.HoldPlayerAt(child.Position);
        room.Stage.Steps(2);
        Assert.True(room.Player.dying);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_small_blob_dies_of_a_stomp_and_kills_at_a_touch(bool stomps)
    {
        var room = new EnemyOnStage<SmallBlob>(SmallBlob.Template);
        // One whole jump is let pass, so that the blob is met between two jumps.
        room.Stage.StepsUntil(() => room.Enemy.jumpState == BaseBlob.JumpState.JUMPING);
        room.Stage.StepsUntil(() => room.Enemy.jumpState == BaseBlob.JumpState.NONE);
        if (stomps) room.Stomp();
        else room.Touch();
        Assert.Equal((stomps, !stomps), (room.Enemy.dead, room.Player.dying));
    }

    /// <summary>
    /// The reach of the mushroom ends between 95 and 97 units above it. The third case is well
    /// within reach, so there only its death can prevent the hop.
    /// </summary>
    [Theory]
    [InlineData(95, false, true)]
    [InlineData(97, false, false)]
    [InlineData(50, true, false)]
    public void The_small_mushroom_hops_after_a_jump_near_its_height_unless_it_dies_first(float above, bool dies, bool hops)
    {
        var room = new EnemyOnStage<SmallMushroom>(SmallMushroom.Template);
        var start = room.Enemy.Position;
        room.HoldPlayerAt(start + new Vector2(-60, above));
        room.Stage.Tap();
        if (dies) room.Enemy.Object.Strike(Attack.Pet);
        room.Stage.Steps(60);
        Assert.Equal(hops, room.Stage.Sounds.Contains("rubber"));
        // The player is held 60 units to the left, so the hop of about 38 leads away from him.
        // Without a hop it stays where it was.
        Assert.Equal(hops ? 38 : 0, room.Enemy.Position.X - start.X, 4f);
        Assert.Equal(dies ? SmallMushroom.State.DEATH : SmallMushroom.State.IDLE, room.Enemy.currentState);
    }

    [Fact]
    public void The_shroom_stays_on_its_island_however_he_jumps()
    {
        var stage = new Stage("""
            #........#...#
            #...s....#...#
            #.#####..#.P.#
            .........#####
            """, ('s', Shroom.Template.Build));
        var shroom = stage.Scene.Find<EnemyWalking>()!;
        float highest = 0;
        for (int round = 0; round < 40; round++)
        {
            stage.Player.Position = new Vector2(184, 25);
            // The wait goes from 15 to 69 steps by nines and starts over after seven rounds, so
            // the taps meet the shroom at different points of its walk. Round 9, for example,
            // waits 15 + 2 * 9 = 33.
            stage.Steps(15 + round % 7 * 9);
            stage.Tap();
            stage.Steps(14);
            highest = MathF.Max(highest, shroom.Position.Y);
            // The island's top is at 32 and the shroom's row has its middle at 40, so a height of
            // 39 or less means that it has dropped.
            Assert.True(shroom.Position.Y > 39, $"it has fallen off in round {round}");
            stage.Steps(20);
        }
        // This shows that it did leap, by some 40 units. A shroom that stayed on the ground would
        // pass the loop too.
        Assert.InRange(highest, 75, 85);
    }
}
