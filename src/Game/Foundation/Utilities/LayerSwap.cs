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
