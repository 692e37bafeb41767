/*
 * Drives the sound manager through a scene with a mixer and checks what the channels then do. A
 * test asks the static manager for a sound, lets frames pass and reads volume, pitch or cut-off
 * from the mixer, since the sound itself is not examined. Time passes only through Frames, so
 * every wait, fade and delay is counted in frames. The manager is shared static state, which the
 * constructor resets before each test.
 */
namespace Plinder.Tests;

public class SoundTests
{
    private readonly Scene scene = new() { Log = { Strict = true } };
    /// <summary>
    /// Frames fills this same buffer again and again; its content is not read.
    /// </summary>
    private readonly float[] heard = new float[735 * 2];

    public SoundTests()
    {
        Statics.Reset();
        // A scene without objects, so that a test can leave one scene for another and bring in
        // nothing that sounds.
        Scene.Describe("empty", () => []);
    }

    private static SoundManager Sounds => SoundManager.instance;
    private MixerChannel Music => scene.Mixer.Music;
    private int Busy => scene.Mixer.Effects.Count(channel => channel.IsPlaying);

    private void Frames(int count)
    {
        // Each frame first runs the scene, which may change the channels, and then lets the mixer
        // use them up. Without the second step sounds would not advance.
        for (var i = 0; i < count; i++)
        {
            scene.RunFrame();
            scene.Mixer.Fill(heard);
        }
    }

    /// <summary>
    /// Eight channels are the limit. Nine different names are played, so that the wait for a
    /// repeated effect plays no part, and the ninth is dropped. Stopping one makes room for the
    /// tenth.
    /// </summary>
    [Fact]
    public void The_ninth_effect_at_once_is_dropped_and_the_turn_goes_on()
    {
        string[] names = [.. Outside.Sounds.EffectNames.Take(10)];
        foreach (var name in names[..9]) Sounds.playSound(name);
        Assert.Equal(8, Busy);
        Sounds.stopSound(names[1]);
        Sounds.playSound(names[9]);
        Assert.True(Sounds.isSFXPlaying(names[9]));
    }

    [Fact]
    public void The_same_effect_waits_four_frames_and_unknown_ones_cost_no_turn()
    {
        Sounds.playSound("jump");
        Frames(1);
        // Only one frame after the first, this repeat is refused. With the three frames below four
        // have passed, and "jump" may sound again.
        Sounds.playSound("jump");
        Sounds.playSound("no such sound");
        Assert.Equal(1, Busy);
        Frames(3);
        Sounds.playSound("jump");
        // Starts in the same frame as the plain call before it, so it does not heed the wait. It
        // takes the third channel with pitch 1.5, while both plain ones stay at 1.
        Sounds.playSoundWithoutCooldown("jump", 0.5f, 1);
        Assert.Equal([1, 1, 1.5f], scene.Mixer.Effects.Take(3).Select(channel => channel.Pitch));
        Assert.Equal(3, Busy);
    }

    [Fact]
    public void Loops_end_with_their_scene_and_leave_all_channels_free()
    {
        // Ten rounds are more than the eight channels, so a loop that kept its channel after the
        // scene would show in the count.
        for (var i = 0; i < 10; i++)
        {
            Sounds.playSound("laser_loop", 0.8f, loop: true);
            scene.Load("empty");
            Frames(5);
        }
        Assert.Equal(0, Busy);
        // A loop with a length of its own: 0.5 still sounds after 20 frames and is over after 35,
        // without a change of scene.
        Sounds.playSoundLooped("laser_loop", 0.5f, 1);
        Frames(20);
        Assert.Equal(1, Busy);
        Frames(15);
        Assert.Equal(0, Busy);
    }

    [Fact]
    public void What_was_to_be_heard_later_ends_with_its_scene()
    {
        var asked = new List<string>();
        Sounds.playDelayedSound("finish_level", 0.8f);
        // Listening begins after the request, so the list catches only a play that falls due
        // later. It must stay empty, as the scene was left before that.
        Sounds.Asked += asked.Add;
        scene.Load("empty");
        Frames(60);
        Assert.Empty(asked);
    }

