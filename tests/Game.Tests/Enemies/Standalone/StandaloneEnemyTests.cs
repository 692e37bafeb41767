/*
 * Tries behaviour shared by standalone enemies: being stomped or run into, appearing and leaving
 * in a puff, sticking to walls, dizzy stars, pooled balls and sleeping chunks. Most tests share
 * one walled stage whose floor top is at 16 and whose inner walls are at 16 and 176. Stand puts a
 * motionless enemy in its middle, and Throw sends the player at it from above with his own control
 * switched off. The waits with a step limit are checks themselves, so several tests end on one.
 */
using static Plinder.SpecialCharactersController;

namespace Plinder.Tests;

/// <summary>What all standalone enemies share, tried on the woolly ones.</summary>
public class StandaloneEnemyTests
{
    private readonly Stage stage = new("""
        #..........#
        #..........#
        #..........#
        #P.........#
        ############
        """);

    private Player Player => stage.Player;

    /// <summary>One that stands still in the middle, and does not shoot.</summary>
    private WoolyTrunky Stand(string key = "woolyTrunky")
    {
        var trunky = Template.Named(key)!.Copy(null, new Vector2(96, 32)).Get<WoolyTrunky>()!;
        trunky.state = WoolyTrunky.STATE.SHOOTWAIT;
        // This has to be set before the first step, so that the enemy is there at once instead of
        // after its puff.
        trunky.ad!.shouldPlayAppear = false;
        return trunky;
    }

    /// <summary>Throws him at it from a hair above its top, at a speed that he does not change.</summary>
    private void Throw(WoolyTrunky at, Vector2 velocity)
    {
        stage.Steps(2);
        // With his own update and gravity off, nothing bends the velocity before contact, so the
        // angle of the landing is exactly the one passed in.
        Player.On = false;
        Player.rb.GravityScale = 0;
        Player.Position = new Vector2(at.Position.X - 4, at.Get<BoxCollider>()!.Max.Y + 8.5f);
        Player.rb.Velocity = Player.deltaVelocity = velocity;
        stage.StepsUntil(() => at.Dead || Player.dying, 5);
    }

    [Fact]
    public void A_landing_that_is_steep_enough_kills_it_and_throws_him_up()
    {
        var trunky = Stand();
        Player.jumpAllowance = 0;
        // The steepness is 24 / 115, about 0.209, and kills the enemy. The flat landing in the
        // next test has 23 / 115, exactly 0.2, and kills him instead, so the limit lies between
        // the two.
        Throw(trunky, new Vector2(115, -24));
        Assert.Equal((true, false), (trunky.Dead, Player.dying));
        Assert.Equal((new Vector2(100, 300), 2), (Player.rb.Velocity, Player.jumpAllowance));
        Assert.Equal(["enemy_hit3"], stage.Sounds.Where(name => name.StartsWith("enemy")));

        // The enemy falls through the floor, and goes off when the player has left it far behind.
        Player.rb.Velocity = default;
        // He hangs still now, having neither speed nor gravity, so the distance measured next is
        // the enemy's own fall.
        stage.StepsUntil(() => !trunky.Object.Active);
        Assert.InRange(Player.Position.Y - trunky.Position.Y, 1260, 1300);
        Assert.Equal("wooly.dead", trunky.sr.Name);
    }

    [Fact]
    public void A_landing_that_is_too_flat_kills_him()
    {
        var trunky = Stand();
        Throw(trunky, new Vector2(115, -23));
        Assert.Equal((false, true), (trunky.Dead, Player.dying));
    }

