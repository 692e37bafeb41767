/*
 * Counts down to the end of the current day on a board that hangs from the top of the view.
 * Created parks the board out of sight, Started fixes the end time and writes the next day on the
 * egg, and FrameStep refreshes the digits and opens the egg once. Show and MakeWay each set a flag
 * and leave it to Move to work out from both where the board belongs. The countdown doesn't look
 * at those flags, so it runs on while the board is up.
 */
namespace Plinder;

/// <summary>Drops in at checkpoints and tells how long it is to the next tower.</summary>
public sealed partial class NewLevelClock : Component
{
    private const float shownAbove = 10, hiddenAbove = 280, moves = 0.8f, hatches = 0.333f;
    // From where it hangs: a little above the view, on two strings that pass between the signs at the top.
    private const int plateTop = -46, plateMiddle = -60, strings = 28, width = 112;
    private const int eggLeft = -55, eggTop = -39, eggMiddle = 14, numberTop = -14, hoursMiddle = -17, unitAfter = 9, apart = 25;

    public static NewLevelClock? instance;
    public required NumberComponent hours, minutes, seconds;
    /// <summary>The next tower's, with its day: an egg of the calendar.</summary>
    public required SceneObject egg;
    public required NumberComponent nextDay;
    /// <summary>The egg opens when the day is over, and somebody new runs.</summary>
    public required AnimatedElement transition, availableLoop;
    /// <summary>An offer to show others a cup that was just won.</summary>
    public SceneObject? checkpointShare;
    /// <summary>
    /// One second before the next day begins, set in Started and not moved afterwards.
    /// </summary>
    private DateTime midnight;
    /// <summary>
    /// The first lets the egg open only once; the second overrides Down in Move without changing
    /// it.
    /// </summary>
    private bool finished, makesWay;

    public bool Down { get; set; }

    public static readonly Template Template = new("clock", o =>
    {
        const int order = Ui.HUD + 2;
        var board = new SceneObject("board");
        foreach (int x in new[] { -strings, strings })
            board.Add(new SceneObject("string").At(x, plateTop / 2)
                .Add(new Plate(1, -plateTop + 2, SpriteSheets.Shared.Palette['6'], Ui.HUD)));
        board.Add(new SceneObject("plate").At(0, plateMiddle).Add(new Panel("ui.panel", width, 32, Ui.HUD + 1)));
        var nextDay = new NumberComponent { digits = "day.digits", order = order + 1 };
        var egg = new SceneObject("egg").At(eggLeft, eggTop)
            .Add(new SpriteRenderer("day.egg", order))
            .Add(new SceneObject("number").Add(nextDay));
        var pop = new AnimatedElement("fx.pop")
        {
            started = false,
            disableOnFinish = true,
            disableSpriteRenderererWhenNotActive = true,
        };
        var runner = new AnimatedElement("hero.win") { started = false, disableSpriteRenderererWhenNotActive = true };
        board.Add(egg);
        // Both clips stand on the same spot, where the egg is, so the runner appears where the egg
        // popped.
        foreach (var clip in new[] { pop, runner })
            board.Add(new SceneObject("clip").At(eggLeft + eggMiddle, plateMiddle + 4)
                .Add(new SpriteRenderer { Order = order })
                .Add(clip));
        // With units in place of colons nobody takes it for the stopwatch.
        var units = Texts.Get("clock.units").Split(' ');
        // Adds one number and its unit to the board. Groups 0, 1 and 2 put the digits at x = -17,
        // 8 and 33, with the units 9 further right. The text for the units must split at its
        // spaces into at least three parts, or the lookup fails.
        NumberComponent Digits(int group)
        {
            var digits = new NumberComponent { digits = "digits.Sign.Yolk", kerning = -1, leadingZeros = 2, order = order };
            var unit = new Label(units[group], order: order) { Pivot = new(0, 0.5f), Colour = SpriteSheets.Shared.Palette['2'] };
            int x = hoursMiddle + apart * group;
            board.Add(new SceneObject("digits").At(x, plateMiddle + 9).Add(digits))
                .Add(new SceneObject("unit").At(x + unitAfter, plateMiddle + 3).Add(unit));
            return digits;
        }
        var clock = new NewLevelClock
        {
            hours = Digits(0),
            minutes = Digits(1),
            seconds = Digits(2),
            egg = egg,
            nextDay = nextDay,
            transition = pop,
            availableLoop = runner,
        };
        clock.checkpointShare = ShareScreenButton.Make("ui.small", order + 1, offer => offer.ShareWithMessage())
            .At(width / 2 + 6, plateMiddle + 4)
            .Off();
        o.Tagged("Clock").Add(board.Add(clock.checkpointShare).Add(new RestSign())).Add(clock);
    });

    protected override void Created()
    {
        instance = this;
        // Starts at the hidden height, so that the first Show has a way to drop.
        Object.LocalPosition = new Vector2(0, Scene.Drawing.HalfHeight + hiddenAbove);
    }

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }

    protected override void Started()
    {
        var next = Globals.getCurrentTime().Date.AddDays(1);
        // The second taken off makes the count reach zero at 23:59:59, while the date is still the
        // old one. At 21:30:00 the board reads 02, 29 and 59.
        midnight = next.AddSeconds(-1);
        CalendarDay.Write(next, nextDay, numberTop);
        nextDay.setColor(SpriteSheets.Shared.Palette['2']);
    }

    public void Show(bool show)
    {
        // A repeated call with the same value ends here, so it neither plays the sound again nor
        // restarts the move.
        if (show == Down) return;
        Down = show;
        SoundManager.instance.playSound(show ? "clock_in" : "clock_out", 0.8f);
        Move();
    }

    /// <summary>Keeps it out of the view for a while, without a sound. It stays <see cref="Down"/>, and comes back.</summary>
    public void MakeWay(bool way)
    {
        makesWay = way;
        // A board that is up needs no move, but the flag is kept: a later Show then still aims at
        // the hidden height until the way is given back.
        if (Down) Move();
    }

    private void Move()
    {
        bool show = Down && !makesWay;
        // The phone's offset goes on both heights, so the distance travelled stays 270 either way.
        float above = (show ? shownAbove : hiddenAbove) + (Globals.isIphoneX ? Globals.iPhoneXOffset.Y : 0);
        // Stops a move still under way, which would otherwise pull at the same Y as the new one.
        Scene.Tweens.Kill(Object);
        Scene.Tweens.MoveLocalY(Object, MathF.Floor(Scene.Drawing.HalfHeight) + above, moves)
            .Ease(show ? Ease.InBounce : Ease.OutCubic);
    }

    public void ShowSharing(bool show, string message)
    {
        // The message is set even when the offer stays hidden, either by the argument or because
        // sharing isn't possible.
        checkpointShare?.Get<ShareScreenButton>()!.SetShareMessage(message);
        checkpointShare?.Active = show && ShareScreen.IsPossible;
    }

    protected override void FrameStep()
    {
        // The span starts below 24 hours, so its Hours part holds the whole count and no days are
        // lost.
        var left = midnight - Globals.getCurrentTime();
        hours.SetNumber(left.Hours);
        minutes.SetNumber(left.Minutes);
        seconds.SetNumber(left.Seconds);
        // Zero itself already counts as over. Without the flag the pop would start again in each
        // later frame.
        if (finished || left > TimeSpan.Zero) return;
        finished = true;
        egg.Active = false;
        transition.start();
        // The runner waits a third of a second, so the pop is seen first.
        Scene.Tweens.After(this, hatches, availableLoop.start);
    }
}
