/*
 * Gives the player power-ups on a bare stage and checks when each begins, what it protects from
 * and what is left when it ends. With from PowerUpStage makes a stage on which he already has the
 * given powers, and Give adds more later. Steps counts physics steps, 50 to the second, so bounds
 * in steps are bounds in time. Powers that begin with the jump in the air are started by
 * JumpTwice. Tests that need a real tower use BonusDay, and those of the hook begin with Hooked,
 * which returns with the finger still down.
 */
using static Plinder.Player;
using static Plinder.Tests.PowerUpStage;

namespace Plinder.Tests;

public class GearTests
{
    [Fact]
    public void A_shield_turns_him_round_and_pays_one_lid_for_each_moment_of_harm_up_to_nine()
    {
        // Each super shield brings three lids, and with the x5 the sum reaches the limit of nine.
        // The three count as one active shield.
        var stage = With(Power.super_shield, Power.shield_x5, Power.super_shield);
        stage.Steps(1);
        var shield = stage.Scene.Find<PowerUpShield>()!;
        Assert.Equal([Power.shield], stage.Player.currentActivePowerups);
        for (int lives = 9; lives > 0; lives--)
        {
            Assert.Equal(lives, shield.Object.GetAll<PowerUpShieldBall>().Count);
            float speed = stage.Player.rb.Velocity.X;
            // This blow costs a lid and reverses his run.
            stage.Player.StartDeath(false);
            Assert.Equal(-speed, stage.Player.rb.Velocity.X);
            stage.Seconds(1.4f);
            // At 1.4 seconds the same moment of harm still lasts, so this one is free. 0.2 seconds
            // later it is over, and the next round must find exactly one lid fewer.
            stage.Player.StartDeath(false);
            stage.Seconds(0.2f);
        }
        Assert.DoesNotContain("player_died", stage.Sounds);
        stage.AssertPlain();
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(1)]
    public void A_shield_that_comes_while_the_last_one_breaks_is_good_for_exactly_one_blow(float after)
    {
        var stage = With(Power.shield);
        stage.Player.StartDeath(false);
        stage.Seconds(after);
        // The new shield comes while he still blinks from the first blow. Two seconds on, the
        // blink is over, so the next blow has to be paid with the new lid.
        stage.Give(Power.shield).Seconds(2);
        stage.Player.StartDeath(false);
        Assert.False(stage.Player.dying);
        stage.Seconds(2);
        stage.AssertPlain();
    }

    /// <summary>A press in the very frame in which he is back: after his step, before those of what he wears.</summary>
    [Order(-1000)]
    private sealed class FirstPress(Power kind) : Component
    {
        /// <summary>
        /// Remembers that he has died, because dying is false again by the time he is back, and
        /// that the one press is spent.
        /// </summary>
        private bool dead, pressed;

        protected override void FrameStep()
        {
            dead |= Player.instance!.dying;
            if (pressed || !dead || !Player.instance.IsAlive()) return;
            pressed = true;
            Player.instance.triggerPowerUp(kind);
        }
    }

    [Theory]
    [InlineData(Power.infinite_jump)]
    [InlineData(Power.cloud_pet)]
    [InlineData(Power.bouncing_shot)]
    public void What_he_wore_before_a_death_does_not_end_its_successor(Power kind)
    {
        var stage = With(kind);
        stage.Scene.Take(new SceneObject("slot").Add(new FirstPress(kind)));
        // The old power is worn for a second before the death. Five seconds then cover his return,
        // the press and any late ending of the old one.
        stage.Seconds(1);
        stage.Player.StartDeath(true);
        stage.Seconds(5);
        // A late end of the first power would empty the list, and a double start would put the
        // kind in it twice.
        Assert.Equal([kind], stage.Player.currentActivePowerups);
    }

