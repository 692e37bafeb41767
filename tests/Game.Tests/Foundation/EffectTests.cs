/*
 * Checks pooled copies, hit stops and camera shakes by running a strict scene frame by frame.
 * Statics.Reset comes first in each test, because the effects are reached through static members
 * such as Shake.Instance and FrameFreeze.Apply. The frames advance a sixtieth of a second, so
 * durations in seconds turn into frame counts: 0.2 seconds is 12 frames.
 */
namespace Plinder.Tests;

public class EffectTests
{
    private readonly Scene scene = new() { Log = { Strict = true } };
    private static readonly Template Puff = new("test_puff", o => o.Add(new SpriteRenderer()));

    public EffectTests() => Statics.Reset();

    private void Frames(int count)
    {
        for (var i = 0; i < count; i++) scene.RunFrame();
    }

    [Fact]
    public void A_pool_hands_out_its_copies_in_turn_and_never_nothing()
    {
        var pool = new ObjectPool(Puff, 3) { customParentName = "Puffs" };
        scene.Take(new SceneObject().Add(pool));
        var parent = scene.Find("Puffs")!;
        SceneObject[] copies = [pool.GetObject(), pool.GetObject(), pool.GetObject()];
        Assert.Equal(parent.Children, copies);
        pool.AddObject(copies[1]);
        pool.AddObject(copies[0]);
        // Returning a copy twice must not upset the order: the next two requests yield copies 1
        // and 0, as they were first returned.
        pool.AddObject(copies[1]);
        Assert.False(copies[1].Active);
        Assert.Equal([copies[1], copies[0]], [pool.GetObject(), pool.GetObject()]);
        // Both returned copies are out again, so this request meets a pool with nothing spare and
        // must still get an active object.
        Assert.True(pool.GetObject().ActiveInTree);
        pool.DestroyPool();
        Frames(1);
        Assert.False(copies[2].Exists());
    }

    [Fact]
    public void A_hit_stop_ends_itself_and_no_pause()
    {
        var calls = 0;
        FrameFreeze.Apply(0.1f, () => calls++);
        Frames(3);
        Assert.False(scene.Clock.Runs);
        // The test's own hold begins during the hit stop. When the 0.1 seconds are over the
        // callback has run once, yet the clock stands until this second holder lets go.
        scene.Clock.Hold(this);
        Frames(5);
        Assert.Equal((1, false), (calls, scene.Clock.Runs));
        scene.Clock.LetGo(this);
        Assert.True(scene.Clock.Runs);
    }

    [Fact]
    public void A_shake_moves_the_world_on_the_screen_and_not_what_hangs_under_the_camera()
    {
        var camera = new SceneObject("camera").Add(new Camera()).Add(new Shake());
        camera.Add(new SceneObject("sign").Add(new Plate(8, 8, Rgba.White)));
        scene.Take(camera);
        scene.Take(new SceneObject("tree").Add(new Plate(8, 8, Rgba.White)));
        Shake.Instance!.DoShakeRotation(0.2f, 3, 100);
        // Asking for 9 seconds during a running shake must not prolong it: the tree is back at
        // rest after 14 frames.
        Shake.Instance.DoShakeRotation(9, 3, 100);

        float sign = 0, tree = 0;
        for (var i = 0; i < 12; i++)
        {
            Frames(1);
            sign = Math.Max(sign, Off(0));
            tree = Math.Max(tree, Off(1));
            Assert.Equal(default, camera.Position);
        }
        Assert.Equal(0, sign);
        Assert.InRange(tree, 4, 15);
        Frames(2);
        Assert.Equal(0, Off(1));

        // Measures how far corner A of a quad lies from (-4, 4), its resting place for an 8 by 8
        // plate in the middle of the view. Quad 0 is the sign under the camera, quad 1 the tree.
        float Off(int quad) => Vector2.Distance(new(scene.Drawing.Quads[quad].A.X, scene.Drawing.Quads[quad].A.Y), new(-4, 4));
    }

    [Fact]
    public void No_shake_shows_what_lies_beyond_the_walls()
    {
        var camera = scene.Take(new SceneObject("camera").Add(new Shake()));
        Shake.Instance!.DoShakeRotation(1, 6, 100);
        var most = Vector2.Zero;
        for (var i = 0; i < 60; i++)
        {
            Frames(1);
            most = Vector2.Max(most, Vector2.Abs(camera.Sway));
        }
        // Half of what the level is wider than the camera is the room on each side, so a larger
        // sway would show what lies outside.
        Assert.InRange(most.X, 2, (Level.MAX_X_INSIDE_MAIN_PATH - Camera.Width) / 2);
        Assert.InRange(most.Y, 10, 22);
    }
}
