namespace Plinder;

/// <summary>A short shake at each press, jump and death, where there is a motor and the player has switched it on.</summary>
public static class HapticFeedback
{
    /// <summary>Why it shakes. All kinds feel the same.</summary>
    public enum iOSFeedbackType { SelectionChange, ImpactLight, ImpactMedium, ImpactHeavy, Success, Warning, Failure, None }

    public const string HAPTIC_FLAG_PREFS = "HapticEnabled";
    public const long ANDROID_VIBRATION_MILISECONDS = 20;
    public const int ANDROID_VIBRATION_AMPLITUDE = 20;
    /// <summary>As strong as the motor likes.</summary>
    public const int defaultAmplitude = -1;

    public static void Trigger(iOSFeedbackType kind)
    {
        if (CanTrigger()) CreateOneShot(ANDROID_VIBRATION_MILISECONDS, ANDROID_VIBRATION_AMPLITUDE);
    }

    public static void PressButton() => Trigger(iOSFeedbackType.SelectionChange);
    public static bool CanTrigger() => IsFlagEnabled();

    /// <summary>Whether the kinds can feel different.</summary>
    public static bool IsSupported() => false;

    // ---- the switch

    public static bool IsFlagEnabled() => Outside.Prefs.GetInt(HAPTIC_FLAG_PREFS) == 1;
    public static bool HaveFlagPrefs() => Outside.Prefs.HasKey(HAPTIC_FLAG_PREFS);
    public static void EnableFlag() => Outside.Prefs.SetInt(HAPTIC_FLAG_PREFS, 1);
    public static void DisableFlag() => Outside.Prefs.SetInt(HAPTIC_FLAG_PREFS, 0);

    public static void ToggleFlag()
    {
        if (IsFlagEnabled()) DisableFlag();
        else EnableFlag();
        Outside.Prefs.Save();
    }

    // ---- the motor

    public static bool HasVibrator() => Outside.Motor != null;
    public static bool HasAmplituideControl() => Outside.Motor is { HasAmplitudeControl: true };
    public static void CreateOneShot(long milliseconds, int amplitude = defaultAmplitude)
        => Outside.Motor?.Pulse(milliseconds, amplitude);
    public static void CreateWaveform(long[] timings, int repeat) => Outside.Motor?.Play(timings, null, repeat);
    public static void CreateWaveform(long[] timings, int[] amplitudes, int repeat)
        => Outside.Motor?.Play(timings, amplitudes, repeat);
    public static void Cancel() => Outside.Motor?.Cancel();
}
