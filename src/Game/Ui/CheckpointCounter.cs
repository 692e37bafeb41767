namespace Plinder;

/// <summary>The rosette with the number of a checkpoint.</summary>
public sealed partial class CheckpointCounter : Component
{
    public int CheckpointNumber;
    protected override void Created() => Level.instance?.SetCheckpoints(this);
}
