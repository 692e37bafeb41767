/*
 * Follows a power-up from its box, or from a floating bubble, into the slot and the saved state.
 * Box picks a box by height, and Bump brings the player under it and sends him up until the box
 * counts as opened. The prize then needs time to arrive, so the tests wait for HasPowerUp before
 * they compare the saved kind. Some of them restart the day or go far away in between, to show
 * that the outcome depends neither on the scene nor on the box being awake.
 */
namespace Plinder.Tests;

public class BoxTests
{
    /// <summary>
    /// Boxes far from the camera are asleep, hence alsoInactive. Number 0 is the lowest in the
    /// tower.
    /// </summary>
    private static RewardPowerupBox Box(BonusDay day, int number)
        => day.Scene.FindAll<RewardPowerupBox>(alsoInactive: true).OrderBy(box => box.Position.Y).ElementAt(number);

    private static void Bump(BonusDay day, RewardPowerupBox box)
    {
        // Puts him under the middle of the box, a cell 16 wide and high whose place is its upper
        // left corner, with his crown at its underside. Put also waits until the box is awake.
        day.Put(box.Position + new Vector2(8, -24));
        Assert.True(box.CanOpenPresent());
        day.Player.rb.Velocity = new Vector2(0, 200);
        day.Until(() => !box.CanOpenPresent());
    }

    [Fact]
    public void A_bumped_box_fills_the_slot_and_is_empty_until_the_day_is_reset()
    {
        var day = new BonusDay();
        var box = Box(day, 0);
        var home = box.Position;
        Bump(day, box);
        day.Run(0.2f);
        var wheel = box.displayPowerupGO.Get<SpriteRenderer>()!;
        Assert.Equal(box.GetCurrentPowerupSprite(), new Look(wheel.Name!, wheel.Frame));      // it stops at what he gets
        day.Run(0.3f);
        // Half a second after the bump the prize is still on its way, so nothing is in the slot
        // and nothing is saved; -1 stands for no power-up.
        Assert.Equal((false, -1), (day.Slot.HasPowerUp, EmptySlot.GetSavedPowerupType()));
        day.Until(() => day.Slot.HasPowerUp);
        Assert.Equal((int)box.currentPowerUp, EmptySlot.GetSavedPowerupType());
        // The bump shakes the box, which has to end up where it began.
        Assert.InRange(Vector2.Distance(home, box.Position), 0, 0.1f);

        // Marks a second box as used, to see below that both numbers are kept, joined by a comma.
        RewardPowerupData.SetRewardPowerupIsUsed(40);
        day.Restart();
        day.Put(home + new Vector2(8, -24));
        Assert.Equal(PowerupBox.PresentState.OPENED, Box(day, 0).currentPresentState);
        day.Player.rb.Velocity = new Vector2(0, 300);
        // His speed turns downwards either at the box or at the top of a free rise. That he is
        // still below the box tells the two apart.
        day.Until(() => day.Player.rb.Velocity.Y < 0);
        Assert.True(day.Player.Position.Y < home.Y, "it is as solid as before");
        Assert.Equal($"{box.chunkNumberIndex},40", Outside.Prefs.GetString("180328_REWARDPOWERUP_STATE"));

        RewardPowerupData.DeleteCurrentDayData(BonusDay.Date);
        Assert.False(RewardPowerupData.GetRewardPowerupIsUsed(40));
    }

    [Fact]
    public void The_power_up_arrives_though_its_box_has_gone_to_sleep()
    {
        var day = new BonusDay();
        var box = Box(day, 0);
        var start = day.Player.Position;
        Bump(day, box);
        day.Until(() => box.powerUpGO != null);
        day.Put(start);
        // Makes sure that the box really sleeps, otherwise the test would show nothing.
        Assert.False(box.Live);
        day.Run(15);
        day.Until(() => day.Slot.HasPowerUp);
    }

    [Fact]
    public void The_words_about_a_power_up_and_the_plate_of_a_saved_flag_leave_each_other_free()
    {
        var day = new BonusDay();
        var chest = Level.checkpoints[1].tilemap!.Object.GetInChildren<Chest>(alsoInactive: true)!;
        day.Put(chest.Position);
        day.Player.StopMovement();
        var plate = chest.checkpointUnlockedText!;
        // The plate bobs into its place, and only there can it be compared with the words.
        day.Until(() => plate.LocalPosition.Y == chest.wordWobbleHeight);
        day.Slot.addPowerUp(EmptySlot.PowerUp.CLOUD_PET_DD, 0);
        day.Run(0.1f);
        var words = day.Slot.words.Object.GetInChildren<Panel>()!;
        Assert.True(words.IsSeen);
        Assert.False(words.Bounds.Meets(plate.Get<SpriteRenderer>()!.Bounds));
    }

    [Fact]
    public void A_box_that_asks_stops_time_and_keeps_its_power_up_over_a_no()
    {
        var day = new BonusDay();
        // With this flag set the box asks before it gives.
        DialogPrefs.ToggleBypassDialogFlag(true);
        var box = Box(day, 0);
        Bump(day, box);
        var kind = box.currentPowerUp;
        // First a no, which has to leave the box ready to be opened, then a yes, which uses it up.
        foreach (bool yes in new[] { false, true })
        {
            box.Open();
            day.Until(() => DialogManager.Instance!.Object.GetAll<UiButton>().Count == 2);
            // Frames go on for a second, but the clock of the game must stay stopped as long as
            // the question is open.
            day.Run(1);
            Assert.False(day.Scene.Clock.Runs);
            var camera = day.Scene.Drawing.MainCamera!;
            var button = DialogManager.Instance!.Object.GetAll<UiButton>()[yes ? 0 : 1];
            // The pointer takes fractions of the screen, with 0.5 as the middle. A button a
            // quarter of the view's height above the camera is pressed at 0.75.
            day.Scene.Pointer.Press(
                new Vector2(0.5f) + (button.Position - camera.Position) / new Vector2(Camera.Width, camera.HalfHeight * 2));
            day.Scene.RunFrame();
            day.Scene.Pointer.Release();
            day.Until(() => day.Scene.Clock.Runs);
            Assert.Equal((!yes, true), (box.CanOpenPresent(), DialogPrefs.HaveSeenPowerupDialog()));
        }
        day.Until(() => day.Slot.HasPowerUp);
        // The kind was noted before the first answer, so a new draw after the no would show here.
        Assert.Equal((int)kind, EmptySlot.GetSavedPowerupType());
    }

    [Fact]
    public void The_bubble_gives_nothing_before_it_is_ripe_and_then_once()
    {
        var day = new BonusDay();
        var gift = PowerupGift.Template.Launch(day.Player.Position, new Vector2(0, 100)).Get<PowerupGift>()!;
        // He touches the bubble after 1.2 seconds, which must give nothing, and again after about
        // 2.5, which must.
        foreach (bool ripe in new[] { false, true })
        {
            day.Run(1.2f);
            day.Player.Position = gift.Position;
            day.Run(0.1f);
            Assert.Equal(ripe, gift.powerupGranted);
        }
        day.Until(() => !gift.Exists());
        Assert.Equal((int)gift.currentPowerUp, EmptySlot.GetSavedPowerupType());
        // Nothing more may be on its way once the gift has gone, or it would be given twice.
        Assert.Null(day.Scene.Find<FruitMachinePowerUpPrize>());
    }
}