    [Fact]
    public void The_suit_flies_past_a_flag_that_is_still_ahead()
    {
        var day = new BonusDay();
        // Wakes the tower round that flag, so that the flight starts in a scene that is ready.
        day.GoTo<VIPBonusRoom>(Level.BONUS_ROOM.VIP_ROOM);
        int flag = Level.checkpoints.FindIndex(flag => flag.tilemap?.bonusRoomType == Level.BONUS_ROOM.VIP_ROOM);
        day.Player.Position = new Vector2(100, Level.checkpoints[flag].tilemap!.Position.Y + 89);      // on its floor
        day.Player.triggerPowerUp(Power.ironsuit);
        day.Until(() => !day.Player.IsPowerupActive(Power.ironsuit));
        // Measured from the next flag, not from the one at whose room he starts: he must have
        // passed it, and not by more than 400.
        Assert.InRange(day.Player.Position.Y - Level.checkpoints[flag + 1].tilemap!.Position.Y, 112, 400);
    }

    [Fact]
    public void The_suit_waits_then_steers_to_the_middle_and_takes_the_fruit_on_its_way()
    {
        var stage = With();
        stage.Player.Position = new Vector2(200, 24);
        stage.Put("fruit0", 30, 150);
        // The suit is still closing round him at 1.78 seconds, so he has not left the floor, where
        // his centre is at 24.
        stage.Give(Power.ironsuit).Seconds(1.78f);
        Assert.Equal(24, stage.Player.Position.Y);
        stage.Seconds(4.04f);
        Assert.InRange(stage.Player.Position.Y - 24, 495, 512);
        stage.Seconds(4);
        // The shaft is 224 wide with its middle at 112. He began at 200.
        Assert.InRange(stage.Player.Position.X, 105, 115);

        stage.Player.EndIronsuitPowerup();
        // The end leaves a fixed speed straight up, with nothing of the sideways steering in it.
        Assert.Equal((new Vector2(0, 225), 1), (stage.Player.rb.Velocity, stage.Player.FruitCount));
        stage.Seconds(2.1f);
        stage.AssertPlain();
    }

    [Fact]
    public void The_halves_of_the_suit_slam_together_and_not_into_each_other()
    {
        var stage = With(Power.ironsuit);
        var suit = stage.Scene.Find<PowerUpRocketSuit>()!.Object;
        // The whole suit becomes visible when the halves have met, so each frame until then is
        // looked at.
        while (!suit.Get<SpriteRenderer>()!.Visible)
        {
            stage.Scene.RunFrame();
            var pieces = suit.Children.Where(part => part.Name == "piece").Select(part => part.Get<Renderer>()!.Bounds).ToList();
            // The smallest right edge belongs to the left half and the largest left edge to the
            // right one. Ending at 100 and beginning at 98 is just allowed; 97 would be an overlap
            // of three.
            Assert.True(pieces.Min(piece => piece.Right) <= pieces.Max(piece => piece.Left) + 2);
        }
    }

    [Fact]
    public void A_flight_that_began_at_a_wall_ends_as_straight_as_any()
    {
        var stage = With();
        // He has to touch the wall at the start, so that a contact or push remembered through the
        // flight would show as a drift afterwards.
        stage.StepsUntil(() => stage.Player.rightColliding);
        stage.Give(Power.ironsuit).Seconds(5);
        stage.Player.EndIronsuitPowerup();
        float x = stage.Player.Position.X;
        stage.Steps(5);
        Assert.Equal(x, stage.Player.Position.X, 0.1f);
    }

    [Fact]
    public void A_flight_that_has_passed_its_checkpoint_does_not_end_inside_a_wall()
    {
        var stage = With(Power.ironsuit);
        stage.Put("checkpoint_counter", 112, 60);
        var wall = new BoxCollider(224, 100);
        // The wall fills the shaft from 230 to 330, above the checkpoint at 60, so the flight may
        // not simply end where it has done its duty.
        stage.Scene.Take(new SceneObject("wall").At(112, 280).In(Layers.scenery).Add(wall));
        stage.StepsUntil(() => !stage.Player.IsAnyPowerupActive());
        // With his centre 8 above his soles, this puts him on top of the wall or a few units over
        // it.
        Assert.InRange(stage.Player.Position.Y - wall.Max.Y, 7, 12);
    }

