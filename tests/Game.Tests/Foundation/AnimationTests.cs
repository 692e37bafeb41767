/*
 * Checks frame animations against a clock that moves 60 frames a second. The animation under test
 * is not part of the scene: it works out its picture from elapsed time when Shown asks, while
 * Frames only moves the clock. The element tests put an AnimatedElement into the scene instead,
 * where it updates itself. xUnit makes a new instance for each test, so none inherits a scene or
 * statics from another.
 */
namespace Plinder.Tests;

public class AnimationTests
{
    private readonly Scene scene = new() { Log = { Strict = true } };
    private readonly SpriteRenderer picture = new("none");
    private readonly FrameAnimation animation = new();

    public AnimationTests() => Statics.Reset();

    private static Look[] Ten => [.. Enumerable.Range(0, 10).Select(i => new Look("walk", i))];

    private void Frames(int count)
    {
        for (var i = 0; i < count; i++) scene.RunFrame();
    }

    private int Shown()
    {
        animation.UpdateAnimation(picture);
        return picture.Frame;
    }

    [Fact]
    public void A_loop_starts_over_and_a_one_shot_holds_its_last_frame()
    {
        animation.Init(Ten, 12, loop: true);
        // At 12 pictures a second each lasts 5 frames, so 60 frames make 12 pictures, and 12
        // modulo 10 shows picture 2.
        Frames(60);
        Assert.Equal(2, Shown());

        animation.Init(Ten, 12, loop: false);
        Frames(25);
        Assert.Equal((5, true, false), (Shown(), animation.IsHalfway(), animation.IsFinishing()));
        Frames(20);
        Assert.Equal((9, true, false), (Shown(), animation.IsFinishing(), animation.IsFinished()));
        Frames(5);
        Assert.Equal((9, false, true), (Shown(), animation.IsFinishing(), animation.IsFinished()));
        animation.UpdateAnimation();
        // The index runs on to 10, one past the last picture; it is the display that holds at 9.
        Assert.Equal(10, animation.index);
    }

    [Fact]
    public void A_fresh_one_shot_leaves_the_picture_that_is_up_until_its_second_frame()
    {
        animation.Init(Ten, 12, loop: false);
        animation.UpdateAnimation(picture);
        Assert.Equal("none", picture.Name);
        Frames(5);
        Assert.Equal(1, Shown());
        // Unlike a fresh start, a reset puts picture 0 up at once.
        animation.Reset();
        Assert.Equal(0, Shown());
    }

    [Fact]
    public void Who_outlives_a_scene_goes_on_where_he_was()
    {
        Scene.Describe("next", () => []);
        // The clock is well on before the animation starts, so a start time kept unchanged across
        // the load would show up as a wrong picture.
        Frames(300);
        animation.Init(Ten, 12, loop: true);
        Frames(25);
        Assert.Equal(5, Shown());
        scene.Load("next");
        Frames(1);
        Assert.Equal(5, Shown());
        Frames(5);
        Assert.Equal(6, Shown());
    }

    [Fact]
    public void The_frame_that_was_asked_for_shows_at_any_rate_and_time()
    {
        // Rates run from 7 to 29 and start times differ each round, so rounding in frame / rate
        // must not land one picture short.
        for (var i = 1; i < 500; i++)
        {
            scene.RunFrame();
            animation.Init(Ten, 7 + i % 23, loop: false);
            animation.setAnimationToFrame(i % 10);
            animation.UpdateAnimation();
            Assert.Equal(i % 10, animation.index);
        }
    }

    [Fact]
    public void The_offset_moves_the_pictures_and_not_the_end()
    {
        animation.Init(Ten, 12, loop: false);
        animation.setFrameOffset(0.5f);
        // The offset is in seconds: 0.5 * 12 = 6. After 35 frames the display would be at 7 + 6 =
        // 13 and holds at 9, while the unshifted count of 7 is not finished.
        Assert.Equal(6, Shown());
        Frames(35);
        Assert.Equal((9, false), (Shown(), animation.IsFinished()));
    }

    [Fact]
    public void Game_time_can_stand_still_and_begin_again_with_a_scene()
    {
        Scene.Describe("empty", () => []);
        var real = new FrameAnimation();
        animation.Init(Ten, 6, loop: true);
        real.Init(Ten, 6, loop: true, useRealTime: true);
        Frames(20);
        Assert.Equal(2, Shown());
        scene.Clock.Hold(this);
        Frames(10);
        real.UpdateAnimation();
        // At 6 pictures a second each lasts 10 frames. The held game time stays at 2 while real
        // time reaches 3.
        Assert.Equal((2, 3), (Shown(), real.index));

        scene.Load("empty");
        Frames(1);
        Assert.Equal(2, Shown());
        // Nobody released the hold; loading the scene has ended it, and the count goes on from
        // where it stood.
        Frames(10);
        Assert.Equal(3, Shown());
    }

    [Fact]
    public void An_element_calls_back_once_then_rewinds()
    {
        var calls = 0;
        var element = new AnimatedElement
        {
            animationSprites = [.. Ten],
            animationFPS = 50,
            looping = false,
            resetAtEnd = true,
            cb = () => calls++,
        };
        scene.Take(new SceneObject().Add(picture).Add(element));
        Frames(8);
        Assert.InRange(picture.Frame, 4, 7);
        // Ten pictures at 50 a second take 12 frames, so this runs far past the end and would
        // reveal a second call.
        Frames(30);
        Assert.Equal((1, 0, false, false), (calls, picture.Frame, element.started, element.isFinished()));
        element.start(3.5f);
        Frames(1);
        Assert.Equal(3, picture.Frame);
    }

    [Fact]
    public void A_blank_element_shows_nothing_until_its_owner_starts_it()
    {
        var element = new AnimatedElement { animationSprites = [.. Ten], stopOnEnabled = true };
        scene.Take(new SceneObject().Add(picture).Add(element));
        Frames(3);
        // The renderer came in with a name, so the element itself has blanked it.
        Assert.Null(picture.Name);
        element.start();
        Frames(2);
        Assert.Equal("walk", picture.Name);
    }
}
