namespace Plinder;

/// <summary>A tower that is no day's: tools try a piece in it.</summary>
public sealed partial class Level
{
    /// <summary>Set before the first frame, these are stacked from the bottom in place of the day's chunks.</summary>
    public IReadOnlyList<(string Path, string Text)>? givenChunks;

    private bool StackGivenChunks()
    {
        if (givenChunks == null) return false;
        foreach (var (path, text) in givenChunks)
        {
            var chunk = NewChunk(path);
            chunk.grade = triedGrade ?? Grade.Sharp;
            chunk.LoadLevelFromData(text, lastHeight, path);
            chunk.setChunkName(path);
            chunk.Object.LocalPosition = new Vector2(0, lastHeight);
            chunk.InstantiateWholeLevelFromTileMap();
            chunks.Add(chunk);
            lastHeight += chunk.getHeight(ignoreExtra: false);
        }
        player.AllowInput = true;
        return true;
    }
}
