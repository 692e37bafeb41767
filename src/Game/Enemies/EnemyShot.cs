namespace Plinder;

/// <summary>
/// Ends a plain shot: it bursts at a wall or at the player, or when its time is over. Its body flies it, and
/// <see cref="EnemyParts.Harmful"/> makes it hurt.
/// </summary>
public sealed class EnemyShot : Component
{
    private static readonly uint burstsAt = Layers.Mask(Layers.scenery, Layers.player, Layers.death);

    public required Template burst;
    public required string sound;
    /// <summary>Seconds. Where the tower sleeps there is no wall to end it.</summary>
    public float lifeTime = 5;
    private bool spent;

    protected override void Started() => After(lifeTime, Object.Destroy);

    protected override void TriggerEntered(Collider other)
    {
        if (spent || !other.Object.IsIn(burstsAt)) return;
        spent = true;
        burst.CopyInWorld(null, Position);
        SoundManager.instance.playSoundInRange(sound, Position);
        Object.Destroy();
    }
}
