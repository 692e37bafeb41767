using static Plinder.FruitMachineWheelItem;

namespace Plinder;

/// <summary>The four brackets below the fruit counter. They hold one power-up, and a press hands it to the player.</summary>
public sealed partial class EmptySlot : Component
{
    private const int touched = 48, _fps = 15;
    private const float cornerOffset = 7, _range = 5, cornerTime = 0.5f, lowered = 3;
    /// <summary>Beside the middle, where the rosettes of the flags pass: they look much like what it holds.</summary>
    public static readonly Vector2 Place = new(27, 42);
    /// <summary>
    /// Here the words end, right above the bar of the climb. Three lines hide what he has left behind, or the ground that he starts
    /// on, but not his feet.
    /// </summary>
    private static readonly Vector2 wordsPlace = Ui.At(108, 343);
    /// <summary>In the room beside a flag its plate rises at the foot, and nothing comes in from above.</summary>
    private static readonly Vector2 wordsBesideFlag = Ui.At(108, 118);
    private const float _rotateSpeed = 100, _flickerGap = 0.1f, punchTime = 0.1f;
    private const string cornerSprite = "slot.corner", curveSprite = "slot.curve", key = "Enter";
    private const string knownPress = "known power.start";

    private static readonly Vector2[] cornerWays = [new(-1, 1), new(1, 1), new(-1, -1), new(1, -1)];

    public static EmptySlot? instance;

    public required SceneObject cornerContainer, held;
    public required SpriteRenderer _sr, keySign;
    public required PowerUpWords words;
    /// <summary>The kind that came in last: the fruit machine leaves it out of its next draw.</summary>
    public SelectionType prevPowerUpType = SelectionType.none;

    private SelectionType _powerUpType = SelectionType.none;
    private bool _isOpen, _hasPowerUp, _powerUpActive, _canFlicker;
    private Look[] _curSprites = [];
    private float shownFor, wordsShownFor, _flickerTime;
    private Sequence? highlightSequence;

    // A finger needs more room than the picture takes.
    public static readonly Template Template = new("EmptySlot", o =>
    {
        var icon = new SpriteRenderer { Order = Ui.HUD, Visible = false };
        var keySign = new SpriteRenderer("hud.enter", Ui.HUD) { Visible = false };
        var words = new PowerUpWords();
        var corners = new SceneObject("corners");
        foreach (var way in cornerWays)
            corners.Add(new SceneObject("corner").At(way * cornerOffset)
                .Add(new SpriteRenderer(cornerSprite, Ui.HUD) { FlipX = way.X > 0, FlipY = way.Y < 0 }));
        var held = new SceneObject("held")
            .Add(new SceneObject("icon").Add(icon).Add(new Breathing { On = false }));
        o.At(Ui.FromTop(Place.X, Place.Y))
            .Add(new Plate(touched, touched, Rgba.White.WithAlpha(0), Ui.HUD))
            .Add(new SceneObject("signs")
                .Add(new RestSign())
                .Add(corners)
                .Add(new SceneObject("key").At(0, -23).Add(keySign))
                .Add(held))
            .Add(new SceneObject("words").Add(words))
            .Add(new EmptySlot
            {
                cornerContainer = corners,
                held = held,
                _sr = icon,
                keySign = keySign,
                words = words,
            });
    });

    /// <summary>He has started one himself. Until then the sign of the key stands below it.</summary>
    private static bool KnowsHow => Outside.Prefs.HasKey(knownPress);

    /// <summary>A power-up waits for the press.</summary>
    public bool HasPowerUp => _hasPowerUp;

    public bool IsPowerUpDisplayedOfType(SelectionType type) => _powerUpType == type;

