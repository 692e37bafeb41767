namespace Plinder;

/// <summary>
/// The ticking and the winding that all clockwork blocks share: one loop of each, however many blocks there are.
/// </summary>
public static class ClockworkAudio
{
    private const string Tick = "clockblock_tick", Winding = "clockblock_winding";

    public static bool isPlayingTickSFX, isPlayingWindingSFX;
    private static readonly List<ClockworkBlock> awake = [];

    public static void PlayTickSFX() => Play(Tick, ref isPlayingTickSFX);
    public static void StopTickSFX() => Stop(Tick, ref isPlayingTickSFX);
    public static void PlayWindingSFX() => Play(Winding, ref isPlayingWindingSFX);
    public static void StopWindingSFX() => Stop(Winding, ref isPlayingWindingSFX);

    /// <summary>A block that wakes is heard again.</summary>
    public static void Join(ClockworkBlock block)
    {
        awake.Add(block);
        if (block.currentState == ClockworkBlock.State.MOVING) PlayTickSFX();
        if (block.currentState == ClockworkBlock.State.WIND_UP) PlayWindingSFX();
    }

    /// <summary>The last block that makes a sound takes it along.</summary>
    public static void Leave(ClockworkBlock block)
    {
        awake.Remove(block);
        if (!awake.Exists(static other => other.currentState == ClockworkBlock.State.MOVING)) StopTickSFX();
        if (!awake.Exists(static other => other.currentState == ClockworkBlock.State.WIND_UP)) StopWindingSFX();
    }

    private static void Play(string sound, ref bool plays)
    {
        if (!plays) SoundManager.instance.playSound(sound, 0.8f, loop: true);
        plays = true;
    }

    private static void Stop(string sound, ref bool plays)
    {
        if (plays) SoundManager.instance.stopSound(sound, stopAll: true);
        plays = false;
    }
}
