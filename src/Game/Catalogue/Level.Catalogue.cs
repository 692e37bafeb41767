namespace Plinder;

/// <summary>The chunks that days are made of, by name. Every level has the whole catalogue.</summary>
public sealed partial class Level
{
    /// <summary>Releases, each with a badge in the calendar. Two of them share one.</summary>
    public enum UPDATE_INDICATOR
    {
        NONE = -1, UPDATE_2, UPDATE_3, UPDATE_4, UPDATE_5, UPDATE_6, UPDATE_7, UPDATE_8, UPDATE_9, UPDATE_10, UPDATE_11,
        UPDATE_12, UPDATE_13 = UPDATE_12, UPDATE_14, UPDATE_15, UPDATE_16, UPDATE_17, UPDATE_18, UPDATE_19,
    }

    /// <summary>Chunks that join the daily draw on a day, "yyMMdd" or "*" for the first ones.</summary>
    public sealed record DATESTAMPED_CHUNK_LIST(string minDate, UPDATE_INDICATOR version, List<string>? chunks);

    /// <summary>In the order in which the generator reads them.</summary>
    public readonly List<DATESTAMPED_CHUNK_LIST> masterChunks =
        [.. ChunkCatalogue.Releases.Select(r => new DATESTAMPED_CHUNK_LIST(r.From, r.Badge, r.Chunks))];
}
