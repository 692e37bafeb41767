namespace Plinder;

/// <summary>The stone that plugs an ash spout. It notes when the player steps off it.</summary>
public sealed class AshSpoutHead : Component
{
    private AshSpout? ashSpout;
    private bool hasPlayerExit;

    public void Init(AshSpout spout) => ashSpout = spout;
    public bool HasPlayerExit() => hasPlayerExit;
    public void ResetPlayerExit() => hasPlayerExit = false;

    protected override void TriggerLeft(Collider other)
    {
        // The player's colliders also leave when he dies; that must not set the spout off after his return.
        if (ashSpout is { currentState: AshSpout.State.WAIT } && other.Object.Layer == Layers.death && ashSpout.CanContinue())
            hasPlayerExit = true;
    }
}
