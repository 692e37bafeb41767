/*
 * Runs the drill attack from hidden to hidden. PrepareDrills swaps the wings for two corks with
 * their drills drawn in, and AppendTakeOutDrills adds the button press and the coming out to the
 * caller's sequence. StartDrilling makes the drills deadly, changes the sway and returns the
 * climb. HideDrillWings draws everything in again, and StowDrills gives back sway, mood and wings.
 * The attack needs that order, since only PrepareDrills sets the starting places. The private
 * helpers insert the tweens of both corks and of each pair of drills at given times.
 */
using System.Numerics;
using static Plinder.KingParts;

namespace Plinder;

/// <summary>The drills, six corkscrews that point up: two in a cork on each side, and two behind his shoulders.</summary>
public sealed partial class KingRig
{
    public const float INITIAL_DRILL_POS_Y = -8, TARGET_DRILL_POS_Y = 39, CHAIR_DRILL_APPEAR_TIME = 0.4f;
    private const float takeOutTime = 0.45f, drillsTakeOutTime = 0.25f, FarRowLag = 0.075f;

    public static readonly Func<float, float> drillMoveCurve = Ease.InOutSine;
    private static readonly Func<float, float> takeOutCurve = Ease.OutCubic, drillsTakeOutCurve = Ease.OutBack;
    private static readonly Vector2 INITIAL_WINGDRILL_POS = new(-16, -4), TARGET_WINGDRILL_POS = new(64, -4);

    private readonly SceneObject drillGO = new("drills"), leftWingDrill = new("left cork"), rightWingDrill = new("right cork");
    /// <summary>So near to each other that a player who clings to a wall is safe.</summary>
    private readonly KingDrill[] closeDrills = [KingDrill.Build(-18, 6), KingDrill.Build(18, 6)];
    /// <summary>
    /// With the corks out at 64 and -64 this pair stands at 66 and -66, outside the close one at 46
    /// and -46.
    /// </summary>
    private readonly KingDrill[] farDrills = [KingDrill.Build(2, 6), KingDrill.Build(-2, 6)];
    private readonly KingDrill[] drillsChair = [KingDrill.Build(28, 14), KingDrill.Build(-28, 14)];
    private readonly WaveEffect drillWaveEffect = new(0.45f, 9, Vector3.UnitX);

    private KingDrill[] allDrills => [.. closeDrills, .. farDrills];
    private KingDrill[] DrillsAndChair => [.. allDrills, .. drillsChair];

    private SceneObject BuildDrills() => drillGO.At(0, -48).Off()
        .Add(leftWingDrill
            .Add(Part("pan.cork", Ply.Wing))
            .Add(closeDrills[0].Object)
            .Add(farDrills[0].Object))
        .Add(rightWingDrill
            .Add(Part("pan.cork", Ply.Wing, mirrored: true))
            .Add(closeDrills[1].Object)
            .Add(farDrills[1].Object))
        .Add(drillsChair[0].Object)
        .Add(drillsChair[1].Object);

    /// <summary>Makes him ready, out of sight.</summary>
    public void PrepareDrills()
    {
        ToggleWings(false);
        ToggleDrill(true);
    }

    /// <summary>The drills always come drawn in.</summary>
    private void ToggleDrill(bool active)
    {
        if (active)
        {
            // Set outright, so an attack that was cut short halfway leaves no cork or drill out
            // for the next one.
            leftWingDrill.LocalPosition = INITIAL_WINGDRILL_POS;
            rightWingDrill.LocalPosition = Mirrored(INITIAL_WINGDRILL_POS);
            foreach (var drill in DrillsAndChair) drill.Height = INITIAL_DRILL_POS_Y;
        }
        drillGO.Active = active;
        Announce(Plan.Drills, active);
    }

    /// <summary>Adds to a sequence: the drills come out and spin.</summary>
    public Sequence AppendTakeOutDrills(Sequence attack) => attack
        .Append(PlayPressButtonAnim)
        .Wait(0.65f)
        .Append(TakeOutDrillWings)
        .Wait(1.2f)
        .Append(StartSteeringAnim)
        .Wait(0.15f);

