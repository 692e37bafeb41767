/*
 * Plays the fight against the king in a rebuilt part of the game and checks its phases, its timing
 * and what is left when it ends. A KingsDay sets up scene, player and barrier; tests steer the
 * player with EnterArena, Hold and LetGo, let time pass with Run or Until, and read the state from
 * Battle. Until gives back the time that passed, so it serves as wait and as measurement. Some
 * tests force a phase with ChangeState, after waiting for WAIT so that the intro is over.
 */
using Plinder.Chunks;
using static Plinder.KingBattle;

namespace Plinder.Tests;

public class KingBattleTests
{
    private readonly KingsDay day = new(KingsDay.LastFlag);

    private KingBattle Battle => day.Battle;

    private float Until(State state) => day.Until(() => Battle.currentState == state);

    /// <summary>
    /// The state before a fight: full health, nothing drawn for the king, and camera, cutscene and
    /// battle display given back.
    /// </summary>
    private void AssertIdle()
    {
        Assert.Equal((State.INIT, INITIAL_HP), (Battle.currentState, Battle.currentHealthPoints));
        Assert.Empty(Battle.Object.GetAll<Renderer>());
        Assert.False(day.CameraIsLocked || Globals.IS_CUTSCENE_ACTIVE || MainCanvas.instance!.IsBossBattleUIActive());
    }

    [Fact]
    [Trait("Kind", "WholeTower")]
    public void The_plain_yolk_beats_him_and_reaches_the_cup()
    {
        // Called twice, because the search uses up its day and the way it found must be replayed
        // from an untouched start.
        static DayRig Start()
        {
            var start = new KingsDay(KingsDay.LastFlag);
            start.Hold(start.Arena + new Vector2(112, -23));
            start.Run(2);
            start.LetGo();
            return new DayRig(start.Scene);
        }

        var climb = Climber.Find(Start());
        Assert.True(climb.Arrives, climb.Trouble);

        var rig = Start();
        Assert.True(climb.Witness!.Replay(rig, allFruit: false));
        Assert.Equal(State.END, rig.Battle!.currentState);
    }

    /// <summary>
    /// Leaves two chances unused and expects the health to stay full. The intro takes 5.75 s, and
    /// 1.5 s more pass before the first wait.
    /// </summary>
    [Fact]
    public void Three_attacks_come_before_each_chance_and_one_that_is_missed_costs_him_nothing()
    {
        day.EnterArena();
        Assert.Equal(5.75f, day.Until(() => !Globals.IS_CUTSCENE_ACTIVE), 0.05f);
        Assert.Equal(1.5f, Until(State.WAIT), 0.05f);
        Assert.True(day.Barrier.IsClosed && day.CameraIsLocked);

        for (int round = 0; round < 2; round++)
        {
            for (int attack = 0; attack < 3; attack++)
            {
                // Cleared before the attack begins, so the count below covers the shots of this
                // one alone: six for BULLETS, none for the others.
                day.Sounds.Clear();
                day.Until(() => Battle.currentState != State.WAIT);
                int shots = Battle.currentState == State.BULLETS ? 6 : 0;
                Assert.Contains(Battle.currentState, new[] { State.SPIKES, State.BULLETS, State.MINES });
                // A hit tried during an attack must not count; the lives are compared at the end
                // of the round.
                Battle.AttemptHitEngine(default);
                Until(State.WAIT);
                Assert.Equal(shots, day.Sounds.Count(sound => sound == "cannon_fire"));
            }
            Assert.Equal(Battle.timeBetweenAttacks, Until(State.VULNERABLE), 0.05f);
            Until(State.WAIT);
            Assert.Equal(INITIAL_HP, day.Lives);
        }
    }

    [Fact]
    public void While_the_button_is_dead_he_stands_and_looks_on()
    {
        day.EnterArena();
        AssertStands();
        day.Until(() => !Globals.IS_CUTSCENE_ACTIVE);
        AssertRuns();
        for (int hits = 0; hits < INITIAL_HP; hits++) day.HitEngine();
        AssertStands();
        Until(State.END);
        AssertRuns();

        void AssertStands()
        {
            // The player must be free before his own movement can be judged. The first second lets
            // him settle, the next one shows whether he keeps still.
            day.LetGo();
            day.Run(1);
            var place = day.Player.Position;
            day.Run(1);
            Assert.Equal(place.X, day.Player.Position.X, 0.1f);
            // Feels downwards under both feet, so standing half over an edge fails too.
            var (left, right) = day.Player.VerticalCollision(way: -1, length: 6);
            Assert.True(left.Collider != null && right.Collider != null, "a foot stands in the air");
        }

        void AssertRuns()
        {
            day.Run(0.3f);      // he may have to turn at a wall
            Assert.Equal(day.Player.HorizontalVelocity, MathF.Abs(day.Player.rb.Velocity.X), 1f);
        }
    }

