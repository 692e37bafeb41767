/*
 * Runs the real level and its mixer in step and measures the loudness of each second. Start
 * prepares the tune of the day beforehand, and Hear then turns game frames into sound.
 */
using Plinder.Engine;

namespace Plinder.Tests;

/// <summary>What is heard in a real tower, tune and effects together.</summary>
public class HeardTowerTests
{
    private static Scene Start(DateTime day)
    {
        Statics.Reset();
        var scene = new Scene();
        Game.Start(scene, LevelScene.Name, day);
        scene.RunFrame();
        Outside.Sounds.Tune(new Level().getMusicNameForTheme()!)!.Prepare();
        return scene;
    }

    /// <summary>How loud each second is, in dB.</summary>
    private static float[] Hear(Scene scene, int seconds) => [.. Enumerable.Range(0, seconds).Select(_ =>
    {
        // One second in stereo. It is cut into 60 pieces, one for each game frame, so an effect
        // lands in the sound at the moment the game asks for it.
        var heard = new float[2 * Clip.Rate];
        foreach (var frame in heard.Chunk(heard.Length / 60).Index())
        {
            scene.RunFrame();
            scene.Mixer.Fill(heard.AsSpan(frame.Index * frame.Item.Length, frame.Item.Length));
        }
        return Loudness.Whole(heard, 2);
    })];

    [Fact]
    public void After_the_cup_it_never_gets_silent()
    {
        var scene = Start(new(2021, 3, 7));
        // These seconds pass before he is put at the cup and are not judged.
        Hear(scene, 3);
        Player.instance!.Position = scene.Find<Trophy>(alsoInactive: true)!.Position + new Vector2(16, 10);
        var seconds = Hear(scene, 11);
        Assert.True(Player.instance.beaming);
        Assert.DoesNotContain(seconds, second => second < -35);
    }
}
