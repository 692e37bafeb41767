/*
 * Runs one reel from spin to rest and tells the machine how far the pull has come. spin arms a
 * timer, PhysicsStep waits for MayStart and then turns the strip, and stop, called by the timer or
 * by the player's press, picks the stopping position. BrakeWhenNear hands the strip over to tweens
 * once that position is close. The reels share the machine's forceWin, teaseWin and forceWinType,
 * and the last one reports the finish.
 */
using static Plinder.FruitMachineWheelItem;

namespace Plinder;

/// <summary>
/// One reel: a strip of symbols that slides down behind a window. A position counts symbols up the strip; past the last one it
/// goes on into their duplicates.
/// </summary>
public sealed partial class FruitMachineWheel : Component
{
    private const float _spacer = 30, _spinSpeed = 5, _maxSpinTime = 2.5f, preSpinPause = 0.2f, inStepWithin = 5;
    private const float overshoot = 10, settleTime = 0.6f, windowWidth = 28, windowHeight = 40;
    /// <summary>The reel brakes over so many symbols at most; a stop that is farther off is run on to.</summary>
    private const int brakingDistance = 3;
    /// <summary>
    /// Must be the index of the machine's last wheel, since only the reel with this number reports
    /// finished and so frees the player.
    /// </summary>
    private const int lastReel = 2;

    public required SceneObject _wrapper;
    public required SpriteRenderer shadedOverlay;
    /// <summary>The reel's number, from the left.</summary>
    public int _index;
    public bool waitingToSpin;
    public SelectionType resultType = SelectionType.none;

    private readonly List<FruitMachineWheelItem> _wheelItems = [];
    private FruitMachine _fm = null!;
    /// <summary>
    /// _spin means running on the timer, _contSpin running on to a stop already chosen; never both.
    /// With both false the reel rests or is settling by tween.
    /// </summary>
    private bool _spin, _contSpin, _firstSpin, hasBlurredOverlay;
    private float _preSpinPause, _timer;
    private int _stoppedIndex = -1, stopPosition;

    public static readonly Template Template = new("fruit machine wheel", o =>
    {
        var strip = new SceneObject("strip");
        var glass = new SpriteRenderer("machine.glass", FruitMachine.CabinetOrder + 2);
        o.Add(new Mask(windowWidth, windowHeight))
            .Add(strip)
            .Add(glass)
            .Add(new FruitMachineWheel { _wrapper = strip, shadedOverlay = glass });
    });

    private int Count => _wheelItems.Count;
    private float _maxDist => _spacer * Count;
    /// <summary>
    /// The strip moves down, so Y is negative and the floor counts a part symbol as a whole one: at
    /// Y = -65 this gives 3, at -60 it gives 2.
    /// </summary>
    private int CurrentPosition => Math.Abs((int)MathF.Floor(getWrapperY() / _spacer));

    public float getWrapperY() => _wrapper.LocalPosition.Y;

    private int Wrap(int position) => (position + Count) % Count;
    private SelectionType KindAt(int position) => _wheelItems[Wrap(position)].itemType;
    private Tween Slide(float to, float seconds) => Scene.Tweens.MoveLocalY(_wrapper, to, seconds);

    protected override void Created() => _fm = Object.Parent!.Get<FruitMachine>()!;

    public void addSelectionType(SelectionType kind)
    {
        var item = FruitMachineWheelItem.Template.Copy(_wrapper, new Vector2(0, _spacer * Count)).Get<FruitMachineWheelItem>()!;
        item.Object.Name = kind.ToString();
        item.setType(kind);
        item.index = Count;
        _wheelItems.Add(item);
        _firstSpin = true;
    }

    public void setWheelToIndex(int index) => Slide(-_spacer * index, 1.5f).Ease(Ease.OutElastic).Named(this);

    // ---- running

    public void spin(int orderIndex, float addedRandomTime)
    {
        if (_spin) return;
        // Only now is the strip complete and its full length known: 8 symbols of 30 put each
        // duplicate 240 higher.
        if (_firstSpin)
            foreach (var item in _wheelItems) item.setDuplicateSprite(_maxDist);
        Scene.Tweens.Kill(this);        // a quick player pulls while it still swings in
        _firstSpin = _contSpin = false;
        _spin = waitingToSpin = true;
        _preSpinPause = preSpinPause;
        // With 5.4 s passed in, the three reels get 5.4, 7.9 and 10.4 s, counted only from when
        // each begins to turn.
        _timer = _maxSpinTime * orderIndex + addedRandomTime;
        if (_index == 0) _fm.updateState(FruitMachine.State.spin3);
    }

    /// <summary>The reel runs so much longer before it stops by itself.</summary>
    public void AddTime(float seconds)
    {
        if (_timer + seconds > 0) _timer += seconds;
    }

    protected override void PhysicsStep()
    {
        if (!_spin && !_contSpin) return;
        if (waitingToSpin)
        {
            if (!MayStart()) return;
            waitingToSpin = false;
            foreach (var item in _wheelItems) item.blurDisplay();
        }
        Turn();
        if (_contSpin) BrakeWhenNear();
        else if ((_timer -= Clock.Step) < 0) stop(playerSaysStop: false);
    }

