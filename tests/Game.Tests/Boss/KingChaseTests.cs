/*
 * Plays the King's chase in the running game and checks when he starts, strikes, stops and clears
 * away. Each test builds a KingsDay, which advances the game frame by frame through Run and Until
 * and returns the seconds that a wait took. Most tests begin with Hunted and then either order an
 * attack with ExecuteAttack or wait for his own timer to bring one. His currentState is the main
 * thing observed, and WAIT marks the end of an attack. A held player is put back in place each
 * frame and can't be hurt, so a test about death has to lift that first.
 */
using static Plinder.King;

namespace Plinder.Tests;

public class KingChaseTests
{
    /// <summary>
    /// Holding comes before the tap because that tap sets the King going, and the player must by
    /// then be pinned and invulnerable.
    /// </summary>
    private static KingsDay Hunted()
    {
        var day = new KingsDay(flag: 2);
        day.Hold(day.Player.Position);
        day.Tap();
        return day;
    }

    [Fact]
    public void The_day_opens_with_his_scene_and_then_the_player_appears()
    {
        var day = new KingsDay();
        day.Run(10);
        // After twelve seconds in all, two of them in the constructor, he is still in INIT: the
        // scene waits for a tap.
        Assert.Equal((State.INIT, false, true), (day.King.currentState, day.Player.Object.Active, Globals.IS_CUTSCENE_ACTIVE));

        day.Tap();
        day.Until(() => DialogManager.IsActive);
        // The filter drops all other sounds but keeps order and repeats, so a cue that is late,
        // missing or played twice fails.
        string[] cues =
            ["king_hmm", "king_angry", "king_popcorn_toss", "king_intro_chair_slam",
                "crowd_gasp", "king_handle", "king_laugh", "king_take_off"];
        Assert.Equal(cues, day.Sounds.Where(cues.Contains));
        while (DialogManager.IsActive) day.Tap();
        Assert.Equal(0.75f, day.Until(() => day.King.currentState == State.WAIT), 0.05f);
        day.Run(2);
        Assert.True(day.Player is { Object.Active: true, respawning: false } && day.Player.CanUpdateControls());
        var time = day.Scene.Find<SpeedrunCanvas>()!.Object.GetInChildren<TimeLabel>(alsoInactive: true)!;
        Assert.Equal(0, time.Seconds);      // it waits for the first jump, as on any day
    }

    [Fact]
    public void A_power_up_from_an_earlier_try_waits_until_he_is_there()
    {
        var day = new KingsDay();
        EmptySlot.instance!.addPowerUp(FruitMachineWheelItem.SelectionType.shield, preDelay: 0);
        // The pointer stays down, without a release. This press starts the scene, and the shield
        // in the slot must not go off with it.
        day.Scene.Pointer.Press(0.125f, 0.88f);
        day.Run(0.1f);
        Assert.Equal((State.INTRO, false), (day.King.currentState, day.Player.IsAnyPowerupActive()));
    }

    [Fact]
    public void Another_day_knows_nothing_of_him_even_when_his_scene_was_left_halfway()
    {
        var day = new KingsDay();
        day.Tap();
        day.Until(() => DialogManager.IsActive);
        // Both dates must change before the restart, which then builds the following day while the
        // King's dialog is still open.
        Globals.lastClickedDay = Globals.lastPlayedDay = KingsDay.Date.AddDays(1);
        Level.Restart();
        day.Run(2);
        // Searching inactive objects too makes sure that he is absent and not merely hidden.
        Assert.Null(day.Scene.Find<King>(alsoInactive: true));
        Assert.True(day.Player.CanUpdateControls());
    }

    /// <summary>
    /// Flag 13 leads back into the chase, flag 14 straight into the boss fight. In both cases a new
    /// life begins without him until the tap, and no cutscene plays.
    /// </summary>
    [Theory]
    [InlineData(13, State.WAIT)]
    [InlineData(14, State.BOSS_FIGHT)]
    public void From_a_flag_only_the_first_press_starts_him_and_not_below_the_arena(int flag, State afterPress)
    {
        var day = new KingsDay(flag);
        day.Die();
        Assert.NotEqual(State.WAIT, day.King.currentState);
        day.Tap();
        Assert.Equal((afterPress, false), (day.King.currentState, Globals.IS_CUTSCENE_ACTIVE));
    }

