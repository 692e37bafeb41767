namespace Plinder;

/// <summary>The present bar over each month: cups fill it, and a full one is a present.</summary>
public sealed partial class CalendarProgressBar : Component
{
    private const int DEFAULT_LEVEL_POINTS = 8;
    private const float length = 133, unitLength = length / DEFAULT_LEVEL_POINTS;

    public static CalendarProgressBar? instance;

    public readonly Label levelBarText = new("", Face.Sign, order: 1) { Pivot = new(0, 1) }, points = new("", Face.Sign, order: 1) { Pivot = new(1, 1) };
    public readonly SceneObject progressFillObject = new SceneObject("fill").Add(new SpriteRenderer("present.fill", 2));
    /// <summary>Rides on the end of the fill.</summary>
    public readonly SceneObject progressTickerObject = new SceneObject("marker").Add(new SpriteRenderer("hero.run", 3));
    private Vector2 originalLocalPosition;
    private bool inactiveMonth;
    private int shown = -1;

    // Its middle is that of the bar.
    public static readonly Template Template = new("present bar", o =>
    {
        var bar = new CalendarProgressBar();
        o.Add(bar)
            .Add(new SceneObject("level").At(-78, 20).Add(bar.levelBarText)).Add(new SceneObject("points").At(61, 20).Add(bar.points))
            .Add(new SceneObject("bar").At(-78, 7).Add(new SpriteRenderer("present.bar", 1)))
            .Add(bar.progressFillObject.At(-75, 4)).Add(bar.progressTickerObject.At(-76, 2))
            .Add(new SceneObject("present").At(71, -9).Add(new SpriteRenderer("present.gift", 2)));
    });

    /// <summary>What is won in this month does not reach the bar.</summary>
    public void disableBar()
    {
        inactiveMonth = true;
        foreach (var child in Object.Children) child.Active = false;
    }

    protected override void Started()
    {
        if (inactiveMonth) return;
        instance = this;
        originalLocalPosition = progressTickerObject.LocalPosition;
    }

    protected override void FrameStep()
    {
        var roster = CharacterManager.Get();
        if (inactiveMonth || shown == roster.currentCups) return;
        shown = roster.currentCups;
        int progress = shown - DEFAULT_LEVEL_POINTS * roster.currentLevel;
        levelBarText.Text = Texts.Get("calendar.level", roster.currentLevel + 1);
        points.Text = $"{progress}/{DEFAULT_LEVEL_POINTS}";
        progressFillObject.LocalScale = new(unitLength * progress, 1);
        progressTickerObject.LocalPosition = originalLocalPosition + new Vector2(unitLength * progress, 0);
    }
}
