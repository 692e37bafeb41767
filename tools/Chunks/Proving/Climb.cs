namespace Plinder.Chunks;

/// <summary>What came of a search.</summary>
/// <param name="Witness">Taps that arrive, as a replay in a fresh game has shown; null when none were found.</param>
/// <param name="Trouble">Where he got stuck, for whoever drew the piece; empty when he arrived.</param>
/// <param name="Frames">How many the search played.</param>
public sealed record Climb(Witness? Witness, string Trouble, long Frames)
{
    public bool Arrives => Witness != null;
}
