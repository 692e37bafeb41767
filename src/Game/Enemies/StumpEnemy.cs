namespace Plinder;

/// <summary>Leaves its skull where it was struck.</summary>
public sealed class StumpEnemy : MovingEnemy
{
    public required Template skullPrefab;

    public void Stumped()
    {
        if (!Object.Active) return;
        Object.Active = false;
        skullPrefab.CopyInWorld(null, Position);
    }
}
