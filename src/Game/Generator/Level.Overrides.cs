/*
 * Changes chunk names in newLevelChunks once its slots exist, and logs names that occur twice.
 * checkAndOverrideChunks uses one source: the test list of a set flag, else the debug folder if
 * that is switched on, else the entries for the played day. The first two go through Replace,
 * which passes over checkpoints; dated entries go to slots by number. Only the name of a slot
 * changes, its other fields stay.
 */
namespace Plinder;

/// <summary>The last word on a generated day: test lists of the developers, or chunks set for one date.</summary>
public sealed partial class Level
{
    public sealed class CHUNK_OVERRIDE_DEF
    {
        public string date = "";
        public List<CHUNK_OVERRIDE_DAY_DEF> chunks = [];
    }

    public sealed record CHUNK_OVERRIDE_DAY_DEF(int chunkNr, string chunkPath);

    public List<CHUNK_OVERRIDE_DEF> overrideChunksNew = [];
    /// <summary>Files of the folder that a tester is trying out.</summary>
    public string[] debugFolderChunks = [];
    public LevelTestingAsset levelTestingAsset = new();

    /// <summary>
    /// The first set flag in this order wins: with testAllElements and testAllEnemies both on, the
    /// traps are taken. Null lets the folder or the dated entries apply.
    /// </summary>
    private List<TestLists.TESTALL_DEF>? TestList =>
        Globals.testAllElements ? TestLists.testAllTraps
        : Globals.testAllEnemies ? TestLists.testAllEnemies
        : Globals.testAllEnemies2 ? TestLists.testAllEnemies2
        : Globals.test3Bday ? TestLists.test3Bday
        : Globals.testNewEnemiesEasy ? TestLists.testNewEnemiesEasy
        : Globals.testNewEnemies1 ? TestLists.testNewEnemies1
        : Globals.testNewEnemies2 ? TestLists.testNewEnemies2
        : Globals.testNewEnemies3 ? TestLists.testNewEnemies3
        : Globals.testNewEnemiesHard ? TestLists.testNewEnemiesHard
        : Globals.testAllCasino1 ? TestLists.testAllCasino1
        : Globals.testAllCasino2 ? TestLists.testAllCasino2
        : Globals.testAllCasino3 ? TestLists.testAllCasino3
        : Globals.testAllABBots ? TestLists.testAllABBots
        : Globals.testAllUpdate16 ? TestLists.testAllUpdate16
        : Globals.testAllUpdate17 ? TestLists.testAllUpdate17
        : null;

    public void checkAndOverrideChunks()
    {
        if (TestList is { } list) Replace(list.Select(t => t.name));
        else if (Globals.USE_DEBUG_FOLDER_CHUNKS)
        {
            var folder = levelTestingAsset.GetFolderChunksRelativePath(includeDirectorySeparator: true);
            var files = debugFolderChunks.Select(f => folder + Path.GetFileNameWithoutExtension(f)).ToArray();
            // Files repeat until the slots run out: with 3 files, slots 0 to 2 get files 0 to 2,
            // and slot 4, above the checkpoint at 3, gets file 0 again. Without the length check
            // the remainder would divide by zero.
            if (files.Length > 0) Replace(Enumerable.Range(0, newLevelChunks.Length).Select(i => files[i % files.Length]));
            else Outside.Log.Warn("The folder with chunks to test is empty");
        }
        else
            foreach (var day in overrideChunksNew.Where(o => o.date == Globals.getLastPlayedDayStr()))
            {
                LogFilling($">>>>>>>>>>>>>>> same: {day.date}");
                // Checkpoints can be overwritten here too, and a later entry for the same slot
                // wins.
                foreach (var chunk in day.chunks)
                    if (chunk.chunkNr >= 0 && chunk.chunkNr < newLevelChunks.Length)
                        newLevelChunks[chunk.chunkNr].name = chunk.chunkPath;
                    else Outside.Log.Warn($"{chunk.chunkPath}: there is no slot {chunk.chunkNr}");
            }
    }

    /// <summary>From the bottom up, around the checkpoints, as far as both go.</summary>
    private void Replace(IEnumerable<string> names)
    {
        using var next = names.GetEnumerator();
        for (var j = 0; j < newLevelChunks.Length; j++)
            if (!newLevelChunks[j].isCheckpoint)
            {
                // When the names run out, the slots above keep theirs; surplus names are ignored.
                if (!next.MoveNext()) return;
                newLevelChunks[j].name = next.Current;
            }
    }

    public void checkForDuplicates()
    {
        var none = true;
        // Both orders of a pair are visited, so a chunk in slots 5 and 9 is logged as 5/9 and 9/5.
        for (var i = 0; i < newLevelChunks.Length; i++)
            for (var j = 0; j < newLevelChunks.Length; j++)
            {
                var name = newLevelChunks[i].name;
                // Unfilled slots do not count, and checkpoints, known here by name and not by
                // flag, may repeat.
                if (i == j || name == null || name != newLevelChunks[j].name
                    || name.Contains("checkpoint", StringComparison.Ordinal))
                {
                    continue;
                }
                LogFilling($"### SAME CHUNK! {name} @ {i}/{j}");
                none = false;
            }
        if (none) LogFilling("### NO DUPLICATES!");
    }
}
