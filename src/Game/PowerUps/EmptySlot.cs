using static Plinder.FruitMachineWheelItem;

namespace Plinder;

/// <summary>
/// The four brackets below the fruit counter. They hold one power-up, and a press hands it to the player. Once he has read what
/// it does, it moves up out of his way.
/// </summary>
public sealed partial class EmptySlot : Component
{
    private const int touched = 48, _fps = 15;
    private const float cornerOffset = 7, _range = 5, cornerTime = 0.5f, lowered = 3;
    /// <summary>For so long the words stand there, over the climb: when they are new to him, and else.</summary>
    private const float readingTime = 2.2f, remindingTime = 1.2f;
    /// <summary>Beside the middle, where the rosettes of the flags pass: they look much like what it holds.</summary>
    public static readonly Vector2 Place = new(27, 42);
    /// <summary>So far it moves up; there it just fits below the counter.</summary>
    private const float outOfTheWay = 7, partEachFrame = 0.1f;
    /// <summary>There it is half clear, and what waits for the press glows up again and again.</summary>
    private const float glowPace = MathF.Tau / 1.2f;
    /// <summary>Over him, and over whatever could kill him, it is clearer still and does not glow.</summary>
    private const float clearest = 0.2f, reach = 24;
    private static readonly uint mustBeSeen = Layers.Mask(
        Layers.player, Layers.enemy, Layers.walkableEnemy, Layers.melee, Layers.missile, Layers.deadly);
    /// <summary>A press so soon after another was not meant for the next power-up.</summary>
    private const float doubleClick = 0.4f;
    private const float _rotateSpeed = 100, _flickerGap = 0.1f, punchTime = 0.1f;
    private const float fallTime = 0.9f;
    private static readonly Vector2 fallsBy = new(40, -130);
    private const string cornerSprite = "slot.corner", curveSprite = "slot.curve", key = "Enter";
    /// <summary>Saved once he has pressed for a power-up himself.</summary>
    private const string knownPress = "known power.start";

    private static readonly Vector2[] cornerWays = [new(-1, 1), new(1, 1), new(-1, -1), new(1, -1)];

    public static EmptySlot? instance;

    public required SceneObject cornerContainer, held;
    public required SpriteRenderer _sr, keySign;
    public required PowerUpWords words;
    /// <summary>Brackets, key and words.</summary>
    public required RestSign signs;
    /// <summary>The kind that came in last: the fruit machine leaves it out of its next draw.</summary>
    public SelectionType prevPowerUpType = SelectionType.none;

    private SelectionType _powerUpType = SelectionType.none;
    private bool _isOpen, _hasPowerUp, _powerUpActive, _canFlicker;
    /// <summary>He has pressed for the one that is still on its way.</summary>
    private bool awaited;
    /// <summary>He reads the words until he climbs on, and again when his mouse comes: not at each flag.</summary>
    private bool reads;
    /// <summary>For so long something else stands in the place of the words, in the room beside a flag.</summary>
    private float wordsHeldBackFor;
    private Look[] _curSprites = [];
    private readonly List<Collider> behind = [];
    /// <summary>The lower edge of the words, as a place of the view.</summary>
    private float wordsEndAt;
    private float shownFor, movedUp, givenWay, _flickerTime, pressedAt = -doubleClick;
    private Sequence? highlightSequence;

    // A finger needs more room than the picture takes.
    public static readonly Template Template = new("EmptySlot", o =>
    {
        var icon = new SpriteRenderer { Order = Ui.HUD, Visible = false };
        var keySign = new SpriteRenderer("hud.enter", Ui.HUD) { Visible = false };
        var words = new PowerUpWords();
        var signs = new RestSign { newsAlpha = 1 };
        var corners = new SceneObject("corners");
        foreach (var way in cornerWays)
            corners.Add(new SceneObject("corner").At(way * cornerOffset)
                .Add(new SpriteRenderer(cornerSprite, Ui.HUD) { FlipX = way.X > 0, FlipY = way.Y < 0 }));
        var held = new SceneObject("held")
            .Add(new SceneObject("icon").Add(icon).Add(new Breathing { On = false }));
        o.At(Ui.FromTop(Place.X, Place.Y))
            .Add(new Plate(touched, touched, Rgba.White.WithAlpha(0), Ui.HUD))
            .Add(new SceneObject("signs")
                .Add(signs)
                .Add(corners)
                .Add(new SceneObject("key").At(0, -23).Add(keySign))
                .Add(new SceneObject("words").Add(words)))
            .Add(held)
            .Add(new EmptySlot
            {
                cornerContainer = corners,
                held = held,
                _sr = icon,
                keySign = keySign,
                words = words,
                signs = signs,
            });
    });

    /// <summary>A power-up waits for the press.</summary>
    public bool HasPowerUp => _hasPowerUp;

