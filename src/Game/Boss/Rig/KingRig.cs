using System.Numerics;
using static Plinder.KingParts;

namespace Plinder;

/// <summary>
/// The flying King with all his machinery, as the chase and the battle both use him. It sits on their root object; they say
/// where he goes and when. This file has his body and his moods, the others one weapon each.
/// </summary>
/// <param name="sequenceId">The name of all his tweens.</param>
public sealed partial class KingRig(string sequenceId) : Component
{
    /// <summary>The attack that his face gives away.</summary>
    public enum Plan { None, Cannon, Mincer, Mine, Drills }

    public const float PRESS_BUTTON_ANIM_TIME = 1.15f, PRESS_BUTTOM_MOVE_DOWN_TIME = 0.5f;
    public const float SCREAM_ANIM_TIME = 0.4f, HIT_ANIM_TIME = 0.85f;
    public const string NO_ANIM = "";
    private const float RoarShakeDelay = 0.3f;

    /// <summary>Of two moods that are set, the earlier one shows.</summary>
    private static readonly (string Clip, string When)[] moods =
    [
        ("hit", "Hit"), ("puff", "Scream"), ("roar", "Scream_Loop"),
        ("dive", "Scream_Still"), ("panic", "Panic"), ("talk", "Talk"),
        ("aim", nameof(Plan.Cannon)), ("hungry", nameof(Plan.Mincer)), ("sly", nameof(Plan.Mine)), ("grit", nameof(Plan.Drills)),
        ("laugh", "ButtonPress"), ("steer", "Steering"),
    ];

    /// <summary>Holds every picture and collider: while it is off, he is harmless.</summary>
    public readonly SceneObject parentTransform = new("body");
    public readonly WaveMovement horizontalWaveMovement = new() { waveEffect = new(0.6f, 2, Vector3.UnitX) };
    public readonly WaveMovement verticalWaveMovement = new() { waveEffect = new(0.3f, 2, Vector3.UnitY) };
    public readonly Animator kingAnim = Moods();

    /// <summary>The man, his pan and its flames.</summary>
    public SceneObject spriteTransform => figure.Object;

    private readonly Animator thrusterAnim = new Animator()
        .Clip("burns", 1).Track((jets, _) => ShowJets(jets, "pan.jet"))
        .Clip("coughs", 1).Track((jets, _) => ShowJets(jets, "pan.jet.cough"))
        .Clip("off", 1).Track((jets, _) => ShowJets(jets, null))
        .Go("*", "off", "Off")
        .Go("*", "coughs", "Panic,!Off")
        .Go("*", "burns", "!Panic,!Off");
    private readonly Animator bigThrusterAnim = new Animator()
        .Clip("off", 1).Track((flame, _) => flame.Get<SpriteRenderer>()!.Visible = false)
        .Clip("on", "pan.flame").Track((flame, _) => flame.Get<SpriteRenderer>()!.Visible = true)
        .Go("off", "on", "Active")
        .Go("on", "off", "!Active");
    private KingFigure figure = null!;

    private WaveMovement[] waveMovements = [];

    private Tweens Tweens => Scene.Tweens;

    /// <summary>Puts him on a root object, hidden.</summary>
    public KingRig BuildOn(SceneObject root)
    {
        figure = KingFigure.Build(kingAnim);
        waveMovements = [horizontalWaveMovement, verticalWaveMovement];
        var jets = new SceneObject("jets")
            .Add(thrusterAnim)
            .Add(Part("pan.jet", Ply.Flame, -23, -70))
            .Add(Part("pan.jet", Ply.Flame, 23, -70));
        figure.Object
            .Add(jets)
            .Add(Part("pan.flame", Ply.Flame, 0, -70).Add(bigThrusterAnim));
        parentTransform.Off()
            .Add(figure.Object)
            .Add(wingsParentGO.Add(leftWingGO).Add(rightWingGO))
            .Add(BuildCannon())
            .Add(BuildMincer())
            .Add(BuildDrills())
            .Add(BuildClaw());
        var hover = new SceneObject("hover").Add(verticalWaveMovement).Add(parentTransform);
        root.Add(this).Add(new SceneObject("sway").Add(horizontalWaveMovement).Add(hover));
        return this;
    }

    private static Animator Moods()
    {
        var animator = new Animator().Clip("idle", 1);
        string noneBefore = "";
        foreach (var (clip, when) in moods)
        {
            animator.Clip(clip, 1).Go("*", clip, noneBefore + when);
            noneBefore += $"!{when},";
        }
        return animator.Go("*", "idle", noneBefore);
    }

    private static void ShowJets(SceneObject jets, string? sprite)
    {
        const int framesEach = 4;
        for (int i = 0; i < jets.Children.Count; i++)
        {
            var jet = jets.Children[i].Get<SpriteRenderer>()!;
            jet.Name = sprite;
            if (jet.Sprite is { } flame)
                jet.Frame = ((int)(jets.Scene.Clock.Game / Clock.Frame) / framesEach + i) % flame.Frames.Length;
        }
    }

    // ---- his tweens

