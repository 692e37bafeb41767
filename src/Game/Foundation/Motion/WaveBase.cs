/*
 * Drives a sine wave and leaves its use to the subclass. While the effect is active, FrameStep
 * advances timer and passes amplitude * sin(timer / period) to ExecuteWaveEffect. The wave in use
 * is currentWaveEffect, which may be exchanged for another, while waveEffect keeps the one to
 * return to.
 */
namespace Plinder;

/// <summary>Something that hovers or sways about its place. It rests until somebody starts it.</summary>
public abstract class WaveBase : Component
{
    public enum SinWaveMode { NORMAL, SMOOTH, QUICK }

    public required WaveEffect waveEffect;
    /// <summary>What moves; the object itself when not set.</summary>
    public SceneObject? targetTransform;
    public bool useUnscaledTime;
    protected WaveEffect? currentWaveEffect;
    protected bool effectActive;
    protected float timer;

    protected SceneObject Target => targetTransform ?? Object;
    public bool IsWaveEffectActive => effectActive;

    /// <summary>
    /// An effect that was set before the start is kept.
    /// </summary>
    protected override void Started() => currentWaveEffect ??= waveEffect;

    protected override void FrameStep()
    {
        // Before Started there may be no current effect yet, and then the timer stands still too.
        if (!effectActive || currentWaveEffect is not { } wave) return;
        timer += useUnscaledTime ? Clock.Frame : Clock.Delta;
        ExecuteWaveEffect(wave.amplitude * MathF.Sin(timer / wave.period));
    }

    /// <summary>
    /// Starting again while active sets the wave back to phase 0, where its value is 0.
    /// </summary>
    public virtual void StartWaveEffect()
    {
        timer = 0;
        effectActive = true;
    }

    public abstract void ExecuteWaveEffect(float value);

    /// <summary>A running motion goes on from the same phase.</summary>
    public void ChangeWaveEffect(WaveEffect effect) => currentWaveEffect = effect;

    public void ChangeAndStartEffect(WaveEffect effect)
    {
        currentWaveEffect = effect;
        StartWaveEffect();
    }

    /// <summary>Stops where it is.</summary>
    public void EndWaveEffect() => effectActive = false;

    /// <summary>
    /// Only the effect goes back to the original; timer and target stay as the last frame left
    /// them.
    /// </summary>
    public void EndAndResetOriginalEffect()
    {
        currentWaveEffect = waveEffect;
        effectActive = false;
    }

    public void ResetOriginalWaveEffect() => currentWaveEffect = waveEffect;
    public void ResetPosition() => Object.LocalPosition = default;

    protected static float GetSinWave(float angle, SinWaveMode mode) => mode switch
    {
        SinWaveMode.SMOOTH => MathF.Sin(angle / 2),
        SinWaveMode.QUICK => 1.5f * MathF.Sin(2 * angle),
        _ => MathF.Sin(angle),
    };
}
