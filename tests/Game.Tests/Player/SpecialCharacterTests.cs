/*
 * Runs whole scenes to check how each selectable character's trick behaves, alone and when it is
 * cut short by a hit, a pause, a lift, a win or a change of character. Most tests call Play, which
 * builds a stage, adds the shot button and the fruit bar to the camera and then selects the
 * character; the lift and pushing tests build their own room and call Choose directly. A test then
 * places objects, taps or presses, and advances the scene by steps, seconds or frames before it
 * reads the player's state. The helpers share the stage field, so a stage must be built before any
 * of them is used.
 */
namespace Plinder.Tests;

public class SpecialCharacterTests
{
    /// <summary>
    /// These are the ids handed to SetCurrentCharacter. Yolk is the plain character that tests
    /// switch to or compare with, which is why Specials leaves it out.
    /// </summary>
    private const int Yolk = 0, Lick = 1, Goldie = 56, Toaster = 57, Protein = 58, Whisk = 59, Pick = 60;
    /// <summary>
    /// Rooms use cells of 16 units, so the floor row's top lies at 16. Put is given 32 for a thing
    /// on the floor because that is the top of the cell standing on it.
    /// </summary>
    private const float Floor = 16, CellOnFloor = 32;

    public static TheoryData<int> Specials => [Lick, Goldie, Toaster, Protein, Whisk, Pick];

    /// <summary>
    /// Null until a test builds its stage. xUnit creates a new instance of the class for each test
    /// case, so this field carries nothing from one case to the next.
    /// </summary>
    private Stage stage = null!;

    private Player Player => stage.Player;
    /// <summary>
    /// All three conditions must hold, and the freeze must be exactly Angle. A test that has set
    /// Freeze.X as well therefore reads as not free until it restores the plain value.
    /// </summary>
    private bool IsFree => Player is { AllowInput: true, IsHalted: false, rb.Freeze: Freeze.Angle };

    private void Play(int who, int fruit = 0, string room = PowerUpStage.Hall)
    {
        stage = new Stage(room);
        stage.Listen();
        stage.BringCamera().Add(RobotYolkShootButton.Template.Build()).Add(MuscleYolkFruitBar.Template.Build());
        Choose(who);
        // Sets the count directly instead of through AddFruit, the call that the tests use to fill
        // a bar and start a pose.
        Player.FruitCount = fruit;
    }

    /// <summary>
    /// Changes the character on a running stage, keeping the choice out of the save. SetupAnims
    /// applies it to the player, and the one frame lets the change show before the test goes on.
    /// </summary>
    private void Choose(int who)
    {
        CharacterManager.Get().SetCurrentCharacter(who, save: false);
        CharacterManager.Get().SetupAnims(Player);
        stage.Scene.RunFrame();
    }

    /// <summary>
    /// Runs whole scene frames rather than physics steps, so a test can let time go by while the
    /// game is paused.
    /// </summary>
    private void Frames(int count)
    {
        for (int i = 0; i < count; i++) stage.Scene.RunFrame();
    }

    /// <summary>An enemy on the floor, out of its puff, and the player running at it.</summary>
    private SceneObject Meet(string key)
    {
        // Without the full freeze he would run into the enemy before it has started. Afterwards
        // the freeze returns to Angle, the value that IsFree demands.
        Player.rb.Freeze = Freeze.All;
        var enemy = stage.Put(key, 150, CellOnFloor);
        stage.Seconds(0.8f);
        Player.rb.Freeze = Freeze.Angle;
        return enemy;
    }

    /// <summary>
    /// An object that has left the scene counts as dead, and that check comes first so that its
    /// components are not read. Enemies carry one of two base components: if EnemyBase is absent,
    /// the lookup gives null and NewEnemyBase is asked instead. An object with neither would throw
    /// here.
    /// </summary>
    private static bool IsDead(SceneObject enemy)
        => !enemy.Exists() || (enemy.Get<EnemyBase>()?.dead ?? enemy.Get<NewEnemyBase>()!.dead);

    private void Fire()
    {
        // A tap at 0.2 falls in the left half of the screen, which fires; waiting for the flag to
        // drop keeps two calls in a row two separate shots.
        stage.Tap(x: 0.2f);
        stage.StepsUntil(() => !Player.isFiringFruit);
    }

    /// <summary>
    /// Ten fruit is the price of the big state, so this needs Protein selected, small and free to
    /// change. For another character the awaited state would not come.
    /// </summary>
    private void Grow()
    {
        Player.AddFruit(10);
        stage.StepsUntil(Player.IsMuscleYolkBigState);
    }

