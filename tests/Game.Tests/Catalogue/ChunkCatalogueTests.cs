/*
 * Checks the catalogue of chunk paths for spelling and roles, against the headers of the chunk
 * files, and for the order of its daily lists. The header test turns both sides into one line of
 * text and compares those.
 */
using System.Globalization;

namespace Plinder.Tests;

public class ChunkCatalogueTests
{
    [Fact]
    public void Names_every_chunk_file_once_also_where_case_does_not_count()
    {
        Assert.Equal(3361, ChunkCatalogue.All.Count);
        Assert.Equal(3361, ChunkCatalogue.All.Select(c => c.Path).Distinct(StringComparer.OrdinalIgnoreCase).Count());
        Assert.All(ChunkCatalogue.All, c => Assert.Matches("^Levels/[A-Za-z0-9_/-]{6,55}$", c.Path));
        // The builder makes every chunk with this word in its path lower.
        Assert.All(ChunkCatalogue.All, c => Assert.Equal(c.Role == ChunkRole.Checkpoint, c.Path.Contains("checkpoint")));
    }

    /// <summary>The generator reads the files, so a header that says something else changes days.</summary>
    [Fact]
    public void Chunk_files_carry_the_header_that_they_are_asked_for()
    {
        // Repeats and order don't count: difficulty 3, enemies b a b and trap c give "3: a b; c".
        static string Said(string difficulty, IEnumerable<string> enemies, IEnumerable<string> traps) =>
            $"{difficulty}: {string.Join(' ', enemies.Distinct().Order())}; {string.Join(' ', traps.Distinct().Order())}";

        // Differences are gathered first, so that one failure names them all.
        var differences = new List<string>();
        foreach (var plan in ChunkCatalogue.All.Where(c => c.Role is ChunkRole.Daily or ChunkRole.Named or ChunkRole.End))
        {
            if (ChunkLibrary.Text(plan.Path) is not { } text) continue;
            var header = ChunkFile.ReadHeader(text, plan.Path);
            // Enemy variants are folded before the comparison, traps are taken as written. The
            // invariant culture keeps the decimal sign the same on every machine.
            var said = Said(header.Difficulty?.ToString(CultureInfo.InvariantCulture) ?? "nothing", header.Enemies.SelectMany(e =>
                e).Select(e => EnemyVariants.Fold(e, EnemyVariants.Test.Scan)), header.Traps.SelectMany(t => t));
            var asked = Said(plan.Difficulty, plan.Enemies, plan.Traps);
            if (said != asked) differences.Add($"{plan.Path} says {said}, not {asked}");
        }
        Assert.Empty(differences);
    }

    [Fact]
    public void Keeps_the_order_in_which_the_lists_went_out()
    {
        var ghosts = ChunkCatalogue.Daily("v106");
        // Paths are sorted as text, so 10 comes before 2.
        Assert.True(ghosts.IndexOf("Levels/v106/s6_medium_ghost_10") < ghosts.IndexOf("Levels/v106/s6_medium_ghost_2"));
        Assert.DoesNotContain("Levels/v106/s6_medium_ghost_4", ghosts);

        var snow = ChunkCatalogue.Daily("v108/day4_snow");
        Assert.Equal(["Levels/v108/day4_snow/s8_lu_ice_01", "Levels/v108/day4_snow/s8_lu_ice_02"], snow[^2..]);
        // The two ice chunks stand at the end, outside the ordinal order that the rest keeps.
        Assert.Equal(snow[..^2].Order(StringComparer.Ordinal), snow[..^2]);

        var flowers = ChunkCatalogue.Daily("v117");
        // Finds each place where a path sorts before its predecessor. Exactly one means two sorted
        // runs, the second starting at wallflower_9.
        var descents = Enumerable.Range(1, flowers.Count - 1).Where(i => string.CompareOrdinal(flowers[i - 1], flowers[i]) > 0);
        Assert.Equal("Levels/v117/s17_lu_MED_wallflower_9", flowers[Assert.Single(descents)]);
    }
}
