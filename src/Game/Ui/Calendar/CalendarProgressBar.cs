using static Plinder.ScoringSystem;

namespace Plinder;

/// <summary>
/// The present bar over each month. New cups fill it point by point; when it is full its egg swells and is handed over in a
/// window. Who leaves before that gets his present from the next calendar. Only the bar of the month that the calendar opens on
/// plays this; the others show the same as that one.
/// </summary>
public sealed class CalendarProgressBar : Component
{
    /// <summary>Seconds a point.</summary>
    public const float MOVE_TIME = 1.5f;
    private const int DEFAULT_LEVEL_POINTS = 8;
    private const float length = 133, resetTime = 0.25f, cupAhead = 16;
    /// <summary>Above all hats.</summary>
    private const int textY = 26;

    private static readonly string[] sounds = [.. Enumerable.Range(1, DEFAULT_LEVEL_POINTS).Select(step => $"present{step}")];

    /// <summary>The bar that counts new cups.</summary>
    public static CalendarProgressBar? instance;

    public readonly Label levelBarText = new("", Face.Sign, order: 5) { Pivot = new(0, 1) };
    public readonly Label points = new("", Face.Sign, order: 5) { Pivot = new(1, 1) };
    public readonly SceneObject progressFillObject = new SceneObject("fill").Add(new SpriteRenderer("present.fill", 3));

    /// <summary>The character in play. He runs on the end of the fill, after the cup that is being counted.</summary>
    public readonly SceneObject progressTickerObject = new SceneObject("marker").Add(new SpriteRenderer("hero.run", 4));

    /// <summary>Prints of the cups that it takes to the present. The fill covers them.</summary>
    private readonly SceneObject prints = new SceneObject("prints").Add(new SpriteRenderer("present.cups", 2));

    /// <summary>The first of the prints. It makes way for the cups that are being counted.</summary>
    public readonly SceneObject emptyCup = new SceneObject("no cup").Add(new SpriteRenderer("present.cup", 2));
    public readonly SceneObject inactiveObject = new SceneObject("inactive").Add(new SpriteRenderer("present.bar.off", 1)).Off();
    public readonly AnimatedElement giftAnimation = Ui.Clip("present.swell");

    /// <summary>In the order of <see cref="TrophyCup"/>.</summary>
    private readonly TinyCupAnim[] cupAnims = [.. Enum.GetValues<TrophyCup>().Select(TinyCupAnim.Build)];
    private readonly FrameAnimation running = new() { useRealTime = true };
    private CharacterManager.CharacterPack? runner;
    private TinyCupAnim? lastCupAnim;
    private Vector2 originalLocalPosition;

    /// <summary>The presents that this bar has handed over, its points, and those of a full one: 0 when all is won.</summary>
    public int lvl, currentProgress, maxVal;
    private int soundIndex;

    /// <summary>Neither a point nor a present is under way.</summary>
    private bool ready;
    /// <summary>The present comes as soon as there is room for its window.</summary>
    private bool giftWaits;

    // The object's place is the middle of the bar.
    public static readonly Template Template = new("present bar", o =>
    {
        var bar = new CalendarProgressBar();
        foreach (var cup in bar.cupAnims) bar.progressTickerObject.Add(cup.Object.At(cupAhead, -6).Off());
        o.Add(bar)
            .Add(new SceneObject("level").At(-78, textY).Add(bar.levelBarText))
            .Add(new SceneObject("points").At(58, textY).Add(bar.points))
            .Add(new SceneObject("bar").At(-78, 7).Add(new SpriteRenderer("present.bar", 1)))
            .Add(bar.inactiveObject.At(-69, 7))
            .Add(bar.prints.At(-65, 3))
            .Add(bar.emptyCup.At(-65, 3))
            .Add(bar.progressFillObject.At(-75, 4))
            .Add(bar.progressTickerObject.At(-76, 2))
            .Add(new SceneObject("present").At(71, -9).Add(new SpriteRenderer("present.swell", 2)).Add(bar.giftAnimation));
    });

    private static CharacterManager Roster => CharacterManager.Get();
    private static bool IsPresentOwed => Roster.owedPresents.Count > 0;
    private float unitLength => maxVal == 0 ? 0 : length / maxVal;
    private int targetProgress => IsPresentOwed ? maxVal : Math.Min(Roster.CupsCollectedForPresent(), maxVal);

    public static int GetMaxValue() => DEFAULT_LEVEL_POINTS;
    public int currentlvl() => Roster.currentLevel;

    /// <summary>What is won in this month does not reach the bar.</summary>
    public void disableBar()
    {
        On = false;
        foreach (var child in Object.Children) child.Active = child == inactiveObject;
    }

    // Before the first step of the days, which hand in the new cups.
    protected override void Started()
    {
        if (!instance.Exists()) instance = this;
        originalLocalPosition = progressTickerObject.LocalPosition;
        ShowRoster();
    }

    protected override void Destroyed()
    {
        if (giftAnimation.started) SoundManager.instance.stopSound(CalendarBigGift.STRETCH_SOUND);
    }

    protected override void FrameStep()
    {
        ShowRunner();
        if (instance != this) return;
        if (giftWaits) HandOverGift();
        else if (ready) GoOn();
    }

