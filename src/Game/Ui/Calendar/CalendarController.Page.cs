namespace Plinder;

/// <summary>
/// The page: the months of one year below one another, an arrow to the next year at either end. It scrolls under the player's
/// finger and runs on; wheel and arrows lead from month to month. Speeds count in frames.
/// </summary>
public sealed partial class CalendarController
{
    public enum STATE { INACTIVE, FADE_OUT_PREV, FADE_OUT_NEXT, FADE_IN }

    private const float verticalDistanceBetweenMonths = 370, half = verticalDistanceBetweenMonths / 2, arrowDistance = half + 30;
    private const float restsAbove = 5, near = 25, arrowRoom = 50;
    private const float slows = 0.95f, springs = 0.6f, fades = 0.05f;
    /// <summary>How the speed turns to the place of rest: softly, and not beyond it.</summary>
    private const float steers = 0.2f, pace = 0.072f;
    /// <summary>So long after its last turn the wheel has come to rest.</summary>
    private const int wheelStops = 12;
    /// <summary>In units: 20 pixels of a window 720 wide.</summary>
    private const float stillATap = 6;
    private const float groundHeight = 60;
    private static readonly Vector2 groundPlace = new(-126, 228);

    /// <summary>Months and arrows, the earliest first.</summary>
    public readonly List<SceneObject> months = [];
    public float velocity;
    /// <summary>How far up and down the eye may look.</summary>
    public float miny, maxy;
    public int prevYear, nextYear;
    public float alpha;
    public STATE state = STATE.FADE_IN;
    private bool touchInProgress;
    private float delta, delta2, lastTouch;
    /// <summary>Where wheel or arrow lead the eye, until a finger moves the page.</summary>
    private float? goal;
    /// <summary>Notches that the page has still to follow.</summary>
    private float turned;
    private int wheelRestedFor;
    private Vector2 pressed;
    /// <summary>Passes by at half the pace.</summary>
    private readonly SceneObject ground = new SceneObject("ground")
        .Add(new SpriteRenderer("calendar.ground", -10) { Tiles = new(8, 9) });

    /// <summary>Of all months on the page.</summary>
    private readonly Label year = new("", Face.Title, order: head + 1);

    /// <summary>To the month before and after, and beyond the year. Gone where there is none.</summary>
    private readonly SceneObject toEarlier, toLater;
    private readonly SceneObject play;

    public CalendarController()
    {
        play = Button.Make("ui.small.yolk", "icon.play.small", head + 1, () => goBackToLevel(cog: true));
        toEarlier = Button.Make("ui.small", "icon.up", head + 1, () => TurnMonth(earlier: true));
        toLater = Button.Make("ui.small", "icon.up", head + 1, () => TurnMonth(earlier: false));
        toLater.Child("icon")!.Get<SpriteRenderer>()!.FlipY = true;
    }

    private float EyeY
    {
        get => cam!.Object.LocalPosition.Y;
        set => cam!.Object.LocalPosition = new(0, value);
    }

    protected override void FrameStep()
    {
        Touch();
        AnnounceSpecialCharacters();
    }

    protected override void LateStep()
    {
        GrowPage();
        EyeY -= velocity;
        velocity *= slows;
        SwitchYear();
        toEarlier.Active = months[0].LocalPosition.Y > EyeY + near;
        toLater.Active = months[^1].LocalPosition.Y < EyeY - near;
        float passed = -EyeY / 2;
        ground.LocalPosition = groundPlace + new Vector2(0, passed - groundHeight * MathF.Floor(passed / groundHeight));
    }

    // ---- what stands on the page

    private void instantiateMonth(Vector2 place, DateTime month, bool inFront)
    {
        var item = Calendar.Template.Copy(Object, place);
        item.Get<Calendar>()!.init(month.Year, month.Month);
        months.Insert(inFront ? 0 : months.Count, item);
        year.Text = $"{month.Year}";
    }

    private void instantiateArrowUp(float y, int year)
    {
        months.Insert(0, CalendarArrow.Up(year, arrowUpPressed).At(0, y));
        Object.Add(months[0]);
        prevYear = year;
        miny = y + arrowRoom - cam!.HalfHeight;
    }

    private void instantiateArrowDown(float y, int year)
    {
        months.Add(CalendarArrow.Down(year, arrowDownPressed).At(0, y));
        Object.Add(months[^1]);
        nextYear = year;
        maxy = y - arrowRoom + cam!.HalfHeight;
    }

    /// <summary>By a month at either end, as far as there are any.</summary>
    private void GrowPage()
    {
        float lastY = months[^1].LocalPosition.Y, firstY = months[0].LocalPosition.Y;
        if (EyeY - lastY > -near && months[^1].Get<Calendar>() is { } last)
        {
            var next = new DateTime(last.year, last.month, 1).AddMonths(1);
            if (next > currentDay) maxy = lastY - half + cam!.HalfHeight;
            else if (next.Month == 1) instantiateArrowDown(lastY - arrowDistance, next.Year);
            else instantiateMonth(new(0, lastY - verticalDistanceBetweenMonths), next, inFront: false);
        }
        if (EyeY - firstY < near && months[0].Get<Calendar>() is { } first)
        {
            var before = new DateTime(first.year, first.month, 1).AddDays(-1);
            if (before < launchDate) miny = firstY + half - cam!.HalfHeight;
            else if (before.Month == 12) instantiateArrowUp(firstY + arrowDistance, before.Year);
            else instantiateMonth(new(0, firstY + verticalDistanceBetweenMonths), before, inFront: true);
        }
    }

