/*
 * Holds the piece files to the plans of ChunkCatalogue. Told gathers what is wrong with one file,
 * and the first test joins its answers over the whole catalogue. The other two go past the header:
 * one reads the tiles of the flag rooms, one has Review climb a choice of pieces.
 */
using Plinder.Chunks;

namespace Plinder.Tests;

public class CatalogueFilesTests
{
    static IEnumerable<string> Told(ChunkPlan plan)
    {
        // A missing file ends here with a single fault, as the checks below need a text to read.
        if (ChunkLibrary.Text(plan.Path) is not { } text) return ["there is no such file"];
        var file = ChunkFile.Read(text, plan.Path);
        var header = file.Header;
        var told = Inspection.Faults(file).ToList();
        if (Composer.Makes(plan))
        {
            told.AddRange(Inspection.SeamFaults(file));
            if (plan.Enemies.Length > 0 != header.Enemies.Count > 0)
                told.Add("has enemies where it should not, or none where it should");
            if (!LateVariants.Fit(plan, header.Enemies.SelectMany(names => names)))
                told.Add("its candle soldiers change days of 2016");
            // Both sides are sorted, so the order is free, but a trap named twice must also be
            // planned twice.
            if (!header.Traps.SelectMany(names => names).Order().SequenceEqual(plan.Traps.Order()))
                told.Add("names other traps than the catalogue");
        }
        // A header without a difficulty gives null, which equals no number and is therefore told
        // too.
        if (header.Difficulty != float.Parse(plan.Difficulty, System.Globalization.CultureInfo.InvariantCulture))
            told.Add($"its difficulty should be {plan.Difficulty}");
        return told;
    }

    [Fact]
    public void Every_piece_of_the_catalogue_is_there_and_in_order()
    {
        // Sorting comes before the cut, so a parallel run still shows the same twenty faults each
        // time.
        var faults = ChunkCatalogue.All.AsParallel()
            .SelectMany(plan => Told(plan).Select(fault => $"{plan.Path}: {fault}"))
            .Order()
            .Take(20)
            .ToList();
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Who misses his way on above a flag may try again from there, as long as the day is mild.</summary>
    [Theory]
    [InlineData("Levels/checkpoint")]
    [InlineData("Levels/checkpoint_premium")]
    [InlineData("Levels/checkpoint_premium_fruit")]
    public void The_top_floor_of_a_mild_flag_room_has_no_gap(string path)
    {
        var file = ChunkFile.Read(ChunkLibrary.Text(path)!, path);
        Assert.All(Enumerable.Range(0, file.Faces), face =>
        {
            // Runs of tiles are spread out to one name per cell, so index divided by width is the
            // row, counted from the top.
            var rows =
                from layer in file.Entries.OfType<ChunkLayer>()
                where layer.Number == 0 && layer.StandsAt(Grade.Mild, face)
                from tile in layer.Tiles.SelectMany(tile => Enumerable.Repeat(tile.Name, tile.Count)).Index()
                where tile.Item != ChunkTile.Empty
                group tile.Item by tile.Index / Draft.Width;
            var top = rows.OrderBy(row => row.Key).First(row => row.Contains("Autotile_cloud"));
            Assert.Equal(Draft.Width, top.Count());
        });
    }

    /// <summary>Every twentieth, and all that somebody has changed by hand. CI plays them all.</summary>
    [Fact]
    [Trait("Kind", "WholeTower")]
    public void The_pieces_can_still_be_climbed_with_every_fruit()
    {
        // The query is lazy: once Take has ten faults, no further piece is played.
        var faults =
            from plan in ChunkCatalogue.All.Where(Composer.Makes).Index()
            let text = ChunkLibrary.Text(plan.Item.Path)!
            where plan.Index % 20 == 0 || !ProofMark.Holds(text)
            from fault in Review.Of(plan.Item.Path, text).Faults
            select $"{plan.Item.Path}: {fault}";
        Assert.Empty(faults.Take(10).ToList());
    }
}
