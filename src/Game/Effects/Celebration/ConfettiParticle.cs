namespace Plinder;

/// <summary>One piece of paper: falls and spins, each frame by the same bit.</summary>
public sealed class ConfettiParticle : Component
{
    private const float FADE_AFTER = 12, GONE_BELOW = 500;
    private const int ORDER = 30, ORDER_ON_CALENDAR = 1010;
    /// <summary>Fireworks wear them too.</summary>
    public static readonly Rgba[] colors = [new(234, 255, 0), new(255, 0, 211), new(89, 245, 246), new(67, 182, 18)];

    public static readonly Template Template = new("confetti piece", o => o
        .Add(new SpriteRenderer("fx.confetti", ORDER))
        .Add(new AnimatedElement("fx.confetti"))
        .Add(new ConfettiParticle()));

    public Vector2 v;
    public bool calendarConfetti;
    private float divider = 1;
    private Vector2 k;

    protected override void Started()
    {
        divider = 3 + Chance.Range(0, 5);
        if (Chance.Range(0, 50) <= 25) divider = -divider;
        k = new Vector2(0, -Chance.Range(20, 50) / 100f);
        var picture = Get<SpriteRenderer>()!;
        picture.Tint = colors[Chance.Range(0, colors.Length)];
        if (calendarConfetti)
            Scene.Tweens.Fade(picture, 0, 1).Delay(FADE_AFTER).Then(() => Object.Active = false);
    }

    public void Take(bool onCalendar)
    {
        calendarConfetti = onCalendar;
        var picture = Get<SpriteRenderer>()!;
        picture.Order = onCalendar ? ORDER_ON_CALENDAR : ORDER;
        picture.Alpha = 1;      // it may have faded on the calendar
        Get<AnimatedElement>()?.reset();
    }

    protected override void FrameStep()
    {
        Object.LocalAngle += divider;
        Object.LocalPosition += v + k;
        // The calendar lies at the foot of the tower, however high the player is.
        var watcher = calendarConfetti ? CalendarController.instance?.cam?.Position : Player.instance?.Position;
        if (watcher?.Y > Position.Y + GONE_BELOW) Object.Active = false;
    }
}
