namespace Plinder;

/// <summary>Held for more than five seconds, this opens a page of switches. Nothing shows that it can be pressed.</summary>
public sealed class DebugOnOff(SceneObject popup) : Component
{
    private const float HoldSeconds = 5;

    private float? startTime;
    private bool flashed;

    private bool IsReady => Clock.Real - startTime > HoldSeconds;

    protected override void PointerPressed() => startTime = Clock.Real;

    protected override void FrameStep()
    {
        if (flashed || !IsReady) return;
        flashed = true;
        SoundManager.instance.playSound(Globals.debugON ? "break_block" : "chest_open", 0.8f);
    }

    protected override void PointerReleased()
    {
        if (IsReady) popup.Active = Globals.ignoreRegularButtons = true;
        (startTime, flashed) = (null, false);
    }
}
