namespace Plinder;

/// <summary>Waits for a press: moves by a pixel or more, up and down, twice a second.</summary>
public sealed class Breathing(int by = 1) : Component
{
    private const int Half = 15;
    private bool up;

    protected override void FrameStep()
    {
        if (Clock.Frames / Half % 2 == 1 == up) return;
        up = !up;
        Object.LocalPosition += new Vector2(0, up ? by : -by);
    }
}
