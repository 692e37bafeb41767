using static Plinder.FruitMachineResultDisplay;
using static Plinder.FruitMachineWheelItem;

namespace Plinder;

/// <summary>
/// Three reels for one fruit a pull. Three alike win; a hidden draw sees to it that they sometimes do, and often nearly.
/// </summary>
public sealed partial class FruitMachine : Component
{
    /// <summary>The digit says how many reels still run.</summary>
    public enum State { spin3, spin2, spin1, ready, finished, wait }

    private const int _numOfWheelItems = 8, fewFruit = 6;
    private const float winsAboveWithFew = 0.9f, winsAboveWithMany = 0.95f, numToTease = 0.6f;
    private const float leastSpinTime = 5, timeForAPress = 1, stopCoolDown = 0.5f, payTime = 0.6f;

    /// <summary>A pull whose draw is above this wins.</summary>
    public static float numToWin = winsAboveWithFew;

    public required FruitMachineWheel[] wheels;
    public required FruitMachineTreadmill treadmill;
    public required FruitMachineResultDisplay resultDisplay;
    public required FruityBonusDisplay fruityBonus;
    public required BasicAnim arm, costSign;
    public required SpriteRenderer fruitCostIcon, fruitTweenAnim;
    public AnimatedElement? denyCrossObject;

    /// <summary>The chance of each lesser kind to be in the draw for the rest of the strip.</summary>
    public float weightingType2 = 1, weightingType3 = 1;
    /// <summary>The strip of symbols, the same on all reels.</summary>
    public readonly List<SelectionType> _typesAvail = [];
    public State _state;

    public bool forceWin, teaseWin;
    /// <summary>What steered reels aim at; the first that stops fixes it.</summary>
    public SelectionType forceWinType = SelectionType.none;
    /// <summary>For trials: the next press pays <see cref="forceWinType"/> at once.</summary>
    public bool instaWin;

    private float _stopCoolDown;

    protected override void Created()
    {
        resultDisplay.setResultAnimation(DisplayType.welcome);
        treadmill._br = Object.GetInParents<FruitMachineBonusRoom>()!;
    }

    protected override void FrameStep()
    {
        if (_stopCoolDown > 0) _stopCoolDown -= Clock.Delta;
        WatchPresence();
    }

    // ---- the strip

    /// <summary>The player has come in. The first time, the reels get their symbols.</summary>
    public void init()
    {
        if (_typesAvail.Count > 0) return;
        DrawStrip();
        for (int r = 0; r < wheels.Length; r++)
        {
            wheels[r].Object.Name = "wheel_" + r;
            wheels[r]._index = r;
            foreach (var kind in _typesAvail) wheels[r].addSelectionType(kind);
            wheels[r].setWheelToIndex(1 + r * (_numOfWheelItems / wheels.Length));
        }
        ForgetPresence();
        forceWinType = SelectionType.none;
        _state = State.ready;
        // The counter's own picture may be in the middle of its pop.
        if (IngameUI.instance is { } hud && Player.instance is { } player)
            fruitCostIcon.Show(hud.fruitUpdateAnims[player.lastFruitID][^1]);
    }

    /// <summary>One great power-up, one lesser and one fruit for sure, the rest by luck; never what he got last.</summary>
    private void DrawStrip()
    {
        List<SelectionType> _tier1Types = [SelectionType.ironsuit, SelectionType.superShield];
        List<SelectionType> _tier2Types = [SelectionType.shield, SelectionType.helper_enemies, SelectionType.helper_spikes];
        List<SelectionType> _tier3Types = [.. Enum.GetValues<SelectionType>().Where(IsFruit)];
        var last = EmptySlot.instance?.prevPowerUpType ?? SelectionType.none;
        _tier1Types.Remove(last);
        _tier2Types.Remove(last);

        List<SelectionType> pool = [];
        TakeOne(_tier1Types);
        TakeOne(_tier2Types);
        pool.AddRange(_tier2Types.Where(_ => Chance.Value < weightingType2));
        TakeOne(_tier3Types);
        pool.AddRange(_tier3Types.Where(_ => Chance.Value < weightingType3));
        while (_typesAvail.Count < _numOfWheelItems && pool.Count > 0) TakeOne(pool);

        void TakeOne(List<SelectionType> kinds)
        {
            int drawn = Chance.Range(0, kinds.Count);
            _typesAvail.Add(kinds[drawn]);
            kinds.RemoveAt(drawn);
        }
    }

