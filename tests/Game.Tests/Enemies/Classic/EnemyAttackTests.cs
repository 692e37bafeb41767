/*
 * Tries the three ways in which a walker acts at a distance: shooting, striking with a weapon and
 * spawning others. The walkers come from Dummy with settings chosen so that one rule decides the
 * outcome, and velocity 0 keeps the shooter and the fighter in place so that distances hold. Steps
 * are 50 to the second, against which frame rates and timers are reckoned.
 */
namespace Plinder.Tests;

public class EnemyAttackTests
{
    /// <summary>
    /// One that shoots in front allows a height of 24 but not 26, and neither 80 behind nor 201
    /// ahead. The other measures straight distance: (60, 79) is about 99 away and in range, (60,
    /// 81) about 101 and out of it.
    /// </summary>
    [Theory]
    [InlineData(true, -80, 24, true)]
    [InlineData(true, -80, 26, false)]
    [InlineData(true, 80, 0, false)]
    [InlineData(true, -201, 0, false)]
    [InlineData(false, 60, 79, true)]
    [InlineData(false, 60, 81, false)]
    public void A_shooter_fires_once_for_each_run_of_its_frames_at_a_player_in_range(bool ahead, float x, float y, bool fires)
    {
        // At 10 frames a second a frame lasts 5 steps, so the whole run takes 25; the 18 steps
        // below reach past the shot, and the 12 after them past the end.
        var frames = new EnemyAnimShooting("basic")
        {
            shootingSprites = Dummy.Frames(5),
            shootingFPS = 10,
            SHOOT_FRAME = ahead ? 3 : 5,
        };
        var it = Dummy.Stand(
            new EnemyWalking { velocity = 0, shooting = true, inFrontOnly = ahead, objectToShoot = Fireball.Template }, frames);
        it.HoldPlayerAt(it.Enemy.Position + new Vector2(x, y));
        it.Stage.Steps(18);
        // The aimed shot flies at 50 towards him: (60, 79) brought to that length is about (30,
        // 40). One list entry also means that it fired just once.
        Vector2[] expected = !fires ? [] : ahead ? [new(-200, 0)] : [new(30, 40)];
        Assert.Equal(expected, it.Stage.Scene.FindAll<Fireball>().Select(shot => Vector2.Round(shot.Get<Body>()!.Velocity)));

        it.SendPlayerAway();
        it.Stage.Steps(12);
        Assert.Equal(EnemyBase.STATE.WALKING, it.Enemy.state);
    }

    /// <summary>
    /// The # in the second row stands in its line of sight, and the third puts him behind it, so it
    /// has to turn first.
    /// </summary>
    [Theory]
    [InlineData(".....E....", -40, true)]
    [InlineData("...#.E....", -40, false)]
    [InlineData(".....E....", 40, true)]
    public void A_fighter_strikes_a_player_that_it_sees_and_turns_to_do_so(string row, float x, bool kills)
    {
        var weapon = new SpriteRenderer();
        var fighter = new EnemyWalking
        {
            velocity = 0,
            melee = true,
            turnsAround = true,
            frontDistance = 40,
            backDistance = 40,
            meleeSprite = weapon,
        };
        var frames = new EnemyAnimMelee("basic")
        {
            attackingSprites = Dummy.Frames(4),
            attackingFPS = 10,
            attackScale = [0.5f, 0.5f, 2],
        };
        var enemy = Dummy.Build(fighter, frames)
            .Add(new SceneObject("weapon") { LocalScale = new(0.5f) }.In(Layers.melee)
                .Add(weapon).Add(new BoxCollider(17, 4, 8.5f, 0)));
        var it = new EnemyOnStage<EnemyWalking>(enemy, row + "\n##########");
        it.HoldPlayerAt(fighter.Position + new Vector2(x, 0.5f));
        it.Stage.Steps(25);
        Assert.Equal(kills, it.Player.dying);
    }

    [Fact]
    public void A_spawner_winds_up_and_lays_no_more_than_its_most_also_across_a_sleep()
    {
        var it = Dummy.Stand(new EnemyWalking
        {
            spawning = EnemyBase.SPAWNING.WALKER,
            EnemiesToSpawn = [Basic.Template],
            spawnTimer = 3,
            spawnMax = 2,
            pauseOnSpawn = true,
            instantSpawn = true,
        });
        it.Stage.StepsUntil(() => it.Enemy.slowed);
        Assert.InRange(it.Stage.Scene.Clock.Game, 4, 4.1f);
        // The wind-up, during which it is slowed, lasts a second before the young one comes.
        Assert.InRange(it.Stage.StepsUntil(() => it.Enemy.spawnCount == 1), 50, 51);
        it.Stage.Steps(2);
        Assert.All(it.Stage.Scene.FindAll<EnemyBase>(), enemy => Assert.NotNull(enemy.sprite!.Name));

        // It sleeps with one spawned, and the count must survive that, or it would lay two more on
        // waking.
        it.Enemy.Object.Active = false;
        it.Stage.Steps(10);
        it.Enemy.Object.Active = true;
        it.Stage.StepsUntil(() => !it.Enemy.slowed, atMost: 55);
        it.Stage.Steps(500);
        // The spawner and its two young. The 500 steps are 10 seconds, enough for several more
        // turns of its timer.
        Assert.Equal(3, it.Stage.Scene.FindAll<EnemyBase>().Count);
    }
}
