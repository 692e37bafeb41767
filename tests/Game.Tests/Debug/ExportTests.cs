/*
 * Runs the export and debugging tools and compares the files they leave with expected lines: chunk
 * tables, the theme summary, the walk through the days, the histogram and a stored object. Results
 * are read from the test's own folder, so Outside.Folder must point there before a tool in this
 * process writes; the first two tests set it themselves and the walk gets it from Begin. The
 * histogram comes from a separate process instead.
 */
using System.Diagnostics;

namespace Plinder.Tests;

public class ExportTests : ToolTest
{
    private string[] Lines(string file) => File.ReadAllLines(Path.Combine(folder, file));

    private static Level.ELEMENT_NEEDED Enemy(string name) => new() { elementName = name, howMany = 2 };
    private static Level.ELEMENT_NEEDED Trap(string name)
        => new() { elementName = name, elementType = Level.ELEMENT_TYPE.ELEMENT_TRAP };

    [Fact]
    public void The_tables_count_variants_forbidden_things_and_release_days()
    {
        Outside.Folder = folder;
        var output = new LevelOutput();
        var level = new Level();
        var first = Level.GetThemeInitialDate(Level.Theme.Castle);
        level.oldLevelDefs = [new(Globals.DayKey(first), ["Levels/v100/plain"], []), new("180328", ["Levels/v113/late"], [])];
        var wishes = new Level.ELEMENT_NEEDED_SET { mustHaveElements = [Enemy("ghostL")], forbiddenElements = [Trap("ICE")] };
        // Every theme gets the same set, so whichever theme a day falls in, ghostL is wanted and
        // ICE is forbidden.
        output.themeFilterWithDates.Add(new(
            "160511", [.. Level.OLD_THEMES_ORDER.Select(_ => new NewThemeFilter { whatWeWantSet = wishes })]));
        // ghostR, GHOSTL and ice#mud match the wished ghostL and the forbidden ICE only loosely,
        // by side, case or suffix. The pieces variant and icy are also missing from the old level
        // definitions, unlike plain and late.
        output.chunkFiles =
        [
            ("Levels/v100/plain", Piece(1)),
            ("Levels/v100/variant",
                """<level><difficulty>2</difficulty><enemy properties="ghostR"/><enemy properties="a#b"/></level>"""),
            ("Levels/v100/icy", Piece(1, """<enemy properties="GHOSTL"/><traps properties="ice#mud"/>""")),
            ("Levels/v113/late", Piece(1, """<enemy properties="ghostL"/>""")),
        ];
        output.Analyse(level);
        output.SaveTables();

        // The slice drops the heading row. The empty string at the end is a blank last line, which
        // ReadAllLines returns only when the file ends in two line breaks.
        Assert.Equal(
            ["plain,2,2,1,0", "variant,0,0,0,1", "icy,2,0,0,3", "late,1,0,1,1", ""], Lines("CSV/ChunkDataFuture.csv")[1..]);
        Assert.Equal(["variant,0,0,0,1", ""], Lines("CSV/InvalidChunks.csv")[1..]);
        Assert.Contains("Space,ghostL,MUST_HAVE,2,2", Lines("CSV/ChunksPerElementTheme2.csv"));
        Assert.Equal("Castle,1,1", Lines("CSV/ThemeChooseData_FutureYear.csv")[1]);
    }

    [Fact]
    public void The_theme_summary_marks_cells_and_notes_what_fits_no_column()
    {
        Outside.Folder = folder;
        var odd = new Level.ELEMENT_NEEDED_SET
        {
            forbiddenElements = [Enemy("zombie")],
            mustHaveElements = [Enemy("zombie"), new() { elementType = Level.ELEMENT_TYPE.ELEMENT_NONE }],
            enemyElements = [Trap("ice"), Enemy("Zombie")],
            trapElements = [Trap("ab")],
        };
        // Filters belong to themes by position: the first is Castle's, the second, left empty, is
        // Spooky's.
        Level.instance = new Level { v19ThemeFilters = [new() { whatWeWantSet = odd }, new()] };
        Take(new DebugHelper()).GenerateThemeFilterFiles();

        var rows = Lines("themes_summary.csv");
        // Pairs each heading with the Castle cell below it and keeps the filled ones. A plain
        // split will do because the expected notes hold no comma.
        var cells = rows[0].Split(',').Zip(rows[1].Split(',')).Where(cell => cell.Second != "");
        var notes = "unknown element type in must have list of Castle!wrong element type for >ice< in enemies list of Castle!"
            + "unknown element >Zombie< in enemies list of Castle!";
        // zombie is both forbidden and wanted, so its one cell reads FM. Zombie with a capital
        // fits no column and goes to the notes.
        Assert.Equal([("", "Castle"), ("ab", "T"), ("zombie", "FM"), ("", notes)], cells);
        // 122 commas make 123 cells, and an empty filter fills only the first.
        Assert.Equal("Spooky" + new string(',', 122), rows[2]);
    }

    [Fact]
    public void The_walk_writes_each_day_as_a_player_gets_it_and_closes_its_file()
    {
        Begin();
        // The range crosses a leap day, so it must give exactly 200229 and 200301.
        Assert.True(Exports.Write(scene, "days=2020-02-29..2020-03-01"));

        var lines = Lines("level_defs.txt");
        Assert.Equal(
            ["\"200229\"", "\"200301\""], lines.Where(line => line.EndsWith("chunks [")).Select(line => line.Split(' ')[0]));
        Assert.Equal(["}", "}"], lines[^2..]);
        foreach (var day in new DateTime[] { new(2020, 2, 29), new(2020, 3, 1) })
        {
            // Takes the lines after the day's heading for as long as they open with a quote, which
            // leaves just that day's chunk names.
            var written = lines.SkipWhile(line => !line.Contains(Globals.DayKey(day))).Skip(1).TakeWhile(line => line[0] == '"');
            Assert.Equal(Days.Choose(day).levelChunks.Select(chunk => $"\"{chunk.name}\","), written);
        }
    }

    [Fact]
    public void The_program_writes_the_histogram_and_leaves_the_progress_alone()
    {
        var saved = Path.Combine(folder, "saved.json");
        var run = BuiltProgram.Run(
            new ProcessStartInfo("dotnet", [BuiltProgram.File, "--export", "histogram", "--saved", saved]));

        Assert.Equal((0, ""), run);
        var amounts = Lines("histogram.csv")[1..].Select(line => int.Parse(line.Split(',')[1])).ToList();
        Assert.Equal((100, 10_000_000), (amounts.Count, amounts.Sum()));
        Assert.Equal(amounts.Order(), amounts);
        Assert.False(File.Exists(saved));
    }

    private sealed record Score(string Day, int Best);
    /// <summary>
    /// Has the same members as Score, so only the type itself can tell the two apart on loading.
    /// </summary>
    private sealed record Lookalike(string Day, int Best);

    [Fact]
    public void A_file_gives_back_only_the_kind_of_object_that_was_put_in()
    {
        var file = Path.Combine(folder, "score");
        Assert.Null(Serializer.Load<Score>(file));
        Serializer.Save(file, new Score("160511", 3));
        Assert.Equal(new Score("160511", 3), Serializer.Load<Score>(file));
        Assert.Null(Serializer.Load<Lookalike>(file));
        // JSON cut off in the middle must load as null, like a missing file, and not throw.
        File.WriteAllText(file, "{\"Type\":");
        Assert.Null(Serializer.Load<Score>(file));
    }
}
