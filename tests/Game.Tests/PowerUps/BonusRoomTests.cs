/*
 * Plays the two rooms beside the shaft, the one with the gift and the one with the fruit machine,
 * in a whole casino day driven by BonusDay. GoTo puts the player on the floor running to the left,
 * and the rooms lie at negative x, so the tests wait for his x to learn whether he is in or out.
 * From there they tap or pull the machine's button directly, overrule the outcome of the pull, and
 * wait with Until, which fails after 1500 frames. What is checked is the door, the hold on him,
 * his fruit, the slot and the saved state of the day.
 */
using static Plinder.FruitMachineWheelItem;

namespace Plinder.Tests;

public class BonusRoomTests
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test case, so no test inherits the day of
    /// another.
    /// </summary>
    private readonly BonusDay day = new();

    private static Door.EDoorState DoorOf(BonusRoomBase room) => room.Object.GetInChildren<BonusRoomDoor>()!.doorState;

    /// <summary>
    /// Comes back only when he is well inside, past x -85. The pull is left to the caller.
    /// </summary>
    private (FruitMachineBonusRoom Room, FruitMachine Machine) EnterDiner(int fruit)
    {
        var room = day.GoTo<FruitMachineBonusRoom>(Level.BONUS_ROOM.FRUIT_MACHINE_ROOM, fruit);
        day.Until(() => day.Player.Position.X < -85);
        return (room, room.Object.GetInChildren<FruitMachine>()!);
    }

    /// <summary>What is really seen in the middle of each reel's window.</summary>
    private static SelectionType[] Shown(FruitMachine machine) => Array.ConvertAll(machine.wheels, wheel => wheel.Object
        .GetAll<FruitMachineWheelItem>()
        .Single(item =>
            Vector2.Distance(item.Position, wheel.Position) < 1 || Vector2.Distance(item.duplicate.Position, wheel.Position) < 1)
        .itemType);

    [Fact]
    public void The_gift_is_fetched_once_a_day_and_its_door_shuts_behind_him()
    {
        var room = day.GoTo<VIPBonusRoom>(Level.BONUS_ROOM.VIP_ROOM);
        day.Until(() => day.Player.Position.X < -60);
        day.Tap();
        day.Until(() => !room.VIPPresent.CanOpenPresent());
        // One entry of the saved state, number 10, changes from 0 to 1 and the rest stays at its
        // default. The key begins with the day, 180328 for 28 March 2018.
        Assert.Equal(
            VIPRoomData.VIPROOM_STATE_DEFAULT_VALUE.Replace("10:0", "10:1"), Outside.Prefs.GetString("180328_VIPROOM_STATE"));
        day.Until(() => day.Slot.HasPowerUp);
        day.Until(() => DoorOf(room) == Door.EDoorState.CLOSED);
        // The door may shut only once he is past the edge of the shaft, or it would shut on him.
        Assert.True(day.Player.Position.X > BonusRoomBase.ShaftEdge);

        // The scene is loaded anew for the same date, so what is known of the gift can now come
        // only from the saved state.
        day.Restart();
        room = day.GoTo<VIPBonusRoom>(Level.BONUS_ROOM.VIP_ROOM);
        day.Run(1);
        Assert.Equal((false, Door.EDoorState.CLOSED), (room.VIPPresent.Exists(), DoorOf(room)));
        Assert.False(VIPRoomData.GetVIPRoomIsUsed(5));
    }

    [Fact]
    public void His_last_fruit_buys_a_pull_which_holds_him_and_then_he_is_let_out_but_not_in()
    {
        day.Slot.addPowerUp(SelectionType.shield, 0);
        var (room, machine) = EnterDiner(fruit: 1);
        // The forced wins below count eight symbols on the strip. Eight kinds besides the shield
        // therefore mean that the one he already has takes up no place.
        Assert.Equal(8, machine._typesAvail.Distinct().Count(kind => kind != SelectionType.shield));
        day.Tap();
        day.Until(() => room.treadmillActive);
        (machine.forceWin, machine.teaseWin) = (false, true);
        // Until returns frames divided by 60, so this bounds the first spin in seconds.
        Assert.InRange(day.Until(() => machine._state == FruitMachine.State.spin2), 5, 6.1f);
        Assert.Equal((true, Door.EDoorState.CLOSED, 0), (day.Player.IsHeld, DoorOf(room), day.Player.FruitCount));
        day.Until(() => !day.Player.IsHeld);
        var shown = Shown(machine);
        // A teased loss shows two alike and a third that differs, read from the symbols really in
        // the windows and not from the flags.
        Assert.True(shown[0] == shown[1] && shown[1] != shown[2]);

        // He has no fruit left, so the button has to refuse with its sound and must not hold him
        // again.
        machine.buttonTrigger();
        Assert.Contains("cannot_open_chest", day.Sounds);
        day.Until(() => day.Player.Position.X > 100);
        Assert.Equal((false, Door.EDoorState.CLOSED), (room.playerInRoom, DoorOf(room)));
    }

    [Fact]
    public void A_forced_win_stops_on_every_symbol_of_the_strip_and_pays_it()
    {
        // Each of the eight pulls costs one fruit, so 20 are enough even if none were won back.
        var (room, machine) = EnterDiner(fruit: 20);
        foreach (var kind in machine._typesAvail)
        {
            int before = day.Player.FruitCount;
            // Puts him before the machine again for each symbol, since the pull before may have
            // left him anywhere.
            day.Player.Position = machine.Position + new Vector2(0, FruitMachine.Floor + 20);
            machine.buttonTrigger();
            // The outcome is set after the trigger, so that it stands over whatever the pull chose
            // for itself.
            machine.teaseWin = false;
            machine.setForceWin(kind);
            day.Until(() => !room.treadmillActive);
            Assert.All(Shown(machine), shown => Assert.Equal(kind, shown));
            day.Run(3);
            // A fruit symbol pays 5 and the pull costs 1, which leaves 4 more. A power-up leaves
            // one fruit fewer and lies in the slot instead.
            Assert.Equal(before + (IsFruit(kind) ? 4 : -1), day.Player.FruitCount);
            Assert.True(IsFruit(kind) || day.Slot.IsPowerUpDisplayedOfType(kind) && day.Slot.HasPowerUp);
        }
        Assert.Equal(8, day.Sounds.Count(sound => sound == "machine_win"));
    }

    [Fact]
    public void Companions_fly_before_the_whole_machine()
    {
        var (_, machine) = EnterDiner(fruit: 1);
        var parts = machine.Object.GetAll<Renderer>().FindAll(part => part.IsSeen);
        // The limits are exclusive by the added and subtracted 1: each visible part is drawn over
        // the room's picture and under a pet.
        Assert.All(parts, part => Assert.InRange(part.Order, BonusRoomBase.PictureOrder + 1, Pet.PetOrder - 1));
    }

    [Fact]
    public void The_door_does_not_crush_the_robot_who_fires_his_last_fruit_in_it()
    {
        const int toaster = 57;
        CharacterManager.Get().SetCurrentCharacter(toaster, save: false);
        CharacterManager.Get().SetupAnims(day.Player);
        // Tries 13 places across the doorway, from 24 down to 0, with one fruit each time, so that
        // the shot leaves him with none there.
        for (int x = 24; x >= 0; x -= 2)
        {
            day.GoTo<FruitMachineBonusRoom>(Level.BONUS_ROOM.FRUIT_MACHINE_ROOM, fruit: 1);
            day.Until(() => day.Player.Position.X < x);
            day.Player.RobotFireFruit();
            // Also stops at his death, so that the assertion below can name the place instead of
            // the wait running out.
            day.Until(() => day.Player.dying || day.Player.Position.X > 60);
            Assert.True(day.Player.IsAlive(), $"fired at {x}");
        }
    }

    [Fact]
    public void The_prize_lands_on_the_counter_though_he_has_run_out()
    {
        var (room, machine) = EnterDiner(fruit: 1);
        machine.buttonTrigger();
        machine.teaseWin = false;
        machine.setForceWin(machine._typesAvail.Find(IsFruit));
        day.Until(() => !room.treadmillActive);
        // Takes him out of the room while the prize is still on its way.
        day.Player.Position = day.Player.Position with { X = 60 };
        day.Until(() => day.Player.FruitCount > 0);
        // Looked at in the frame in which the fruit is counted: the prize has to be within one
        // unit of the counter's icon just then.
        Assert.Contains(day.Scene.FindAll<FruitMachineFruitPrize>(),
            prize => Vector2.Distance(prize.Position, IngameUI.instance!.FruitIconPlace) < 1);
    }

    [Fact]
    public void Who_jumps_as_the_belt_takes_him_is_not_dragged_into_the_button()
    {
        var (_, machine) = EnterDiner(fruit: 1);
        for (int beside = 20; beside <= 40; beside += 4)
        {
            // Frees him from the belt of the round before, which would otherwise hold him while
            // Put moves him.
            machine.treadmill.releasePlayer();
            day.Put(machine.Position + new Vector2(60, FruitMachine.Floor + 9));
            // Starts the belt alone, without a pull, so only the ride and the jump are tested.
            machine.treadmill.setActive();
            day.Until(() => day.Player.Position.X < machine.Position.X + beside);
            day.Tap();
            day.Run(0.5f);
            Assert.True(day.Player.IsAlive(), $"jumped {beside} from the middle");
        }
    }

    [Theory]
    [InlineData(Level.BONUS_ROOM.FRUIT_MACHINE_ROOM)]
    [InlineData(Level.BONUS_ROOM.VIP_ROOM)]
    public void Taps_deaths_pauses_and_restarts_never_lock_him_in(Level.BONUS_ROOM kind)
    {
        // A fixed seed repeats the same taps, deaths and pauses in each run, so a failure can be
        // found again.
        var luck = new Random(1);
        for (int visit = 0; visit < 5; visit++)
        {
            VIPRoomData.DeleteCurrentDayData(BonusDay.Date);
            // The gift room needs a new scene for each visit to have its gift back. The machine
            // room is mostly entered again as it was left, which tests what remains there.
            if (visit == 0 || kind == Level.BONUS_ROOM.VIP_ROOM || luck.Next(3) == 0) day.Restart();
            day.GoTo<BonusRoomBase>(kind, fruit: luck.Next(1, 4));
            day.Until(() => day.Player.Position.X < -70);
            // At most 899 frames, about 15 seconds, and fewer if he gets out by himself.
            for (int frame = luck.Next(900); frame > 0 && day.Player.Position.X < 0; frame--)
            {
                if (luck.Next(20) == 0) day.Tap();
                if (luck.Next(900) == 0) day.Player.StartDeath(true);
                if (luck.Next(200) == 0)
                {
                    // The clock is held and let go by the same holder, and frames go on being run
                    // for 0 to 2 seconds in between.
                    day.Scene.Clock.Hold(this);
                    day.Run(luck.Next(3));
                    day.Scene.Clock.LetGo(this);
                }
                day.Scene.RunFrame();
            }
            day.Until(() => day.Player.IsAlive() && day.Player.Position.X > BonusRoomBase.ShaftEdge);
            // Only his turning may still be frozen. A leftover of the belt or the machine would
            // show as a further frozen axis.
            Assert.Equal((false, Freeze.Angle), (day.Player.IsHeld, day.Player.rb.Freeze));
            // A pull that he has left by dying is over before he comes again.
            var room = day.GoTo<BonusRoomBase>(kind);
            day.Until(() => room is not FruitMachineBonusRoom { treadmillActive: true });
        }
    }
}
