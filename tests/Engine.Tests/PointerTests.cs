/*
 * Drives a Scene frame by frame with pointer input and checks which components hear of it.
 * Presses, moves and releases are handed to scene.Pointer first and take effect in the RunFrame
 * calls that follow, so each test has to run frames before it asserts. Ear and Watch write into
 * the one list of the test, which Heard joins and empties.
 */
namespace Plinder.Engine.Tests;

public class PointerTests
{
    private sealed class Ear(string name, List<string> heard) : Component
    {
        protected override void PointerPressed() => heard.Add($"{name} pressed");
        protected override void PointerReleased() => heard.Add($"{name} released");
        protected override void PointerLeft() => heard.Add($"{name} left");
        protected override void Tapped() => heard.Add($"{name} tapped");
    }

    private sealed class Watch(List<string> seen) : Component
    {
        /// <summary>
        /// Leaves one mark per physics step, so the list shows how many steps saw the pointer down.
        /// </summary>
        protected override void PhysicsStep() => seen.Add(Scene.Pointer.Down ? "D" : ".");
    }

    private readonly List<string> heard = [];
    private readonly Scene scene = new();

    public PointerTests()
    {
        scene.Log.Strict = true;
        scene.Take(new SceneObject("camera").Add(new Camera()));
    }

    /// <summary>
    /// Empties the list, so each call tells only what came since the last one; silence gives an
    /// empty string.
    /// </summary>
    private string Heard()
    {
        string text = string.Join(", ", heard);
        heard.Clear();
        return text;
    }

    private SceneObject AddPlate(string name, float x, int order)
        => scene.Take(new SceneObject(name).At(x, 0).Add(new Plate(20, 20, Rgba.White, order)).Add(new Ear(name, heard)));

    [Fact]
    public void A_press_shorter_than_a_frame_is_seen_by_a_frame_and_a_physics_step()
    {
        scene.Take(new SceneObject().Add(new Watch(heard)));
        scene.RunFrame();
        for (int start = 0; start < 6; start++)         // wherever the frame without a step falls
        {
            // Press and release both arrive before a frame runs, yet the next frame must still
            // report the press. A round lasts seven frames, so a step pattern that repeats every
            // six is met one frame later each round.
            scene.Pointer.Press(0.2f, 0.7f);
            scene.Pointer.Release();
            scene.RunFrame();
            Assert.True(scene.Pointer is { Pressed: true, Down: true });
            for (int i = 0; i < 6; i++) scene.RunFrame();
            Assert.False(scene.Pointer.Down);
            // Exactly one step may see the press: none would lose it, two would count it twice.
            // Steps that saw nothing left dots, which are allowed.
            Assert.Single(heard, "D");
            heard.Clear();
        }
        scene.Pointer.Move(Vector2.One);                // hovering
        scene.RunFrame();
        // Moving without a press leaves Place where the last press was.
        Assert.Equal(new Vector2(0.2f, 0.7f), scene.Pointer.Place);
    }

    [Fact]
    public void Two_taps_between_two_frames_are_two_taps()
    {
        int presses = 0;
        for (int i = 0; i < 2; i++)
        {
            scene.Pointer.Press(0.5f, 0.5f);
            scene.Pointer.Release();
        }
        // Pressed has to be true in two separate frames; presses merged into one frame would count
        // as one.
        for (int i = 0; i < 10; i++)
        {
            scene.RunFrame();
            if (scene.Pointer.Pressed) presses++;
        }
        Assert.Equal(2, presses);
    }

    [Fact]
    public void The_topmost_element_under_the_pointer_is_tapped_unless_the_pointer_leaves_it()
    {
        AddPlate("low", 0, 1);
        AddPlate("high", 8, 2);
        scene.RunFrame();
        Tap(0.5f, 0.5f);
        Assert.Equal("high pressed, high released, high tapped", Heard());
        Assert.True(scene.Pointer.Swallowed);

        scene.Pointer.Press(0.5f, 0.5f);
        scene.RunFrame();
        // The pointer leaves the plate while held, so the later release is still told to it but
        // makes no tap.
        scene.Pointer.Move(new(0.9f, 0.5f));
        scene.RunFrame();
        scene.Pointer.Release();
        scene.RunFrame();
        Assert.Equal("high pressed, high left, high released", Heard());

        Tap(0.1f, 0.5f);
        Assert.Equal("", Heard());
        Assert.False(scene.Pointer.Swallowed);
    }

    [Fact]
    public void A_camera_above_is_asked_first_and_its_ground_hides_what_lies_below()
    {
        AddPlate("level", 0, 9);
        AddPlate("menu", 1000, 0);
        var menu = new Camera { Order = 1 };
        scene.Take(new SceneObject().At(1000, 0).Add(menu));
        scene.RunFrame();
        // The same spot is x 0 for the first camera and x 1000 for the menu camera. The menu wins
        // although its plate has order 0 against 9, so camera order counts before plate order.
        Tap(0.5f, 0.5f);
        Assert.Equal("menu pressed, menu released, menu tapped", Heard());
        // The plate now covers 1040 to 1060 and misses the centre of its camera, so the press
        // falls through to the level.
        scene.Find("menu")!.Position = new(1050, 0);
        Tap(0.5f, 0.5f);
        Assert.Equal("level pressed, level released, level tapped", Heard());
        menu.Ground = Rgba.Black;
        Tap(0.5f, 0.5f);
        Assert.Equal("", Heard());
    }

    private void Tap(float x, float y)
    {
        scene.Pointer.Press(x, y);
        scene.Pointer.Release();
        for (int i = 0; i < 3; i++) scene.RunFrame();
    }

    [Theory]
    [InlineData(Masking.Inside, 5, "row pressed")]
    [InlineData(Masking.Inside, -5, "below pressed")]
    [InlineData(Masking.Outside, 5, "below pressed")]
    [InlineData(Masking.Outside, -5, "row pressed")]
    public void What_a_mask_hides_takes_no_press(Masking masking, float x, string told)
    {
        AddPlate("below", 0, 0);
        // Only this plate obeys the mask; the one below is there to take the press wherever the
        // row is hidden.
        AddPlate("row", 0, 1).Get<Plate>()!.Masking = masking;
        scene.Take(new SceneObject("list").At(50, 0).Add(new Mask(100, 100)));
        // Turns scene units into a fraction of the screen width. The mask spans 0 to 100 and the
        // plates -10 to 10, so 5 and -5 both hit the plates, but only 5 lies inside the mask.
        scene.Pointer.Press(0.5f + x / Camera.Width, 0.5f);
        scene.RunFrame();
        Assert.Equal(told, Heard());
    }
}
