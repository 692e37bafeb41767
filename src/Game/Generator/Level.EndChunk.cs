/*
 * Picks the chunk for END_CHUNK_INDEX, by a draw among the theme's chunks or by counting days
 * through a dated list, while fillHardChunks stands between its chosen and its plain chunks.
 */
namespace Plinder;

/// <summary>The chunk below the finish.</summary>
public sealed partial class Level
{
    public NewEndChunkSystem endChunkSystem = NewEndChunkSystem.Built;

    /// <summary>
    /// Since October 2020 each theme has end chunks of its own; before, a list showed one after the other, day by day.
    /// </summary>
    private void SetEndChunk()
    {
        var name = DaysSince(Globals.UPDATE18_DATE) >= 0 ? GetEndChunkRNG() : EndChunkOfDay();
        setChunk(END_CHUNK_INDEX, name, isCheckpoint: false, number: 1, endchunk: true, ind: 0);
    }

    private string EndChunkOfDay()
    {
        (DateTime Release, List<string> Chunks)[] lists =
        [
            (Globals.UPDATE17_DATE, endChunksList17), (Globals.UPDATE16_DATE, endChunksList16),
            (Globals.UPDATE15_DATE, endChunksList15),
            (Globals.UPDATE14_DATE, endChunksList14), (Globals.UPDATE13_DATE, endChunksList13),
            (Globals.UPDATE10_DATE, endChunksList10),
            (Globals.UPDATE8_CHRISTMAS_DATE, endChunksList8),
        ];
        // The lists stand newest first, so the first release already reached is the latest one; a
        // day before all of them makes First throw.
        var (release, chunks) = lists.First(l => DaysSince(l.Release) >= 0);
        if (release == Globals.UPDATE8_CHRISTMAS_DATE) Outside.Log.Line("END CHUNK OTHER");
        return chunks[DaysSince(release) % chunks.Count];
    }

    private string GetEndChunkRNG()
    {
        var chunks = endChunkSystem.GetThemeData().Find(t => t.theme == currentTheme)?.finalEndChunks ?? [];
        var i = Globals.levelRNG.Range(0, chunks.Count);
        // A theme without chunks falls back to counting days: with 10 chunks in the list, day 23
        // shows index 3.
        return chunks.Count > 0 ? chunks[i] : endChunksList18[DaysSince(Globals.UPDATE18_DATE) % endChunksList18.Count];
    }
}