    [Fact]
    public void The_star_ring_protects_from_the_jump_in_the_air_until_he_lands()
    {
        var stage = With(Power.invincible_double_jump);
        stage.Tap();
        // The first jump, from the ground, gives no protection yet. Only the one in the air does.
        Assert.False(stage.Player.IsInvincible());
        stage.JumpTwice();
        Assert.InRange(stage.StepsUntil(() => !stage.Player.IsInvincible()), 35, 100);
        Assert.True(stage.Player.bottomColliding);
    }

    [Theory]
    [InlineData("iceDropper")]      // its crown kills whoever falls on it
    [InlineData("pigbat")]
    public void The_star_ring_protects_from_the_foe_on_which_he_falls(string foe)
    {
        for (int apart = -8; apart <= 8; apart += 4)
        {
            var stage = With(Power.invincible_double_jump);
            stage.JumpTwice();
            // Waits until he is well on his way down, so that the foe placed 30 below is met from
            // above.
            stage.StepsUntil(() => stage.Player.rb.Velocity.Y < -100);
            stage.Put(foe, stage.Player.Position.X + apart, stage.Player.Position.Y - 30);
            stage.StepsUntil(() => !stage.Player.IsInvincible() || !stage.Player.IsAlive());
            Assert.True(stage.Player.IsAlive(), $"{apart}");
            // On the floor his centre is at 24. Below 30 the protection has lasted past the foe
            // and ended on the ground.
            Assert.True(stage.Player.Position.Y < 30, $"{apart}");
        }
    }

    [Fact]
    public void The_star_rings_protection_ends_on_a_tumbling_block_too()
    {
        var stage = With(Power.invincible_double_jump);
        stage.JumpTwice();
        stage.StepsUntil(() => stage.Player.rb.Velocity.Y < -100);
        stage.Put("rotatingblock", stage.Player.Position.X, stage.Player.Position.Y - 40);
        stage.StepsUntil(() => !stage.Player.IsInvincible());
        Assert.True(stage.Player.IsAlive());
        // He is still above 36 when it ends, so the block did it and not the floor at 24.
        Assert.True(stage.Player.Position.Y > 36);
    }

    [Fact]
    public void Fruit_keeps_the_draining_invincibility_going_and_fills_its_ring_again()
    {
        var stage = With(Power.invincible_draining);
        // A unit of the ring that has run empty shows a frame above 0.
        int Skulls() => stage.Scene.FindAll<DrainingMeterUnit>().Count(unit => unit.Get<SpriteRenderer>()!.Frame > 0);
        stage.Seconds(2.3f);
        Assert.Equal(4, Skulls());
        stage.Player.AddFruit(1);
        stage.Steps(2);
        Assert.Equal(0, Skulls());
        // Counted from the fruit: about 400 steps, the full eight seconds, although 2.3 had been
        // used up before it.
        Assert.InRange(stage.StepsUntil(() => !stage.Player.IsInvincible()), 395, 402);
        stage.AssertPlain();
    }

    [Fact]
    public void The_draining_ring_makes_room_for_the_poison_ring_until_a_second_after_the_gas()
    {
        var stage = With(Power.invincible_draining);
        float Radius() => stage.Scene.Find<DrainingMeterUnit>()!.Object.LocalPosition.Length();
        stage.Steps(2);
        stage.Player.gasDetected();
        stage.Seconds(0.9f);
        // One whiff of gas widens the ring from 30 to 45. It is still wide 0.9 seconds later and
        // narrow again at 1.1.
        Assert.Equal(45, Radius(), 0.1f);
        stage.Seconds(0.2f);
        Assert.Equal(30, Radius(), 0.1f);
    }

    [Fact]
    public void In_a_room_beside_the_shaft_no_time_runs_out()
    {
        var stage = With(Power.magnet, Power.invincible_draining, Power.invincible_bubble);
        stage.Listen();
        stage.Player.gameCamera = GameCamera.instance;
        // Moves the camera one shaft's width to the side, as when he is in a room there.
        stage.BringCamera().Position += new Vector2(224, 0);
        stage.Player.CreateBubble();
        stage.Seconds(11);
        // Eleven seconds would have ended the bubble, which lasts ten. The magnet's timer has to
        // be untouched as well.
        Assert.True(stage.Player is { inBubble: true, magnetTimer: MAGNET_TIME, timeNoFruit: < 0.1f });
    }

