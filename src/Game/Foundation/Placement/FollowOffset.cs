/*
 * Measures the gap to its target once, in Started, and restores it each frame.
 */
namespace Plinder;

/// <summary>Keeps the distance it begins with.</summary>
public sealed class FollowOffset(SceneObject targetFollow) : Component
{
    private Vector2 followOffset;

    public Vector2 GetTargetFollow() => targetFollow.Position;

    protected override void Started() => followOffset = Position - targetFollow.Position;
    /// <summary>
    /// Overwrites whatever else moved the object.
    /// </summary>
    protected override void FrameStep() => Position = targetFollow.Position + followOffset;
}