    /// <summary>The reels start one after the other, and run one symbol apart.</summary>
    private bool MayStart()
    {
        if (_index == 0) return true;
        var before = _fm.wheels[_index - 1];
        if (before.waitingToSpin || (_preSpinPause -= Clock.Step) > 0) return false;
        float apart = getWrapperY() - _spacer - before.getWrapperY();
        // apart is zero when this reel stands one symbol higher than the one before, so a reel
        // waiting at -90 starts while that one is between -115 and -125. The second test allows
        // for a whole strip length between them.
        return MathF.Abs(apart) <= inStepWithin || MathF.Abs(apart + _maxDist) <= inStepWithin;
    }

    private void Turn()
    {
        _wrapper.LocalPosition -= new Vector2(0, _spinSpeed);
        if (MathF.Abs(getWrapperY()) >= _maxDist + _spacer)
        {
            _wrapper.LocalPosition += new Vector2(0, _maxDist);
            _wrapper.SkipBlending();
            // A stop far out among the duplicates comes round with the strip: else it would never be near.
            if (stopPosition > Count + brakingDistance) stopPosition -= Count;
            if (_index == lastReel) SoundManager.instance.playSound("reelspin", 1.4f);
        }
        if (hasBlurredOverlay) shadedOverlay.FlipX = !shadedOverlay.FlipX;
        else
        {
            ShowBlurredOverlay(true);
            SoundManager.instance.playSound("wheel_spin", (_index - lastReel) * 0.2f, 0.8f);
        }
    }

    private void ShowBlurredOverlay(bool blurred)
    {
        hasBlurredOverlay = blurred;
        shadedOverlay.Frame = blurred ? 1 : 0;
        shadedOverlay.FlipX = false;
    }

    // ---- stopping

    public void stop(bool playerSaysStop)
    {
        if (playerSaysStop) _timer = 0;
        if (!_spin) return;
        _spin = false;
        if (_index < lastReel) _fm.updateState(_index == 0 ? FruitMachine.State.spin2 : FruitMachine.State.spin1);
        // The next whole symbol ahead, so a natural stop never lies behind the reel: from Y = -65
        // the stop is 4, at rest at -120.
        stopPosition = CurrentPosition + 1;
        if (_fm.forceWin || _fm.teaseWin) stopPosition = Steered(stopPosition);
        // Moves one symbol off the wanted one, towards the middle of the strip, for a narrow miss:
        // with 8 symbols, 2 becomes 3 and 6 becomes 5.
        if (_fm.teaseWin && _index == lastReel) stopPosition += Count * 0.5f > Wrap(stopPosition) ? 1 : -1;
        _stoppedIndex = Wrap(stopPosition);
        resultType = KindAt(stopPosition);
        Scene.Log.Line("ended on item :: " + resultType);
        _contSpin = true;
        BrakeWhenNear();
    }

    /// <summary>Where it has to stop to show what the machine wants. The first reel decides what that is.</summary>
    private int Steered(int natural)
    {
        int wanted = _wheelItems.FindIndex(item => item.itemType == _fm.forceWinType);
        // With forceWinType at none nothing is found, and the natural symbol becomes the aim of
        // the reels that stop later. A given kind that is missing from the strip is replaced the
        // same way.
        if (wanted < 0)
        {
            if (_fm.forceWinType != SelectionType.none)
                Scene.Log.Line("Trying to force a type but cannot find it - setting to natural type");
            _fm.forceWinType = KindAt(natural);
            return natural;
        }
        if (Wrap(natural) == wanted)
        {
            Scene.Log.Line("stopping at correct type by chance!");
            return natural;
        }
        // A symbol already passed is met again among the duplicates: wanted 2 with natural 6 gives
        // 10. The last duplicate, 15 on a strip of 8, has none above it, so that stop becomes 7.
        int position = natural < wanted ? wanted : wanted + Count;
        return position >= 2 * Count - 1 ? position - Count : position;
    }

    private void BrakeWhenNear()
    {
        int distance = stopPosition - CurrentPosition;
        // A negative distance is a stop just passed; the reel runs on until the strip has jumped
        // back and comes to it again. At 5 units a step each symbol lasts six steps, so the range
        // cannot be skipped.
        if (distance is < 0 or > brakingDistance) return;
        _contSpin = false;
        _fm.addStopCooldown();
        ShowBlurredOverlay(false);
        foreach (var item in _wheelItems) item.focusDisplay();
        float rest = -_spacer * stopPosition, brakeTime = 0.2f + 0.2f * distance;
        var settling = Scene.Tweens.Sequence(this)
            .Append(Slide(rest - overshoot, brakeTime).Ease(Ease.Linear))
            .Append(Slide(rest, settleTime).Ease(Ease.InOutBackBy(2.5f)));
        if (_index == lastReel) settling.Then(() => _fm.updateState(FruitMachine.State.finished));
        After(brakeTime + settleTime / 2, playStopSFX);
    }

    private void playStopSFX() => SoundManager.instance.playSound("machine_stop", (_index - lastReel) * 0.1f, 0.8f);
}