    [Theory]
    [InlineData(King.Attack.BULLETS)]
    [InlineData(King.Attack.SPIKE_CHARGE)]
    [InlineData(King.Attack.DRILLS)]
    [InlineData(King.Attack.MINES)]
    public void Until_he_strikes_he_flies_behind_all_fruit(King.Attack attack)
    {
        var day = Hunted();
        var fruit = day.Scene.FindAll<FruitBase>()[0].Object.GetInChildren<SpriteRenderer>()!;
        // The second round shows that an attack which has run its course leaves the drawing order
        // right for the next one.
        for (int time = 0; time < 2; time++)
        {
            day.King.ExecuteAttack(attack);
            var parts = day.King.Object.GetAll<SpriteRenderer>();
            Assert.NotEmpty(parts);
            // A lower Order is drawn further back. The parts are checked at once, before any frame
            // has run.
            Assert.All(parts, part => Assert.True(part.Order < fruit.Order, part.Name));
            day.Until(() => day.King.currentState == State.WAIT);
        }
    }

    [Fact]
    public void Each_attack_takes_its_time_and_leaves_nothing_of_him_behind()
    {
        var day = Hunted();
        (King.Attack, float)[] attacks =
            [(King.Attack.BULLETS, 10.27f), (King.Attack.SPIKE_CHARGE, 3.05f),
                (King.Attack.DRILLS, 14.5f), (King.Attack.MINES, 2.5f)];
        foreach (var (attack, seconds) in attacks)
        {
            day.King.ExecuteAttack(attack);
            // The tolerance of 0.06 seconds allows for three frames at 60 a second.
            Assert.Equal(seconds, day.Until(() => day.King.currentState == State.WAIT), 0.06f);
            Assert.Empty(day.King.Object.GetAll<Collider>());
        }
        // The list of sounds covers the whole loop, so the four attacks together fire three times.
        Assert.Equal(3, day.Sounds.Count(sound => sound == "cannon_fire"));
        // The loop ended just as he went back to WAIT, so this measures the full pause until he
        // attacks by himself.
        Assert.Equal(day.King.timeBetweenAttacks, day.Until(() => day.King.currentState == State.ATTACK), 0.05f);
    }

    [Theory]
    [InlineData(King.Attack.SPIKE_CHARGE, 1.6f)]
    [InlineData(King.Attack.DRILLS, 2.7f)]
    public void Blade_and_corkscrews_kill_once_they_are_out_and_no_sooner(King.Attack attack, float harmlessFor)
    {
        var day = Hunted();
        for (int life = 0; life < 2; life++)
        {
            day.King.ExecuteAttack(attack);
            // The collider is still off at this point, hence the search among inactive ones; the
            // active parent tells the weapon in use from the others.
            var hazard = day.King.Object.GetAll<Collider>(alsoInactive: true)
                .Last(c => c.Tag == "Spike" && c.Object.Parent!.ActiveInTree);
            float seconds = day.Until(() => hazard.Live);
            Assert.InRange(seconds, harmlessFor - 0.02f, harmlessFor + 0.1f);
            // Letting go must come before the move, or the next frame would put the player back
            // where he was held, still invulnerable.
            day.LetGo();
            day.Player.Position = (hazard.Min + hazard.Max) / 2;
            Assert.InRange(day.Until(() => day.Player.dying), 0, 0.05f);
            day.Until(day.Player.IsAlive);
            // Death calls the attack off, and the second life shows that the same attack can then
            // start afresh.
            Assert.Equal((State.WAIT, King.Attack.NONE), (day.King.currentState, day.King.currentActiveAttack));
            day.Hold(day.Player.Position);
        }
    }