    [Fact]
    public void The_rainbow_ends_with_its_power_also_under_a_blink_and_in_a_bubble()
    {
        var stage = With(Power.invincible, Power.shield, Power.invincible_bubble);
        // Shortens the rainbow to a second, so that it runs out while the blink of the shield and
        // the bubble are both there.
        stage.Player.invincibleTimer = 1;
        stage.Player.StartDeath(false);
        stage.Player.CreateBubble();
        stage.Seconds(2);
        Assert.True(stage.Player.inBubble);
        // Neither the shifted colours nor the flash may stay on him, though the bubble is still
        // round him.
        Assert.Equal((default, null), (stage.Player.playerRenderer.Shift, stage.Player.playerRenderer.Flash));
    }

    [Fact]
    public void A_bubble_bounces_with_him_for_ten_seconds_and_a_tap_leaves_it_with_a_jump()
    {
        var stage = With(Power.invincible_bubble);
        var player = stage.Player;
        stage.JumpTwice();
        var bubble = stage.Scene.Find<InvincibleBubble>()!;
        stage.Seconds(9);
        Assert.InRange(bubble.Get<Body>()!.Velocity.Length(), 250, 260);
        Assert.InRange(Vector2.Distance(bubble.Position, player.Position), 0, 6);
        // Nine seconds have passed, so about 50 steps remain of the ten.
        Assert.InRange(stage.StepsUntil(() => !player.inBubble), 45, 52);

        stage.JumpTwice();
        stage.Steps(5);
        stage.Tap();
        stage.StepsUntil(() => player.rb.Velocity.Y > 0, 2);
        Assert.InRange(player.rb.Velocity.Length(), 345, 370);
        // Leaving by a tap uses one jump of the two and takes the protection of the bubble away.
        Assert.True(player is { inBubble: false, invulnerable: false, jumpAllowance: 1 });
    }

    [Fact]
    public void A_bubble_hangs_with_him_where_he_is_until_a_talk_is_over()
    {
        var stage = With(Power.invincible_bubble);
        stage.JumpTwice();
        stage.Steps(5);
        var (place, speed) = (stage.Player.Position, stage.Scene.Find<InvincibleBubble>()!.Get<Body>()!.Velocity);
        Globals.EnableCutsceneMode();
        // Longer than a bubble lasts, so its time has to stand still during the talk.
        stage.Seconds(11);
        Assert.InRange(Vector2.Distance(place, stage.Player.Position), 0, 16);
        Globals.DisableCutsceneMode();
        stage.Steps(2);
        // The speed must be exactly the one from before, not merely some speed, so that the flight
        // goes on as it was.
        Assert.Equal((true, speed), (stage.Player.inBubble, stage.Scene.Find<InvincibleBubble>()!.Get<Body>()!.Velocity));
    }

    [Fact]
    public void Who_has_been_in_gas_in_his_bubble_lives_on_when_it_bursts()
    {
        var stage = With(Power.invincible_bubble);
        stage.JumpTwice();
        stage.Put("gas", 0, 0).Get<Gas>()!.setCollider(stage.Size.X, stage.Size.Y);
        stage.StepsUntil(() => !stage.Player.inBubble);
        stage.Steps(5);
        // He was in the gas for the whole life of the bubble. A value below 1 shows that those
        // seconds were not counted, while one above 0 shows that counting has begun.
        Assert.Equal((true, true), (stage.Player.IsAlive(), stage.Player.timeInGas is > 0 and < 1));
    }

    [Fact]
    public void A_bubble_comes_through_a_cloud_from_below_and_is_turned_back_by_it_and_by_mud_from_above()
    {
        // The row with the cloud on the left and the mud on the right spans 48 to 64, so above 80
        // he has come through.
        var stage = new Stage("""
            ##############
            #............#
            #............#
            #............#
            #............#
            #======MMMMMM#
            #............#
            #P...........#
            ##############
            """, ('M', Mud.Template.Build)).Give(Power.invincible_bubble);
        stage.Listen();
        stage.Player.CreateBubble();
        stage.StepsUntil(() => stage.Player.Position.Y > 80);
        Assert.Contains(stage.Sounds, sound => sound.StartsWith("manhole_bounce"));
        // At 56 he would be sinking into that row. The bubble has to reach its end without his
        // getting there.
        stage.StepsUntil(() => stage.Player.Position.Y < 56 || !stage.Player.inBubble);
        Assert.False(stage.Player.inBubble);
    }

