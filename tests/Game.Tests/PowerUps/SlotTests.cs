/*
 * Checks the slot that keeps a power-up until a press or Enter starts it. xUnit builds the class
 * anew for each test, so the constructor gives each one its own stage and a slot loaded for a
 * fixed day. Gifts of a box go in as EmptySlot.PowerUp and are saved, those of the fruit machine
 * as SelectionType and are not; a second Load shows what was saved. The number given to addPowerUp
 * is the time the prize is on its way, and 0 puts it in at once.
 */
using static Plinder.FruitMachineWheelItem;

namespace Plinder.Tests;

public class SlotTests
{
    /// <summary>
    /// A saved record writes this day as 210307. It lies after the autumn of 2020, when the boxes
    /// got more kinds.
    /// </summary>
    private static readonly DateTime day = new(2021, 3, 7);

    private readonly Stage stage = new(PowerUpStage.Hall);
    private EmptySlot slot = null!;

    public SlotTests() => Load(day);

    private void Load(DateTime played)
    {
        // The day is set before the new slot is built, because a saved gift is only good for its
        // own day. On the first call there is no old slot to destroy.
        Globals.lastPlayedDay = played;
        slot?.Object.Destroy();
        slot = EmptySlot.Template.Build().Get<EmptySlot>()!;
        stage.BringCamera().Add(slot.Object);
        stage.Steps(2);
    }

    /// <summary>
    /// The spot where the slot is shown. If the slot moves on the screen, this has to follow.
    /// </summary>
    private void Press() => stage.Tap(0.125f, 0.88f);

    [Fact]
    public void Each_kind_of_a_box_has_a_picture_and_starts_a_power_of_its_own()
    {
        // The range drops the first value and the closing LENGTH, which are not gifts. Comparing
        // the sorted powers with Kinds demands that each kind turns up exactly once.
        var types = Enum.GetValues<EmptySlot.PowerUp>()[1..^1].Select(EmptySlot.GetSelectionByPowerUp).ToArray();
        Assert.Equal(PowerUpStage.Kinds, types.Select(EmptySlot.PowerOf).Order());
        foreach (var look in types.SelectMany(PowerUpIcons.Appearing)) Assert.NotNull(SpriteSheets.Shared.Find(look.Sprite));
        // A text that equals its own key counts as missing.
        Assert.All(types.Select(PowerUpWords.KeyOf), key => Assert.NotEqual(key, Texts.Get(key)));
        Assert.Equal(SelectionType.none, EmptySlot.GetSelectionByPowerUp(EmptySlot.PowerUp.LENGTH));
    }

    [Fact]
    public void A_double_click_leaves_the_next_one_alone()
    {
        slot.addPowerUp(SelectionType.shield, 0);
        // The callback fills the slot when the flight is over. The second press must not spend the
        // magnet, so after three seconds it still waits while the shield runs.
        GrantFlight.Begin(EmptySlot.PowerUp.MAGNET, default, () => slot.addPowerUp(EmptySlot.PowerUp.MAGNET, 0));
        Press();
        Press();
        stage.Seconds(3);
        Assert.True(slot.HasPowerUp && stage.Player.IsShieldActive());
    }

    [Fact]
    public void Its_words_say_how_it_starts_until_it_runs()
    {
        // The label is also looked for among inactive objects, so the text can be read while the
        // words are hidden.
        bool SaysHow()
            => slot.words.Object.GetInChildren<Label>(alsoInactive: true)!.Text.Contains(Texts.Get("power.start"));
        slot.addPowerUp(SelectionType.magnet, 0);
        Assert.True(SaysHow());
        Press();
        Assert.False(SaysHow());
        slot.addPowerUp(SelectionType.shield, 0);
        Assert.True(SaysHow());
    }

    [Fact]
    public void Its_words_wait_for_the_end_of_a_scene()
    {
        Globals.EnableCutsceneMode();
        slot.addPowerUp(SelectionType.shield, 0);
        stage.Seconds(4);
        Assert.False(slot.words.Object.Active);
        Globals.DisableCutsceneMode();
        stage.Seconds(0.1f);
        Assert.True(slot.words.Object.Active);
    }

