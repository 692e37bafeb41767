/*
 * Tries small moving parts of the scenery one at a time: waves, picture loops, tickers, falling
 * bits and glinting bricks. Take puts a component with its companions on an object in the scene,
 * and Frames lets time pass at 60 frames a second. The expected values follow from speed and
 * number of frames. Chance is seeded in the constructor, so a run can be repeated exactly.
 */
namespace Plinder.Tests;

public class SceneryTests
{
    private readonly Scene scene = new() { Log = { Strict = true } };

    public SceneryTests()
    {
        Statics.Reset();
        Chance.Source = new Random(5);
    }

    private void Frames(int count)
    {
        for (int i = 0; i < count; i++) scene.RunFrame();
    }

    /// <summary>
    /// The companions are added before the component and all of them before the scene takes the
    /// object, so the component finds them from its first frame.
    /// </summary>
    private T Take<T>(T component, params Component[] others) where T : Component
    {
        var item = new SceneObject(typeof(T).Name);
        foreach (var other in others) item.Add(other);
        scene.Take(item.Add(component));
        return component;
    }

    [Fact]
    public void A_wave_swings_about_its_start_and_keeps_its_phase_when_it_changes()
    {
        var wave = Take(new WaveMovement { waveEffect = new(1, 8, new(0, 1, 0)) });
        wave.Position = new(5, 100);
        Frames(10);
        Assert.Equal(100, wave.Position.Y);     // nobody has started it
        wave.StartWaveEffect();
        Frames(94);                             // a quarter of 2 pi seconds
        Assert.Equal(108, wave.Position.Y, 0.05f);
        // The wave stands at its crest, so with a height of 2 it goes straight to 102. Had the
        // phase begun anew, it would be near 100.
        wave.ChangeWaveEffect(new(1, 2, new(0, 1, 0)));
        Frames(1);
        Assert.Equal(102, wave.Position.Y, 0.05f);
        wave.EndWaveEffect();
        // A wave that has ended stays where it was and does not return to its start.
        Frames(60);
        Assert.Equal(102, wave.Position.Y, 0.05f);
    }

    [Fact]
    public void Frames_go_back_to_the_player_after_one_pass_and_loop_without_him()
    {
        var anim = Take(
            new BasicAnim { sprites = [.. Enumerable.Range(0, 5).Select(i => new Look("walk", i))] }, new SpriteRenderer());
        Frames(50);
        // Without a player the pass is complete but the object remains; once there is a player it
        // removes itself at the end of a pass.
        Assert.True(anim.animComplete && anim.Exists());
        scene.Take(Player.Template.Build());
        Frames(25);
        Assert.False(anim.Exists());
    }

    [Theory]
    [InlineData(true, 30, -10)]
    [InlineData(false, -30, 10)]
    public void A_ticker_runs_on_from_its_start_without_a_jump_in_its_pace(bool right, float end, float start)
    {
        // At 180 a second it moves 3 a frame, so in 60 frames it goes through its span of 40 four
        // and a half times.
        var ticker = Take(new Ticker { right = right, maxPos = end, resetPos = start, speed = 180 });
        scene.Clock.Hold(this);                 // it runs while the game stands
        float way = 0, before = 0;
        for (int i = 0; i < 60; i++)
        {
            Frames(1);
            float x = ticker.Position.X, step = x - before;
            // A step of 20 or more is the leap back to the start. To the right, a leap of -37 plus
            // the span of 40 counts as 3, so the sum is right only if nothing is lost at the leap.
            way += MathF.Abs(step) < 20 ? step : step + (right ? 40 : -40);
            before = x;
        }
        Assert.Equal(right ? 180 : -180, way, 0.1f);
    }

    [Fact]
    public void What_falls_lands_once_and_only_on_the_ground()
    {
        // Both floors have the same shape and differ in their layer, so the layer alone decides
        // whether something lands or falls through.
        SceneObject Floor(string name, float x, byte layer)
            => scene.Take(new SceneObject(name).In(layer).At(x, -40).Add(new BoxCollider(30, 16)));
        Floor("ground", 0, Layers.scenery);
        Floor("water", 100, 0);
        AnimationOnHitGround Drop(float x)
        {
            var drop = Take(new AnimationOnHitGround(), new Body(), new CircleCollider(4) { IsTrigger = true },
                new SpriteRenderer("fx.dust"),
                new AnimatedElement("fx.dust") { started = false });
            drop.Position = new(x, 0);
            return drop;
        }
        var (landed, through) = (Drop(0), Drop(100));
        Frames(60);
        Assert.InRange(landed.Position.Y, -40, -20);
        // On landing the body is frozen and the animation, which was held back, begins.
        Assert.Equal((Freeze.All, true), (landed.Get<Body>()!.Freeze, landed.Get<AnimatedElement>()!.started));
        Assert.True(through.Position.Y < -100);
    }

    [Fact]
    public void A_glinting_brick_goes_on_after_its_wall_has_slept()
    {
        var brick = Take(new Brick { minVal = 0.5f, maxVal = 0.6f }, new SpriteRenderer("fx.dust"),
            new AnimatedElement("fx.dust") { started = false });
        Frames(1);
        brick.Object.Active = false;
        Frames(120);
        brick.Object.Active = true;
        // Cleared by hand, so that only a new glint can set it again. The pause between glints is
        // at most 0.6 seconds, or 36 frames, and 40 are allowed.
        brick.Get<AnimatedElement>()!.started = false;
        Frames(40);
        Assert.True(brick.Get<AnimatedElement>()!.started);
    }
}