    [Fact]
    public void What_strikes_the_bubble_costs_the_shield_inside_nothing()
    {
        var stage = new Stage("""
            ##############
            #............#
            #.P..........#
            ##############
            """).Give(Power.super_shield, Power.invincible_bubble);
        stage.Player.CreateBubble();
        stage.Put("cactusmed", 130, 32);
        stage.Seconds(9);
        // A super shield has three lids, and all three must be left after the cactus has struck
        // the bubble.
        Assert.Equal(3, stage.Scene.Find<PowerUpShield>()?.Lives);
    }

    [Fact]
    public void A_pea_ends_at_its_fifth_contact()
    {
        var stage = With(Power.bouncing_shot);
        stage.Listen();
        stage.Tap();
        stage.Steps(10);
        var pea = stage.Scene.Find<BouncingShot>()!;
        stage.StepsUntil(() => !pea.Exists(), 300);
        Assert.Equal(5, stage.Sounds.Count(sound => sound == "electric_fizz"));
    }

    [Theory]
    [InlineData(Power.bouncing_shot)]
    [InlineData(Power.invincible_bubble)]
    [InlineData(Power.cloud_pet)]
    [InlineData(Power.pet_enemy)]
    [InlineData(Power.invincible)]
    public void It_kills_a_walker(Power kind)
    {
        var room = new EnemyOnStage<EnemyWalking>(Engine.Template.Named("basic")!);
        var (stage, player, enemy) = (room.Stage, room.Player, room.Enemy);
        stage.Give(kind);
        // The cloud needs him above the walker and the rainbow needs contact. The others start 50
        // to the left and are aimed to the right.
        player.Position = enemy.Position + kind switch
        {
            Power.cloud_pet => new Vector2(0, 60),
            Power.invincible => new Vector2(-20, 0),
            _ => new Vector2(-50, 0),
        };
        player.ChangeDirectionVelocity(Direction.RIGHT);
        // Leaves him only the jump in the air, which is the one that sets these powers off.
        player.jumpAllowance = 1;
        if (kind is not (Power.pet_enemy or Power.invincible)) player.doJump(true);
        stage.Steps(6);
        if (stage.Scene.Find<Ricochet>() is { } flying)
        {
            // Puts the shot on a straight way to the walker: 25 units at 180 a second take about
            // seven steps, so its bounces do not decide the test.
            flying.Position = enemy.Position + new Vector2(-25, 0);
            flying.Get<Body>()!.Velocity = new Vector2(180, 0);
        }
        // Keeps the walker from killing him first, where neither the rainbow nor a bubble already
        // does.
        if (kind != Power.invincible && !player.inBubble) player.EnableInvulnerable();
        // The pet has to find its way to the walker and gets six seconds. The rest act at once.
        stage.StepsUntil(() => enemy.dead, kind == Power.pet_enemy ? 300 : 40);
        Assert.False(player.dying);
    }

    [Fact]
    public void A_fourth_cloud_pushes_out_the_oldest_and_a_death_takes_all()
    {
        var stage = With(Power.cloud_pet_dd);
        stage.JumpTwice();
        var first = stage.Scene.Find<StaticPetCloud>();
        for (int i = 0; i < 3; i++) stage.JumpTwice();
        stage.Seconds(0.5f);
        // Four clouds were made. Half a second lets the oldest vanish, and three must remain.
        Assert.Equal((false, 3), (first.Exists(), stage.Scene.FindAll<StaticPetCloud>().Count()));
        stage.DieAndPay();
        Assert.Null(stage.Scene.Find<StaticPetCloud>());
        stage.JumpTwice();
        // The death takes the clouds but not the power, which has to make new ones.
        Assert.NotNull(stage.Scene.Find<StaticPetCloud>());
    }

