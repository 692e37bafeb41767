namespace Plinder;

/// <summary>What a chunk asks of every enemy that it places.</summary>
public interface IChunkEnemy
{
    void SetChunk(TileMap chunk, Vector2 originalPosition, int randSeed);
    /// <summary>Comes back with its chunk. The dead of the classic kinds don't.</summary>
    bool MayWake { get; }
    bool IsAlive { get; }
}
