namespace Plinder;

/// <summary>Turns a source of particles round when whoever it belongs to is mirrored.</summary>
public sealed class AdjustParticleTransform(SceneObject refTransform) : Component
{
    protected override void FrameStep() => Object.LocalAngle = refTransform.LocalScale.X == 1 ? 90 : -90;
}