    /// <summary>
    /// Makes a stage of 19 rows with the ceiling from 256 to 272, lets him jump, and presses again
    /// in the air. The press is still held on return, and steps says how long it has been.
    /// </summary>
    private static Stage Hooked(string ceiling, int steps = 16)
    {
        var stage = new Stage(string.Join('\n', ["#............#", "#............#", ceiling,
            .. Enumerable.Repeat("#............#", 14),
            "#P...........#", "##############"])).Give(Power.grappling_hook);
        stage.Steps(5);
        stage.Tap();
        stage.Steps(8);
        stage.Scene.Pointer.Press(0.5f, 0.3f);
        stage.Steps(steps);
        return stage;
    }

    [Theory]
    [InlineData("##############", 244)]
    [InlineData("#============#", 284)]
    public void The_hook_reels_him_up_to_a_ceiling_or_over_a_cloud_and_gives_his_jumps_back(string ceiling, float height)
    {
        var stage = Hooked(ceiling);
        Assert.NotNull(stage.Player.GetGrapplingHookAttachedObject());
        stage.StepsUntil(() => !stage.Player.usingGrapplingHook);
        // Both heights are 12 from the ceiling: 244 is under its lower side at 256, 284 over its
        // upper side at 272.
        Assert.InRange(stage.Player.Position.Y, height - 2, height);
        Assert.True(stage.Player is { jumpAllowance: 2, rb.Type: BodyType.Dynamic });
    }

    [Fact]
    public void Who_lets_go_of_the_hook_jumps_off_it_and_has_both_jumps_left()
    {
        var stage = Hooked("##############");
        stage.Scene.Pointer.Release();
        stage.StepsUntil(() => !stage.Player.usingGrapplingHook, 3);
        // He must come off with the speed of a jump and yet not have paid for it.
        Assert.True(stage.Player is { rb.Velocity.Y: > 300, jumpAllowance: 2 });
    }

    [Theory]
    [InlineData("#............#", 0, 1)]
    [InlineData("##############", 2, 0)]
    [InlineData("##############", 0, 0)]
    public void A_hook_that_does_not_catch_comes_back_empty_once_a_press(string ceiling, int jumpsLeft, int empty)
    {
        var stage = Hooked(ceiling, steps: 8);
        // Set while the press is still young: the hook comes out only if he has no jump left by
        // then.
        stage.Player.jumpAllowance = jumpsLeft;
        stage.Steps(8);
        // With no jump and no ceiling the hook is out but holds nothing; with two jumps there is
        // no hook; with no jump and a ceiling it is out and holds him.
        Assert.Equal((jumpsLeft == 0, jumpsLeft + empty == 0), (IsHookOut(), stage.Player.usingGrapplingHook));
        stage.Seconds(3);
        // The finger stays down for three more seconds. The sound of an empty return may come once
        // at most, so one press does not fire again and again.
        Assert.Equal((false, empty), (IsHookOut(), stage.Sounds.Count(sound => sound == "tongue")));

        bool IsHookOut() => stage.Scene.Find<GrapplingHook>() != null;
    }

    [Fact]
    public void A_hook_that_met_nothing_can_be_fired_again_and_its_end_lets_him_go()
    {
        var stage = Hooked("#............#");
        Assert.False(stage.Player.usingGrapplingHook);
        // Lays a tile high above him while the finger is still down, and within two steps he has
        // to hang on it.
        stage.Scene.Take(Stage.Tile("tile", Layers.scenery, false).At(stage.Player.Position.X - 4, 600));
        stage.StepsUntil(() => stage.Player.usingGrapplingHook, 2);
        // 0.05 seconds are two and a half steps, so the time of the hook runs out within the next
        // five, and his body must be free to fall again.
        stage.Player.grapplingHookTimer = 0.05f;
        stage.Steps(5);
        Assert.Equal(BodyType.Dynamic, stage.Player.rb.Type);
        stage.AssertPlain();
    }

    [Fact]
    public void The_hook_does_not_carry_him_through_thorns()
    {
        var stage = Hooked("##############");
        // The thorns hang at 200, between him and the ceiling at 256, right on the way up.
        stage.Put("generic", stage.Player.Position.X - 8, 200);
        stage.StepsUntil(() => stage.Player.dying, 30);
    }
}