    [Fact]
    public void Nothing_bursts_behind_the_fight_and_the_blade_shows_its_lane_before_he_is_in_view()
    {
        day.EnterArena();
        Until(State.WAIT);
        Battle.ChangeState(State.SPIKES);
        day.Run(0.05f);
        var seen = day.Scene.Drawing.Seen;
        Assert.DoesNotContain(seen, picture => picture.Name is "fx.firework" or "king.head");
        var lane = Assert.Single(seen, picture => picture.Who.Object.Name == "lane").Who;
        // It is full when he drops, and not before.
        float Filled() => day.Scene.Find("fill")!.GetAll<Renderer>().Max(fill => fill.Bounds.Size.X) / lane.Bounds.Size.X;
        // Shortly before the lane is full the fall must not have been heard yet; once it is heard,
        // the lane must be full. Together they tie the warning to the drop.
        day.Until(() => Filled() > 0.95f);
        Assert.DoesNotContain("king_spike_fall", day.Sounds);
        day.Until(() => day.Sounds.Contains("king_spike_fall"));
        Assert.Equal(1, Filled(), 0.01f);

        day.Until(() => Battle.Position.Y < day.Arena.Y + 200);
        Assert.Equal(lane.Bounds.Middle.X, Battle.Position.X, 3f);      // he sways

        // A death in the middle of the attack must take the lane away as well.
        day.LetGo();
        day.Player.StartDeath(true);
        day.Run(0.05f);
        Assert.DoesNotContain(day.Scene.Drawing.Seen, picture => picture.Who.Object.Name == "lane");
    }

    /// <summary>
    /// The king starts with three lives and loses one per hit. The number of renderers is noted in
    /// the first fight, so that a second one with parts missing or doubled would show.
    /// </summary>
    [Fact]
    public void Three_hits_open_the_way_and_a_second_fight_begins_whole()
    {
        day.EnterArena();
        var whole = Battle.Object.GetAll<Renderer>().Count;
        for (int lives = 2; lives >= 0; lives--)
        {
            day.HitEngine();
            // A second hit in the same chance must cost nothing.
            Battle.AttemptHitEngine(default);
            Assert.Equal((lives, lives), (Battle.currentHealthPoints, day.Lives));
        }
        Until(State.END);
        Assert.False(day.Barrier.IsClosed || day.CameraIsLocked || Globals.IS_CUTSCENE_ACTIVE
            || MainCanvas.instance!.IsBossBattleUIActive());

        day.Die();
        AssertIdle();
        day.EnterArena();
        Assert.Equal(whole, Battle.Object.GetAll<Renderer>().Count);
        // The second fight has no cutscene, and its first wait comes after 4 s.
        Assert.True(day.Barrier.IsClosed && !Globals.IS_CUTSCENE_ACTIVE);
        Assert.Equal(4, Until(State.WAIT), 0.05f);
        Assert.Equal(INITIAL_HP, day.Lives);
    }

    /// <summary>
    /// The player is set down on the king and let go. He must pass below the engine within 2.5 s,
    /// and a single "rubber" shows that he was not thrown again and again.
    /// </summary>
    [Fact]
    public void Who_jumps_on_his_head_is_thrown_off_once_and_then_falls_to_the_engine()
    {
        day.EnterArena();
        Until(State.WAIT);
        Battle.ChangeState(State.VULNERABLE);
        day.Run(1.5f);
        day.Hold(Battle.Position);
        day.LetGo();
        day.Sounds.Clear();
        Assert.InRange(day.Until(() => day.Player.Position.Y < Battle.EnginePosition.Y), 0.5f, 2.5f);
        Assert.Single(day.Sounds, "rubber");
    }