    /// <summary>After the tweens, so that all bars move as one.</summary>
    protected override void LateStep()
    {
        if (instance is { } counting && counting != this) Follow(counting);
    }

    // ---- what it shows

    /// <summary>What the last calendar did not hand over comes at once.</summary>
    private void ShowRoster()
    {
        giftWaits = IsPresentOwed;
        ready = !giftWaits;
        lvl = currentlvl() - Roster.owedPresents.Count;
        maxVal = giftWaits || Roster.isThereAnythingLeftToUnlock() ? GetMaxValue() : 0;
        currentProgress = giftWaits ? maxVal : Math.Clamp(Roster.CupsCollectedForPresent(), 0, GetMaxValue());
        progressTickerObject.Active = prints.Active = emptyCup.Active = maxVal > 0;
        progressTickerObject.LocalPosition = originalLocalPosition + new Vector2(MathF.Round(unitLength * currentProgress), 0);
        progressFillObject.LocalScale = new(unitLength * currentProgress, 1);
        ShowNumbers();
    }

    private void Follow(CalendarProgressBar counting)
    {
        ready = counting.ready;
        (levelBarText.Text, points.Text) = (counting.levelBarText.Text, counting.points.Text);
        progressFillObject.LocalScale = counting.progressFillObject.LocalScale;
        var (marker, its) = (progressTickerObject, counting.progressTickerObject);
        (marker.Active, marker.LocalPosition, marker.LocalScale) = (its.Active, its.LocalPosition, its.LocalScale);
    }

    private void ShowNumbers()
    {
        levelBarText.Text = maxVal == 0 ? Texts.Get("calendar.maximum") : Texts.Get("calendar.level", lvl + 1);
        points.Text = $"{currentProgress}/{maxVal}";
    }

    private void ShowRunner()
    {
        var picture = progressTickerObject.Get<SpriteRenderer>()!;
        if (runner != Roster.GetCurrentCharacter())
        {
            runner = Roster.GetCurrentCharacter();
            running.Init(runner.PicturedRun, SpriteSheets.Shared["hero.run"].Fps, loop: true);
        }
        running.UpdateAnimation(picture, frameToHold: ready ? 0 : -1);
    }

    // ---- a point

    private void GoOn()
    {
        ready = false;
        if (currentProgress < targetProgress) StartUnit();
        else if (IsPresentOwed) SwellGift();
        else ready = true;
    }

    private void StartUnit()
    {
        if (lastCupAnim == null) FillUnit();
        else
        {
            Globals.playTrophyAchievedCupAnim++;
            lastCupAnim.startDisappearSequence(FillUnit);
        }
    }

    private void FillUnit()
    {
        ShowCup(Globals.playTrophyAchievedCupAnim);
        float filled = unitLength * ++currentProgress;
        Scene.Tweens.MoveLocalX(progressTickerObject, originalLocalPosition.X + MathF.Round(filled), MOVE_TIME);
        Scene.Tweens.ScaleX(progressFillObject, filled, MOVE_TIME).Then(UnitDone);
        SoundManager.instance.playSound(sounds[soundIndex++ % sounds.Length], 0.8f);
    }

    private void ShowCup(int point)
    {
        if (Array.Find(cupAnims, anim => ArePointsCorrectForTrophy(anim.cup, point)) is not { } shown) return;
        emptyCup.Active = false;
        foreach (var anim in cupAnims) anim.Object.Active = anim == shown;
        shown.startSequence();
        lastCupAnim = shown;
    }

    private void UnitDone()
    {
        ShowNumbers();
        GoOn();
    }

    // ---- the present

    private void SwellGift()
    {
        Scene.Tweens.Scale(progressTickerObject, 0, resetTime);
        giftAnimation.cb = () => giftWaits = true;
        giftAnimation.start();
        SoundManager.instance.playSound(CalendarBigGift.STRETCH_SOUND, 0.8f, loop: true);
    }

    /// <summary>A window that only shows something makes way; one in which the player chooses is waited for.</summary>
    private void HandOverGift()
    {
        if (CalendarController.instance is not { ignoreButtons: false } calendar) return;
        if (Scene.Find<CalendarPopUpCheck>() is { } question && question.IsActive()) return;
        if (calendar.currentPopup.Exists())
        {
            if (calendar.currentPopup.Get<CalendarPopUp>() is { } window and not (CharacterSelector or GiftPopUp))
                window.pressedCANCEL();
        }
        else if (!CalendarPopUp.popupBeingDisplayed)
        {
            giftWaits = false;
            calendar.showPopUpYellow(PopUpClosed);
            if (lvl == 0) calendar.currentPopup!.Get<GiftPopUp>()!.gift.Invite("gift.first");
        }
    }

    /// <summary>The page may have turned since the window opened: then another bar goes on.</summary>
    private static void PopUpClosed()
    {
        Roster.PresentHandedOver();
        if (instance.Exists()) instance.StartAnew();
    }

    private void StartAnew()
    {
        giftWaits = false;
        giftAnimation.stop();
        giftAnimation.sr!.Frame = 0;
        lvl++;
        currentProgress = 0;
        ShowNumbers();
        progressTickerObject.LocalPosition = originalLocalPosition;
        Scene.Tweens.Scale(progressTickerObject, 1, resetTime);
        Scene.Tweens.ScaleX(progressFillObject, 0, resetTime).Then(GoOn);
    }
}
