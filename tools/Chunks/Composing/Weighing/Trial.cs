namespace Plinder.Chunks;

/// <summary>A worker's part of "compose": one choice is weighed, and only if it is wanted then, proven.</summary>
/// <param name="Aim">It is wanted if its share lies in this band.</param>
/// <param name="Taps">Those that climbed this very text the last time. If they still arrive, nothing more is done.</param>
sealed record Trial(Composer.Choice Choice, Band Aim, string? Taps = null)
{
    /// <summary>Frames of one search. A piece that needs more is no pleasure, and another choice costs less.</summary>
    const long Budget = 400_000;
    /// <summary>The core alone has stood a longer search; this one only looks for what its foot and head give away.</summary>
    const long BypassBudget = 50_000;

    /// <param name="Share">Of blind climbs; rough where it plainly misses the band.</param>
    /// <param name="Taps">Null unless it is proven.</param>
    public sealed record Outcome(float? Share = null, string? Taps = null, string? Fault = null, bool RoleShown = false);

    public Outcome Run()
    {
        var (path, text, _, withoutWay, danger) = Choice;
        var prover = new Prover(path, text) { Budget = Budget };
        if (Taps != null) return new Outcome(Taps: prover.Replay(Witness.Parse(Taps)!) ? Taps : null);
        if (Inspection.Faults(ChunkFile.Read(text, path)).FirstOrDefault() is { } fault) return new Outcome(Fault: fault);

        float share = prover.BlindShare(Aim.IsPlainlyMissed);
        if (Aim.Misses(share) > 0) return new Outcome(share);
        var proof = prover.Prove();
        if (!proof.Holds) return new Outcome(Fault: proof.Faults[0]);
        if (withoutWay != null && CoreCheck.Bypass(path, withoutWay, BypassBudget) != null)
            return new Outcome(Fault: "it can be climbed without its way up");
        bool shown = withoutWay != null || danger != null && danger.Misses(path, text, proof.Witness!) == null;
        return new Outcome(share, proof.Witness!.ToString(), RoleShown: shown);
    }
}
