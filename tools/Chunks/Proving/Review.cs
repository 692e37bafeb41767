namespace Plinder.Chunks;

/// <summary>Whether a finished file can still be climbed in the game as it is today.</summary>
/// <param name="Faults">Empty when it can.</param>
/// <param name="Warnings">What the game said meanwhile.</param>
/// <param name="NewText">The file with new taps in its mark; null when the stored ones held, or none were found.</param>
sealed record Review(string[] Faults, string[] Warnings, string? NewText)
{
    /// <summary>
    /// The stored taps are played first, and only where they fail is there a search. A file that somebody has changed
    /// has to pass the whole proof.
    /// </summary>
    /// <param name="fresh">The whole proof in any case.</param>
    public static Review Of(string path, string text, bool fresh = false)
    {
        var prover = new Prover(path, text);
        bool trusted = !fresh && ProofMark.Holds(text);
        if (trusted && ProofMark.WitnessOf(text) is { } stored && prover.Replay(stored))
            return new Review([.. prover.Log.Faults], [.. prover.Log.Warnings], null);

        var proof = prover.Prove(fairness: !trusted);
        // What was measured holds for the text as it was composed.
        var told = ProofMark.Holds(text) ? ProofMark.Told(text) : Receipt.Remove(ProofMark.Told(text));
        var marked = proof.Holds ? ProofMark.Put(text, told, proof.Witness) : null;
        return new Review([.. proof.Faults], [.. prover.Log.Warnings], marked);
    }
}
