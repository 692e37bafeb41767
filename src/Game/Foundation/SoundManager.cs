namespace Plinder;

/// <summary>
/// Plays effects by name. Eight channels take turns; an effect whose turn is busy stays silent, and the same effect does
/// not start again within four frames, so a crowd never turns into noise.
/// </summary>
/// <remarks>There is always one: the first who asks for it puts it into the scene, where it outlasts all others.</remarks>
public sealed partial class SoundManager : Component
{
    private const int RepeatGuard = 4;
    private const float FadeOut = 0.5f, FadeIn = 0.3f;
    /// <summary>Of what is heard as a scene ends. Fireworks and fanfares would last far into the next climb.</summary>
    private const float LongestEcho = 1;

    private static SoundManager? live;
    private Clip? lastSoundPlayed;
    private int lastSoundTimer;
    private int indexSound;
    /// <summary>As loud as the effect in each channel was asked for, however much of it a fade leaves just now.</summary>
    private readonly Dictionary<MixerChannel, float> volumes = [];
    private bool sfxEnabled, musicEnabled, loopsRest;

    public static SoundManager instance
    {
        get
        {
            if (live.Exists() && live.Scene == Scene.Current) return live;
            live = new SoundManager();
            Scene.Current.Take(new SceneObject("Sound") { Kept = true }.Add(live));
            return live;
        }
    }

    /// <summary>Each effect that somebody wants to hear, whether it is played or not.</summary>
    public event Action<string>? Asked;

    private IReadOnlyList<MixerChannel> Channels => Scene.Mixer.Effects;

    protected override void Created()
    {
        sfxEnabled = ReadSwitch("sfx enabled");
        musicEnabled = ReadSwitch("music enabled");
        Scene.Unloaded += EndWithScene;
    }

    protected override void Destroyed() => Scene.Unloaded -= EndWithScene;

    private static bool ReadSwitch(string key)
    {
        if (!Outside.Prefs.HasKey(key)) Outside.Prefs.SetInt(key, 1);
        return Outside.Prefs.GetInt(key) == 1;
    }

    /// <summary>
    /// The object that started a loop is gone with its scene; the loop would hold its channel for good. And what it wanted to
    /// be heard a moment later belongs to no other day.
    /// </summary>
    private void EndWithScene()
    {
        CancelCalls();
        duckedFrom = null;
        foreach (var channel in Channels)
            if (channel.TimeLeft > LongestEcho) channel.Stop();
        Scene.Tweens.Kill(this);
        Music.CutOff = cutOff = LOWPASS_NORMAL_FREQUENCY;
    }

    protected override void FrameStep()
    {
        lastSoundTimer++;
        StepMusicFade();
        if (Clock.Paused != loopsRest) RestLoops(Clock.Paused);
    }

    // ---- effects

    public void playSound(string clipName, float v = 1, bool loop = false, float duck_music = 1) =>
        Play(clipName, 0, v, loop, duck_music, guarded: true);

    /// <summary>A shift of 0.5 plays half as fast again, and higher.</summary>
    public void playSound(string clipName, float pitchShift, float v,
        bool loop = false, float duck_music = 1, int priority = 128) =>
        Play(clipName, pitchShift, v, loop, duck_music, guarded: true);

    public void playSoundWithoutCooldown(string clipName, float pitchShift, float v,
        bool loop = false, float duck_music = 1, int priority = 128) =>
        Play(clipName, pitchShift, v, loop, duck_music, guarded: false);

    /// <summary>
    /// Only while the place is in view, above and below; with the check, only while the camera is on the climbing column.
    /// </summary>
    public void playSoundInRange(
        string clipName, Vector2 position, float v = 0.8f, bool loop = false, float duck_music = 1, bool check_x = true)
    {
        if (IsHeard(position, check_x)) Play(clipName, 0, v, loop, duck_music, guarded: true);
    }

    /// <summary>Without the check the shift does not count.</summary>
    public void playPitchedSoundInRange(string clipName, Vector2 position, float Pitch,
        float v = 0.8f, bool loop = false, float duck_music = 1, bool check_x = true)
    {
        if (IsHeard(position, check_x)) Play(clipName, check_x ? Pitch : 0, v, loop, duck_music, guarded: true);
    }

    public void playPitchedSoundInRangeWithoutCooldown(string clipName, Vector2 position, float Pitch,
        float v = 0.8f, bool loop = false, float duck_music = 1, bool check_x = true)
    {
        if (IsHeard(position, check_x)) Play(clipName, check_x ? Pitch : 0, v, loop, duck_music, guarded: !check_x);
    }

