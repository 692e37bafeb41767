namespace Plinder;

/// <summary>Spends a while in another layer, counted from the last call.</summary>
public sealed class TemporaryChangeLayer(byte temporaryLayer, float duration = 1) : Component
{
    private byte originalLayer;
    private bool active;
    private float startTime;

    protected override void Started() => SwapLayer();

    public void SwapLayer()
    {
        if (!active) originalLayer = Object.Layer;      // called each frame by some, it would take the temporary one for its own
        active = true;
        Object.Layer = temporaryLayer;
        startTime = Clock.Process;
    }

    protected override void FrameStep()
    {
        if (!active || Clock.Process - startTime <= duration) return;
        active = false;
        Object.Layer = originalLayer;
    }
}
