namespace Plinder;

/// <summary>One end of a pair: pipes, portals.</summary>
public sealed class OnConnection : Component
{
    public OnConnection? other;
}