    // ---- scrolling

    private void Touch()
    {
        var pointer = Scene.Pointer;
        if (pointer.Pressed) pressed = pointer.Place;
        if (ignoreButtons || CalendarPopUp.popupBeingDisplayed)
        {
            touchInProgress = false;
            velocity = 0;
            return;
        }
        float touch = pointer.Place.Y * 2 * cam!.HalfHeight;
        if (pointer.Down && !pointer.IsOn(toEarlier) && !pointer.IsOn(toLater)) Hold(touch);
        else
        {
            RunOn();
            FollowWheel();
        }
        lastTouch = touch;
    }

    private void Hold(float touch)
    {
        if (!touchInProgress)
        {
            touchInProgress = true;
            delta = delta2 = velocity = 0;
            return;
        }
        delta2 = delta;
        delta = touch - lastTouch;
        if (delta != 0) goal = null;
        if (EyeY > miny || EyeY < maxy) delta /= 2;
        EyeY -= delta;
    }

    private void RunOn()
    {
        if (touchInProgress) velocity = (delta + delta2) / 2;
        else
        {
            if (EyeY > miny) EyeY += (miny - EyeY) * springs;
            if (EyeY < maxy) EyeY += (maxy - EyeY) * springs;
            if (goal is { } y) velocity += ((EyeY - y) * pace - velocity) * steers;
        }
        touchInProgress = false;
    }

    /// <summary>
    /// A notch is a month. Touchpads turn by small parts of one: the page goes along with them, and then on to a whole month.
    /// </summary>
    private void FollowWheel()
    {
        turned += Scene.Pointer.Wheel;
        if (state != STATE.INACTIVE) return;        // it counts on the new page, once that is whole
        if (turned != 0)
        {
            goal = OnPage((goal ?? EyeY) + turned * verticalDistanceBetweenMonths);
            (turned, wheelRestedFor) = (0, 0);
        }
        else if (++wheelRestedFor == wheelStops && goal is { } y) goal = RestAt(y);
    }

    /// <summary>
    /// The pointer has moved so far since its press that it meant to scroll, though what it pressed moved along.
    /// </summary>
    public bool IsDragged
        => ((Scene.Pointer.Place - pressed) * new Vector2(Camera.Width, cam!.HalfHeight * 2)).Length() >= stillATap;

    /// <summary>A month on from the one that he sees or is on his way to; past the last one into another year.</summary>
    private void TurnMonth(bool earlier)
    {
        if (state != STATE.INACTIVE) return;
        float from = goal ?? EyeY;
        var next = earlier
            ? months.FindLast(item => item.LocalPosition.Y > from + near)
            : months.Find(item => item.LocalPosition.Y < from - near);
        if (next == null) return;
        if (next.Get<Calendar>() != null) goal = RestAt(next.LocalPosition.Y + restsAbove);
        else if (earlier) arrowUpPressed();
        else arrowDownPressed();
    }

    private float OnPage(float y) => MathF.Max(maxy, MathF.Min(miny, y));

    /// <summary>The nearest place that shows a whole month, or the arrow at an end of the page.</summary>
    private float RestAt(float y)
        => months.Select(item => OnPage(item.LocalPosition.Y + restsAbove)).MinBy(rest => MathF.Abs(rest - y));

    // ---- another year

    public void arrowUpPressed() => PressArrow(STATE.FADE_OUT_PREV);
    public void arrowDownPressed() => PressArrow(STATE.FADE_OUT_NEXT);

    private void PressArrow(STATE way)
    {
        if (state != STATE.INACTIVE || CalendarPopUp.popupBeingDisplayed || IsDragged) return;
        (alpha, state) = (1, way);
    }

    private void SwitchYear()
    {
        switch (state)
        {
            case STATE.INACTIVE: return;
            case STATE.FADE_IN:
                alpha = MathF.Min(1, alpha + fades);
                if (alpha == 1) state = STATE.INACTIVE;
                break;
            default:
                alpha = MathF.Max(0, alpha - fades);
                if (alpha == 0) TurnPage();
                break;
        }
        foreach (var item in months)
            foreach (var picture in item.GetAll<Renderer>(alsoInactive: true)) picture.Alpha = alpha;
    }

    private void TurnPage()
    {
        foreach (var item in months) item.Destroy();
        months.Clear();
        var month = state == STATE.FADE_OUT_PREV ? new DateTime(prevYear, 12, 1) : new DateTime(nextYear, 1, 1);
        instantiateMonth(new(0, -restsAbove), month, inFront: true);
        state = STATE.FADE_IN;
        alpha = EyeY = miny = maxy = velocity = 0;
        goal = null;
    }
}
