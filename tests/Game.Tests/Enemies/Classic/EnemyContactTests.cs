/*
 * Lays down what happens when player and enemy meet, by stomp, touch, blow, fist or blast, and how
 * the enemy comes out of it: dead, stunned, ticking, enraged or dazed. Each rule is tried on a
 * Dummy walker that has just the settings it needs. Some tests move the player into it, others
 * call the enemy's contact methods directly, which leaves the player's place out of the result.
 * Several then wait for a state to end, to see that nothing of it stays behind.
 */
namespace Plinder.Tests;

public class EnemyContactTests
{
    /// <summary>
    /// While he runs at 115, a fall of 23 is still too slow to count and 24 is enough. A normal of
    /// -1 means that he comes from above, 1 from below.
    /// </summary>
    [Theory]
    [InlineData(115, -23, -1, false)]
    [InlineData(115, -24, -1, true)]
    [InlineData(115, -24, 0, true)]     // from the side
    [InlineData(0, -200, 1, false)]     // from below
    [InlineData(0, 0, -1, false)]
    public void A_stomp_needs_a_falling_player_who_is_not_below(float speedX, float speedY, float normalY, bool stomps)
    {
        var it = Dummy.Stand(new EnemyWalking());
        it.Player.deltaVelocity = new(speedX, speedY);
        // Makes a normal of length 1 from its height: 0 gives (1, 0), the side, and -1 gives (0,
        // -1).
        Assert.Equal(stomps, it.Enemy.ShouldAddStomp(new(1 - MathF.Abs(normalY), normalY)));
    }

    [Fact]
    public void Landing_on_one_that_cannot_be_stomped_kills()
    {
        var it = Dummy.Stand(new EnemyWalking());
        it.Stomp();
        // Its health is still 1, so his landing did it no harm.
        Assert.Equal((true, 1), (it.Player.dying, it.Enemy.health));
    }

    [Fact]
    public void A_landing_on_one_does_not_spare_him_from_the_next()
    {
        var it = Dummy.Stand(new EnemyWalking { stompable = true });
        it.Stomp();
        Assert.False(it.Player.dying);
        var next = Template.Named("basic")!.Build();
        // It has to be dangerous at once; an appearance would outlast the few steps he is given.
        next.Get<EnemyAnimBase>()!.shouldPlayAppear = false;
        it.Stage.Scene.Take(next.At(it.Player.Position + new Vector2(12, 0)));
        it.Stage.Steps(4);
        Assert.True(it.Player.dying);
    }

    /// <summary>
    /// The first has 2 health, loses 1 and dies of the second stomp. The second blocks stomps: its
    /// health falls from 1 to 0 and it still does not die, then or later.
    /// </summary>
    [Theory]
    [InlineData(2, false, true)]
    [InlineData(1, true, false)]
    public void One_that_survives_a_stomp_stands_harmless_until_its_frames_end(int health, bool blocks, bool diesOfSecond)
    {
        var it = Dummy.Stand(new EnemyWalking { stompable = true, health = health, shouldBlockStomp = blocks });
        it.Stomp();
        // He touches it while it is stunned, and neither of them may suffer for it.
        it.Touch();
        Assert.Equal((health - 1, "basic.stomped", false), (it.Enemy.health, it.Shows, it.Player.dying));
        Assert.Equal(0, it.Enemy.rb!.Velocity.X);

        it.SendPlayerAway();
        it.Stage.StepsUntil(() => it.Shows == "basic.walk", atMost: 12);
        it.Stomp();
        Assert.Equal(diesOfSecond, it.Enemy.dead);
    }

    /// <summary>
    /// The range is 50, tried a tenth to either side of its edge.
    /// </summary>
    [Theory]
    [InlineData(49.9f, true)]
    [InlineData(50.1f, false)]
    public void A_stomped_bomb_goes_off_after_a_second_and_kills_within_its_range(float distance, bool kills)
    {
        var it = Dummy.Stand(new EnemyWalking { stompable = true, exploding = true, warpShape = false, velocity = 0 });
        // Stomped by a direct call, so that he can be placed by distance alone and does not bounce
        // about.
        it.Enemy.ReceiveStomp(false);
        it.HoldPlayerAt(it.Enemy.Position + new Vector2(distance, 0));
        // Exactly 50 steps are one second; the three sounds must also come in this order, once
        // each.
        Assert.Equal(50, it.Stage.StepsUntil(() => it.Enemy.dead));
        Assert.Equal(kills, it.Player.dying);
        Assert.Equal(["enemy_hit3", "bomb_warning", "bomb_explosion"],
            it.Stage.Sounds.Where(s => s is "enemy_hit3" || s.StartsWith("bomb")));
    }

