namespace Plinder;

/// <summary>Rocks its object round the angle at which it began.</summary>
public sealed class WaveRotation : WaveBase
{
    private float initialRot;

    public override void StartWaveEffect()
    {
        base.StartWaveEffect();
        initialRot = (Target.LocalAngle % 360 + 360) % 360;
    }

    public override void ExecuteWaveEffect(float value) => Target.LocalAngle = initialRot + currentWaveEffect!.axis.Z * value;
}
