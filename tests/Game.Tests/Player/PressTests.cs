/*
 * Counts his jumps through playerJumpSolidEvent, to see which presses become a jump and which are
 * dropped. The clock is held, input or the player switched off, or a release squeezed into one
 * frame, and the count is compared afterwards.
 */
namespace Plinder.Tests;

/// <summary>Each press is one jump, now or never.</summary>
public class PressTests
{
    private readonly Stage stage = new("#P...........#\n##############");
    private int jumps;

    public PressTests() => stage.Player.playerJumpSolidEvent += _ => jumps++;

    [Theory]
    [InlineData(true, 1)]       // a hit stop
    [InlineData(false, 0)]      // the calendar
    public void A_press_while_time_stands_still_waits_only_if_input_is_on(bool input, int expected)
    {
        stage.Player.AllowInput = input;
        stage.Scene.Clock.Hold(this);
        stage.Tap();
        // Input is on again before time runs, so a count of 0 shows that the press was dropped
        // when it came and not merely held back.
        stage.Player.AllowInput = true;
        stage.Scene.Clock.LetGo(this);
        stage.Steps(3);
        Assert.Equal(expected, jumps);
    }

    [Fact]
    public void A_press_does_not_wait_for_the_end_of_a_flight()
    {
        stage.Scene.Clock.Hold(this);
        stage.Tap();
        stage.Scene.Clock.LetGo(this);
        // Here the press has no step in which to act before he is switched off, and it must not
        // come out once he is on again.
        stage.Player.On = false;
        stage.Steps(3);
        stage.Player.On = true;
        stage.Steps(3);
        Assert.Equal(0, jumps);
    }

    [Theory]
    [InlineData(0.3f)]
    [InlineData(0.9f)]      // it slides into the strip of the HUD before it is let go
    public void A_press_counts_however_short_the_release_before_it_was(float releasedAt)
    {
        var pointer = stage.Scene.Pointer;
        for (int phase = 0; phase < 6; phase++)     // each place between two steps
        {
            jumps = 0;
            // Filled up in each round, so that both presses have a jump to spend.
            stage.Player.JumpAllowance = 2;
            pointer.Press(new Vector2(0.5f, 0.3f));
            Frames(4);
            pointer.Move(new Vector2(0.5f, releasedAt));
            pointer.Release();
            Frames(1);
            pointer.Press(new Vector2(0.5f, 0.3f));
            Frames(4);
            pointer.Release();
            Frames(4);
            Assert.Equal(2, jumps);
        }
    }

    private void Frames(int count)
    {
        for (int i = 0; i < count; i++) stage.Scene.RunFrame();
    }
}
