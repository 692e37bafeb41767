namespace Plinder;

/// <summary>
/// On the hook his own colliders are off. This lets him go where something deadly is in the way, so that it meets him.
/// </summary>
public sealed class DeathCollider : Component
{
    private static readonly uint deadlyMask = Layers.Mask(Layers.deadly, Layers.enemy, Layers.melee, Layers.missile);

    private readonly List<Collider> found = [];

    protected override void FrameStep()
    {
        if (Player.instance is not { usingGrapplingHook: true } player) return;
        if (Scene.Physics.Box(Position, player.deathCollider.Size, found, deadlyMask) > 0)
            player.TemporaryEndGrapplingHook(shouldDropDown: true);
    }
}
