using Plinder.Chunks;

namespace Plinder.Tests;

public class CatalogueFilesTests
{
    static IEnumerable<string> Told(ChunkPlan plan)
    {
        if (ChunkLibrary.Text(plan.Path) is not { } text) return ["there is no such file"];
        var file = ChunkFile.Read(text, plan.Path);
        var header = file.Header;
        var told = Inspection.Faults(file).ToList();
        if (Composer.Makes(plan))
        {
            told.AddRange(Inspection.SeamFaults(file));
            if (plan.Enemies.Length > 0 != header.Enemies.Count > 0) told.Add("has enemies where it should not, or none where it should");
            if (!LateVariants.Fit(plan, header.Enemies.SelectMany(names => names))) told.Add("its candle soldiers change days of 2016");
            if (!header.Traps.SelectMany(names => names).Order().SequenceEqual(plan.Traps.Order())) told.Add("names other traps than the catalogue");
        }
        if (header.Difficulty != float.Parse(plan.Difficulty, System.Globalization.CultureInfo.InvariantCulture)) told.Add($"its difficulty should be {plan.Difficulty}");
        return told;
    }

    [Fact]
    public void Every_piece_of_the_catalogue_is_there_and_in_order()
    {
        var faults = ChunkCatalogue.All.AsParallel().SelectMany(plan => Told(plan).Select(fault => $"{plan.Path}: {fault}")).Order().Take(20).ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>All that changed since they were made, and a few others, which are others after each change.</summary>
    [Fact]
    public void Nobody_gets_stuck()
    {
        var made = ChunkCatalogue.All.Where(Composer.Makes).Select(plan => (plan.Path, Text: ChunkLibrary.Text(plan.Path)!)).ToList();
        var chance = new Random((int)made.Aggregate(0u, (sum, piece) => sum * 31 + Composer.Hash(piece.Text)));
        var played = made.Where(piece => !ProofMark.Holds(piece.Text)).Concat(Enumerable.Range(0, 16).Select(_ => made[chance.Next(made.Count)]));
        var faults = played.AsParallel().SelectMany(piece => Report.Of(ChunkFile.Read(piece.Text, piece.Path)).Faults.Select(fault => $"{piece.Path}: {fault}")).ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void A_whole_day_can_be_climbed_piece_by_piece()
    {
        Statics.Reset();
        var joints = Tower.Climb(new DateTime(2026, 12, 26));
        Assert.Equal(48, joints.Count);
        Assert.DoesNotContain(joints, joint => joint.Tight == 0);
    }
}
