/*
 * Joins a stretching picture, a killing collider and a spinning animation into one drill. The
 * three are set apart from each other: changing the height neither resizes the collider nor arms
 * it, so whoever drives the drill must keep them in step.
 */
using static Plinder.KingParts;

namespace Plinder;

/// <summary>One corkscrew. It grows out of its foot, and only its screw kills.</summary>
public sealed class KingDrill : Component
{
    private const float Travel = KingRig.TARGET_DRILL_POS_Y - KingRig.INITIAL_DRILL_POS_Y;

    private readonly SceneObject picture = Part("pan.corkscrew", Ply.Tool);
    private readonly BoxCollider screw = new(7, 22, 0, 35) { On = false };
    private readonly Animator animator = new Animator()
        .Clip("rests", "pan.corkscrew", fps: 0)
        .Clip("spins", "pan.corkscrew")
        .Go("rests", "spins", "Spin")
        .Go("spins", "rests", "!Spin");
    private float height;

    /// <summary>From <see cref="KingRig.INITIAL_DRILL_POS_Y"/>, where nothing shows, to its whole length.</summary>
    public float Height
    {
        get => height;
        set
        {
            height = value;
            // The scale is 0 at the initial height and 1 at the target. Lower values are held at
            // 0, since a negative scale would turn the picture over.
            picture.LocalScale = new(1, MathF.Max(0, value - KingRig.INITIAL_DRILL_POS_Y) / Travel);
        }
    }

    public bool Deadly
    {
        get => screw.On;
        set
        {
            screw.On = value;
            BringOut(picture, value);
        }
    }

    public static KingDrill Build(float x, float y)
    {
        var drill = new KingDrill();
        new SceneObject("drill").At(x, y)
            .Add(drill)
            .Add(drill.picture.Add(drill.animator))
            .Add(Hazard(drill.screw));
        // The new scene object has no parent yet; the caller reaches it through the returned
        // component.
        return drill;
    }

    public void Spin(bool on) => animator.Set("Spin", on);
}
