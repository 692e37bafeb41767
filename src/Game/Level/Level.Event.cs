namespace Plinder;

/// <summary>The day of the King: his music, and the two moments that he is told of.</summary>
public sealed partial class Level
{
    /// <summary>None on any other day.</summary>
    public King? king;

    /// <summary>The King's day is one chunk higher than the others.</summary>
    public int TrophyChunkIndex => king == null ? LAST_CHUNK_INDEX : LAST_CHUNK_INDEX + 1;

    private void PlinderEventStart()
    {
        StartMusic("music9");
        king?.InitStart();
    }

    private void PlinderEventUpdate()
    {
        if (king != null && givenChunks == null && Scene.Pointer.Pressed && !king.IsActivate()) king.InitPlay();
    }
}
