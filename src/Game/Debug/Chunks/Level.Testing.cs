namespace Plinder;

/// <summary>
/// Pieces that the game did not come with: dropped on the window, lying in a tester's folder, or from the level server.
/// </summary>
public sealed partial class Level
{
    public const string DEFAULT_TEST_LEVEL = "test_1.xml";

    /// <summary>The tower is stacked from what the level server has, and the generator rests.</summary>
    public static bool LOAD_FROM_SERVER;

    public OnlineLevel? onlineLevel;

    /// <summary>Their texts, by the name that they have in the day's list.</summary>
    private readonly Dictionary<string, string> preloadedChunks = [];

    /// <summary>Holds one of the game's own pieces ready, or without force only its name.</summary>
    public void preloadChunk(string name, bool force) => preloadedChunks[name] = (force ? ChunkLibrary.Text(name) : null) ?? "";

    public static string PARENT_LEVEL_FOLDER => OwnFolder.Resources + LevelTestingAsset.DEFAULT_LEVELS_PATH + "/";
    public static string DEFAULT_TEST_LEVEL_FULL_PATH => PARENT_LEVEL_FOLDER + DEFAULT_TEST_LEVEL;

    public string GetFolderChunksPath()
        => levelTestingAsset.ShouldUseCustomFolderPath() ? levelTestingAsset.GetFolderChunksAbsolutePath() : PARENT_LEVEL_FOLDER;

    public string GetValidatedFolderChunksPath() => GetFolderChunksPath().Replace('\\', '/');

    public string GetTestLevelFullPath() => DEFAULT_TEST_LEVEL_FULL_PATH;

    /// <summary>Through the reader of all pieces. None, and a line that says why, for a text that is no piece.</summary>
    internal static ChunkFile? ReadOutsideChunk(string name, string text)
    {
        try
        {
            if (ChunkFile.Read(text, name) is { Width: > 0 } file) return file;
            Outside.Log.Warn($"{name}: there is no level in it");
        }
        catch (InvalidDataException e) { Outside.Log.Warn(e.Message); }
        return null;
    }

    /// <summary>From where to where each chunk reaches, up to the one at this height.</summary>
    internal void LogChunksBelow(float y)
    {
        for (int i = 0; i + 1 < chunks.Count && chunks[i].Position.Y < y; i++)
            Scene.Log.Line($"!!! chunk #{i} {chunks[i].Position.Y} - {chunks[i + 1].Position.Y}");
    }

    /// <summary>Before the day is chosen: the generator then fills its slots with these.</summary>
    private void ReadFolderChunks()
    {
        if (!levelTestingAsset.IsTestingModeFolderChunks() || !Directory.Exists(GetFolderChunksPath())) return;
        var folder = levelTestingAsset.GetFolderChunksRelativePath(includeDirectorySeparator: true);
        foreach (var file in Directory.GetFiles(GetFolderChunksPath(), "*.xml").Order(StringComparer.Ordinal))
        {
            var text = File.ReadAllText(file);
            if (ReadOutsideChunk(file, text) == null) continue;
            preloadedChunks[folder + Path.GetFileNameWithoutExtension(file)] = text;
            debugFolderChunks = [.. debugFolderChunks, file];
        }
    }

    /// <summary>After the day is chosen: the piece on trial stands right above the start.</summary>
    private void PutDroppedChunkFirst()
    {
        if (!levelTestingAsset.IsTestingModeSingleChunk() || levelChunks.Count == 0) return;
        if ((DropChunkFile.GetChunkFile() ?? levelTestingAsset.targetTestingChunk) is not { } chunk) return;
        levelTestingAsset.targetTestingChunk = chunk;       // a fall below the start builds the level anew
        preloadedChunks[chunk.name] = chunk.content;
        levelChunks[0] = levelChunks[0] with { name = chunk.name };
    }

    /// <summary>The player waits in the start chunk until all pieces are there.</summary>
    private IEnumerator<Wait> StackFromServer()
    {
        Object.Add(onlineLevel = new OnlineLevel());
        onlineLevel.StartRoutine(onlineLevel.Load());
        do yield return Wait.Frame;
        while (!OnlineLevel.allLevelsLoaded);

        for (int i = 0; i < onlineLevel.GetLevelCount(); i++)
        {
            var name = "server/" + onlineLevel.GetLevelName(i);
            preloadedChunks[name] = onlineLevel.GetLevelData(i);
            levelChunks.Add(new() { name = name, checkpointNumber = TOTAL_NUMBER_CHECKPOINTS, levelIndexNumber = i });
        }
        StackChosenChunks();
    }
}