    [Fact]
    public void Goldie_pays_for_each_jump_beyond_two_until_he_has_no_fruit()
    {
        Play(Goldie, fruit: 2);
        int jumps = 0;
        Player.onJumpEvent += () => jumps++;
        var left = new List<int>();
        // Two jumps are free, the third and fourth cost one fruit each, and the fifth tap finds
        // none left. The counts therefore read 2, 2, 1, 0, 0, and five taps give four jump events.
        for (int i = 0; i < 5; i++)
        {
            stage.Tap();
            stage.Steps(3);
            left.Add(Player.FruitCount);
        }
        Assert.Equal([2, 2, 1, 0, 0], left);
        Assert.Equal(4, jumps);
        stage.StepsUntil(() => Player.playerRenderer.Name == "goldie.drop");
    }

    [Theory]
    [InlineData(Lick)]
    [InlineData(Toaster)]
    public void Who_is_chosen_while_the_climb_rests_has_his_head_at_once(int who)
    {
        Play(Yolk);
        // With the clock held, the head cannot wait for an animation to advance; its sprite has to
        // be there after the single frame that Choose runs.
        stage.Scene.Clock.Hold(this);
        Choose(who);
        Assert.NotNull(Player.head!.sprite);
    }

    [Fact]
    public void Lick_takes_the_nearer_fruit_first_and_none_that_is_out_of_reach()
    {
        Play(Lick);
        Player.rb.Freeze = Freeze.All;
        // The three distances are measured from this one point: 42 to the right, 28 up and 80 to
        // the right. The second fruit must go first although it was placed later, and the third
        // must stay.
        var (x, y) = (Player.Position.X - 8, Player.Position.Y + 8);
        SceneObject[] fruit = [stage.Put("fruit0", x + 42, y), stage.Put("fruit1", x, y + 28), stage.Put("fruit2", x + 80, y)];
        stage.StepsUntil(() => Player.FruitCount == 1);
        stage.Steps(1);
        Assert.Equal([true, false, true], fruit.Select(one => one.Active));
        // Frame 0 of the open head belongs to the lick straight up, and frame 6 below to the one
        // straight to the right.
        Assert.Equal(new Look("lick.head.open", 0), Player.head!.sprite);
        stage.StepsUntil(() => Player.FruitCount == 2);
        stage.Steps(1);
        Assert.Equal(new Look("lick.head.open", 6), Player.head.sprite);
        // The extra second gives the far fruit time to be taken wrongly. The freeze is compared
        // too, because licking must not release a player who was held before.
        stage.Seconds(1);
        Assert.Equal((2, Freeze.All), (Player.FruitCount, Player.rb.Freeze));
    }

    [Theory]
    [InlineData(0, 30)]
    [InlineData(-30, -10)]
    [InlineData(5, -30)]
    public void In_a_jump_too_licks_tongue_comes_out_of_his_face(float x, float y)
    {
        Play(Lick);
        stage.Tap();
        stage.Steps(8);
        stage.Put("fruit0", Player.Position.X + x - 9, Player.Position.Y + y + 9);
        // The tongue is caught within a few steps of starting, while its root can still be
        // compared with the moving player. It must begin within 5 units of him and be drawn above
        // his body.
        stage.StepsUntil(() => LickTongue.tongueShooting, atMost: 5);
        var root = Player.Object.GetAll<LickTongue>()[0].line;
        Assert.InRange(Vector2.Distance(root.Position, Player.Position), 0, 5);
        Assert.True(root.Get<SpriteRenderer>()!.Order > Player.playerRenderer.Order);
    }

    [Fact]
    public void Lick_hangs_by_his_tongue_licks_nothing_meanwhile_and_drops_when_another_is_chosen()
    {
        Play(Lick);
        stage.Tap();
        // The first tap puts him in the air; this press is not released, and it is what throws the
        // tongue as a hook.
        stage.Scene.Pointer.Press(0.5f, 0.3f);
        stage.StepsUntil(() => Player.usingGrapplingHook, atMost: 30);
        stage.Steps(1);
        // This fruit is near enough for a normal lick, so a count of 0 after four steps shows that
        // hanging suppresses licking, not that the fruit was too far off.
        stage.Put("fruit0", Player.Position.X + 30, Player.Position.Y + 20);
        stage.Steps(4);
        Assert.Equal((0, "lick.grapple"), (Player.FruitCount, Player.playerRenderer.Name));
        Choose(Yolk);
        Assert.Equal((false, BodyType.Dynamic), (Player.usingGrapplingHook, Player.rb.Type));
    }

