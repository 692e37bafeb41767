namespace Plinder;

/// <summary>Where the posters of the missing king hang: since June 2020, on two slots of each day.</summary>
public static class MissingKingData
{
    public static readonly List<RewardPowerupData.ChunkRange> CHUNK_RANGES = [new(20, 21), new(34, 35)];
    public static readonly List<int> validChunkNumbers = [];

    public static bool ShouldBePlaced() => Globals.IsCurrentDateWithingInclusiveRange(new(2020, 6, 1), new(3000, 1, 1));
    public static bool ShouldBeAppended(int chunkNumber) => ShouldBePlaced() && validChunkNumbers.Contains(chunkNumber);

    /// <summary>Both ranges hold one number, but the draws count: without them every level since would be another one.</summary>
    public static void InitValidChunkNumbers()
    {
        validChunkNumbers.Clear();
        if (!ShouldBePlaced()) return;
        foreach (var range in CHUNK_RANGES) validChunkNumbers.Add(Globals.levelRNG.Range(range.min, range.max));
    }
}
