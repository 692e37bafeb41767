/*
 * Writes what Analyse has gathered into four CSV files, one row per chunk, theme or wish, mostly
 * as counts of the lists collected there. SaveTables comes after Analyse; before it the files
 * would hold their headers alone.
 */
namespace Plinder;

/// <summary>The four tables of the analysis.</summary>
public sealed partial class LevelOutput
{
    /// <summary>
    /// Shared by two tables, and its order has to match the cells of Row.
    /// </summary>
    private const string ChunkHeader = "Chunk Name,Potential Days Must,Potential Days Could,Chosen,Number of Elements";

    public void SaveTables()
    {
        SaveChunkFile();
        SaveThemeChooseFile();
        SaveElementByThemeFile();
        SaveInvalidChunkFile();
    }

    private void SaveChunkFile() => Save("ChunkDataFuture", ChunkHeader, chunks.Select(Row));

    private void SaveInvalidChunkFile() => Save("InvalidChunks", ChunkHeader, invalidChunks.Select(Row));

    private void SaveThemeChooseFile() => Save(
        "ThemeChooseData_FutureYear",
        "Theme,Possible Days,Chosen Days",
        themeChooseData.Select(choice => $"{choice.theme},{choice.possibleDays.Count},{choice.chosenDays.Count}"));

    /// <summary>
    /// One row per wish, so an element that a theme names as a must-have and again among its traps
    /// gets two rows, told apart by the requirement type.
    /// </summary>
    private void SaveElementByThemeFile() => Save(
        "ChunksPerElementTheme2",
        "Theme,Element,Requirement Type,Number of Required Chunks,Potentially Valid Chunks",
        elementsByTheme.Select(e => $"{e.themeData.theme},{e.elementName},{e.type},{e.requestedAmount},{e.validChunks.Count}"));

    private static string Row(ChunkData chunk)
        => $"{chunk.name},{chunk.mustHaveDays.Count},{chunk.canHaveDays.Count},"
            + $"{chunk.selectedDays.Count},{chunk.GetNumberOfElements()}";

    /// <summary>
    /// Replaces an older file of that name. Lines are joined and then closed with a blank one:
    /// header "A,B" and row "x,1" give "A,B\nx,1\n\n".
    /// </summary>
    private static void Save(string table, string header, IEnumerable<string> rows)
        => File.WriteAllText(OwnFolder.NewFile($"CSV/{table}.csv"), string.Join('\n', [header, .. rows]) + "\n\n");
}