    [Fact]
    public void Toaster_sucks_fruit_in_fires_it_from_the_left_half_and_jumps_by_the_key()
    {
        Play(Toaster);
        stage.Put("fruit4", 50, 95);
        stage.StepsUntil(Player.IsRobotHeadOpen);
        stage.StepsUntil(() => Player.FruitCount == 1);
        stage.StepsUntil(() => !Player.IsRobotHeadOpen(), atMost: 15);

        // He holds one fruit, so the second call has nothing to shoot and exactly one projectile
        // may exist. Neither tap may count as a jump, which is why firstJump is still false until
        // the key is pressed.
        Fire();
        Fire();
        Assert.Equal("fruit.kiwi", Assert.Single(stage.Scene.FindAll<FireFruit>()).Get<SpriteRenderer>()!.Name);
        Assert.Equal((0, false, true), (Player.FruitCount, Player.firstJump, IsFree));

        stage.Scene.Pointer.PressKey();
        stage.Steps(2);
        Assert.True(Player.firstJump);
    }

    [Theory]
    [InlineData(Toaster)]
    [InlineData(Yolk)]      // and has chosen Toaster in the calendar after that
    public void No_fruit_gathers_where_toaster_won(int who)
    {
        Play(who);
        var fruit = stage.Put("fruit4", 50, 95);
        // For Toaster the fruit is already being pulled down from 95 when he wins, and it has to
        // return to the range 90 to 100. For Yolk nothing has pulled it, and choosing Toaster
        // after the win must not start to.
        if (who == Toaster) stage.StepsUntil(() => fruit.Position.Y < 90);
        Player.startBeaming();
        Choose(Toaster);
        stage.Seconds(1);
        Assert.InRange(fruit.Position.Y, 90, 100);
    }

    [Theory]
    [InlineData("basic")]
    [InlineData("woolyTrunky")]
    public void A_fire_fruit_kills_the_first_enemy_in_its_way(string key)
    {
        Play(Toaster, fruit: 1);
        var enemy = Meet(key);
        Fire();
        stage.StepsUntil(() => IsDead(enemy), atMost: 30);
        Assert.True(Player.IsAlive());
    }

    [Fact]
    public void Jam_covers_one_thorn_a_shot_until_he_touches_it_or_dies()
    {
        Play(Toaster, fruit: 2);
        Collider[] thorns =
        [
            stage.Put("generic", 144, CellOnFloor).Get<Collider>()!,
            stage.Put("generic", 160, CellOnFloor).Get<Collider>()!,
        ];
        Fire();
        Fire();
        stage.Seconds(0.6f);
        // A covered thorn has its collider switched off. Two shots must cover two different
        // thorns, not the same one twice.
        Assert.Equal([false, false], thorns.Select(thorn => thorn.On));

        // Dropped at x 138 with his sideways movement frozen, he lands on the first thorn only.
        // Its jam takes the contact and is used up, so that collider is on again while he bounces
        // up alive.
        Player.Position = new Vector2(138, 50);
        Player.rb.Freeze = Freeze.X | Freeze.Angle;
        stage.Seconds(0.5f);
        Assert.Equal([true, false], thorns.Select(thorn => thorn.On));
        Assert.True(Player.IsAlive() && Player.Position.Y > CellOnFloor);

        // Death removes the jam that is left, which must also switch the second collider on again;
        // otherwise that thorn would stay harmless in the next life.
        Player.StartDeath(true);
        stage.Steps(1);
        Assert.True(thorns[1].On);
        Assert.Empty(stage.Scene.FindAll<FruitJamTile>());
    }

    [Fact]
    public void Protein_grows_on_ten_fruit_shrinks_for_a_hit_blinks_and_dies_of_the_next()
    {
        Play(Protein);
        stage.Tap();
        Player.AddFruit(8);
        var velocity = Player.rb.Velocity;
        // 8 + 5 makes 13: ten pay for growing and 3 remain. The hit that follows lands during the
        // pose and must be ignored, and the velocity he had before the pose must be given back
        // after it.
        Player.AddFruit(5);
        Player.StartDeath(false);
        Assert.InRange(stage.StepsUntil(Player.IsMuscleYolkBigState), 31, 33);
        Assert.Equal((3, velocity), (Player.FruitCount, Player.rb.Velocity));

        Player.StartDeath(false);
        stage.StepsUntil(Player.IsMuscleYolkSmallState);
        // This hit comes right after he has shrunk, while he blinks, and must do nothing. After
        // 2.1 seconds the protection has run out and the same call kills him.
        Player.StartDeath(false);
        Assert.Equal((true, true, 0), (Player.IsAlive(), IsFree, Player.transformationCurrentFruits));
        stage.Seconds(2.1f);
        Player.StartDeath(false);
        Assert.Equal((true, "protein.small.dead"), (Player.dying, Player.playerRenderer.Name));
    }

