namespace Plinder;

/// <summary>The spike on Pick's helmet. It strikes every enemy in a box round it, in every step.</summary>
public sealed class NewHelmetSpike : Component
{
    private const float above = 15;

    public static readonly Template Template = new("newHelmetGO", o => o
        .Add(new SceneObject("spike").At(0, above).Add(new NewHelmetSpike())));

    public uint detectionMask = Layers.Mask(Layers.enemy, Layers.walkableEnemy, Layers.missile);
    public Vector2 size = new(6, 10);
    /// <summary>
    /// While he rises: wider than he is and deeper than a step, so that the spike always gets there before his head.
    /// </summary>
    public Vector2 sizeBig = new(20, 16);
    private readonly List<Collider> found = [];

    protected override void PhysicsStep()
    {
        if (Player.instance is not { dying: false } player) return;
        Scene.Physics.Box(Position, player.IsVelocityAscending() ? sizeBig : size, found, detectionMask);
        foreach (var collider in found)
        {
            if (Scene.Log.Loud) Scene.Log.Line("obj name " + collider.Object.Name);
            player.KillEnemy(collider.Object);
        }
    }
}