    /// <summary>A sequence in game time, which ends when he is stopped.</summary>
    public Sequence NewSequence() => Own(Tweens.Sequence(Object));

    public T Own<T>(T tween) where T : Tween => tween.Named(sequenceId).InGameTime();

    /// <summary>Cuts short whatever he is at. What would come of it later would come out of nowhere.</summary>
    public void Stop()
    {
        Tweens.Kill(sequenceId);
        StopRoutines();
        Shake.Instance?.End();
    }

    /// <summary>A move of the whole King from wherever he is when it begins.</summary>
    public Tween MoveBy(float x, float y, float seconds) => Tweens.MoveLocal(Object, new(x, y), seconds).Relative();

    public void ToggleWaveMoves(bool activate)
    {
        foreach (var wave in waveMovements)
            if (activate) wave.StartWaveEffect();
            else wave.EndWaveEffect();
    }

    public void ResetWavePositions()
    {
        parentTransform.LocalPosition = default;
        horizontalWaveMovement.ResetPosition();
        verticalWaveMovement.ResetPosition();
    }

    // ---- moods and flames

    public void StartSteeringAnim() => kingAnim.Set("Steering", true);
    public void EndSteeringAnim() => kingAnim.Set("Steering", false);
    public void StartScreamStillAnim() => kingAnim.Set("Scream_Still", true);
    public void EndScreamStillAnim() => kingAnim.Set("Scream_Still", false);
    public void StartTalkAnim() => kingAnim.Set("Talk", true);
    public void EndTalkAnim() => kingAnim.Set("Talk", false);
    public void StartPanicAnim() => kingAnim.Set("Panic", true);
    public void EndPanicAnim() => kingAnim.Set("Panic", false);
    public void StartBigThrusterAnim() => bigThrusterAnim.Set("Active", true);
    public void EndBigThrusterAnim() => bigThrusterAnim.Set("Active", false);
    public void StartThrusterOffAnim() => thrusterAnim.Set("Off", true);
    public void EndThrusterOffAnim() => thrusterAnim.Set("Off", false);
    public void StartThrusterPanicAnim() => thrusterAnim.Set("Panic", true);
    public void EndThrusterPanicAnim() => thrusterAnim.Set("Panic", false);

    public void ToggleSoot(bool sooty) => figure.ToggleSoot(sooty);

    private void Announce(Plan plan, bool on = true) => kingAnim.Set(plan.ToString(), on);

    public void PlayPressButtonAnim() => StartRoutine(_PlayPressButtonAnim(autoEnd: true));
    public void StartPressButtonAnim() => StartRoutine(_PlayPressButtonAnim(autoEnd: false));
    public void EndPressButtonAnim() => kingAnim.Set("ButtonPress", false);

    private IEnumerator<Wait> _PlayPressButtonAnim(bool autoEnd)
    {
        StartRoutine(_PressButtonMoveDown());
        kingAnim.Set("ButtonPress", true);
        yield return Wait.Seconds(PRESS_BUTTON_ANIM_TIME);
        if (autoEnd) EndPressButtonAnim();
    }

    private IEnumerator<Wait> _PressButtonMoveDown()
    {
        yield return Wait.Seconds(PRESS_BUTTOM_MOVE_DOWN_TIME);
        Sound("timerswitch");
        var punch = parentTransform.LocalPosition + new Vector2(0, -5);
        Own(Tweens.PunchPosition(parentTransform, punch, seconds: 0.75f, vibrato: 2, elasticity: 0.5f));
    }

    /// <summary>The King draws breath and screams, without a sound.</summary>
    public void StartScreamAnim(float loopTime) => StartRoutine(_ScreamAnimLoop(loopTime));

    /// <summary>The same aloud: the tower shakes.</summary>
    public void PlayScreamAnimLoop(float time)
    {
        StartScreamAnim(time);
        StartRoutine(_RoarScreenShake(time));
    }

    private IEnumerator<Wait> _ScreamAnimLoop(float time)
    {
        kingAnim.Set("Scream", true);
        yield return Wait.Seconds(SCREAM_ANIM_TIME);
        kingAnim.Set("Scream", false);
        kingAnim.Set("Scream_Loop", true);
        yield return Wait.Seconds(time);
        kingAnim.Set("Scream_Loop", false);
    }

    private static IEnumerator<Wait> _RoarScreenShake(float time)
    {
        yield return Wait.Seconds(RoarShakeDelay);
        ShakeView(time, 3);
        yield return Wait.Seconds(SCREAM_ANIM_TIME - RoarShakeDelay);
        Sound("king_roar_1");
    }

    /// <param name="nextAnim">The mood that he is in afterwards.</param>
    public void PlayHitAnim(string nextAnim) => StartRoutine(_PlayHitAnim(nextAnim));

    private IEnumerator<Wait> _PlayHitAnim(string nextAnim)
    {
        kingAnim.Set("Hit", true);
        yield return Wait.Seconds(HIT_ANIM_TIME);
        kingAnim.Set("Hit", false);
        if (nextAnim != NO_ANIM) kingAnim.Set(nextAnim, true);
    }
}
