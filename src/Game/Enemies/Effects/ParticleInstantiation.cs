namespace Plinder;

/// <summary>Paces a stream of particles, by time or by the way that its owner has come.</summary>
public struct ParticleInstantiation
{
    public PlayerEffects.InstantiateMode mode;
    public float spawnTime, spawnDistance;
    public float timer;
    public Vector2 lastPos;

    /// <summary>Whether the next particle is due. Ask once a frame, with the time that has passed.</summary>
    public bool IsDue(Vector2 position, float seconds)
    {
        if (mode == PlayerEffects.InstantiateMode.DISTANCE) return Vector2.Distance(position, lastPos) > spawnDistance;
        timer += seconds;
        return timer > spawnTime;
    }

    /// <summary>A particle has left.</summary>
    public void Reset(Vector2 newPos) => (timer, lastPos) = (0, newPos);
}