    [Fact]
    public void A_new_effect_is_not_faded_with_the_old_ones()
    {
        // The eight effects take all channels and are stopped in the middle of their fade. "jump"
        // then gets the first channel again, and 30 frames later it must still have 0.8: the old
        // fade may not go on working on a channel with a new owner.
        foreach (var name in Outside.Sounds.EffectNames.Take(8)) Sounds.playSound(name);
        Sounds.fadeOutAllSounds();
        Frames(5);
        Sounds.stopAllSounds();
        Sounds.playSound("jump", 0.8f);
        Frames(30);
        Assert.Equal([0.8f, 0], scene.Mixer.Effects.Take(2).Select(channel => channel.Volume));
    }

    [Fact]
    public void Only_what_is_in_view_is_heard()
    {
        var camera = new SceneObject().At(100, 500).Add(new Camera()).Add(new GameCamera());
        scene.Take(camera);
        // The upper edge itself is out of view: a sound at Top is silent, one unit lower it is
        // heard.
        var top = camera.Get<Camera>()!.Top;
        Sounds.playSoundInRange("jump", new(0, top));
        Assert.Equal(0, Busy);
        Sounds.playSoundInRange("jump", new(0, top - 1));
        Assert.Equal(1, Busy);
        // The sound now lies at the camera's height but too far to the side. With check_x false
        // only the height counts, so the same place is heard.
        camera.Position = new(300, 500);
        Sounds.playSoundInRange("spring", new(0, 500));
        Assert.Equal(1, Busy);
        Sounds.playSoundInRange("spring", new(0, 500), check_x: false);
        Assert.Equal(2, Busy);
    }

    /// <summary>
    /// playMusic answers false while the same tune is playing, and fadeOutMusic answers false once
    /// there is nothing left to fade. After the fade the same tune counts as new and starts again.
    /// </summary>
    [Fact]
    public void Music_fades_in_thirteen_frames_and_nothing_brings_it_back()
    {
        var tune = Outside.Sounds.TuneNames.First();
        Assert.True(Sounds.playMusic(tune, 1));
        Assert.False(Sounds.playMusic(tune, 1));
        // This tween is still running when the fade begins one frame later. The fade has to win:
        // silent at the thirteenth frame and still silent 60 frames on.
        Sounds.tweenMusicVolume(0.9f, 10);
        Frames(1);
        Assert.True(Sounds.fadeOutMusic());
        Frames(12);
        Assert.True(Music.Volume > 0);
        Frames(1);
        Assert.Equal(0, Music.Volume);
        Frames(60);
        Assert.Equal(0, Music.Volume);
        Assert.False(Sounds.fadeOutMusic());
        Assert.True(Sounds.playMusic(tune, 1));
    }

    /// <summary>
    /// The cut-off is first drawn below normal, to show that the change of scene and not the
    /// starting value makes the music clear.
    /// </summary>
    [Fact]
    public void A_new_scene_begins_with_clear_music()
    {
        Sounds.playMusic(Outside.Sounds.TuneNames.First(), 1);
        Sounds.TweenLowPas(SoundManager.LowPassMode.DEEPBACKGROUND, 1);
        Frames(30);
        Assert.True(Music.CutOff < SoundManager.LOWPASS_NORMAL_FREQUENCY);
        scene.Load("empty");
        Frames(60);
        Assert.Equal(SoundManager.LOWPASS_NORMAL_FREQUENCY, Music.CutOff);
    }

