namespace Plinder.Chunks;

/// <summary>The verdict on a piece.</summary>
/// <param name="Witness">Taps that reach the top with every fruit, if there are any.</param>
/// <param name="Faults">All that speaks against the piece. Places are "column,row" of its file, row 0 on top.</param>
public sealed record Proof(Witness? Witness, IReadOnlyList<string> Faults)
{
    public bool Holds => Faults.Count == 0;
}