    /// <summary>
    /// One day goes through the phases in turn, so whatever a death leaves behind would also
    /// disturb the next round.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]      // the arena is asleep before he is back
    public void A_death_in_any_phase_leaves_nothing_running(bool flagFarBelow)
    {
        if (flagFarBelow) Level.checkpoints[KingsDay.LastFlag].unlocked = false;
        foreach (var phase in new[]
        {
            State.INTRO,
            State.SPIKES,
            State.BULLETS,
            State.MINES,
            State.DRILLS,
            State.VULNERABLE,
            State.DEATH,
        })
        {
            day.EnterArena();
            // The hit takes a life first, so the idle check after the death also proves that the
            // health is filled up again.
            if (phase != State.INTRO)
            {
                day.HitEngine();
                Until(State.WAIT);
                Battle.ChangeState(phase);
            }
            day.Run(1.7f);
            day.Die();
            day.Hold(day.Player.Position);
            // The king's end gets 9 s, so that late parts of it have time to show if they were
            // still running.
            day.Run(phase == State.DEATH ? 9 : 1);
            AssertIdle();
        }
        Assert.True(day.Barrier.IsClosed);
    }

    /// <summary>
    /// Opens the calendar 2.3 s into a phase. For 3 s neither state nor place may change, while
    /// day.Lives reads 0 until the calendar is closed.
    /// </summary>
    [Fact]
    public void The_calendar_holds_every_attack_and_gives_the_lives_back()
    {
        PremiumCheckpoint.DisableFirstCheckpointMode();     // or the calendar would open with a question
        SpecialCharactersPopup.SetDone();
        day.EnterArena();
        foreach (var attack in new[] { State.SPIKES, State.BULLETS, State.MINES, State.DRILLS, State.VULNERABLE })
        {
            Until(State.WAIT);
            Battle.ChangeState(attack);
            day.Run(2.3f);
            IngameCog.instance!.PressCog();
            var place = Battle.Position;
            day.Run(3);
            Assert.Equal((attack, place, 0), (Battle.currentState, Battle.Position, day.Lives));
            day.Scene.Pointer.PressBack();
            // Waits for the cog too, because the next round presses it again.
            day.Until(() => day.Scene.Clock.Runs && IngameCog.CanBePress());
            Assert.Equal(INITIAL_HP, day.Lives);
        }
        day.Die();
        day.EnterArena();
        IngameCog.instance!.PressCog();
        day.Run(3);
        day.Scene.Pointer.PressBack();
        day.Until(() => day.Scene.Clock.Runs);
        Assert.Equal(0, day.Lives);     // he has not roared yet
    }

    /// <summary>
    /// Leaves the arena for 0.1 s, just below its floor, and returns. A fight begun anew would no
    /// longer be in WAIT.
    /// </summary>
    [Fact]
    public void Who_drops_out_of_the_arena_and_comes_back_does_not_begin_it_anew()
    {
        day.EnterArena();
        Until(State.WAIT);
        day.Hold(day.Arena + new Vector2(112, -24));
        day.Run(0.1f);
        day.Hold(day.Arena + new Vector2(112, 25));
        day.Run(0.1f);
        Assert.Equal(State.WAIT, Battle.currentState);
    }

    /// <summary>
    /// The player gets beyond the barrier while it is still open. Once it shuts he can't be fought,
    /// so the battle must go back to idle.
    /// </summary>
    [Fact]
    public void Who_is_carried_past_the_barrier_before_it_shuts_gets_his_camera_back()
    {
        day.EnterArena();
        day.Hold(day.Barrier.Position + new Vector2(96, 25));
        day.Until(() => day.Barrier.IsClosed);
        day.Run(0.1f);
        AssertIdle();
    }

    /// <summary>
    /// Starts once from a running fight with a life lost and once from below the arena. Either way
    /// the flight must leave the battle idle.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_rocket_suit_flies_through_the_arena_to_the_cup(bool fighting)
    {
        if (fighting)
        {
            day.EnterArena();
            day.HitEngine();
        }
        else day.Hold(day.Arena + new Vector2(112, -23));
        day.LetGo();
        day.Player.triggerPowerUp(Player.Power.ironsuit);
        day.Until(() => day.Player.beaming);
        AssertIdle();
    }

    /// <summary>
    /// The state is checked first, as the camera matters here while the king is still falling, with
    /// the player already 200 above the barrier.
    /// </summary>
    [Fact]
    public void Who_takes_the_rocket_suit_while_the_king_falls_stays_in_view()
    {
        day.EnterArena();
        for (int hits = 0; hits < INITIAL_HP; hits++) day.HitEngine();
        day.LetGo();
        day.Player.triggerPowerUp(Player.Power.ironsuit);
        day.Until(() => day.Player.Position.Y > day.Barrier.Position.Y + 200);
        Assert.Equal(State.DEATH, Battle.currentState);
        Assert.True(day.Scene.Drawing.MainCamera!.View.Holds(day.Player.Position));
    }
}