    /// <summary>He has one of these already: it waits until that one is over.</summary>
    private bool IsSpare => Player.instance is { } player && player.Ignores(PowerOf(_powerUpType));
    /// <summary>It can't be overlooked: it breathes and glows, above the sign of its key.</summary>
    private bool AsksForPress => _hasPowerUp && !IsSpare;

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
        if (_powerUpActive) reset();
        prevPowerUpType = _powerUpType = type;
        if (preDelay > 0) After(preDelay, showPowerUp);
        else showPowerUp();
    }

    public void UpdatePowerup(SelectionType type)
    {
        var before = _powerUpType;
        addPowerUp(type, 0);
        prevPowerUpType = before;
    }

    private void showPowerUp()
    {
        if (_hasPowerUp) ThrowOutLastOne();
        openUp();
        if (PowerUpIcons.Has(_powerUpType)) _curSprites = PowerUpIcons.Loop(_powerUpType);
        shownFor = 0;
        _sr.Visible = true;
        movedUp = 0;
        _hasPowerUp = true;
        ShowIcon();
        Introduce();
        if (awaited) PointerPressed();
        awaited = false;
    }

    /// <summary>What still waited hops out of the brackets and falls: nobody loses it unseen.</summary>
    private void ThrowOutLastOne()
    {
        var picture = new SpriteRenderer(_sr.Name!, Ui.HUD) { Frame = _sr.Frame };
        var lost = new SceneObject("lost").At(held.LocalPosition).Add(picture);
        Object.Add(lost);
        Scene.Tweens.MoveLocalX(lost, fallsBy.X, fallTime).Ease(Ease.Linear);
        Scene.Tweens.MoveLocalY(lost, fallsBy.Y, fallTime).Ease(Ease.InBack);
        Scene.Tweens.Fade(picture, 0, fallTime).Ease(Ease.InCirc).Then(lost.Destroy);
    }

    // ---- spending it

    protected override void PointerPressed()
    {
        if (Clock.Paused || !TakesOrders) return;
        if (_hasPowerUp) triggerPowerUp(visualsOnly: false);
        else if (Clock.Game - pressedAt > doubleClick) awaited = IsOneComing;
        pressedAt = Clock.Game;
    }

    private static bool TakesOrders => Player.instance is { TakesOrders: true };

    private bool IsOneComing => _powerUpType != SelectionType.none && !_powerUpActive || Scene.Find<GrantFlight>() != null;

    public void triggerPowerUp(bool visualsOnly)
    {
        if (Player.instance is not { } player || player.IsPowerupActive(Player.Power.ironsuit)) return;
        if (!visualsOnly && IsSpare)
        {
            HighlightEffect();
            return;
        }
        Scene.Log.Line("Give the player the power up!" + _powerUpType);
        CancelCalls();      // a prize that is spent on its way must not arrive after all
        _hasPowerUp = false;
        if (!visualsOnly) Outside.Prefs.SetInt(knownPress, 1);
        words.Tell(_powerUpType);
        signs.EndNews();
        signs.ShowNews(remindingTime);
        reads = true;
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
        signs.EndNews();
        Empty();
    }

    private void Empty()
    {
        _sr.Visible = false;
        _powerUpType = SelectionType.none;
        MoveCorners(open: false, Ease.InOutBack);
    }

    // ---- how it looks

    /// <summary>Says what it does, and until he knows it, how it starts. Only the first of its kind needs to be read.</summary>
    private void Introduce()
    {
        var known = "known " + PowerUpWords.KeyOf(_powerUpType);
        words.Tell(_powerUpType, andHowItStarts: !Outside.Prefs.HasKey(knownPress));
        signs.ShowNews(Outside.Prefs.HasKey(known) ? remindingTime : readingTime);
        Outside.Prefs.SetInt(known, 1);
        reads = true;
    }

    public void HoldWordsBack(float seconds) => wordsHeldBackFor = seconds;

    public void startFlicker()
    {
        _canFlicker = true;
        signs.ShowNews(Player.warnsAt);
    }

    public void endFlicker() => _canFlicker = false;

    public void StopFlicker()
    {
        endFlicker();
        _sr.Visible = _hasPowerUp || _powerUpActive;
    }

    /// <summary>A little hop: the draining invincibility has been fed, or a spare one must wait.</summary>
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
        reads = signs.IsSeen && (reads || signs.MouseComes);
        wordsHeldBackFor -= Clock.Delta;
        bool makesWay = wordsHeldBackFor > 0 && GameCamera.instance is { isOnOtherScreen: true };
        words.Object.Active = reads && !makesWay && TakesOrders && !_canFlicker
            && (_hasPowerUp || _powerUpActive || signs.HasNews);
        keySign.Visible = AsksForPress && TakesOrders;
        _sr.Object.Get<Breathing>()!.On = AsksForPress;
        if (Scene.Keys.Pressed(key)) PointerPressed();
        if (!_hasPowerUp) return;
        shownFor += Clock.Delta;
        ShowIcon();
    }

    protected override void LateStep()
    {
        movedUp += ((signs.IsShown ? 0 : outOfTheWay) - movedUp) * partEachFrame;
        held.LocalPosition = new Vector2(0, MathF.Round(movedUp));
        bool covers = _sr.Visible && Scene.Physics.Circle(held.Position, reach, behind, mustBeSeen) > 0;
        givenWay += ((covers ? 1 : 0) - givenWay) * partEachFrame;
        float glow = AsksForPress ? (1 + MathF.Cos(shownFor * glowPace)) / 2 : 0;
        float overTheClimb = float.Lerp(float.Lerp(RestSign.HALF_CLEAR, 1, glow), clearest, givenWay);
        _sr.Alpha = float.Lerp(1, overTheClimb, movedUp / outOfTheWay);
        PlaceWords();
    }

    /// <summary>The words stand as low as bar and time of the climb allow: what they hide there, he has left behind.</summary>
    private void PlaceWords()
    {
        float lowest = SpeedrunCanvas.UpperEdge;
        wordsEndAt = words.Object.Active ? float.Lerp(wordsEndAt, lowest, partEachFrame) : lowest;
        words.Object.LocalPosition = Vector2.Round(Ui.At(108, wordsEndAt) - Object.LocalPosition);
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
