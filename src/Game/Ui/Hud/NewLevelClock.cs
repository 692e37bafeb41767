namespace Plinder;

/// <summary>Drops in at checkpoints and tells how long it is to the next tower.</summary>
public sealed partial class NewLevelClock : Component
{
    private const float shownAbove = 10, hiddenAbove = 280, moves = 0.8f, hatches = 0.333f;
    // From where it hangs: a little above the view, on two strings that pass between the signs at the top.
    private const int plateTop = -46, plateMiddle = -60, strings = 28, width = 128;

    public static NewLevelClock? instance;
    public required NumberComponent hours, minutes, seconds;
    /// <summary>The egg opens when the day is over, and somebody new runs.</summary>
    public required AnimatedElement transition, availableLoop;
    /// <summary>An offer to show others a cup that was just won.</summary>
    public SceneObject? checkpointShare;
    private readonly RestSign sign = new();
    private DateTime midnight;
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
        var egg = new AnimatedElement
        {
            animationSprites = [.. Look.All("fx.pop")],
            looping = false,
            started = false,
            disableOnFinish = true,
        };
        var runner = new AnimatedElement("hero.win") { started = false, disableSpriteRenderererWhenNotActive = true };
        board.Add(new SceneObject("egg").At(-42, plateMiddle + 4).Add(new SpriteRenderer("egg.tiny", order)).Add(egg))
            .Add(new SceneObject("runner").At(-42, plateMiddle + 4).Add(new SpriteRenderer("hero.win", order)).Add(runner))
            .Add(new SceneObject("clock face").At(-21, plateMiddle + 4).Add(new SpriteRenderer("clock.tiny", order)));
        NumberComponent Digits(int x)
        {
            var digits = new NumberComponent { digits = "digits.Sign.Yolk", kerning = -1, leadingZeros = 2, order = order };
            board.Add(new SceneObject("digits").At(x, plateMiddle + 9).Add(digits));
            if (x < 36)
                board.Add(new SceneObject("colon").At(x + 9, plateMiddle + 4).Add(new Label(":", Face.Sign, Ink.Yolk, order)));
            return digits;
        }
        var clock = new NewLevelClock
        {
            hours = Digits(0),
            minutes = Digits(18),
            seconds = Digits(36),
            transition = egg,
            availableLoop = runner,
        };
        clock.checkpointShare = ShareScreenButton.Make("ui.small", order + 1, offer => offer.ShareWithMessage())
            .At(width / 2, plateMiddle + 4);
        o.Tagged("Clock").Add(board.Add(clock.sign)).Add(clock.checkpointShare).Add(clock);
    });

    protected override void Created()
    {
        instance = this;
        Object.LocalPosition = new Vector2(0, Scene.Drawing.HalfHeight + hiddenAbove);
    }

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }

    protected override void Started() => midnight = Globals.getCurrentTime().Date.AddDays(1).AddSeconds(-1);

    public void Show(bool show)
    {
        if (show == Down) return;
        Down = show;
        if (sign.IsShown) SoundManager.instance.playSound(show ? "clock_in" : "clock_out", 0.8f);
        Move();
    }

    /// <summary>Keeps it out of the view for a while, without a sound. It stays <see cref="Down"/>, and comes back.</summary>
    public void MakeWay(bool way)
    {
        makesWay = way;
        if (Down) Move();
    }

    private void Move()
    {
        bool show = Down && !makesWay;
        float above = (show ? shownAbove : hiddenAbove) + (Globals.isIphoneX ? Globals.iPhoneXOffset.Y : 0);
        Scene.Tweens.Kill(Object);
        Scene.Tweens.MoveLocalY(Object, MathF.Floor(Scene.Drawing.HalfHeight) + above, moves)
            .Ease(show ? Ease.InBounce : Ease.OutCubic);
    }

    public void ShowSharing(bool show, string message)
    {
        checkpointShare?.Get<ShareScreenButton>()!.SetShareMessage(message);
        if (checkpointShare != null) sign.Stays = checkpointShare.Active = show && ShareScreen.IsPossible;
    }

    protected override void FrameStep()
    {
        var left = midnight - Globals.getCurrentTime();
        hours.SetNumber(left.Hours);
        minutes.SetNumber(left.Minutes);
        seconds.SetNumber(left.Seconds);
        if (finished || left > TimeSpan.Zero) return;
        finished = true;
        sign.ShowNews();
        transition.start();
        Scene.Tweens.After(this, hatches, availableLoop.start);
    }
}