    [Fact]
    public void What_died_with_him_is_not_explained_any_more_when_he_is_back()
    {
        slot.addPowerUp(SelectionType.helper_enemies, 0);
        Press();
        Assert.True(slot.words.Object.Active);
        stage.Player.StartDeath(forceDeath: true);
        stage.StepsUntil(stage.Player.IsAlive);
        stage.Steps(2);
        Assert.False(slot.words.Object.Active);
    }

    [Theory]
    [InlineData(20, 5)]
    [InlineData(21, 19)]
    public void Boxes_know_more_kinds_from_the_autumn_of_2020(int october, int kinds)
    {
        Globals.lastPlayedDay = new DateTime(2020, 10, october);
        Chance.Source = new Random(1);
        // With a fixed seed the 500 draws are the same in each run, and they are enough to meet
        // all 19 kinds.
        Assert.Equal(kinds, Enumerable.Range(0, 500).Select(_ => EmptySlot.GetRandomPowerUp()).Distinct().Count());
    }

    [Fact]
    public void A_box_s_gift_waits_for_its_day_and_a_press_spends_it_without_a_jump()
    {
        slot.addPowerUp(EmptySlot.PowerUp.SUPER_SHIELD, 0);
        slot.addPowerUp(SelectionType.magnet, 0);       // the fruit machine's is not saved
        // The magnet was the last to go in, but only the shield was saved, so the shield is what
        // comes back.
        Load(day);
        Press();

        Assert.Equal(3, stage.Scene.Find<PowerUpShield>()!.Lives);
        Assert.False(stage.Player.firstJump || slot._sr.Visible);
        // Loading the same day again shows that the press has also cleared the saved record.
        Load(day);
        Assert.False(slot.HasPowerUp);
    }

    [Theory]
    [InlineData("climb", true, true)]
    [InlineData("scene", true, false)]
    [InlineData("typing", true, false)]
    [InlineData("talk", false, false)]
    [InlineData("rest", false, false)]
    public void A_click_spends_it_and_while_he_climbs_Enter_does_too(string during, bool click, bool enter)
    {
        slot.addPowerUp(SelectionType.magnet, 0);
        if (during == "rest") stage.Scene.Clock.Hold(this);
        if (during == "talk")
            stage.Scene.Take(DialogManager.Template.Build()).Get<DialogManager>()!.StartDialog(Dialogs.Notifications);
        if (during == "scene") Globals.EnableCutsceneMode();
        Press();
        // Either the press has started the magnet and emptied the slot, or neither has happened; a
        // power-up must not be lost or doubled.
        Assert.Equal((click, !click), (stage.Player.IsPowerupActive(Player.Power.magnet), slot.HasPowerUp));

        // Puts in a fresh one for the key, whatever the press has done with the magnet.
        slot.addPowerUp(SelectionType.shield, 0);
        stage.Scene.Keys.Taken = during == "typing";
        stage.Scene.Keys.Press("Enter");
        stage.Scene.RunFrame();
        Assert.Equal(enter, stage.Player.IsShieldActive());
    }

    [Theory]
    [InlineData("210308", 5)]
    [InlineData("210307", 99)]
    public void A_record_of_another_day_or_of_no_kind_is_dropped(string date, int kind)
    {
        // The first record fails by its date, one day after the loaded one, and the second has the
        // right date but a kind that does not exist.
        EmptySlot.SetSavedPowerup(date, kind);
        Load(day);
        // The value -1 means that nothing is saved: the bad record is wiped, not just ignored.
        Assert.Equal((false, -1), (slot.HasPowerUp, EmptySlot.GetSavedPowerupType()));
    }

