/*
 * Loops the speaker's effect on the mixer's voice channel. ChangeSpeaker only stores the name, so
 * a new voice is heard from the next Play on. Pause fades out before it halts the clip, while Stop
 * cuts it at once.
 */
namespace Plinder;

/// <summary>A murmur while letters appear, apart from all other sounds.</summary>
public sealed class DialogSound : Component
{
    private const float fadeSpeed = 0.08f;
    private string voice = "";

    private MixerChannel Source => Scene.Mixer.Voice;

    public static bool IsSoundEnabled() => SoundManager.instance.AreSFXsEnabled();

    public void ChangeSpeaker(Speaker.Name speaker) => voice = DialogManager.GetSpeakerSFX(speaker);

    public void Play()
    {
        if (!IsSoundEnabled() || Outside.Sounds.Effect(voice) is not { } clip) return;
        if (Source.Clip != clip || !Source.IsPlaying) Source.Play(clip, 0, loop: true);
        Source.Paused = false;
        Fade(1);
    }

    public void Pause()
    {
        if (IsSoundEnabled()) Fade(0).Then(() => Source.Paused = true);
    }

    public void Stop()
    {
        Scene.Tweens.Kill(Source);
        Source.Stop();
    }

    private Tween Fade(float volume)
    {
        // One fade at a time, else an older one would go on pulling at the same volume.
        Scene.Tweens.Kill(Source);
        return Scene.Tweens.Value(Source, () => Source.Volume, v => Source.Volume = v, volume, fadeSpeed);
    }
}
