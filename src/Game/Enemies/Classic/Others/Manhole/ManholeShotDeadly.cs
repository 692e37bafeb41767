namespace Plinder;

/// <summary>The trigger by which a <see cref="ManholeShot"/> kills, unless a wall stands between it and the player.</summary>
public sealed class ManholeShotDeadly : Component
{
    private const float SightLength = 10;

    public uint playerLayer = Layers.Mask(Layers.death);
    public uint blockLayer = Layers.Mask(Layers.scenery);
    /// <summary>Where the lines of sight begin, from its middle.</summary>
    public Vector2[] originPoints = [Vector2.Zero];

    protected override void TriggerEntered(Collider other)
    {
        if (!other.Object.IsIn(playerLayer)) return;
        if (other.Object.GetInParents<Player>() is not { } player) return;
        var way = (player.Position - Position).Normalized();
        foreach (var origin in originPoints)
            if (Scene.Physics.Ray(Position + origin, way, SightLength, blockLayer)) return;
        player.StartDeath(forceDeath: false);
    }
}
