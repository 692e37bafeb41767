namespace Plinder.Chunks;

/// <summary>One life in a piece. Nobody killed him if he got up, or gave up.</summary>
/// <param name="Column">Where it ended. Row 0 is the top row, as in the file.</param>
sealed record Life(string Player, bool IsUp, string? Killer, int Column, int Row)
{
    public bool IsDeath => Killer != null;
}