    [Fact]
    public void Protein_is_big_at_once_when_he_jumps_out_of_what_carries_him_while_he_grows()
    {
        Play(Protein);
        Player.triggerPowerUp(Player.Power.invincible_bubble);
        stage.Tap();
        stage.Tap();
        Assert.True(Player.inBubble);
        Player.AddFruit(10);
        Assert.True(Player.IsMuscleYolkTransforming());
        // The tap out of the bubble has to end the pose early: he must be big and free within 3
        // steps, where undisturbed growth takes about 32.
        stage.Tap();
        stage.Steps(3);
        Assert.Equal((true, true, false), (Player.IsMuscleYolkBigState(), IsFree, Player.inBubble));
    }

    [Fact]
    public void Protein_comes_back_small_from_a_crush_and_pays_once_for_a_bar_that_filled_meanwhile()
    {
        Play(Protein);
        Grow();
        Player.StartDeath(true);
        stage.StepsUntil(() => Player.respawning);
        Assert.Equal("protein.small.back", Player.playerRenderer.Name);
        // Twelve fruit gained while he respawns are kept but start no growth. The next one makes
        // 13, and a single payment of ten leaves 3.
        Player.AddFruit(12);
        stage.StepsUntil(Player.IsAlive);
        Assert.Equal((true, 12), (Player.IsMuscleYolkSmallState(), Player.FruitCount));
        Player.AddFruit(1);
        Assert.Equal((true, 3), (Player.IsMuscleYolkTransforming(), Player.FruitCount));
    }

    [Fact]
    public void Protein_looks_out_of_a_pot_in_the_size_that_he_has()
    {
        Play(Protein);
        var pot = stage.Put("trap_yolk_cannon_3", 60, 32);
        stage.StepsUntil(() => Player.IsHeld);
        stage.Steps(30);
        Assert.Equal("protein.small.jump", pot.GetInChildren<Peephole>()!.Object.GetInChildren<SpriteRenderer>()!.Name);
    }

    [Theory]
    [InlineData("basic", false)]
    [InlineData("woolyTrunky", false)]
    [InlineData("basic", true)]
    public void Big_Protein_stops_an_enemy_and_knocks_it_out_even_if_another_is_chosen_meanwhile(string key, bool changes)
    {
        Play(Protein);
        Grow();
        var enemy = Meet(key);
        stage.StepsUntil(() => Player.isMuscleYolkPreparing);
        // The blow falls between the 30th and the 36th frame after he starts to prepare. Changing
        // the character at frame 30 must not cancel it, and by frame 72 the player must be free
        // again.
        Frames(30);
        Assert.False(IsDead(enemy));
        if (changes) Choose(Yolk);
        Frames(6);
        Assert.True(IsDead(enemy));
        Frames(36);
        Assert.Equal((true, true, !changes), (Player.IsAlive(), IsFree, Player.IsMuscleYolkBigState()));
    }

    [Fact]
    public void Big_Protein_holds_a_beetle_still_that_he_meets_as_it_rounds_a_corner()
    {
        Play(Protein, room: """
            ##############
            #............#
            #............#
            #............#
            #.....##.....#
            #.....##.....#
            #............#
            #............#
            #.P..........#
            ##############
            """);
        Grow();
        // The top left corner of the block in the middle: column 6 times 16 gives x 96, and the
        // block's top is 96 above the bottom. The beetle starts on top, walks left and tilts as it
        // goes over this edge.
        var corner = new Vector2(96, 96);
        var beetle = stage.Put("walkerreg", corner.X + 8, corner.Y + 16);
        beetle.Get<EnemyWalking>()!.goingRight = false;
        // Catches the beetle in the middle of its turn, where both place and angle are changing,
        // so that a hold which stops only one of them would show.
        stage.StepsUntil(() => beetle.Angle >= 50);
        Player.Position = corner + new Vector2(-12, -24);
        Player.rb.Velocity = new Vector2(0, 300);
        stage.StepsUntil(() => Player.isMuscleYolkPreparing, atMost: 5);
        var (place, angle) = (beetle.Position, beetle.Angle);
        Frames(30);
        Assert.Equal((place, angle, true), (beetle.Position, beetle.Angle, Player.IsAlive()));
        stage.StepsUntil(() => IsDead(beetle));
        Assert.True(Player.IsMuscleYolkBigState());
    }