    [Theory]
    [InlineData("flight")]
    [InlineData("death")]
    [InlineData("cup")]
    public void It_keeps_its_power_up_when_he_could_not_use_it(string during)
    {
        slot.addPowerUp(EmptySlot.PowerUp.SHIELD, 0);
        if (during == "flight") stage.Give(Player.Power.ironsuit);
        if (during == "death") stage.Player.StartDeath(true);
        if (during == "cup") stage.Player.startBeaming();
        Press();
        Assert.True(slot.HasPowerUp && !stage.Player.IsShieldActive());
    }

    [Fact]
    public void A_prize_stays_though_a_timed_power_up_was_started_while_it_was_on_its_way()
    {
        slot.addPowerUp(SelectionType.magnet, 0);
        slot.addPowerUp(SelectionType.shield, 2.3f);
        // Pressed while the shield is still on its way, so the magnet is what starts. When the
        // magnet runs out within the next 32 seconds, it must not clear the slot that now holds
        // the shield.
        Press();
        stage.Seconds(32);
        Assert.True(slot.HasPowerUp && slot._sr.Visible && !stage.Player.IsAnyPowerupActive());
    }

    [Fact]
    public void While_a_prize_is_on_its_way_a_press_gives_the_one_that_waits()
    {
        slot.addPowerUp(SelectionType.shield, 0);
        slot.addPowerUp(SelectionType.helper_enemies, 2.3f);
        Press();
        Assert.Equal([Player.Power.shield], stage.Player.currentActivePowerups);
        // Three seconds cover the 2.3 of the flight, so the second press finds the pet in the
        // slot.
        stage.Seconds(3);
        Press();
        Assert.Equal([Player.Power.shield, Player.Power.pet_enemy], stage.Player.currentActivePowerups);
    }

    [Fact]
    public void A_timed_one_stays_on_show_and_flickers_for_its_last_three_seconds_but_a_pause_costs_nothing()
    {
        slot.addPowerUp(SelectionType.invicible, 0);
        Press();
        stage.Pause(true);
        // Frames go by while the game is paused. If the countdown ran on in them, the first number
        // of steps below would come out too small.
        for (int i = 0; i < 300; i++) stage.Scene.RunFrame();
        stage.Pause(false);

        // The first moment at which the picture is gone marks the start of the flicker. Both
        // ranges together allow 985 to 1012 steps for the whole time.
        Assert.InRange(stage.StepsUntil(() => !slot._sr.Visible), 845, 860);
        Assert.InRange(stage.StepsUntil(() => !stage.Player.IsInvincible()), 140, 152);
        Assert.True(slot.IsPowerUpDisplayedOfType(SelectionType.none) && !slot._sr.Visible);
    }

    [Fact]
    public void The_end_of_a_timed_one_leaves_alone_what_has_come_since()
    {
        slot.addPowerUp(SelectionType.magnet, 0);
        Press();
        // The waiting one is of the same kind as the running one, so the kind alone cannot tell
        // whose end it is.
        slot.addPowerUp(SelectionType.magnet, 0);
        stage.Seconds(31);
        Assert.True(slot.HasPowerUp && slot._sr.Visible && !stage.Player.IsAnyPowerupActive());
    }

    [Fact]
    public void Prizes_in_flight_remove_themselves_and_only_a_fruit_counts()
    {
        var fruit = FruitMachineFruitPrize.Template.Copy(null, default).Get<FruitMachineFruitPrize>()!;
        fruit.init(FruitMachineFruitPrize.typeKiwi);
        fruit.tweenToFinish(new(50, 50), 0.2f);
        var icon = FruitMachinePowerUpPrize.Template.Copy(null, default).Get<FruitMachinePowerUpPrize>()!;
        icon.init(SelectionType.none);
        icon.tweensToDestroy([new(10, 10), new(50, 50)], 0.3f, 0.1f, Ease.Linear);
        stage.Seconds(1.5f);
        // Both prizes are gone, the fruit has counted once, and the icon has put nothing into the
        // slot.
        Assert.Equal((false, false, 1, false), (fruit.Exists(), icon.Exists(), stage.Player.FruitCount, slot.HasPowerUp));
    }
}
