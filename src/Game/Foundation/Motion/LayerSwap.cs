namespace Plinder;

/// <summary>Moves its object to another layer some time after it was started; switching off takes it back.</summary>
public sealed class LayerSwap(byte m_NewLayer, float m_Timer, bool m_PlayOnStart = false) : Component
{
    private bool m_Started;
    private byte? m_OriginalLayer;
    private float m_Clock;

    protected override void Enabled() => m_Started |= m_PlayOnStart;

    public void StartTimer() => m_Started = true;

    protected override void FrameStep()
    {
        if (!m_Started || m_OriginalLayer != null) return;
        m_Clock += Clock.Delta;
        if (m_Clock <= m_Timer) return;
        m_OriginalLayer = Object.Layer;
        Object.Layer = m_NewLayer;
    }

    /// <summary>The clock runs on: the next start swaps at once.</summary>
    protected override void Disabled()
    {
        m_Started = false;
        if (m_OriginalLayer is { } layer) Object.Layer = layer;
        m_OriginalLayer = null;
    }
}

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