    [Fact]
    public void Who_is_crushed_in_a_blow_still_lands_it_and_comes_back_free()
    {
        Play(Protein);
        Grow();
        var enemy = Meet("basic");
        stage.StepsUntil(() => Player.isMuscleYolkPreparing);
        Player.StartDeath(forceDeath: true);
        // Sixty frames are well past the 36 within which a blow lands. The enemy must die though
        // the one who struck is crushed, and the single sound shows that the blow is not repeated.
        Frames(60);
        Assert.Equal((true, 1), (IsDead(enemy), stage.Sounds.Count(sound => sound == "muscle_kickpunch")));
        stage.StepsUntil(Player.IsAlive);
        stage.Steps(30);
        Assert.Equal((true, false), (IsFree, Player.isMuscleYolkPreparing));
    }

    [Theory]
    [InlineData("basic")]
    [InlineData("woolyTrunky")]
    [InlineData("IceBlob")]
    public void Big_Protein_bounces_off_what_he_stomps_to_death_and_does_not_beat_it(string key)
    {
        Play(Protein);
        Grow();
        Player.rb.Freeze = Freeze.All;
        var enemy = stage.Put(key, 120, CellOnFloor);
        stage.Seconds(2);
        // Both are frozen while the enemy gets started. Then each may move only vertically, so he
        // comes down straight on top of it instead of running into its side.
        enemy.Get<Body>()!.Freeze = Freeze.X | Freeze.Angle;
        Player.Position = enemy.Position + new Vector2(0, 40);
        Player.rb.Freeze = Freeze.X | Freeze.Angle;
        stage.StepsUntil(() => IsDead(enemy));
        float height = Player.Position.Y;
        stage.Steps(8);
        Assert.False(Player.isMuscleYolkPreparing);
        // A blow would hold him in place. Rising more than 20 units in 8 steps shows that he
        // bounced instead.
        Assert.True(Player.Position.Y > height + 20);
    }

    [Fact]
    public void Whisk_pays_twenty_for_one_gift_and_goes_on_as_he_came()
    {
        Play(Whisk);
        Player.AddFruit(18);
        stage.Tap();
        var (place, velocity) = (Player.Position, Player.rb.Velocity);
        // 18 + 5 makes 23, and the gift takes 20. The 3 left over and the 1 added during the pose
        // give a count of 4, while the counter towards the next gift starts again from 0.
        Player.AddFruit(5);
        stage.Seconds(1);
        Player.AddFruit(1);
        Assert.Equal(place, Player.Position);
        stage.StepsUntil(() => !Player.magicYolkGivingGift, atMost: 30);
        Assert.Equal((4, 0, true), (Player.FruitCount, Player.magicYolkCollectedFruits, IsFree));
        // The upward speed from before the pose must come back; the allowance of 20 covers the
        // gravity of the few steps since he was let go.
        Assert.InRange(velocity.Y - Player.rb.Velocity.Y, 0, 20);
        Assert.Single(stage.Scene.FindAll<PowerupGift>());
    }

    [Theory]
    [InlineData(Whisk, true)]
    [InlineData(Pick, false)]
    public void Whisk_glides_while_the_button_is_held(int who, bool glides)
    {
        Play(who);
        stage.Scene.Pointer.Press(0.5f, 0.3f);
        // The press is never released. After 45 steps an ordinary jump has fallen back below 56,
        // but a glide is still above it.
        stage.Steps(45);
        Assert.Equal(glides, Player.Position.Y > Floor + 40);
    }

    /// <summary>
    /// The cases expect the roll from Lick and Whisk as well as from Pick; only Yolk returns to his
    /// plain jump picture. The second tap, in the air, makes the first roll, and the jump after
    /// landing is the one checked.
    /// </summary>
    [Theory]
    [InlineData(Yolk, "hero.jump")]
    [InlineData(Lick, "lick.roll")]
    [InlineData(Whisk, "whisk.roll")]
    [InlineData(Pick, "pick.roll")]
    public void Once_he_has_rolled_Pick_does_so_at_every_jump(int who, string picture)
    {
        Play(who);
        stage.Tap();
        stage.Steps(5);
        stage.Tap();
        stage.StepsUntil(() => Player.bottomColliding);
        stage.Steps(5);
        stage.Tap();
        stage.Steps(5);
        Assert.Equal(picture, Player.playerRenderer.Name);
    }

