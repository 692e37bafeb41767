/*
 * Runs wind-making enemies frame by frame and checks what their wind does to a cloud or to the
 * player. The cloud tests build a Meadow, a level piece with one mill and one cloud, and wait on
 * the states of both with Until. The other tests put an enemy on a small stage with the player,
 * bring him to it and away again, and count steps until its state changes.
 */
using Plinder.Chunks;

namespace Plinder.Tests;

/// <summary>Windmills, their clouds, and the cactus that makes a whirlwind.</summary>
public class WindTests
{
    /// <summary>A mill and a cloud on one floor of the real level. The player waits below.</summary>
    private sealed class Meadow
    {
        public readonly PieceRig Rig;

        public Meadow()
        {
            // Ten rows, each widened to 14 columns by a wall tile at either end. Counted from 0,
            // row 8 has its markers in columns 1 and 9, and the sx and sy of the two enemies below
            // point at them, so move both together.
            string[] rows = [.. Enumerable.Repeat("-:12", 8), "ennemy0,-:7,ennemy0,-:3", "Autotile_A:12"];
            Rig = new PieceRig("Levels/meadow", $"""
                <level w="14" h="{rows.Length}">
                  <active>{string.Join(',', rows.Select(row => $"tile11,{row},tile12"))}</active>
                  <enemy sx="1" sy="8" properties="SmallCloud"/>
                  <enemy sx="9" sy="8" properties="Windmill"/>
                </level>
                """);
            Rig.Scene.Log.Strict = true;
        }

        /// <summary>
        /// Looked up anew at each use, so after a reset it gives the new mill and not the old one.
        /// Single throws unless exactly one enemy here is a mill.
        /// </summary>
        public Windmill Mill => Rig.Piece.enemiesInThisChunk.Select(enemy => enemy.Get<Windmill>()).Single(mill => mill != null)!;
        public SmallCloud Cloud
            => Rig.Piece.enemiesInThisChunk.Select(enemy => enemy.Get<SmallCloud>()).Single(cloud => cloud != null)!;
        /// <summary>
        /// The 16 takes off the floor row, so a cloud standing on the floor reads about 0.
        /// </summary>
        public float CloudHeight => Cloud.Position.Y - Rig.Foot - 16;

        public void Until(Func<bool> test, float seconds = 10)
        {
            // The test is tried before each frame. With 10 seconds, 600 frames may run, and a test
            // that comes true after the last of them still passes.
            for (int frame = 0; !test(); frame++)
            {
                Assert.True(frame < seconds * 60, "it never comes");
                Rig.Frame(false);
            }
        }
    }

    [Fact]
    public void The_mill_stands_and_lifts_the_cloud_five_rows_also_one_made_anew_beside_the_player()
    {
        var meadow = new Meadow();
        for (int life = 0; life < 2; life++)
        {
            meadow.Until(() => meadow.Mill.currentState == WindmillBase.State.BLOW);
            // Kept from the start of the blow, to show below that neither of the two drifts
            // sideways while the cloud is lifted.
            float millAt = meadow.Mill.Position.X, cloudAt = meadow.Cloud.Position.X;
            Assert.InRange(meadow.CloudHeight, 0, 0.5f);
            Assert.True(cloudAt > 40, "it has not walked away from the wall");
            meadow.Until(() => meadow.Mill.currentState == WindmillBase.State.OVER);
            // Five rows of 16 are 80, and the range leaves a little room around that.
            Assert.InRange(meadow.CloudHeight, 76, 86);
            Assert.Equal((millAt, cloudAt), (meadow.Mill.Position.X, meadow.Cloud.Position.X));
            meadow.Until(() => meadow.Cloud.currentState == SmallCloud.State.WALK, seconds: 4);
            Assert.Equal(WindmillBase.State.WALK, meadow.Mill.currentState);
            // Makes both enemies anew for the second round, which must then go exactly as the
            // first did.
            EnemiesTracker.instance!.resetEnemies();
        }
    }

    [Fact]
    public void The_cloud_trembles_while_the_mill_draws_breath()
    {
        var meadow = new Meadow();
        // The sway is the trembling. It must begin while the mill is still in READY and be back at
        // its default once the blow starts.
        meadow.Until(() => meadow.Cloud.Object.Sway != default);
        Assert.Equal(WindmillBase.State.READY, meadow.Mill.currentState);
        meadow.Until(() => meadow.Mill.currentState == WindmillBase.State.BLOW);
        Assert.Equal(default, meadow.Cloud.Object.Sway);
    }

