/*
 * Takes a block from hidden to solid and back when the chunk's switch sends its message.
 * SetRunning turns picture, box and frame counting on together; PhysicsStep then goes through the
 * pictures at changing speed until they run out. Vanish ends the run and tells the chunk, which
 * lets the switch come up again.
 */
namespace Plinder;

/// <summary>
/// A block that is only there for some seconds after its chunk's switch was bumped. Its face shows the time left.
/// </summary>
public sealed class TimerBlock() : SteppedPictures(fps: 10)
{
    public const string Activate = "timeTilesActivate";

    private const int slowFrame = 5, fastFrame = 19, popFrame = 21;
    private const float slowGap = 0.5f;

    private bool _animate;

    public static readonly Template Template = new("timer_block", o =>
    {
        var renderer = new SpriteRenderer("timer.block", order: 3) { Visible = false };
        o.Tagged("Default").In(Layers.scenery)
            .Add(new BoxCollider(16, 16, 8, -8) { On = false })
            .Add(renderer)
            .Add(new TimerBlock { sprites = Look.All("timer.block"), _sr = renderer });
    });

    protected override void Received(string message, object? value)
    {
        if (message == Activate) timeTilesActivate();
    }

    public void timeTilesActivate() => SetRunning(true);

    public void changeFrameRate(int fps) => _fGap = 1f / fps;

    /// <summary>
    /// Leaves _index alone, so the switch's second call during a run does not start the count
    /// again.
    /// </summary>
    private void SetRunning(bool runs) => _animate = _sr.Visible = Get<BoxCollider>()!.On = runs;

    protected override void PhysicsStep()
    {
        if (!_animate || !StepFrames()) return;
        if (_index >= sprites.Length) Vanish();

        // Frames 5 to 18 are held 0.5 s each, about 7 s in all; the others go by at _fps. A dying
        // player cuts the slow part short, and as his case stands before popFrame, the box then
        // stays until Vanish.
        if (_index == fastFrame) changeFrameRate(_fps);
        else if (_index == slowFrame) _fGap = slowGap;
        else if (Player.instance is { dying: true }) changeFrameRate(_fps);
        else if (_index == popFrame)
        {
            Get<BoxCollider>()!.On = false;
            StartRoutine(Pop());
        }
        ShowFrame();
    }

    private void Vanish()
    {
        _index = 0;
        SetRunning(false);
        // Every block that runs out sends this; the switch acts on the first and ignores the rest,
        // its box being on by then.
        Object.Parent?.Broadcast(TimerSwitch.Reactivate);
        Object.LetGoOfHook(HookRelease.Reach.Me, "timing block broke the grapple");
    }

    /// <summary>Each at a moment of its own, so that a row of them crackles.</summary>
    private static IEnumerator<Wait> Pop()
    {
        yield return Wait.Seconds(Chance.Range(10, 40) * Clock.Step);
        SoundManager.instance.playSound("fruit_collect", pitchShift: Chance.Range(-0.3f, 0.3f), v: 1);
    }
}