    [Theory]
    [InlineData(Pick, "basic", true)]
    [InlineData(Pick, "woolyTrunky", true)]
    [InlineData(Yolk, "basic", false)]
    public void Pick_kills_what_he_jumps_into_from_below(int who, string key, bool kills)
    {
        Play(who);
        Player.rb.Freeze = Freeze.X | Freeze.Angle;
        var enemy = stage.Put(key, Player.Position.X - 8, 80);
        enemy.Get<Body>()!.Freeze = Freeze.All;
        stage.Seconds(2);
        stage.Tap();
        stage.Steps(12);
        // One flag serves for both values because exactly one of the two may survive: either the
        // enemy dies and he lives, or the enemy lives and he dies.
        Assert.Equal((kills, kills), (IsDead(enemy), Player.IsAlive()));
    }

    [Fact]
    public void An_enemy_that_is_spawned_on_the_spike_is_struck_once_it_has_started()
    {
        Play(Pick);
        var enemy = stage.Put("basic", 150, CellOnFloor);
        // The first strike comes before the enemy has started and must leave it alive. The same
        // call half a second later kills it.
        Player.KillEnemy(enemy);
        Assert.False(IsDead(enemy));
        stage.Seconds(0.5f);
        Player.KillEnemy(enemy);
        Assert.True(IsDead(enemy));
    }

    [Fact]
    public void A_pose_waits_out_a_pause_allows_no_jump_after_it_and_gives_no_input_when_it_is_ended_in_one()
    {
        Play(Protein);
        Player.AddFruit(10);
        stage.Pause(true);
        stage.Pause(false);
        stage.Tap();
        stage.Pause(true);
        // Sixty frames are longer than the whole pose takes when unpaused, so still transforming
        // means that the pause stopped its timer.
        Frames(60);
        Assert.True(Player.IsMuscleYolkTransforming());
        // Changing the character ends the pose, but the pause still stands, so ending it must not
        // hand input back.
        Choose(Yolk);
        Assert.Equal((false, false), (Player.firstJump, Player.AllowInput));
    }

    [Theory]
    [MemberData(nameof(Specials))]
    public void Nothing_is_left_of_him_when_another_is_chosen_in_the_middle_of_his_trick(int who)
    {
        Play(Yolk);
        int plainParts = Player.Object.Children.Count;
        Choose(who);
        stage.Put("fruit0", 60, 60);
        // 25 fruit pass both the price of ten for growing and that of twenty for a gift. With the
        // fruit nearby and the tap on the left, this sets off whichever trick the character has.
        Player.AddFruit(25);
        stage.Tap(x: 0.2f);
        Choose(Yolk);
        Assert.True(IsFree);
        int fruit = Player.FruitCount;
        stage.Seconds(0.7f);

        Assert.Equal(plainParts, Player.Object.Children.Count);
        Assert.StartsWith("hero.", Player.playerRenderer.Name);
        // The fruit placed earlier may still be collected in the ordinary way, hence one more is
        // allowed; a larger rise or any loss would come from the abandoned trick.
        Assert.InRange(Player.FruitCount, fruit, fruit + 1);
        Assert.Empty(Player.playerEffects.extraRenderers);
        Assert.DoesNotContain(stage.Scene.FindAll<VisibleBasedOnSpecialCharacter>(), view => view.IsDisplaying());
        Assert.Empty(stage.Scene.FindAll<FireFruit>());
        stage.AssertPlain();
    }

    [Theory]
    [MemberData(nameof(Specials))]
    public void Random_taps_among_fruit_enemies_holders_and_power_ups_never_leave_him_stuck(int who)
    {
        Play(who);
        stage.PressFrames = 15;
        SceneObject[] holders = [stage.Put("sticky_block", 160, 80), stage.Put("trap_yolk_cannon_1", 64, 96)];
        // As a component on the player's own object, it acts during the physics steps of the
        // random run. The character id seeds both random sources, so each case plays out the same
        // way again.
        Player.Object.Add(new Mischief(stage, who, new Random(who)));
        Assert.True(stage.TapAtRandom(seed: who, frames: 6000, holders) > 0);
    }

