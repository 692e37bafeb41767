namespace Plinder;

/// <summary>Sways its object round the place where it began.</summary>
public sealed class WaveMovement : WaveBase
{
    private Vector2 initialPos;

    public override void StartWaveEffect()
    {
        base.StartWaveEffect();
        initialPos = Target.LocalPosition;
    }

    public override void ExecuteWaveEffect(float value)
        => Target.LocalPosition = initialPos + new Vector2(currentWaveEffect!.axis.X, currentWaveEffect.axis.Y) * value;
}
