/*
 * Follows a particle system through start, stop and end by counting its particles and the quads
 * the scene draws. The template fx.dust gives particles that live about one second, or 60 frames,
 * and the expected counts rest on that.
 */
namespace Plinder.Tests;

public class ParticleSystemTests
{
    private readonly Scene scene = new();

    public ParticleSystemTests()
    {
        scene.Log.Strict = true;
        scene.Drawing.EachFrame = true;
        scene.Take(new SceneObject("camera").At(0, 30).Add(new Camera()));
    }

    private void Frames(int count)
    {
        for (int i = 0; i < count; i++) scene.RunFrame();
    }

    [Fact]
    public void It_flows_from_play_to_stop_without_garbage_and_the_last_particles_live_on()
    {
        var wind = new ParticleSystem("fx.dust") { Rate = 20, SpeedY = (20, 40), Fade = 0.5f };
        scene.Take(new SceneObject("wind").Add(wind));
        Frames(10);
        Assert.Equal(0, wind.Count);
        wind.Play();
        Frames(120);
        Assert.InRange(scene.Drawing.Quads.Length, 19, 21);

        // Two seconds of running come first, so buffers have reached their size and the measured
        // second must allocate nothing on this thread.
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 60; i++) scene.RunFrame();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        wind.Stop();
        // A held clock must not age the particles: these 100 frames would otherwise outlast them
        // all. The 30 after it use up half a life, which leaves about 10 of 20.
        scene.Clock.Hold(this);
        Frames(100);
        scene.Clock.LetGo(this);
        Frames(30);
        Assert.InRange(wind.Count, 9, 11);
        Frames(31);
        Assert.Equal(0, scene.Drawing.Quads.Length);
    }

    [Fact]
    public void A_burst_leaves_as_its_source_faces_stays_in_the_world_and_takes_its_object_along_at_the_end()
    {
        // Capacity wins over Burst, so 5 of the 50 appear. The scale of -1 turns the speed of 60
        // to the left.
        var ash = new ParticleSystem("fx.dust") { Burst = 50, Capacity = 5, SpeedX = (60, 60), DestroysObjectWhenDone = true };
        var source = scene.Take(new SceneObject("ash") { LocalScale = new(-1, 1) }.Add(ash));
        ash.Play();
        Frames(1);
        (source.Position, source.LocalScale) = (new(0, 5000), Vector2.One);
        Frames(30);
        Assert.Equal(5, scene.Drawing.Quads.Length);
        var quad = scene.Drawing.Quads[0];
        Assert.Equal(-30, (quad.A.X + quad.C.X) / 2, 0.1f);
        Assert.Equal(-30, (quad.A.Y + quad.C.Y) / 2, 0.1f);
        Frames(32);
        Assert.False(source.Exists());
    }
}