    /// <summary>Keeps things happening to the player, whatever he is in the middle of.</summary>
    private sealed class Mischief(Stage stage, int who, Random luck) : Component
    {
        private static readonly Player.Power[] powers = [Player.Power.shield, Player.Power.invincible_bubble, Player.Power.none];

        protected override void PhysicsStep()
        {
            var player = stage.Player;
            // One draw from 0 to 599 is made per physics step, and the first matching arm wins: 5
            // adds fruit, 15 fires, 22 places fruit, and 40 or more, 560 draws in 600, does
            // nothing. Eleven draws bring the tested character back and only one selects Yolk, so
            // Yolk is played for short spells.
            switch (luck.Next(600))
            {
                case < 10: player.AddFruit(3); break;
                case < 20: player.RobotFireFruit(); break;
                case < 24: stage.Put("fruit3", luck.Next(32, 190), luck.Next(40, 150)); break;
                case < 26: player.StartDeath(false); break;
                case 26: player.triggerPowerUp(powers[luck.Next(powers.Length)]); break;
                case 27: stage.Put("basic", luck.Next(32, 190), CellOnFloor); break;
                case 28: Choose(Yolk); break;
                case < 40: Choose(who); break;
            }
        }

        /// <summary>
        /// Does nothing if the character is already selected, since the frequent draws for it would
        /// otherwise set him up anew. Unlike the outer Choose it runs no frame, because it is
        /// called from within one.
        /// </summary>
        private void Choose(int character)
        {
            if (CharacterManager.Get().currentCharacter == character) return;
            CharacterManager.Get().SetCurrentCharacter(character, save: false);
            CharacterManager.Get().SetupAnims(stage.Player);
        }
    }

    [Fact]
    public void Who_is_hit_while_he_looks_on_shrinks_to_the_end_of_his_pose()
    {
        Play(Protein);
        Grow();
        stage.StepsUntil(() => Player is { bottomColliding: true, IsHalted: false });
        Globals.EnableCutsceneMode();
        Player.LookOn();
        Assert.True(Player.IsHalted);
        Player.StartDeath(forceDeath: false);
        // The end of the cutscene would normally release him, but the hit has started his
        // shrinking. He must stay halted until that pose is over and only then become free.
        Globals.DisableCutsceneMode();
        stage.Steps(5);
        Assert.True(Player is { IsHalted: true } && Player.IsMuscleYolkTransforming());
        stage.StepsUntil(() => IsFree);
    }

    [Theory]
    [InlineData(Toaster, "riding_block")]
    [InlineData(Toaster, "moving_cloud")]
    [InlineData(Protein, "riding_block")]
    [InlineData(Protein, "moving_cloud")]
    [InlineData(Whisk, "riding_block")]
    [InlineData(Whisk, "moving_cloud")]
    public void Who_poses_on_a_lift_rises_with_it(int who, string lift)
    {
        var shaft = string.Concat(Enumerable.Repeat("#............#\n", 16));
        stage = new Stage(shaft + "#P.....b.....#\n#............#\n##############", ('b', () => Template.Named(lift)!.Build()));
        Choose(who);
        // Path points are column and row, with rows counted from the top: the lift goes from row
        // 16, where the b stands, up twelve cells to row 4.
        var block = stage.Send(stage.Scene.FindAll<OnPath>().Single().Object, "[7,16]>[7,4]");
        stage.Steps(10);
        Player.Position = block.Position + new Vector2(8, 9);
        stage.Steps(2);
        float above = Player.Position.Y - block.Position.Y, from = block.Position.Y;
        // The two calls between them make each character pose: twenty fruit make Protein grow and
        // Whisk give a gift, and Toaster gets fruit to fire with the next call.
        Player.AddFruit(20);
        Player.RobotFireFruit();
        Assert.True(Player.IsHalted);
        while (Player.IsHalted)
        {
            stage.Steps(1);
            // The height above the lift is compared after each step, not just at the end, so
            // sinking in or being left behind for a moment also fails. The check that the lift
            // rose by more than 8 keeps this from passing on a lift that stood still.
            Assert.Equal(above, Player.Position.Y - block.Position.Y, 1f);
        }
        stage.Steps(3);
        Assert.True(Player.IsAlive() && block.Position.Y > from + 8);
        Assert.Equal(above, Player.Position.Y - block.Position.Y, 1f);
    }

