/*
 * Checks the mixer by ear, as it were: a channel plays a made-up clip, Hear takes the next stretch
 * of samples, and small measures judge it. Crossings counts waves and so gives the pitch,
 * LargestStep finds clicks, and Loudest tells silence from sound. No sound device takes part, so
 * time moves on just as far as a test hears.
 */
namespace Plinder.Engine.Tests;

public class MixerTests
{
    private readonly Mixer mixer = new();

    /// <summary>
    /// 16000 is a little under half of what a short can hold, so one tone is heard at about .49;
    /// bounds such as .4 and .5 rest on that.
    /// </summary>
    private static Clip Sine(float seconds, float pitch = 441) => new("sine",
        [.. Enumerable.Range(0, (int)(seconds * Clip.Rate))
            .Select(i => (short)(16000 * Math.Sin(2 * Math.PI * pitch * i / Clip.Rate)))]);

    /// <summary>
    /// Fill writes left and right in turn, and the left is kept. A call whose result is thrown away
    /// serves to let time pass.
    /// </summary>
    private float[] Hear(float seconds)
    {
        var stereo = new float[(int)(seconds * Clip.Rate) * 2];
        mixer.Fill(stereo);
        return [.. stereo.Where((_, i) => i % 2 == 0)];
    }

    private static int Crossings(float[] heard) => heard.Zip(heard.Skip(1)).Count(p => p.First < 0 && p.Second >= 0);
    private static float LargestStep(float[] heard) => heard.Zip(heard.Skip(1)).Max(p => Math.Abs(p.Second - p.First));
    private static float Loudest(float[] heard) => heard.Max(Math.Abs);

    [Theory]
    [InlineData(1, .5f)]
    [InlineData(.5f, 1)]
    [InlineData(2.5f, .2f)]
    public void A_pitch_is_a_speed(float pitch, float lasts)
    {
        var channel = mixer.Effects[0];
        channel.Play(Sine(.5f), pitch: pitch);
        Assert.Equal(lasts, channel.TimeLeft, .001f);
        Assert.Equal(441 * pitch * lasts / 2, Crossings(Hear(lasts / 2)), 1.5f);
        Assert.True(channel.IsPlaying);
        Hear(lasts / 2 + .01f);
        Assert.False(channel.IsPlaying);
        Assert.Equal(0, channel.TimeLeft);
    }

    [Fact]
    public void A_loop_goes_on_without_a_seam_until_the_next_play_clears_it()
    {
        var channel = mixer.Effects[3];
        // 440 waves a second for .1 s are 44 whole ones, so the end meets the start. The usual 441
        // would give 44.1 and a jump.
        channel.Play(Sine(.1f, 440), loop: true);
        var heard = Hear(1);
        Assert.Equal(440, Crossings(heard), 1.5f);
        Assert.InRange(LargestStep(heard), 0, .032f);
        channel.Play(Sine(.1f));
        Hear(.11f);
        Assert.False(channel.IsPlaying);
    }

    [Fact]
    public void Stopping_frees_the_channel_at_once_and_does_not_click()
    {
        var channel = mixer.Effects[0];
        channel.Play(Sine(1, 50));
        // After .105 s a tone of 50 has made 5.25 waves and stands at its crest, where a bare cut
        // would jump by nearly .5.
        Hear(.105f);
        channel.Stop();
        Assert.False(channel.IsPlaying);
        var tail = Hear(.02f);
        Assert.InRange(Loudest(tail[..64]), .3f, .5f);
        Assert.InRange(LargestStep(tail), 0, .01f);
        Assert.Equal(0, tail[^1]);
    }

    [Fact]
    public void A_tune_that_is_turned_down_before_it_is_ready_starts_in_silence()
    {
        using var ready = new ManualResetEventSlim();
        var tune = new Clip("tune", 1, 0, () =>
        {
            ready.Wait();
            return [.. Enumerable.Repeat((short)16000, 2 * Clip.Rate)];
        });
        mixer.Music.Play(tune, loop: true);
        Assert.Equal(0, Loudest(Hear(.5f)));
        mixer.Music.Volume = 0;
        ready.Set();
        SpinWait.SpinUntil(() => tune.Ready);
        Assert.Equal(0, Loudest(Hear(.1f)));
        // The half second spent waiting for the tune does not count as played.
        Assert.Equal(.1f, mixer.Music.Time, .001f);
        mixer.Music.Volume = 1;
        Assert.True(Loudest(Hear(.1f)) > .4f);
    }

    [Fact]
    public void A_pause_holds_the_place()
    {
        mixer.Voice.Play(Sine(1));
        Hear(.1f);
        mixer.Voice.Paused = true;
        Hear(.1f);
        // The place is read .1 s after the pause began, so a short fade at its start cannot upset
        // the comparison.
        float held = mixer.Voice.Time;
        Assert.Equal(0, Loudest(Hear(.3f)));
        Assert.Equal(held, mixer.Voice.Time);
        mixer.Voice.Paused = false;
        Assert.True(Loudest(Hear(.1f)) > .4f);
    }

    [Fact]
    public void The_low_pass_glides_down_and_opens_again()
    {
        mixer.Music.Play(Sine(9, 5000));
        float open = Loudest(Hear(.1f));
        mixer.Music.CutOff = 250;
        Hear(.1f);
        Assert.InRange(Loudest(Hear(.1f)), 0, .01f);
        mixer.Music.CutOff = MixerChannel.Open;
        var opening = Hear(.1f);
        Assert.InRange(Loudest(opening), 0, open * 1.05f);
        Assert.Equal(open, Loudest(Hear(.1f)), .001f);
    }

    [Fact]
    public void Everything_at_once_never_leaves_the_range()
    {
        // The tones run in step, and four of them would already add up to nearly 2.
        foreach (var channel in mixer.Effects) channel.Play(Sine(1));
        Assert.InRange(Loudest(Hear(.1f)), .9f, 1);
    }
}