    [Fact]
    public void A_mill_killed_in_its_blow_lets_the_cloud_float_down_along_a_wall_and_stays_dead()
    {
        var meadow = new Meadow();
        meadow.Until(() => meadow.CloudHeight > 30 && meadow.Cloud.currentState == SmallCloud.State.RISE_UP);
        // Puts the cloud close to the left wall in mid-air, so that its way down leads along the
        // wall, where it could get caught.
        meadow.Cloud.Position = meadow.Cloud.Position with { X = 24.2f };
        meadow.Mill.Object.Strike(Attack.Pet);
        meadow.Until(() => meadow.Cloud.currentState == SmallCloud.State.WALK);
        Assert.InRange(meadow.CloudHeight, 0, 2);
        Assert.Equal(WindmillBase.State.DEATH, meadow.Mill.currentState);
    }

    [Fact]
    public void The_standing_mill_blows_where_it_is_and_one_stomp_ends_it()
    {
        var on = new EnemyOnStage<WindmillStatic>(WindmillStatic.Template);
        float x = on.Enemy.Position.X;
        on.Stage.StepsUntil(() => on.Stage.Sounds.Contains("windmill_dizzy"));
        Assert.Equal(x, on.Enemy.Position.X);
        on.Stomp();
        Assert.True(on.Enemy.dead && on.Player.IsAlive());
    }

    [Theory]
    [InlineData("CactusTornado", true)]
    [InlineData("CactusTornadoStatic", false)]
    public void Each_stomp_raises_a_whirl_that_lifts_him_and_afterwards_the_cactus_is_as_before(string key, bool walks)
    {
        var on = new EnemyOnStage<CactusTornado>(Template.Named(key)!);
        var (cactus, player) = (on.Enemy, on.Player);
        for (int round = 0; round < 2; round++)
        {
            on.Stomp();
            // He must be gone before the cactus turns ANGRY, since touching it then kills him.
            on.SendPlayerAway();
            Assert.InRange(on.Stage.StepsUntil(() => cactus.currentState == CactusTornado.State.ANGRY), 31, 35);

            // The player's fastest fall, straight at the thorns.
            on.HoldPlayerAt(cactus.Position + new Vector2(0, 140));
            (player.rb.Freeze, player.rb.Velocity) = (Freeze.X | Freeze.Angle, new(0, -400));
            // Only X and the angle are frozen, so he really falls, and the whirl must catch him
            // before the thorns do.
            on.Stage.StepsUntil(() => player.isOnTornado, atMost: 5);
            on.Stage.StepsUntil(() => !player.isOnTornado, atMost: 70);
            Assert.True(player.IsAlive() && player.rb.Velocity.Y > 300 && !player.IsHeld);

            on.SendPlayerAway();
            on.Stage.StepsUntil(() => cactus.currentState == CactusTornado.State.WALK, atMost: 290);
            // More than one distinct X in 20 looks means that it walks; the static kind must keep
            // a single one.
            Assert.Equal(walks, on.Watch(20, enemy => enemy.Position.X).Distinct().Count() > 1);
            Assert.All(cactus.cactusTornadoPieces, piece => Assert.Equal(Vector2.Zero, piece.LocalScale));
        }
        // After two rounds an ordinary touch must kill again, so the whirl has left no lasting
        // protection behind.
        on.Touch();
        Assert.True(player.dying);
    }

    [Fact]
    public void An_angry_cactus_kills_although_it_lies_under_a_stomp()
    {
        var on = new EnemyOnStage<CactusTornado>(CactusTornado.Walking);
        on.Stomp();
        on.SendPlayerAway();
        on.Stage.StepsUntil(() => on.Enemy.currentState == CactusTornado.State.ANGRY);
        on.HoldPlayerAt(on.Enemy.Position);
        on.Stage.Steps(2);
        Assert.True(on.Player.dying);
    }

    [Fact]
    public void The_whirl_never_keeps_him_whatever_he_taps()
    {
        var room = string.Concat(Enumerable.Repeat("#......#\n", 10));
        var stage = new Stage($"########\n{room}#P..E..#\n########", ('E', CactusTornado.Potted.Build));
        var cactus = stage.Scene.FindAll<CactusTornado>()[0];
        // The four seeds are summed, so a single run that counts nothing does not fail the test.
        Assert.True(Enumerable.Range(1, 4).Sum(seed => stage.TapAtRandom(seed, frames: 3000, cactus.Object)) > 0);
    }
}