    protected override void Created() => instance = this;

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }

    protected override void Started()
    {
        Object.LocalPosition = Vector2.Round(Object.LocalPosition) - new Vector2(0, lowered);
        RestoreSavedPowerup();
    }

    // ---- filling it

    /// <summary>Puts it in, and saves it for the day.</summary>
    public void addPowerUp(PowerUp powerUp, float preDelay)
    {
        SetSavedPowerup(Globals.getLastPlayedDayStr(), (int)powerUp);
        addPowerUp(GetSelectionByPowerUp(powerUp), preDelay);
    }

    /// <summary>Puts it in, in place of whatever is there. It is not saved.</summary>
    public void addPowerUp(SelectionType type, float preDelay)
    {
        prevPowerUpType = type;
        if (preDelay > 0) After(preDelay, () => Take(type));        // until then a press gives what he sees
        else Take(type);
    }

    private void Take(SelectionType type)
    {
        if (_powerUpActive) reset();
        _powerUpType = type;
        showPowerUp();
    }

    public void UpdatePowerup(SelectionType type)
    {
        var before = _powerUpType;
        addPowerUp(type, 0);
        prevPowerUpType = before;
    }

    private void showPowerUp()
    {
        openUp();
        if (PowerUpIcons.Has(_powerUpType)) _curSprites = PowerUpIcons.Loop(_powerUpType);
        shownFor = 0;
        _sr.Visible = true;
        _hasPowerUp = true;
        ShowIcon();
        Tell(andHowItStarts: true);
    }

    // ---- spending it

    protected override void PointerPressed()
    {
        if (!_hasPowerUp || Clock.Paused || Player.instance is not { dying: false, beaming: false, Live: true }) return;
        triggerPowerUp(visualsOnly: false);
    }

    public void triggerPowerUp(bool visualsOnly)
    {
        if (Player.instance is not { } player || player.IsPowerupActive(Player.Power.ironsuit)) return;
        Scene.Log.Line("Give the player the power up!" + _powerUpType);
        _hasPowerUp = false;
        if (!visualsOnly) Outside.Prefs.SetInt(knownPress, 1);
        Tell(andHowItStarts: false);
        DeleteSavedPowerup();
        var power = PowerOf(_powerUpType);
        _powerUpActive = Player.isPowerUpTimed(power);
        SoundManager.instance.playSound("slot_spend", 0.8f);
        if (!visualsOnly) player.triggerPowerUp(power);
        if (_powerUpActive) ShowCorners(curveSprite);
        else Empty();
    }

    /// <summary>The timed power-up that it shows is over. One that waits for its press stays.</summary>
    public void reset()
    {
        endFlicker();
        if (!_powerUpActive) return;
        _powerUpActive = false;
        ShowCorners(cornerSprite);
        cornerContainer.LocalAngle = 0;
        Empty();
    }

    private void Empty()
    {
        _sr.Visible = false;
        _powerUpType = SelectionType.none;
        MoveCorners(open: false, Ease.InOutBack);
    }

    // ---- how it looks

    private void Tell(bool andHowItStarts)
    {
        bool isBesideFlag = GameCamera.instance is { } view && view.Position.X > view.rightEdge;
        words.Object.LocalPosition = (isBesideFlag ? wordsBesideFlag : wordsPlace) - Object.LocalPosition;
        words.Tell(_powerUpType, andHowItStarts);
        wordsShownFor = words.ReadingTime;
    }

    public void startFlicker() => _canFlicker = true;
    public void endFlicker() => _canFlicker = false;

    public void StopFlicker()
    {
        endFlicker();
        _sr.Visible = _hasPowerUp || _powerUpActive;
    }

    /// <summary>A little hop: the draining invincibility has been fed.</summary>
    public void HighlightEffect()
    {
        highlightSequence?.Complete();
        highlightSequence = Scene.Tweens.Sequence(this)
            .Append(Scene.Tweens.PunchPosition(Object, new Vector2(0, 0.5f), punchTime))
            .Append(Scene.Tweens.PunchScale(held, new Vector2(0.25f), punchTime));
    }

    protected override void FrameStep()
    {
        if (_powerUpActive)
        {
            cornerContainer.LocalAngle = MathF.IEEERemainder(cornerContainer.LocalAngle - _rotateSpeed * Clock.Delta, 360);
            if (_canFlicker) Flicker();
        }
        bool climbs = Player.instance is { TakesOrders: true };
        if (climbs) wordsShownFor -= Clock.Delta;
        else if (!_hasPowerUp && Player.instance is { dying: true }) wordsShownFor = 0;     // what they explain has ended with him
        words.Object.Active = climbs && wordsShownFor > 0;
        keySign.Visible = climbs && _hasPowerUp && !KnowsHow;
        _sr.Object.Get<Breathing>()!.On = _hasPowerUp;
        if (climbs && Scene.Keys.Pressed(key)) PointerPressed();
        if (!_hasPowerUp) return;
        shownFor += Clock.Delta;
        ShowIcon();
    }

    private void ShowIcon()
    {
        if (_curSprites.Length > 0) _sr.Show(_curSprites[(int)(shownFor * _fps) % _curSprites.Length]);
    }

    private void Flicker()
    {
        _flickerTime -= Clock.Delta;
        if (_flickerTime >= 0) return;
        _flickerTime += _flickerGap;
        _sr.Visible = !_sr.Visible;
    }

    private void openUp() => MoveCorners(open: true, Ease.OutBack);

    private void MoveCorners(bool open, Func<float, float> ease)
    {
        if (open == _isOpen) return;
        _isOpen = open;
        foreach (var (corner, way) in cornerContainer.Children.Zip(cornerWays))
        {
            Scene.Tweens.Kill(corner);
            Scene.Tweens.MoveLocal(corner, way * (cornerOffset + (open ? _range : 0)), cornerTime).Ease(ease);
        }
    }

    private void ShowCorners(string sprite)
    {
        foreach (var corner in cornerContainer.Children) corner.Get<SpriteRenderer>()!.Name = sprite;
    }
}
