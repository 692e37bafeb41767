namespace Plinder.Chunks;

/// <summary>
/// A worker's part of "compose": one choice is weighed, and only if it is wanted then, proven, at each of its grades.
/// </summary>
/// <param name="Bands">One for each grade of the file.</param>
/// <param name="Shares">Those of an earlier trial: it is wanted as it is. Else it is if it comes near its bands.</param>
/// <param name="Taps">Those that climbed this very text the last time. If they still arrive, nothing more is done.</param>
sealed record Trial(Composer.Choice Choice, Band[] Bands, float[]? Shares = null, string? Taps = null)
{
    /// <summary>Frames of one search. A piece that needs more is no pleasure, and another choice costs less.</summary>
    const long Budget = 400_000;
    /// <summary>The core alone has stood a longer search; this one only looks for what its foot gives away.</summary>
    const long BypassBudget = 50_000;

    /// <param name="Shares">Of blind climbs, one for each band.</param>
    /// <param name="Taps">Null unless it is proven.</param>
    public sealed record Outcome(float[]? Shares = null, string? Taps = null, string? Fault = null, bool RoleShown = false);

    public Outcome Run()
    {
        var (path, text, withoutWay, danger) = (Choice.Path, Choice.Text, Choice.WithoutWay, Choice.Danger);
        if (Inspection.Faults(ChunkFile.Read(text, path)).FirstOrDefault() is { } broken) return new Outcome(Fault: broken);
        // The sharpest first: its taps mostly climb the others too.
        var provers = new List<Prover>();
        foreach (var grade in ChunkText.Grades(text))
            provers.Add(new Prover(path, text) { Budget = Budget, Grade = grade, Kin = provers.LastOrDefault() });
        if (Taps != null)
            return new Outcome(Taps: provers.All(prover => ProofMark.Witnesses(Taps).Exists(prover.Replay)) ? Taps : null);

        float[] shares = Shares ?? Weigh(provers);
        if (Shares == null && Band.Cost(Bands, shares) > Fitting.Tolerable) return new Outcome(shares);
        foreach (var prover in provers)
            if (prover.Prove().Faults is [var fault, ..])
                return new Outcome(Fault: provers is [_] ? fault : $"{prover.Grade}: {fault}");

        // What is closed when mild, with the most clouds and the fewest thorns, is closed.
        var mildest = provers[^1];
        if (withoutWay != null && CoreCheck.Bypass(path, withoutWay, mildest.Grade, BypassBudget) != null)
            return new Outcome(Fault: "it can be climbed without its way up");
        bool shown = withoutWay != null || danger != null && danger.Misses(path, text, mildest.Witness!, mildest.Grade) == null;
        return new Outcome(shares, ProofMark.Join(provers.Select(prover => prover.Witness!)), RoleShown: shown);
    }

    float[] Weigh(List<Prover> provers)
    {
        Prover For(Band band) => provers.Last(prover => prover.Grade >= band.Grade);
        var shares = provers.ToDictionary(prover => prover, prover =>
            prover.BlindShare((arrived, climbs) =>
                Bands.Where(band => For(band) == prover).All(band => band.IsPlain(arrived, climbs))));
        return Array.ConvertAll(Bands, band => shares[For(band)]);
    }
}
