namespace Plinder;

/// <summary>He can hold his breath for five seconds, and gets it back three times as fast.</summary>
public sealed partial class Player
{
    public const float _maxTimeInGas = 5;
    private const float recovery = 3;

    public float timeInGas;
    private bool _inGas, _previousInGas;
    private PoisonMeter? _poisonMeter;

    public bool IsInGas => _inGas;
    /// <summary>The same for code that asks before the gas has reported him in this frame.</summary>
    public bool inGas => _inGas || _previousInGas;

    /// <summary>
    /// Poison reports him in each frame in which he is in it. Not every protection helps against it. In a bubble it finds only
    /// that, and he must not die of it when he comes out.
    /// </summary>
    public void gasDetected() => _inGas |= !inBubble
        && !IsPowerupActive(Power.invincible) && !IsPowerupActive(Power.ironsuit) && !IsPowerupActive(Power.shield);

    private void Breathe()
    {
        if (_inGas && !_previousInGas) EnterGas();
        if (!_inGas && _previousInGas) ExitGas();
        if (_inGas && !_poisonMeter.Exists())
        {
            _poisonMeter = PoisonMeter.Template.CopyInWorld(null, Position).Get<PoisonMeter>()!;
            _poisonMeter.init(_maxTimeInGas);
        }
        timeInGas = _inGas ? timeInGas + Clock.Delta : MathF.Max(0, timeInGas - recovery * Clock.Delta);
        if (_inGas && timeInGas > _maxTimeInGas) StartDeath(forceDeath: false);
        if (timeInGas == 0 && _poisonMeter.Exists()) _poisonMeter.Object.Destroy();
        (_previousInGas, _inGas) = (_inGas, false);
    }

    private void EnterGas() => GasPuff(rb.Velocity * -0.2f, 32);
    private void ExitGas() => GasPuff(rb.Velocity * 0.3f, 16);

    private void GasPuff(Vector2 drift, float spread)
        => EmitParticle(toxicCloudEffect, 6, (-8, 8), (-8, 8), (drift.X - spread, drift.X + spread),
            (drift.Y - spread, drift.Y + spread), SignOf(currentHorizontalVelocity), lifeTime: 1, accy: 0, gasParticleFadeData);
}
