namespace Plinder;

/// <summary>Takes a piece that is dropped on the window, and builds the level anew. Only a tester's level has one.</summary>
public sealed class DropChunkFile : Component
{
    public sealed record ChunkFile(string name, string content);

    /// <summary>Outlasts the scene; the next level forgets it when it stands.</summary>
    private static ChunkFile? chunkFile;

    public ChunkFile? testChunk;

    public static ChunkFile? GetChunkFile() => chunkFile;
    public static void ClearChunk() => chunkFile = null;

    /// <summary>The level never has to wait for a piece: it is read before the level is asked for.</summary>
    public static bool IsChunkReady() => false;

    /// <summary>The first XML file among them counts, wherever they fell.</summary>
    public void OnFiles(IReadOnlyList<string> files, Vector2 position)
    {
        var path = files.FirstOrDefault(file => Path.GetExtension(file).Equals(".xml", StringComparison.OrdinalIgnoreCase));
        if (path != null && Read(path) is { } chunk) LoadChunkFile(chunk.name, chunk.content);
    }

    /// <summary>None, and a line that says why, for a file that can't be read or holds no piece.</summary>
    public static ChunkFile? Read(string path)
    {
        try
        {
            var text = File.ReadAllText(path);
            return Level.ReadOutsideChunk(path, text) == null ? null : new(path, text);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Outside.Log.Warn(e.Message);
            return null;
        }
    }

    public void LoadChunkFile(string name, string content)
    {
        chunkFile = new(name, content);
        Level.Restart();
    }

    public void LoadTestChunk()
    {
        if (testChunk != null) LoadChunkFile(testChunk.name, testChunk.content);
    }
}