    /// <summary>
    /// The columns are four kinds of enemy, and the blow is given by method name because an
    /// attribute can hold constants only. The zombie survives a power-up as if stomped, while the
    /// other blows kill it in spite of its 3 health.
    /// </summary>
    [Theory]
    [InlineData(nameof(EnemyBase.InvinciblePlayerContact), "dead", "ticking", "enraged", "dead")]
    [InlineData(nameof(EnemyBase.RobotFruitContact), "dead", "ticking", "enraged", "dead")]
    [InlineData(nameof(EnemyBase.powerUpContact), "dead", "dead", "dead", "stomped")]
    [InlineData(nameof(EnemyBase.NewHelmetAttack), "dead", "dead", "dead", "dead")]
    public void Each_kind_answers_a_blow_in_its_own_way(string blow, string plain, string bomb, string angry, string zombie)
    {
        Assert.Equal(plain, Outcome(new EnemyWalking { health = 3 }));
        Assert.Equal(bomb, Outcome(new EnemyWalking { exploding = true }));
        Assert.Equal(
            angry, Outcome(new EnemyWalking { shouldEnrage = true }, new Enrage { enragedWalkFrames = Dummy.Frames(1) }));
        Assert.Equal(zombie, Outcome(new EnemyWalking { isZombie = true, stompable = true, health = 3 }));

        string Outcome(EnemyWalking enemy, params Component[] parts)
        {
            // The stage is not kept: standing on it sets the enemy up, and the result is read from
            // the enemy itself.
            Dummy.Stand(enemy, parts);
            typeof(EnemyBase).GetMethod(blow)!.Invoke(enemy, null);
            // The order counts: death is asked first, so that a counter left over from before
            // cannot hide it.
            return enemy switch
            {
                { dead: true } => "dead",
                { explodingCnt: > 0 } => "ticking",
                _ when enemy.Get<Enrage>() is { isEnraged: true } => "enraged",
                { stompedCnt: > 0 } => "stomped",
                _ => "unhurt",
            };
        }
    }

    [Fact]
    public void The_fist_holds_it_still_and_then_sends_it_flying()
    {
        var it = Dummy.Stand(new EnemyWalking());
        it.Enemy.MuscleYolkStop();
        // One distinct pair over 20 steps means that neither its place nor its picture changed.
        Assert.Single(it.Watch(20, e => (e.Position, e.sprite!.Frame)).Distinct());
        it.Enemy.MuscleYolkAttack(new(300, 100));
        it.Stage.Steps(10);
        Assert.Equal(("basic.dead", 300), (it.Shows, MathF.Round(it.Enemy.rb!.Velocity.X)));
    }

    [Fact]
    public void Many_blows_make_one_daze_after_which_it_is_its_old_self()
    {
        var it = Dummy.Stand(new EnemyWalking
        {
            canDizzyMuscleYolk = true,
            shouldFollow = true,
            shouldPlayTurnAnim = true,
            backDistance = 50,
        });
        // An unusual tag, so that the end of the test can tell a restored tag from the Default
        // that it wears in its daze.
        it.Enemy.Object.Tag = "Spike";
        it.HoldPlayerAt(it.Enemy.Position + new Vector2(40, 0));
        it.Enemy.MuscleYolkStop();
        // The blows go on for 4 seconds, yet there must be one set of stars and not one for each
        // blow.
        for (int i = 0; i < 200; i++)
        {
            it.Enemy.NewHelmetAttack();
            it.Stage.Steps(1);
        }
        Assert.Single(it.Stage.Scene.FindAll<DizzyStars>());
        Assert.Equal("Default", it.Enemy.Tag);
        // The daze runs for about a second from the last blow, not from the first.
        Assert.InRange(it.Stage.StepsUntil(() => !it.Enemy.IsDizzy()), 49, 53);
        Assert.Equal(("Spike", Freeze.Angle), (it.Enemy.Tag, it.Enemy.rb!.Freeze));
    }

    [Fact]
    public void One_that_dies_in_its_daze_falls_and_leaves_no_stars()
    {
        var it = Dummy.Stand(new EnemyWalking { canDizzyMuscleYolk = true });
        it.Enemy.MuscleYolkStop();
        it.Enemy.MuscleYolkAttack(default);
        // The blow comes while it is dazed and held, so it can fall out of the level only if death
        // lets go of that hold.
        it.Enemy.RobotFruitContact();
        it.Stage.Steps(50);
        Assert.True(it.Enemy.Position.Y < 0);
        Assert.Empty(it.Stage.Scene.FindAll<DizzyStars>());
    }

    [Fact]
    public void A_short_rage_outlasts_a_sleep_and_leaves_no_smoke()
    {
        var smoke = new ConstantParticles { particles = new Particles { particleList = [EnemyEffects.Stomp], capacity = 4 } };
        var rage = new Enrage
        {
            enrageTime = 1,
            enrageSpeed = 60,
            enragedWalkFrames = Dummy.Frames(1),
            enragedParticles = [smoke],
        };
        var it = Dummy.Stand(
            new EnemyWalking { stompable = true, shouldEnrage = true, health = 2 }, rage, smoke.particles, smoke);
        it.Stomp();
        it.SendPlayerAway();
        it.Stage.Steps(25);
        // It walks left, hence the minus sign: the speed is the 60 of the rage, and during it no
        // stomp counts.
        Assert.Equal((1, false, 60), (it.Enemy.health, it.Enemy.stompable, MathF.Round(-it.Enemy.rb!.Velocity.X)));

        it.Enemy.Object.Active = false;
        // Two seconds asleep are longer than the whole rage of one second, so its end cannot be
        // missed or stay pending after it wakes.
        it.Stage.Steps(100);
        it.Enemy.Object.Active = true;
        it.Stage.Steps(150);
        Assert.Equal((true, "basic.walk", false), (it.Enemy.stompable, it.Shows, smoke.Playing));
    }
}