    [Theory]
    [InlineData(24, true)]
    [InlineData(200, true)]
    [InlineData(60, false)]
    public void Who_clings_to_a_wall_is_out_of_the_corkscrews_reach(float x, bool lives)
    {
        var day = Hunted();
        day.Hold(day.Player.Position with { X = x });
        // Hold has just made him invulnerable, so this has to follow it. He stays pinned at x, and
        // only his place decides whether he lives.
        day.Player.invulnerable = false;
        day.King.ExecuteAttack(King.Attack.DRILLS);
        day.Until(() => day.Player.dying || day.King.currentState == State.WAIT);
        Assert.Equal(lives, day.Player.IsAlive());
    }

    [Fact]
    public void He_holds_off_while_the_player_is_in_a_side_room_or_hears_a_talk()
    {
        var day = Hunted();
        var shaft = day.Player.Position;
        (Action Begin, Action End)[] breaks =
        [
            (() => day.Hold(shaft + new Vector2(200, 0)), () => day.Hold(shaft)),
            (Globals.EnableCutsceneMode, Globals.DisableCutsceneMode),
        ];
        foreach (var (begin, end) in breaks)
        {
            // The second pass gets here only if ending the first break let him attack again;
            // otherwise Until gives up after 3600 frames.
            day.Until(() => day.King.currentState == State.ATTACK);
            day.Run(4.9f);      // the cannon is about to fire
            begin();
            day.Run(8);
            Assert.Equal(State.WAIT, day.King.currentState);
            // Sounds is not cleared between the passes, so a shot in either of them would show.
            Assert.DoesNotContain("cannon_fire", day.Sounds);
            end();
        }
    }

    [Theory]
    [InlineData(King.Attack.BULLETS, 1.8f)]     // his fist is on its way to the button
    [InlineData(King.Attack.DRILLS, 4)]         // the tower trembles
    public void Once_he_is_stopped_no_more_of_him_is_heard_or_felt(King.Attack attack, float after)
    {
        var day = Hunted();
        day.King.ExecuteAttack(attack);
        day.Run(after);
        Globals.EnableCutsceneMode();
        // Three frames let the stop take effect before the list is cleared, so that only later
        // sounds count.
        day.Run(0.05f);
        day.Sounds.Clear();
        day.Run(1);
        Assert.DoesNotContain("timerswitch", day.Sounds);
        Assert.Equal(default, GameCamera.instance!.Object.Sway);
        Globals.DisableCutsceneMode();
    }

    [Fact]
    public void The_clock_at_a_flag_is_out_of_the_view_before_he_shows_his_face_and_comes_back()
    {
        var day = Hunted();
        var sign = NewLevelClock.instance!.Object.GetInChildren<Panel>()!;
        Assert.True(sign.IsSeen);
        day.King.ExecuteAttack(King.Attack.SPIKE_CHARGE);
        // The sign has 0.4 seconds from the start of the attack to leave the view.
        day.Run(0.4f);
        Assert.False(sign.IsSeen);
        day.Until(() => day.King.currentState == State.WAIT);
        day.Run(1);
        Assert.True(sign.IsSeen);
    }

    /// <summary>
    /// Two hundred draws make it very unlikely that a permitted weapon stays out, and a single
    /// wrong one fails. Order sorts by enum value, not by name, which is why SPIKE_CHARGE stands
    /// before DRILLS. MINES is expected at none of these difficulties.
    /// </summary>
    [Theory]
    [InlineData(Difficulty.EASY, "BULLETS")]
    [InlineData(Difficulty.MEDIUM, "BULLETS DRILLS")]
    [InlineData(Difficulty.HARD, "BULLETS SPIKE_CHARGE DRILLS")]
    public void He_has_more_weapons_the_higher_it_goes(Difficulty difficulty, string attacks)
        => Assert.Equal(
            attacks, string.Join(' ', Enumerable.Range(0, 200).Select(_ => GetRandomAttack(difficulty)).Distinct().Order()));
}
