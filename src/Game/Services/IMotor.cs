namespace Plinder;

/// <summary>What shakes a device in the player's hand.</summary>
public interface IMotor
{
    bool HasAmplitudeControl { get; }

    /// <summary>An amplitude is 1 to 255, or <see cref="HapticFeedback.defaultAmplitude"/>.</summary>
    void Pulse(long milliseconds, int amplitude);

    /// <summary>
    /// Stretches of milliseconds, without amplitudes off and on by turns; again from the one numbered repeat, unless that is -1.
    /// </summary>
    void Play(long[] timings, int[]? amplitudes, int repeat);

    void Cancel();
}