    [Fact]
    public void Switches_are_remembered()
    {
        Sounds.playMusic(Outside.Sounds.TuneNames.First(), 1);
        Sounds.toggleMusic();
        // The switch works at once, without a frame between, and writes 0 or 1 to the preferences
        // in the same call. With effects switched off, playSound takes no channel.
        Assert.Equal((0f, 0), (Music.Volume, Outside.Prefs.GetInt("music enabled")));
        Sounds.toggleMusic();
        Assert.Equal((0.2f, 1), (Music.Volume, Outside.Prefs.GetInt("music enabled")));
        Sounds.toggleSound();
        Sounds.playSound("jump");
        Assert.Equal((0, 0), (Busy, Outside.Prefs.GetInt("sfx enabled")));
    }

    /// <summary>
    /// A held clock fades loops to silence, and letting go brings them back to the volume they were
    /// asked for. Each Rest disturbs that in another way, and the loop must still return to 0.33,
    /// except when sound was switched off meanwhile.
    /// </summary>
    [Fact]
    public void Loops_rest_with_the_game_and_come_back_as_loud_as_they_were()
    {
        Sounds.playSound("laser_loop", 0.33f, loop: true);
        Rest(() => Frames(1));
        Assert.Equal(0.33f, scene.Mixer.Effects[0].Volume);
        Rest(Sounds.fadeOutAllSounds);
        Assert.Equal(0.33f, scene.Mixer.Effects[0].Volume);
        // The clock runs for three frames and is held again, so the loop is caught on its way up.
        // The volume to return to must stay 0.33 and not become the one reached half-way.
        Rest(() =>
        {
            scene.Clock.LetGo(this);
            Frames(3);
            scene.Clock.Hold(this);
        });
        Assert.Equal(0.33f, scene.Mixer.Effects[0].Volume);
        Rest(Sounds.toggleSound);
        Assert.Equal(0, scene.Mixer.Effects[0].Volume);

        void Rest(Action meanwhile)
        {
            // The test object itself is the holder, and the same one must let go. 40 frames are
            // enough to fall silent, 20 to come back.
            scene.Clock.Hold(this);
            Frames(10);
            meanwhile();
            Frames(40);
            Assert.Equal(0, scene.Mixer.Effects[0].Volume);
            scene.Clock.LetGo(this);
            Frames(20);
        }
    }

    [Fact]
    public void What_has_faded_away_gives_its_channel_back()
    {
        Sounds.playSound("finish_level");
        Sounds.playSound("laser_loop", loop: true);
        Sounds.fadeOutAllSounds();
        // After the fade the single effect has freed its channel, but the loop still holds one and
        // counts as playing. That is why Busy is 1 and not 0.
        Frames(40);
        Assert.Equal((1, true), (Busy, Sounds.isSFXPlaying("laser_loop")));
    }

    [Fact]
    public void A_fanfare_is_not_heard_in_the_next_tower_but_the_click_that_led_there_is()
    {
        Sounds.playSound("finish_level");
        Sounds.playSound("menu_click");
        // Both sounds are still running when the scene changes; only "finish_level" is cut off by
        // it.
        Frames(2);
        scene.Load("empty");
        Frames(1);
        Assert.Equal((false, true), (Sounds.isSFXPlaying("finish_level"), Sounds.isSFXPlaying("menu_click")));
    }

    [Fact]
    public void Music_that_was_off_while_a_room_was_left_comes_back_clear()
    {
        Sounds.playMusic(Outside.Sounds.TuneNames.First());
        Sounds.TweenLowPas(SoundManager.LowPassMode.BACKGROUND, 0.2f);
        Frames(20);
        Sounds.toggleMusic();
        Sounds.TweenLowPas(SoundManager.LowPassMode.NORMAL, 0.2f);
        Frames(20);
        // While the music is off the channel keeps its old cut-off, although the tween to NORMAL
        // has had its 20 frames. Switching on applies the wanted value at once, without another
        // frame.
        Assert.Equal(SoundManager.LOWPASS_BACKGROUND_FREQUENCY, Music.CutOff);
        Sounds.toggleMusic();
        Assert.Equal(SoundManager.LOWPASS_NORMAL_FREQUENCY, Music.CutOff);
    }
}
