namespace Plinder;

public sealed partial class Player
{
    /// <summary>A barrel that can't hurt him blows up at him.</summary>
    private static void CheckBarrel(SceneObject thing)
    {
        if (thing.Tag == "Spike") thing.GetInParents<Barrel>()?.ExplodeAndDestroy();
    }
}