    // ---- the button

    /// <summary>A pull, the stop of the next reel, or nothing.</summary>
    public void buttonTrigger()
    {
        if (Player.instance is not { } player) return;
        treadmill._br.Enter();      // he may have been carried in, unseen by the door
        if (instaWin)
        {
            instaWin = false;
            PayPowerUp(forceWinType);
        }
        else if (_state is State.ready or State.finished) Pull(player);
        else if (_state != State.wait && _stopCoolDown <= 0 && !Array.Exists(wheels, wheel => wheel.waitingToSpin))
            StopNextReel();
    }

    private void Pull(Player player)
    {
        fruityBonus.updateState(FruityBonusDisplay.State.NORM);
        if (player.FruitCount <= 0)
        {
            Refuse();
            return;
        }
        _beenPlayed = true;
        treadmill.setActive();
        DrawSteering(player.FruitCount);
        arm.play(15);
        Pay(player);
        _state = State.wait;
        float spinTime = leastSpinTime + Chance.Value;
        for (int r = 0; r < wheels.Length; r++) wheels[r].spin(r, spinTime);
        _state = State.spin3;
        resultDisplay.setResultAnimation(DisplayType.spin);
    }

    private void Refuse()
    {
        Scene.Log.Line("NOT ENOUGH FRUIT MY FRIEND!");
        denyCrossObject?.start();
        SoundManager.instance.playSound("cannot_open_chest", 0.8f);
        resultDisplay.setResultAnimation(DisplayType.no_fruit);
    }

    private void Pay(Player player)
    {
        player.m_FruitCount--;
        var (fruit, tweens) = (fruitTweenAnim.Object, Scene.Tweens);
        fruitTweenAnim.Name = fruitCostIcon.Name;
        fruitTweenAnim.Visible = true;
        fruit.Position = CounterPlace;
        fruit.SkipBlending();
        tweens.Move(fruit, fruitCostIcon.Position, payTime).Ease(Ease.InOutQuad);
        tweens.Sequence(fruit)
            .Append(tweens.Scale(fruit, 1.8f, payTime / 2))
            .Append(tweens.Scale(fruit, 1, payTime / 2))
            .Then(() =>
            {
                fruitTweenAnim.Visible = false;
                costSign.play(30);
                SoundManager.instance.playSound("machine_pay");
            });
    }

    /// <summary>The player's press stops a reel. From the second on he gets no help for it, and is not teased.</summary>
    private void StopNextReel()
    {
        int next = _state - State.spin3;
        if (next > 0) ClearSteering();
        wheels[next].stop(playerSaysStop: true);
        for (int r = next + 1; r < wheels.Length; r++) wheels[r].AddTime(timeForAPress);
    }

    public void addStopCooldown() => _stopCoolDown = stopCoolDown;

    public void playReelSpinLoop()
    {
        SoundManager.instance.playSound("reelspin", 1.2f, loop: true);
        resultDisplay.setResultAnimation(DisplayType.spin);
    }

    public void updateState(State newState)
    {
        _state = newState;
        if (newState != State.finished) return;
        ShowResult();
        ClearSteering();
        treadmill.releasePlayer();
    }

    // ---- steering

    private void DrawSteering(int fruit)
    {
        numToWin = fruit < fewFruit ? winsAboveWithFew : winsAboveWithMany;
        float draw = Chance.Value;
        Scene.Log.Line($"fruit machine random: {draw}");
        if (draw > numToWin) forceWin = true;
        else if (draw > numToTease) setTeaseWin();
    }

    public void setTeaseWin() => teaseWin = true;
    public void setForceWin() => (forceWin, forceWinType) = (true, SelectionType.none);

    public void setForceWin(SelectionType type)
    {
        (forceWin, forceWinType) = (true, type);
        Scene.Log.Line("FORCE WIN:" + type);
    }

    private void ClearSteering() => (forceWin, teaseWin, forceWinType) = (false, false, SelectionType.none);
}
