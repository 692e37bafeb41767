/*
 * Shows the running time, the leader's name and, after a new record, a ribbon. Build lays out the
 * object tree with the leader switched off, and Started folds the ribbon away and fills in the
 * leader if there is one. From then on the static events of SpeedrunMode drive it: each change of
 * time goes to the label, and a record unfolds the ribbon, which then pulses.
 */
namespace Plinder;

/// <summary>
/// The official clock on the steps of the trophy. A ribbon unfolds below it when the day's best time is beaten.
/// </summary>
public sealed class SpeedrunWatch : Component
{
    private const int order = 6, ribbonEnds = 30;
    private const float appearAnimationTime = 0.3f, tweenScaleUnit = 1.1f, tweenScaleDuration = 0.5f;

    private readonly TimeLabel timerText =
        new(Speedrun.TimeFormat.INCLUDE_FRACTION, order + 1) { Tint = SpriteSheets.Shared.Palette['d'] };
    private readonly Label firstNameText = new("", Face.Sign, order: order + 1) { Pivot = new(0, 0.5f) };
    private readonly SceneObject newRecordParent = new("record"), newRecordMain = new("ribbon"), leader = new("leader");

    public static readonly Template Template = new("stopwatch", o => new SpeedrunWatch().Build(o));

    private void Build(SceneObject o)
    {
        var words = new Label(Texts.Get("speedrun.record"), Face.Sign, order: order + 3);
        // The width of the words is rounded up to an even number, so that half the ribbon is
        // whole: words 45 wide give 2 * 23 + 30 = 76.
        newRecordMain
            .Add(new Panel("run.ribbon", 2 * MathF.Ceiling(words.Size.X / 2) + ribbonEnds, 21, order + 2))
            .Add(new SceneObject("words").At(0, 1).Add(words));
        leader
            .Add(new SpriteRenderer("cup.tiny", order + 1))
            .Add(new SceneObject("name").At(6, 2).Add(firstNameText));
        o.Add(this)
            .Add(new SpriteRenderer("run.clock", order))
            .Add(new SceneObject("time").At(0, -1).Add(timerText))
            .Add(newRecordParent.At(0, -24).Add(newRecordMain))
            .Add(leader.At(44, -4).Off());
    }

    protected override void Enabled()
    {
        // The events are static and would hold on to this watch, so Disabled must take off
        // whatever is added here.
        SpeedrunMode.onChangeTimerEvent += UpdateTimerText;
        SpeedrunMode.onNewRecordEvent += NewRecord;
    }

    protected override void Disabled()
    {
        SpeedrunMode.onChangeTimerEvent -= UpdateTimerText;
        SpeedrunMode.onNewRecordEvent -= NewRecord;
    }

    protected override void Started()
    {
        // Height 0 hides the ribbon while it stays active; NewRecord scales it up to 1.
        newRecordParent.LocalScale = new Vector2(1, 0);
        if (CustomLeaderboard.Leader is not { } first) return;
        leader.Active = true;
        firstNameText.Text = first.name;
    }

    public void UpdateTimerText(float newTime) => timerText.Seconds = newTime;

    public void NewRecord() => Scene.Tweens.Scale(newRecordParent, 1, appearAnimationTime).Then(Pulse);

    /// <summary>
    /// Scales the inner object, so that the pulse leaves the unfolded scale of its parent alone.
    /// </summary>
    private void Pulse() => Scene.Tweens.Scale(newRecordMain, tweenScaleUnit, tweenScaleDuration).Loop(loops: Loops.BackAndForth);
}
