namespace Plinder;

/// <summary>
/// The eye of a blade. It calls once when the target comes, and again only after its look has met something else: who
/// leaves into empty space has not left.
/// </summary>
public sealed class TriggeredBlade : PlayerTrigger
{
    private bool m_DeltaColliding;

    protected override void PhysicsStep()
    {
        if (Look() is not { } target) return;
        if (target && !m_DeltaColliding) m_Event();
        m_DeltaColliding = target;
    }
}
