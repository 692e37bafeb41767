namespace Plinder.Chunks;

/// <summary>Whether a finished file can still be climbed in the game as it is today, at each of its grades.</summary>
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
    /// <param name="only">At this grade; else at all, and only then are there new taps to keep.</param>
    public static Review Of(string path, string text, bool fresh = false, Grade? only = null)
    {
        bool trusted = !fresh && ProofMark.Holds(text);
        var stored = trusted ? ProofMark.Witnesses(ProofMark.TapsOf(text)) : [];
        var (faults, log, taps) = (new List<string>(), new GameLog(), new List<Witness>());
        Prover? last = null;
        foreach (var (face, grade) in
            from face in ChunkText.Faces(text)
            from grade in only is { } one ? [one] : ChunkText.Grades(face)
            select (face, grade))
        {
            var prover = new Prover(path, face) { Grade = grade, Kin = last, Log = log };
            if (stored.Find(prover.Replay) is { } known)
            {
                taps.Add(known);
                continue;
            }
            last = prover;
            faults.AddRange(prover.Prove(fairness: !trusted).Faults);
            if (prover.Witness != null) taps.Add(prover.Witness);
        }
        // What was measured holds for the text as it was composed.
        var told = ProofMark.Holds(text) ? ProofMark.Told(text) : Receipt.Remove(ProofMark.Told(text));
        bool isNew = last != null && faults is [] && only == null;
        return new Review([.. faults.Union(log.Faults)], [.. log.Warnings],
            isNew ? ProofMark.Put(text, told, ProofMark.Join(taps)) : null);
    }
}
