namespace Plinder;

/// <summary>
/// One tune at a time, on a channel of its own behind a low-pass. Music that is stopped or switched off plays on in
/// silence, so that it comes back where it would be.
/// </summary>
public sealed partial class SoundManager
{
    public enum LowPassMode { NORMAL, BACKGROUND, DEEPBACKGROUND }

    public const float LOWPASS_NORMAL_FREQUENCY = 22000, LOWPASS_BACKGROUND_FREQUENCY = 1500;
    public const float LOWPASS_DEEPBACKGROUND_FREQUENCY = 250;
    /// <summary>How loud the climb's music is in the calendar, where its switch is.</summary>
    public const float MusicInCalendar = 0.2f;
    /// <summary>How loud it is in a room beside the climb, and while a flag is saved.</summary>
    public const float MusicAside = 0.3f;
    private const float FadePerFrame = 0.08f;

    private bool musicIsPlaying, musicFadingOut;
    private float fadeTarget;
    private float? duckedFrom;
    /// <summary>Asked for last, also while the music was off.</summary>
    private float cutOff = LOWPASS_NORMAL_FREQUENCY;

    private MixerChannel Music => Scene.Mixer.Music;
    private bool MusicIsFree => musicEnabled && musicIsPlaying && !musicFadingOut;

    public Clip? FetchMusic(string name) => Outside.Sounds.Tune(name);

    /// <summary>False when there is no such tune, or it plays already.</summary>
    public bool playMusic(string musicName, float v = 1, float startTime = 0)
    {
        if (FetchMusic(musicName) is not { } tune) return false;
        if (!musicFadingOut && musicIsPlaying && Music.Clip == tune) return false;
        float volume = musicEnabled ? v : 0;
        Music.Play(tune, volume, loop: true, from: startTime);
        SetMusic(volume, playing: true);
        return true;
    }

    public void stopMusic()
    {
        if (musicEnabled) SetMusic(0, playing: false);
    }

    public void resumeMusic()
    {
        if (!musicEnabled) RaiseMusic(MusicInCalendar);
    }

    public void toggleMusic()
    {
        if (musicEnabled) stopMusic();
        else resumeMusic();
        musicEnabled = !musicEnabled;
        Outside.Prefs.SetInt("music enabled", Enums.GetInt(musicEnabled));
    }

    public bool fadeOutMusic()
    {
        if (!musicEnabled || !musicIsPlaying) return false;
        fadeOutMusicToTarget(0);
        return true;
    }

    /// <summary>Down from wherever it is, 13 frames from full volume; at the target the music stops.</summary>
    public void fadeOutMusicToTarget(float target)
    {
        if (!MusicIsFree) return;
        Scene.Tweens.Kill(Music);
        fadeTarget = target;
        musicFadingOut = true;
    }

    public void tweenMusicVolume(float target, float duration)
    {
        if (!MusicIsFree) return;
        Scene.Tweens.Kill(Music);
        Scene.Tweens.Value(Music, () => Music.Volume, v => Music.Volume = v, target, duration);
    }

    public float GetLowPassFrequency(LowPassMode mode) => mode switch
    {
        LowPassMode.DEEPBACKGROUND => LOWPASS_DEEPBACKGROUND_FREQUENCY,
        LowPassMode.BACKGROUND => LOWPASS_BACKGROUND_FREQUENCY,
        _ => LOWPASS_NORMAL_FREQUENCY
    };

    public void TweenLowPas(LowPassMode mode, float duration) => tweenLowPass(GetLowPassFrequency(mode), duration);

    public void tweenLowPass(float target, float duration)
    {
        cutOff = target;
        if (!musicEnabled || !musicIsPlaying) return;
        Scene.Tweens.Kill(this);
        Scene.Tweens.Value(this, () => Music.CutOff, hertz => Music.CutOff = hertz, target, duration);
    }

    private static bool IsAside => GameCamera.instance is { isOnOtherScreen: true };

    /// <summary>
    /// As loud as the climb is heard from here. Whoever changed that for a while ends with this, not with what it was: the
    /// player may be in another place by then.
    /// </summary>
    public void restoreMusicVolume(float duration)
    {
        // The calendar has its own volume, and gives the music back with the climb.
        if (!AndroidBackButton.showingCalendar) tweenMusicVolume(IsAside ? MusicAside : 1, duration);
    }

    /// <summary>As clear as it is from here; a talk comes before all else.</summary>
    public void restoreLowPass(float duration) => TweenLowPas(
        DialogManager.IsActive ? LowPassMode.DEEPBACKGROUND : IsAside ? LowPassMode.BACKGROUND : LowPassMode.NORMAL, duration);

    private void StepMusicFade()
    {
        if (!musicFadingOut) return;
        Music.Volume -= FadePerFrame;
        if (Music.Volume <= fadeTarget) stopMusic();
    }

    private void RaiseMusic(float volume)
    {
        SetMusic(volume, playing: true);
        Scene.Tweens.Kill(this);
        Music.CutOff = cutOff;
    }

    private void SetMusic(float volume, bool playing)
    {
        Scene.Tweens.Kill(Music);
        Music.Volume = volume;
        musicIsPlaying = playing;
        musicFadingOut = false;
    }

    /// <summary>Lower while an effect plays, then as before.</summary>
    private void Duck(float volume, float seconds)
    {
        if (!MusicIsFree) return;
        duckedFrom ??= Music.Volume;
        Music.Volume = volume;
        CancelCalls(EndDuck);
        After(seconds, EndDuck);
    }

    private void EndDuck()
    {
        if (MusicIsFree) Music.Volume = duckedFrom ?? 1;
        duckedFrom = null;
    }
}
