/*
 * Gives the path of the chunk folder, the custom one or the default, which reads "Levels/" when
 * the separator is asked for.
 */
namespace Plinder;

/// <summary>Where a tester's own chunks lie.</summary>
public sealed partial class LevelTestingAsset
{
    public const string DEFAULT_LEVELS_PATH = "Levels";
    public bool useCustomFolderPath;
    public string customFolderChunks = "";

    public string GetFolderChunksRelativePath(bool includeDirectorySeparator) =>
        (useCustomFolderPath ? customFolderChunks : DEFAULT_LEVELS_PATH) + (includeDirectorySeparator ? "/" : "");
}