    /// <summary>The drills are deadly from here, and the King is under way.</summary>
    public Sequence StartDrilling(float climb, float seconds)
    {
        // These three act at the call itself; only the climb is left to the returned sequence.
        StartBigThrusterAnim();
        ToggleDrillColliders(true);
        horizontalWaveMovement.ChangeAndStartEffect(drillWaveEffect);
        return NewSequence().Append(MoveBy(0, climb, seconds).Ease(drillMoveCurve));
    }

    public void ToggleDrillColliders(bool activate)
    {
        foreach (var drill in DrillsAndChair) drill.Deadly = activate;
    }

    /// <summary>
    /// The corks slide until 0.45 s, the close row rises from 0.5 to 0.75, the far row from 0.575
    /// to 0.825, and the chair pair from 0.6 to 1.0. So all are out before the 1.2 s wait in
    /// AppendTakeOutDrills ends.
    /// </summary>
    private void TakeOutDrillWings()
    {
        var steps = NewSequence();
        SlideCorks(steps, 0, TARGET_WINGDRILL_POS);
        SlideRows(steps, 0.5f, TARGET_DRILL_POS_Y);
        steps.Insert(0.6f, AppearChairDrills);
        steps.Insert(0.8f, SpinStartWingDrills);
    }

    /// <summary>
    /// The far row is in at 0.1 + 0.075 + 0.25 = 0.425 s, before the corks move at 0.5; the whole
    /// takes 0.95 s. The drills stay deadly until ToggleDrillColliders or StowDrills says
    /// otherwise.
    /// </summary>
    public void HideDrillWings()
    {
        SpinStopWingDrills();
        DisappearChairDrills();
        var steps = NewSequence();
        SlideRows(steps, 0.1f, INITIAL_DRILL_POS_Y);
        SlideCorks(steps, 0.5f, INITIAL_WINGDRILL_POS);
    }

    private void SpinStartWingDrills() => Spin(allDrills, true);
    private void SpinStopWingDrills() => Spin(allDrills, false);

    private void AppearChairDrills()
        => Slide(NewSequence().Then(() => Spin(drillsChair, true)), 0, drillsChair, TARGET_DRILL_POS_Y, CHAIR_DRILL_APPEAR_TIME);

    private void DisappearChairDrills()
    {
        Spin(drillsChair, false);
        Slide(NewSequence(), 0, drillsChair, INITIAL_DRILL_POS_Y, drillsTakeOutTime);
    }

    /// <summary>
    /// Nothing slides here: the drills vanish at once, so let HideDrillWings finish first if its
    /// retreat is to be seen.
    /// </summary>
    public void StowDrills()
    {
        horizontalWaveMovement.EndAndResetOriginalEffect();
        EndSteeringAnim();
        ToggleWings(true);
        ToggleDrillColliders(false);
        ToggleDrill(false);
    }

    /// <summary>
    /// Takes the place of the left cork only; the right one gets it mirrored, so (64, -4) becomes
    /// (-64, -4).
    /// </summary>
    private void SlideCorks(Sequence steps, float at, Vector2 left) => steps
        .Insert(at, Tweens.MoveLocal(leftWingDrill, left, takeOutTime).Ease(takeOutCurve))
        .Insert(at, Tweens.MoveLocal(rightWingDrill, Mirrored(left), takeOutTime).Ease(takeOutCurve));

    private void SlideRows(Sequence steps, float at, float height)
    {
        Slide(steps, at, closeDrills, height, drillsTakeOutTime);
        Slide(steps, at + FarRowLag, farDrills, height, drillsTakeOutTime);
    }

    /// <summary>
    /// One tween for each drill, and the OutBack curve carries it a little past the height before
    /// it settles.
    /// </summary>
    private void Slide(Sequence steps, float at, KingDrill[] drills, float height, float seconds)
    {
        foreach (var drill in drills)
            steps.Insert(
                at, Tweens.Value(drill, () => drill.Height, y => drill.Height = y, height, seconds).Ease(drillsTakeOutCurve));
    }

    private static void Spin(KingDrill[] drills, bool on)
    {
        foreach (var drill in drills) drill.Spin(on);
    }

    private static Vector2 Mirrored(Vector2 place) => place with { X = -place.X };
}
