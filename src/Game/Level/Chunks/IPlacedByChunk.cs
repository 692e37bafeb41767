namespace Plinder;

/// <summary>An object that wants to know its chunk as soon as it stands there.</summary>
public interface IPlacedByChunk
{
    void Placed(TileMap chunk);
}
