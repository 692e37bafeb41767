using static Plinder.KingParts;

namespace Plinder;

/// <summary>The mincer, a blender's blade below the pan: he sheds his wings and drops through the whole view on it.</summary>
public sealed partial class KingRig
{
    public const float MINCER_INITIAL_Y_POS = -40, MINCER_TARGET_Y_POS = -79;
    private const float Anticipation = 30, Dive = 604;
    private const float spikeShakeDuration = 0.5f, spikeShakeStrength = 1, spikeShakeRandomness = 90;
    private const int spikeShakeVibrato = 10;

    /// <summary>From his coming until he drops.</summary>
    private const float UntilDive = 2.05f;

    private static readonly Func<float, float> showMincerCurve = Ease.OutQuad, spikeChargeAnticipationCurve = Ease.OutQuad;
    private static readonly Func<float, float> spikeChargeMoveCurve = part => part * (0.5f + 0.5f * part);

    /// <summary>High enough that nobody slips through it between two steps of the dive.</summary>
    public readonly BoxCollider mincerCollider = new(54, 20, 0, -8);

    public float MincerVolume { get; init; } = 0.8f;

    private readonly SceneObject spikeBottomGO = new("mincer"), spikeSpriteTransform = Part("pan.blade", Ply.Tool);

    /// <summary>Where the blade will come down, and from its middle outwards how much of the time is over.</summary>
    private readonly SceneObject lane = new("lane"), laneFill = new("fill");

    /// <summary>"Active" is its brake: the blade stands still until it is clear of the pan.</summary>
    private readonly Animator spikeMincerAnim = new Animator()
        .Clip("spins", "pan.blade")
        .Clip("stands", "pan.blade", fps: 0)
        .Go("spins", "stands", "Active")
        .Go("stands", "spins", "!Active");

    private SceneObject BuildMincer()
        => spikeBottomGO.Off()
            .Add(lane.At(0, MINCER_TARGET_Y_POS)
                .Add(LaneOfBlade())
                .Add(laneFill.Add(LaneOfBlade())))
            .Add(spikeSpriteTransform.Add(spikeMincerAnim).Add(Hazard(mincerCollider)));

    private Plate LaneOfBlade()
    {
        var plate = Warning(mincerCollider.Size.X, Dive);
        plate.Pivot = new(0.5f, 1);
        return plate;
    }

    /// <summary>While the player is dead there is nobody to warn, and the view runs back past it.</summary>
    protected override void FrameStep() => lane.Active = Player.instance?.IsAlive() != false;

    public void ToggleSpikes(bool active) => spikeBottomGO.Active = active;

    public static King.VerticalLane RandomLane() => (King.VerticalLane)Chance.Range(0, (int)King.VerticalLane.Length);

    /// <summary>The whole attack, from where he stands above the view.</summary>
    /// <param name="descent">How far he comes down first, to be seen.</param>
    public Sequence SpikeCharge(float descent)
    {
        ToggleSpikes(true);
        ToggleWings(true);
        ToggleWaveMoves(true);
        HideMincer();
        StartSteeringAnim();
        Announce(Plan.Mincer);
        laneFill.LocalScale = new(0, 1);
        return NewSequence()
            .Append(MoveBy(0, -descent, 0.7f).Ease(moveBorderCannonCurve))
            .Append(EndSteeringAnim)
            .Wait(0.35f)
            .Append(StartPressButtonAnim)
            .Wait(0.5f)
            .Append(ShowMincer)
            .Append(() => ShakeView(seconds: 1, strength: 1))
            .Append(EjectWingsDebris)
            .Append(MoveBy(0, Anticipation, 0.3f).Ease(spikeChargeAnticipationCurve))
            .Append(EndPressButtonAnim)
            .Append(EndThrusterOffAnim)
            .Wait(0.1f)
            .Append(StartScreamStillAnim)
            .Wait(0.1f)
            .Insert(0, Tweens.ScaleX(laneFill, 1, UntilDive).Ease(Ease.Linear))
            .Append(() => Sound("king_spike_fall"))
            .Append(MoveBy(0, -Dive, 1).Ease(spikeChargeMoveCurve));
    }

    private void ShowMincer()
    {
        Sound("king_spike_appear", MincerVolume);
        Own(Tweens.MoveLocalY(spikeSpriteTransform, MINCER_TARGET_Y_POS, 0.1f)).Ease(showMincerCurve).Then(() =>
        {
            spikeMincerAnim.Set("Active", false);
            mincerCollider.Object.Active = true;
            BringOut(spikeSpriteTransform, true);
        });
    }

    /// <summary>Inside the pan it cuts nobody.</summary>
    private void HideMincer()
    {
        spikeSpriteTransform.LocalPosition = new(0, MINCER_INITIAL_Y_POS);
        spikeMincerAnim.Set("Active", true);
        mincerCollider.Object.Active = false;
        BringOut(spikeSpriteTransform, false);
    }

    public void StowMincer()
    {
        EndScreamStillAnim();
        EndThrusterOffAnim();
        ToggleSpikes(false);
        ToggleWaveMoves(false);
        HideMincer();
        RestoreWingsDebris();
        Announce(Plan.Mincer, on: false);
    }

    public void ApplyMincerShake()
        => Own(Tweens.ShakePosition(
            parentTransform, new(spikeShakeStrength), spikeShakeDuration, spikeShakeVibrato, spikeShakeRandomness));

    public void ApplySpikeChargeShake() => Own(Tweens.ShakePosition(parentTransform, new Vector2(3), 1.5f, fades: false));
}
