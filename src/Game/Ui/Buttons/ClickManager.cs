/*
 * Holds one flag that StartClick raises and FrameStep lowers once more than clickActiveTimer has
 * passed; ResetClickTimer starts the wait again without touching the flag.
 */
namespace Plinder;

/// <summary>Remembers for a moment that there was a click, across scenes.</summary>
public sealed class ClickManager : Component
{
    public static ClickManager? instance;

    public float clickActiveTimer;
    private float passed;
    private bool active;

    protected override void Created()
    {
        // The first one outlives its scene, so another made while it exists removes itself.
        if (instance.Exists()) Object.Destroy();
        else (instance, Object.Kept) = (this, true);
    }

    protected override void FrameStep()
    {
        if (active && (passed += Clock.Frame) > clickActiveTimer) EndClick();
    }

    public bool IsClickActive() => active;
    public bool CanRefreshClick() => active;
    public void StartClick() => (active, passed) = (true, 0);
    public void EndClick() => (active, passed) = (false, 0);
    public void ResetClickTimer() => passed = 0;
}