    public void playDelayedSound(string clipName, float delay, float v = 0.8f, bool loop = false, float duck_music = 1) =>
        After(delay, () => playSound(clipName, v, loop, duck_music));

    public void playSoundLooped(string clipName, float time, float volume)
    {
        if (Play(clipName, 0, volume, loop: true, duck: 1, guarded: true) is not { Clip: var clip } channel) return;
        After(time, () =>
        {
            if (channel.Clip == clip && channel.Loop) channel.Stop();
        });
    }

    public bool IsPositionOnSoundRange(Vector2 position) =>
        Scene.Drawing.MainCamera is { } camera && camera.Bottom < position.Y && position.Y < camera.Top;

    private bool IsHeard(Vector2 position, bool onColumn) =>
        IsPositionOnSoundRange(position)
            && (!onColumn || Scene.Drawing.MainCamera!.Get<GameCamera>() is { isOnOtherScreen: false });

    /// <summary>The channel that plays it now, or none.</summary>
    private MixerChannel? Play(string name, float pitchShift, float volume, bool loop, float duck, bool guarded)
    {
        Asked?.Invoke(name);
        if (!sfxEnabled || FetchSound(name) is not { } clip) return null;
        if (guarded && clip == lastSoundPlayed && lastSoundTimer < RepeatGuard) return null;

        var channel = Channels[indexSound];
        indexSound = (indexSound + 1) % Channels.Count;
        if (channel.IsPlaying) return null;
        volumes[channel] = volume;
        Scene.Tweens.Kill(channel);     // the fade of what played here before
        channel.Play(clip, volume, 1 + pitchShift, loop);
        lastSoundPlayed = clip;
        lastSoundTimer = 0;
        if (duck < 1) Duck(duck, clip.Length);
        return channel;
    }

    // ---- ending them

    public void stopSound(string clipName, bool stopAll = false)
    {
        foreach (var channel in Channels)
        {
            if (!channel.IsPlaying || channel.Clip?.Name != clipName) continue;
            channel.Stop();
            if (!stopAll) return;
        }
    }

    public void stopSound(Clip clip)
    {
        foreach (var channel in Channels)
            if (channel.Clip == clip) channel.Stop();
    }

    public void stopAllSounds()
    {
        foreach (var channel in Channels) channel.Stop();
    }

    /// <summary>Loops play on in silence: they can still be stopped by name, or come back.</summary>
    public void fadeOutAllSounds()
    {
        foreach (var channel in Channels) Silence(channel);
    }

    /// <summary>While the game's time stands still nothing hums or ticks. Then it is heard again, as loud as before.</summary>
    private void RestLoops(bool rest)
    {
        loopsRest = rest;
        foreach (var channel in Channels)
        {
            if (channel is not { IsPlaying: true, Loop: true }) continue;
            if (rest) Silence(channel);
            else if (sfxEnabled) Fade(channel, volumes[channel], FadeIn);
        }
    }

    private void Silence(MixerChannel channel)
    {
        Fade(channel, 0, FadeOut).Then(() =>
        {
            if (!channel.Loop) channel.Stop();      // a long one would keep others from being heard
        });
    }

    private Tween Fade(MixerChannel channel, float volume, float seconds)
    {
        Scene.Tweens.Kill(channel);
        return Scene.Tweens.Value(channel, () => channel.Volume, v => channel.Volume = v, volume, seconds);
    }

    // ---- asking and switching

    public bool isSFXPlaying(string clipName)
    {
        for (int i = 0; i < Channels.Count; i++)
            if (Channels[i].IsPlaying && Channels[i].Clip?.Name == clipName) return true;
        return false;
    }

    public bool AreSFXsEnabled() => sfxEnabled;
    public Clip? FetchSound(string name) => Outside.Sounds.Effect(name);

    public void toggleSound()
    {
        sfxEnabled = !sfxEnabled;
        if (!sfxEnabled) fadeOutAllSounds();
        Outside.Prefs.SetInt("sfx enabled", Enums.GetInt(sfxEnabled));
    }

    public void muteAllForAdvert()
    {
        fadeOutAllSounds();
        stopMusic();
    }

    public void restoreSoundsAfterAdvert(int soundEffectsEnabled)
    {
        if (musicEnabled) RaiseMusic(1);
        sfxEnabled = soundEffectsEnabled == 1;
    }
}
