namespace Plinder;

/// <summary>Which pieces of his own a tester tries: none, one, or a folder of them.</summary>
public sealed class LevelTestingAsset
{
    public const string DEFAULT_LEVELS_PATH = "Levels";

    public Testing.Mode currentTestingMode;
    public DropChunkFile.ChunkFile? targetTestingChunk;
    public bool useCustomFolderPath;
    /// <summary>Below <see cref="OwnFolder.Resources"/>, without a separator at either end.</summary>
    public string customFolderChunks = "";
    /// <summary>The chosen piece as the tester named it, and where that is.</summary>
    public string targetChunkPath = "", targetChunkFullPath = "";

    public bool IsTestingModeNormal() => currentTestingMode == Testing.Mode.NORMAL;
    public bool IsTestingModeSingleChunk() => currentTestingMode == Testing.Mode.SINGLE_CHUNK;
    public bool IsTestingModeFolderChunks() => currentTestingMode == Testing.Mode.FOLDER_CHUNKS;

    public bool IsTargetPathValid() => targetChunkPath != "" && targetChunkFullPath.Contains(".xml", StringComparison.Ordinal);
    public string GetTargetFullPath() => targetChunkFullPath;

    public bool IsUsingCustomFolderChunks() => useCustomFolderPath;
    public bool ShouldUseCustomFolderPath() => IsTestingModeFolderChunks() && useCustomFolderPath;

    public string GetFolderChunksAbsolutePath() => OwnFolder.Resources + (useCustomFolderPath ? customFolderChunks : "");

    public string GetFolderChunksRelativePath(bool includeDirectorySeparator) =>
        (useCustomFolderPath ? customFolderChunks : DEFAULT_LEVELS_PATH) + (includeDirectorySeparator ? "/" : "");
}