    /// <summary>
    /// A plain runner dies at the side even while rising. MAUL survives the small enemy if he rises
    /// but not on the level, and not the Sr one; MUSCLE_YOLK survives the Sr one when big. The
    /// enemy lives through all six cases.
    /// </summary>
    [Theory]
    [InlineData("woolyTrunky", SpecialCharacter.NONE, false, 50, true)]
    [InlineData("woolyTrunky", SpecialCharacter.MAUL, false, 50, false)]
    [InlineData("woolyTrunky", SpecialCharacter.MAUL, false, 0, true)]
    [InlineData("woolyTrunkySr", SpecialCharacter.MAUL, false, 50, true)]
    [InlineData("woolyTrunkySr", SpecialCharacter.MUSCLE_YOLK, true, 0, false)]
    [InlineData("woolyTrunkySr", SpecialCharacter.MUSCLE_YOLK, false, 0, true)]
    public void Who_dies_of_running_into_its_side(string key, SpecialCharacter who, bool big, float rising, bool dies)
    {
        var trunky = Stand(key);
        stage.Steps(2);
        Player.On = false;
        CharacterManager.Get().currentCharacter =
            CharacterManager.Get().characterPacks.First(pack => pack.specialCharacter == who).characterID;
        Player.Get<SpecialCharactersController>()!.On = false;
        Player.muscleYolkCurrentState = big ? MuscleYolk.TransformationState.BIG : MuscleYolk.TransformationState.SMALL;
        Player.rb.GravityScale = 0;
        Player.Position = new Vector2(trunky.Get<BoxCollider>()!.Min.X - 10, 25);
        Player.rb.Velocity = Player.deltaVelocity = new Vector2(115, rising);
        stage.Steps(4);
        Assert.Equal((dies, false), (Player.dying, trunky.Dead));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_invincible_kill_it_or_pass_through_until_that_is_over(bool killable)
    {
        var trunky = Stand();
        trunky.neb.invincibleKillable = killable;
        Player.currentActivePowerups.Add(Player.Power.invincible);
        stage.StepsUntil(() => trunky.Dead || Player.Position.X > 150, 100);
        Assert.Equal((killable, false), (trunky.Dead, Player.dying));
        if (killable) return;

        // The power and the enemies he was let through are cleared separately; after both,
        // touching the same enemy kills him.
        Player.currentActivePowerups.Clear();
        Player.ClearPassableEnemies();
        stage.StepsUntil(() => Player.dying, 100);
    }

    [Fact]
    public void It_shows_in_the_thick_of_its_puff_and_goes_in_another()
    {
        Player.Object.Active = false;
        var trunky = Stand();
        // Stand has switched the puff off; it is switched on again before the first step, while
        // that still counts.
        trunky.ad!.shouldPlayAppear = true;
        stage.Steps(1);
        Assert.InRange(stage.StepsUntil(() => trunky.sr.Visible), 80, 83);       // a second and a half, and two frames
        stage.Steps(50);

        trunky.ad.disappear();
        Assert.InRange(stage.StepsUntil(() => !trunky.sr.Visible), 19, 22);
        stage.StepsUntil(() => !trunky.Exists(), 20);
    }

    [Fact]
    public void A_dead_one_that_falls_out_of_reach_while_it_leaves_is_gone_all_the_same()
    {
        var trunky = Stand();
        trunky.Die();
        trunky.ad!.disappear();
        // A drop of 1300 is about where a dead enemy is switched off, as the stomp test measures.
        // The leaving must still end in removal and not get stuck in an inactive object.
        trunky.Position -= new Vector2(0, 1300);
        stage.StepsUntil(() => !trunky.Exists(), 3);
    }

    [Fact]
    public void One_that_leaves_hands_its_path_over_running()
    {
        var trunky = Stand();
        var (rider, path) = (new OnPath(), new HalvernPath());
        rider.path = path;
        trunky.Object.Add(rider);
        Level.spawnedEnemies = stage.Scene.Take(new SceneObject("SpawnedEnemies").Add(trunky.Object));
        // The rider is halted before the reset, so the path has to come out of the handover with
        // the rider's speed and no longer tied to it.
        rider.Stop();

        new EnemiesTracker().resetEnemies();
        Assert.Null(rider.path);
        Assert.Equal(rider.speed, path.speed);
    }

    /// <summary>
    /// The offset of 10 counts from the wall's face on either side: 16 + 10 = 26 and 176 - 10 =
    /// 166. From 96 both walls are 80 away and get found; from 130 the left one is 114 away, and
    /// the enemy stays put.
    /// </summary>
    [Theory]
    [InlineData(96, true, 26)]
    [InlineData(96, false, 166)]
    [InlineData(130, true, 130)]        // no wall in reach
    public void A_wall_dweller_is_put_at_its_wall_before_it_shows(float x, bool left, float stuckAt)
    {
        Player.Object.Active = false;
        var enemy = WoolyTrunky.Template.Copy(null, new Vector2(x, 32))
            .Add(new NewStickToWall { stickToLeft = left, leftOffsetX = 10 });
        enemy.Get<WoolyTrunky>()!.Speed = 0;
        stage.Steps(2);
        Assert.Equal(stuckAt, enemy.Position.X, 0.1f);
    }

    [Fact]
    public void Dizzy_stars_go_one_by_one_and_those_that_are_kept_can_circle_again()
    {
        var stars = DizzyStars.Kept.Copy(null, default);
        for (int round = 0; round < 2; round++)
        {
            stars.Get<DizzyStars>()!.Init(0.6f);
            var seen = new List<string?>();
            for (int frame = 0; frame < 60; frame++)
            {
                stage.Scene.RunFrame();
                seen.Add(stars.Get<SpriteRenderer>()!.Name);
            }
            // Distinct keeps the first showing of each name, so this checks the order of the stars
            // and their bursts, not how long each lasts. The second round repeats it on the same
            // object.
            Assert.Equal(
                ["dizzy.3", "dizzy.3.burst", "dizzy.2", "dizzy.2.burst", "dizzy.1", "dizzy.1.burst", "dizzy.0"], seen.Distinct());
        }
    }

    [Fact]
    public void A_ball_flies_alike_each_time_and_does_not_outlast_its_pool()
    {
        var template = new Template(
            "test ball", o => o.Add(new Body()).Add(new SpriteRenderer()).Add(new MudBall { disableTime = 0.2f }));
        var pool = new ObjectPool(template, 1) { customParentName = "Balls" };
        var owner = stage.Scene.Take(new SceneObject("owner").Add(pool));
        for (int flight = 0; flight < 2; flight++)
        {
            var ball = pool.GetObject();
            ball.Angle = -90;
            ball.Get<BallParticle>()!.Spawn(new BallParticle.Data(new Vector2(0, 5000)), pool);
            stage.Steps(1);
            // The turn of -90 degrees points the upward push to the right. The pool holds one
            // ball, so the second flight reuses it and must reach 100 again, with no speed left
            // over from the first.
            Assert.Equal(100, ball.Get<Body>()!.Velocity.X, 0.5f);
            stage.StepsUntil(() => !ball.Active, 12);
        }
        owner.Destroy();
        stage.Steps(2);
        // The ball is lying switched off in the pool by now, so the search has to include inactive
        // objects.
        Assert.Null(stage.Scene.Find<MudBall>(alsoInactive: true));
    }

    [Fact]
    public void What_an_enemy_has_made_sleeps_with_its_chunk_and_what_was_off_stays_off()
    {
        var room = new EnemyRoom("woolyTrunky");
        var (young, pooled) = (room.Scene.Take(new SceneObject()), room.Scene.Take(new SceneObject().Off()));
        room.Chunk.AddOffspring(young);
        room.Chunk.AddOffspring(pooled);
        room.Sleep(0.1f, () => Assert.False(young.Active));
        // Offspring sleep and wake with the chunk but are not counted as enemies: the one counted
        // is the trunky itself.
        Assert.Equal((true, false, 1), (young.Active, pooled.Active, room.Chunk.getNumberOfEnemies()));
    }
}
