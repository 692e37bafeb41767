namespace Plinder;

/// <summary>The ways in which those who draw pieces try them.</summary>
public static class Testing
{
    public enum Mode { NORMAL, SINGLE_CHUNK, FOLDER_CHUNKS }

    private static readonly string[] testModeNames = ["Normal", "Single Chunk", "Folder Chunks"];

    /// <summary>The game runs as a tool for testing levels. Nothing that ships sets this.</summary>
    public static bool IsLevelAppActive { get; set; }

    public static string GetPathName(Mode mode) => testModeNames[(int)mode];
}
