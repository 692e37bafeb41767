/*
 * Turns the stopped wheels into a result and its payment. ShowResult compares the symbols, has
 * CountPlay record the outcome, sets display and sounds, and on a win calls PayFruit or
 * PayPowerUp. Both send icons on timed flights; a fruit is counted by its own icon on arrival,
 * whereas a power-up goes to the slot by a separate call. The delays therefore have to be changed
 * together.
 */
using static Plinder.FruitMachineResultDisplay;
using static Plinder.FruitMachineWheelItem;

namespace Plinder;

/// <summary>What comes of a pull.</summary>
public sealed partial class FruitMachine
{
    /// <summary>
    /// The number of kinds must match the list of names in FruitMachineFruitPrize, which the
    /// remainder in PayFruit indexes.
    /// </summary>
    private const int fruitWon = 5, fruitKinds = 6;
    private const float hopsAfter = 0.4f, hopTime = 0.2f, leavesAfter = 1.5f;
    private const float risesAfter = 1, riseTime = 0.7f, inSlotAfter = 2.3f;

    /// <summary>The fruit line up on an arc above the price.</summary>
    private static readonly Vector2 arcMiddle = new(4, 80), arcRadii = new(64, 56);
    /// <summary>
    /// Places 0 to 4 lie at the angles 148, 118, 88, 58 and 28.
    /// </summary>
    private const float arcStart = 148, arcStep = 30;

    public SelectionType _prizeItem = SelectionType.none;

    /// <summary>
    /// Without the counter on screen the fruit fly to the machine itself.
    /// </summary>
    private Vector2 CounterPlace => IngameUI.instance?.FruitIconPlace ?? Position;

    private void ShowResult()
    {
        _prizeItem = wheels[0].resultType;
        // A win needs each wheel to match the first; two of a kind lose.
        bool won = Array.TrueForAll(wheels, wheel => wheel.resultType == _prizeItem);
        CountPlay(won);
        var sounds = SoundManager.instance;
        if (!won)
        {
            Announce(DisplayType.lose, "YOU LOSE!!!");
            sounds.playDelayedSound("casino_lose", 0.8f);
            return;
        }
        fruityBonus.updateState(FruityBonusDisplay.State.FLASH);
        sounds.playDelayedSound("machine_win", 0.4f);
        sounds.playDelayedSound("crowd_cup_cheer", 0.8f);
        if (IsFruit(_prizeItem))
        {
            Announce(DisplayType.win_fruit, "WIN!! FRUIT");
            PayFruit();
            ConfettiManager.instance?.bonusRoomLightConfetti();
        }
        else
        {
            Announce(DisplayType.win_powerup, "WIN!! POWERUP");
            PayPowerUp(_prizeItem);
            sounds.playDelayedSound("machine_win_powerup", 2.4f);
            ConfettiManager.instance?.bonusRoomHeavyConfetti();
        }
    }

    private void Announce(DisplayType result, string words)
    {
        resultDisplay.setResultAnimation(result);
        Scene.Log.Line($"{Clock.Game} {words}");
    }

    /// <summary>Prizes hang on the camera, like counter and slot: he may be out of the door a second after his win.</summary>
    private static SceneObject InView(Template prize, Vector2 place)
        => prize.Copy(GameCamera.instance?.Object, place - (GameCamera.instance?.Position ?? default));

    private void PayFruit()
    {
        // Only the first kind is drawn, the others follow in turn and wrap round: from 4 come 4,
        // 5, 0, 1, 2, so no two are alike.
        int kind = Chance.Range(0, fruitKinds);
        for (int i = 0; i < fruitWon; i++)
        {
            var prize = InView(FruitMachineFruitPrize.Template, fruitCostIcon.Position).Get<FruitMachineFruitPrize>()!;
            var hops = Scene.Tweens.Sequence(prize).Wait(hopsAfter);
            // Fruit i hops through places 0 to i and stays on the last. The fifth needs 0.4 + 5 *
            // 0.2 = 1.4 seconds, well before its departure at 1.5 + 4 * 0.2 = 2.3.
            for (int place = 0; place <= i; place++) hops.Append(prize.FlyTo(OnArc(place), hopTime).Ease(Ease.OutCirc));
            prize.init((kind + i) % fruitKinds);
            prize.tweenToFinish(CounterPlace, leavesAfter + hopTime * i);
        }
    }

    private Vector2 OnArc(int place)
        => fruitCostIcon.Position + arcMiddle + HalvernUtils.vectorFromAngle(arcStart - arcStep * place, arcRadii.X, arcRadii.Y);

    /// <summary>The three symbols rise and become one, which flies to the slot.</summary>
    private void PayPowerUp(SelectionType kind)
    {
        // Above the middle wheel, so the outer two symbols close in on it.
        var meeting = wheels[1].Position + new Vector2(0, 80);
        var slot = (EmptySlot.instance?.Position ?? meeting) - new Vector2(0, 5);
        foreach (var wheel in wheels)
        {
            var prize = InView(FruitMachinePowerUpPrize.Template, wheel.Position).Get<FruitMachinePowerUpPrize>()!;
            prize.init(kind);
            // Only the middle symbol flies on to the slot, the others vanish at the meeting point.
            // It arrives after 1 + 0.7 + 0.7 = 2.4 seconds, just after the 2.3 given to the slot
            // below.
            prize.tweensToDestroy(wheel == wheels[1] ? [meeting, slot] : [meeting], riseTime, risesAfter, Ease.InOutCirc);
        }
        EmptySlot.instance?.addPowerUp(kind, inSlotAfter);
    }
}