    [Theory]
    [InlineData("riding_block")]
    [InlineData("moving_cloud")]
    public void Who_poses_on_a_lift_that_slides_below_a_wall_stays_before_the_wall(string lift)
    {
        stage = new Stage("""
            #............#
            #........#...#
            #........#...#
            #P.b.........#
            #............#
            #............#
            ##############
            """, ('b', () => Template.Named(lift)!.Build()));
        Choose(Whisk);
        var block = stage.Send(stage.Scene.FindAll<OnPath>().Single().Object, "[3,3]>[11,3]");
        stage.StepsUntil(() => block.Position.X > 110);
        Player.Position = block.Position + new Vector2(8, 9);
        stage.Steps(2);
        Player.AddFruit(20);
        // The last x is the lower bound for the next step, so he may be carried along or stop but
        // not slide back. The upper bound of 136 is the wall's left side, column 9 times 16 or
        // 144, less the 8 units he reaches to the right.
        for (float x = 0; Player.IsHalted; stage.Steps(1))
        {
            Assert.InRange(Player.Position.X, x, 136);
            x = Player.Position.X;
        }
        Assert.True(Player.IsAlive() && block.Position.X > 144);
    }

    [Theory]
    [InlineData(Toaster, false)]
    [InlineData(Protein, false)]
    [InlineData(Whisk, false)]
    [InlineData(Protein, true)]
    [InlineData(Whisk, true)]
    public void A_block_that_comes_from_the_side_pushes_who_poses_as_it_does_the_others(int who, bool inTheAir)
    {
        // Eight extra rows put 128 units of empty space below the block's row, so he is pushed
        // while posing in the air and not on the floor.
        var air = string.Concat(Enumerable.Repeat("#............#\n", inTheAir ? 8 : 0));
        stage = new Stage($"#............#\n#............#\n#..b........P#\n{air}##############",
            ('b', () => Template.Named("riding_block")!.Build()));
        Choose(who);
        var block = stage.Send(stage.Scene.FindAll<OnPath>().Single().Object, "[3,2]>[9,2]");
        stage.StepsUntil(() => block.Position.X > 56);
        (Player.Position, Player.rb.Velocity) = (block.Position + new Vector2(42, -7.9f), default);
        Player.AddFruit(20);
        Player.RobotFireFruit();
        Assert.True(Player.IsHalted);
        float from = Player.Position.X;
        stage.StepsUntil(() => !Player.IsHalted);
        Assert.True(Player.IsAlive() && Player.Position.X > from);
    }

    [Theory]
    [InlineData(Toaster, false)]
    [InlineData(Whisk, true)]
    public void A_pose_in_a_flowers_flight_leaves_nobody_hanging_in_the_air(int who, bool fliesOn)
    {
        Play(who);
        Player.Position = new(60, 100);
        Player.FlowerJump(new(750, 0), disableGravity: true);
        stage.Steps(1);
        Player.AddFruit(20);
        Player.RobotFireFruit();
        Assert.True(Player.IsHalted);
        stage.StepsUntil(() => IsFree);
        // Whisk gets the flight's velocity back after the pose, while Toaster's flight ends with
        // his. In both cases he must soon be falling, so gravity may not stay switched off.
        Assert.Equal(fliesOn, Player.rb.Velocity == new Vector2(750, 0));
        stage.StepsUntil(() => Player.rb.Velocity.Y < -30, atMost: 30);
    }

    [Fact]
    public void Protein_turns_at_an_enemy_that_he_can_neither_beat_nor_be_hurt_by()
    {
        Play(Protein);
        Grow();
        var palm = Meet("PalmTreeBiggest");
        int still = 0, turns = 0;
        for (int step = 0; step < 500; step++)
        {
            var (x, way) = (Player.Position.X, Player.currentHorizontalVelocity);
            stage.Steps(1);
            // Counts the steps in a row in which he hardly moves. Up to 10 are allowed, enough for
            // a turn but not for being stuck against the palm.
            still = MathF.Abs(Player.Position.X - x) < 0.5f ? still + 1 : 0;
            Assert.InRange(still, 0, 10);
            // The product is negative only if his direction changed in this step. Turns more than
            // 24 units from the palm, such as those at the walls, are not counted.
            if (way * Player.currentHorizontalVelocity < 0 && MathF.Abs(Player.Position.X - palm.Position.X) < 24) turns++;
        }
        Assert.True(turns > 1 && Player.IsMuscleYolkBigState() && !IsDead(palm));
    }
}
