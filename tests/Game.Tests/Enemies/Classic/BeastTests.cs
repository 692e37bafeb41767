/*
 * Tries the beast, the dinosaur, the zombie and the hen on small stages, with the stress on what
 * lasts: a wind-up, a rage, a brood. The walkers are driven through EnemyOnStage, in steps of
 * which 50 make a second, while the hen gets an EnemyRoom, whose chunk keeps the list of her
 * birds.
 */
namespace Plinder.Tests;

public class BeastTests
{
    [Fact]
    public void The_beast_lurks_until_he_is_level_with_it_and_rolls_although_it_slept_in_its_wind_up()
    {
        var beast = new EnemyOnStage<EnemyWalking>(Beast.Template, "#..E.....#...#\n##############");
        var start = beast.Enemy.Position;
        // He is near enough but 30 higher, which is not level, so it must not stir.
        beast.HoldPlayerAt(start + new Vector2(60, 30));
        beast.Stage.Steps(50);
        Assert.Equal(("beast.idle", start.X), (beast.Shows, beast.Enemy.Position.X));

        beast.HoldPlayerAt(new(180, start.Y));
        beast.Stage.Steps(10);
        Assert.Equal(("beast.windup", start.X), (beast.Shows, beast.Enemy.Position.X));
        // Put to sleep in mid wind-up, it must still roll on waking, and the trigger sound must
        // not come a second time.
        beast.Enemy.Object.Active = false;
        beast.Stage.Steps(50);
        beast.Enemy.Object.Active = true;
        beast.Stage.Steps(30);
        Assert.True(beast.Enemy.Position.X > start.X + 30);
        Assert.Single(beast.Stage.Sounds, "beast_trigger");
    }

    /// <summary>
    /// After 150 steps it still rages and the stomp kills him; after 320 the rage is over and the
    /// stomp kills the dinosaur.
    /// </summary>
    [Theory]
    [InlineData(150, true)]
    [InlineData(320, false)]
    public void The_second_stomp_on_the_dinosaur_kills_him_in_its_rage_and_it_afterwards(int steps, bool heDies)
    {
        var dinosaur = new EnemyOnStage<EnemyWalking>(Dinosaur.Template);
        dinosaur.Stomp();
        dinosaur.SendPlayerAway();
        dinosaur.Stage.Steps(steps);
        Assert.Equal(heDies ? "dinosaur.rage" : "dinosaur.walk", dinosaur.Shows);
        dinosaur.Stomp();
        Assert.Equal((heDies, !heDies), (dinosaur.Player.dying, dinosaur.Enemy.dead));
    }

    [Fact]
    public void Fire_fruit_in_its_rage_leaves_the_dinosaur_solid()
    {
        var dinosaur = new EnemyOnStage<EnemyWalking>(Dinosaur.Template);
        // The second shot falls into the rage that the first began, and must not make it stompable
        // again.
        for (int shot = 0; shot < 2; shot++)
        {
            dinosaur.Enemy.Object.Strike(Attack.FireFruit);
            dinosaur.Stage.Steps(125);
        }
        dinosaur.Stomp();
        Assert.True(dinosaur.Player.dying);
    }

    [Fact]
    public void A_pet_that_strikes_in_every_step_fells_the_zombie_once()
    {
        var zombie = new EnemyOnStage<EnemyWalking>(Zombie.Template);
        // Watch calls this once a step, so here it deals 50 blows and its results are ignored.
        zombie.Watch(50, e => e.Object.Strike(Attack.Pet));
        Assert.Single(zombie.Stage.Sounds, "enemy_hit3");
    }

    [Fact]
    public void The_hen_fills_her_chunk_to_five_lays_again_for_a_dead_chick_and_her_brood_goes_with_her()
    {
        var room = new EnemyRoom("chicken");
        var all = room.Chunk.enemiesInThisChunk;
        room.Player.Position += new Vector2(0, 120);       // onto the roof, where he stomps nobody
        room.Run(25);
        Assert.Equal(5, all.Count);
        Assert.All(all, bird => Assert.True(bird.Get<ChickenSpawning>()!.hatched));
        all[1].Strike(Attack.Pet);
        room.Run(6);
        // The dead chick stays in the list, so one new bird makes six.
        Assert.Equal(6, all.Count);

        room.Sleep(1);
        room.Run(1);
        Assert.Equal("chicken.idle", all[0].Get<SpriteRenderer>()!.Name);
        room.Die(continuesAbove: false);
        room.Run(2);
        Assert.Single(Level.spawnedEnemies!.Children);
    }
}
