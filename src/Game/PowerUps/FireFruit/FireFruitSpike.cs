namespace Plinder;

/// <summary>Leaves jam on the plain thorns that a fire fruit meets.</summary>
public sealed class FireFruitSpike : Component
{
    private const int splashOrder = 12;

    public static readonly Template Splash = Spawning.OneShot("fruit splash", "firefruit.splash", splashOrder);

    /// <summary>From the corner of the thorns' cell, and turned with them.</summary>
    public Vector2 fruitTileOffset = new(7, -7);

    protected override void TriggerEntered(Collider other)
    {
        var spike = other.Object;
        if (other is not BoxCollider { On: true } box || spike.Layer != Layers.deadly || spike.Tag != "Spike") return;
        if (!spike.Name.Contains("generic")) return;
        Splash.Copy(null, spike.ToWorld(fruitTileOffset), spike.Angle);
        var jam = FruitJamTile.Template.Copy(spike.Parent, spike.LocalPosition, spike.LocalAngle);
        jam.LocalScale = spike.LocalScale;
        jam.Get<FruitJamTile>()!.Init(box);
    }
}
