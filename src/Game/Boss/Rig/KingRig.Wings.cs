/*
 * Shows the fixed wings or replaces them with loose ones that fly off. EjectWingsDebris hides the
 * pair and throws a copy to each side, fast at first and slower after 0.05 s. ThrowWing lists
 * every copy, so that RestoreWingsDebris can clear them away.
 */
using static Plinder.KingParts;

namespace Plinder;

/// <summary>
/// Two spatulas, which come off easily. Left and right are his own: the left one is on the right of the picture.
/// </summary>
public sealed partial class KingRig
{
    public const float WING_DEBRIS_X_POS = 41.5f;
    private const float WingDebrisY = -35, WingBurstSpeed = 250, WingBurstTime = 0.05f, WingSpin = -540;

    private static readonly Vector2 WING_DEBRIS_VELOCITY = new(75, 100);
    private static readonly Template looseWing = Loose("pan.wing.loose");

    public readonly SceneObject wingsParentGO = new("wings"), leftWingGO = Wing(1), rightWingGO = Wing(-1);

    private readonly List<SceneObject> wingDebris = [];

    public void ToggleWings(bool activate) => wingsParentGO.Active = activate;

    public void EjectWingsDebris()
    {
        Sound("ui_impact_big");
        ToggleWings(false);
        foreach (int side in (ReadOnlySpan<int>)[1, -1])
        {
            var wing = ThrowWing(side, WingBurstSpeed);
            Tweens.After(wing, WingBurstTime, () => SlowDownWingDebris(wing));
        }
    }

    public Body ThrowWing(int side, float speed)
    {
        var from = parentTransform.ToWorld(new(WING_DEBRIS_X_POS * side, WingDebrisY));
        var wing = looseWing.Launch(from, new(speed * side, WING_DEBRIS_VELOCITY.Y));
        wing.LocalScale = new(side, 1);
        wingDebris.Add(wing);
        var body = wing.Get<Body>()!;
        body.Spin = WingSpin * side;
        return body;
    }

    /// <summary>
    /// The scale's X holds the side that ThrowWing gave it: a right wing gets (75, 100) * (-1, 1) =
    /// (-75, 100).
    /// </summary>
    public static void SlowDownWingDebris(Body wing) => wing.Velocity = WING_DEBRIS_VELOCITY * wing.Object.LocalScale;

    /// <summary>
    /// Removes only the loose wings, skipping those already gone; the fixed pair stays hidden until
    /// ToggleWings(true).
    /// </summary>
    public void RestoreWingsDebris()
    {
        foreach (var wing in wingDebris)
            if (wing.Exists()) wing.Destroy();
        wingDebris.Clear();
    }
}
