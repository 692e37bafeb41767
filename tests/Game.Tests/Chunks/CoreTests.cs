/*
 * Tests the way of a core from its drawing to the files of the catalogue. CoreFile reads a text
 * into cores, Faults judges the drawing, Draw turns it into a Draft for an element, a grade and a
 * side, and Dealer hands cores out to plans. Small drawings in the code pin single rules, while
 * the tests that call Drawings run over the real core files. Some tests play what is drawn, with
 * Prover or CoreCheck, because a drawing alone does not show whether a climb needs a thing.
 */
using Plinder.Chunks;

namespace Plinder.Tests;

public class CoreTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test case and disposes of it afterwards, so static state
    /// is reset between cases.
    /// </summary>
    public void Dispose() => Statics.Reset();

    static List<Core> Read(string text) => CoreFile.Read("some.txt", text.Split('\n'));

    const string Workshop = """
        enemy ghostL cactusmed
        P = portal | portal@180
        B = riding_block wide 2
        g = gas fg 4x2
        > = spring_right
        G = enemy ghostL cactusbig
        link P P
        @ workshop 0-2 one of everything
        #P...........#
        #.B..........#  B R3 D1
        #g...........#
        #x..o.o.o....#  o o U1
        #>..G....+*.P#
        #====~~~~====#
        """;

    /// <summary>
    /// A cell in column c lands in column 13 - c. A thing wider than one cell is named by its left
    /// edge, which is another of its cells in the mirror: B covers columns 2 and 3, so it lands on
    /// 11 and 10 and is found at 10.
    /// </summary>
    [Fact]
    public void The_mirror_takes_along_turns_sides_widths_paths_areas_and_links()
    {
        var core = Read(Workshop).Single();
        Assert.Empty(core.Faults());
        var draft = core.Draw(core.Serves[0], Grade.Middle, mirrored: true);

        Assert.Equal(("portal@180", "spring_left", "generic@270"), (draft.Main[12, 0], draft.Main[12, 4], draft.Main[12, 3]));
        Assert.Equal(("riding_block", "gas", "tile11"), (draft.Main[10, 1], draft.Front[9, 2], draft.Main[0, 2]));
        // Column 9 holds a + and column 10 a *; at the middle grade the first is drawn as thorns
        // and the second is left out.
        Assert.Equal(("generic", null), (draft.Main[4, 4], draft.Main[3, 4]));
        Assert.Equal(("fruit0", "fruit1path"), (draft.Main[9, 3], draft.Main[7, 3]));
        // B goes from 10 to 7 because R3 turns into three steps left, while D1 stays down. The
        // path U1 belongs to the second fruit of its row, as the first o in the note has no steps
        // after it.
        Assert.Equal([[(10, 1), (7, 1), (7, 2)], [(7, 3), (7, 2)]], draft.Paths);
        // The first pair is two corners of the gas area: 4x2 from column 1, row 2 becomes columns
        // 9 to 12, rows 2 to 3. The second pair is the linked portals.
        Assert.Equal([((9, 2), (12, 3)), ((12, 0), (1, 4))], draft.Connections);
        Assert.Equal((9, 4, "ghostR"), draft.Enemies.Single());
        // The second element served takes the second meaning of G, so the candidates change from
        // one served element to the other.
        Assert.Equal("cactusbig", core.Draw(core.Serves[1], Grade.Mild, mirrored: true).Enemies.Single().Candidates);
    }

    /// <summary>
    /// At the mild grade clouds fill the holes of the row with the top floor, here columns 5, 7, 8
    /// and 12. Column 6 stays open because the lift m rides up three rows into it, column 9 holds a
    /// fruit, and the two _ mark a gap that is meant. At the middle grade nothing is filled.
    /// </summary>
    [Fact]
    public void The_top_floor_of_a_mild_core_reaches_from_wall_to_wall_but_for_gaps_that_are_meant()
    {
        var core = Read("""
            plain
            neither
            m = riding_block
            @ loft 0-2 a hatch and a lift
            #............#
            #====....o__.#
            #............#
            #ooo.........#
            #.....m......#  m U3
            #====~~~~====#
            """).Single();
        string Clouds(Grade grade) => string.Concat(Enumerable.Range(1, 12)
            .Select(column => core.Draw(Element.Plain, grade, mirrored: false).Main[column, 1] == "Autotile_cloud" ? '-' : '.'));

        Assert.Equal(("....-.--...-", "............"), (Clouds(Grade.Mild), Clouds(Grade.Middle)));
    }

    const string Shed = """
        plain
        neither
        @ shed 0-2 a lean-to
        #............#
        #............#
        #............#
        #............#
        #..ooo.......#
        #====~~~~====#
        behind
        #::::........#
        #w@:|/.......#
        #............#
        #............#
        #............#
        #............#
        """;

    /// <summary>
    /// The emblem is two columns wide and is named by its left one. Drawn at column 2 it covers 2
    /// and 3, which become 11 and 10, so in the mirror it is found at 10 and plain wall stands at
    /// 11.
    /// </summary>
    [Fact]
    public void In_the_mirror_a_brace_leans_the_other_way_and_an_emblem_covers_the_same_wall()
    {
        var core = Read(Shed).Single();
        Assert.Empty(core.Faults());
        var back = core.Draw(Element.Plain, Grade.Mild, mirrored: true).Back;
        Assert.Equal(
            ["backing_brace_falling", "backing_post", "backing_emblem", "backing_wall", "backing_window"],
            Enumerable.Range(8, 5).Select(column => back[column, 1]));
    }

    [Fact]
    public void A_backing_is_no_change_to_the_play_but_a_thing_in_its_layer_is()
    {
        static string Play(string drawing)
            => Draft.WithoutBacking(Read(drawing).Single().Draw(Element.Plain, Grade.Mild, mirrored: false).ToText());
        // The part before "behind" is the same core without its backing. WithoutBacking must make
        // both texts equal, yet it must keep the saw below, which lies in the bg layer as a thing
        // of the legend.
        string bare = Play(Shed[..Shed.IndexOf("behind")]);
        Assert.Equal(bare, Play(Shed));
        Assert.NotEqual(bare, Play("s = saw bg\n" + Shed.Replace("ooo..", "ooo.s")));
    }

    [Theory]
    [InlineData("#w@:|/.......#\n", "", "has 5 rows, should be 6")]
    [InlineData("#::::.", "#::.:.", "@ needs :")]
    [InlineData("|/", "|=", "not =")]
    public void A_backing_that_would_show_wrong_is_refused(string good, string bad, string fault)
        => Assert.Contains(fault, Read(Shed.Replace(good, bad)).Single().Faults().First());

    /// <summary>
    /// A portal looks the same from both sides, so its turn alone changes: 0 and 180 swap, 90 and
    /// 270 stay. A spring changes its name to the other side, and its turn runs the other way
    /// round, from 90 to 270.
    /// </summary>
    [Theory]
    [InlineData("portal", "portal@180")]
    [InlineData("portal@180", "portal")]
    [InlineData("portal@90", "portal@90")]
    [InlineData("portal@270", "portal@270")]
    [InlineData("spring_right@90", "spring_left@270")]
    public void A_turn_is_mirrored_together_with_that_of_the_mirror_image(string tile, string image) =>
        Assert.Equal(image, Read(Workshop).Single().Legend.Mirror(tile));

    /// <summary>
    /// The words set a range of grades: "middle" means from Middle upwards, "tame" takes Sharp
    /// away, and "mild" leaves Mild alone. So "middle tame" leaves Middle only.
    /// </summary>
    [Theory]
    [InlineData("saw", "Mild Middle Sharp")]
    [InlineData("saw mild", "Mild")]
    [InlineData("saw tame", "Mild Middle")]
    [InlineData("saw middle tame", "Middle")]
    [InlineData("saw middle", "Middle Sharp")]
    [InlineData("saw sharp", "Sharp")]
    public void A_thing_is_there_at_the_grades_that_the_legend_names(string meaning, string grades)
    {
        var core = Read($"plain\ns = {meaning}\n@ lane 0 past the saw\n#.....s......#").Single();
        var there = Enum.GetValues<Grade>()
            .Where(grade => core.Draw(Element.Plain, grade, mirrored: false).Main[6, 0] == "saw");
        Assert.Equal(grades, string.Join(' ', there));
    }

    /// <summary>
    /// The saw is judged against a climb that Prover finds with all fruit; Misses gives null if the
    /// danger does cross that climb. With R11 it rides from column 1 to 12 across the lane. With R2
    /// it turns back at column 3, behind the blocks at 4 and 5.
    /// </summary>
    [Theory]
    [InlineData("#s...........#  s R11", true)]      // it rides through the only opening
    [InlineData("#s..==.......#  s R2", false)]      // it is shut in
    public void A_danger_must_cross_the_line_of_the_fruit(string lane, bool crosses)
    {
        var core = Read($"""
            trap sawblade
            s = saw
            danger s
            @ lane 0 past the saw
            #=====...ooo.#
            #=====...~~~.#
            {lane}
            #=====.......#
            #=====....x..#
            #=====~~~~===#
            """).Single();
        var text = core.Draw(core.Serves[0], Grade.Mild, mirrored: false).ToText();
        var climb = new Prover(CoreCheck.PiecePath, text).AllFruit().Witness!;
        Assert.Equal(crosses, Danger.Of(core)!.Misses(CoreCheck.PiecePath, text, climb) == null);
    }

    [Theory]
    [InlineData("#g...........#", "#g..........#", "line 11: a row has 14 signs, this one 13")]
    [InlineData("#g...........#", "#g....?......#", "line 11: the sign ? is not in the legend")]
    [InlineData("#g...........#", "#g....x......#", "line 11 col 6: x has no floor")]
    [InlineData("#g...........#", "#g.......=.=.#", "line 11 col 10: a gap of one column")]
    [InlineData("#>..G....+*.P#", "#x..G.....*.P#", "line 13 col 1: a floor with thorns at both ends")]
    [InlineData("#>..G....+*.P#", "#....==......#\n#............#\n#~~~.........#\n#>..G....+*.P#",
        "line 15 col 3: a floor that ends near a block at head height")]
    [InlineData("#g...........#", "#...%..%.....#\n#....~~......#\n#g...........#", "line 12 col 5: a way up of two columns")]
    [InlineData("#g...........#", "#=~=.........#\n#..=.........#\n#~~=.........#\n#g...........#",
        "line 12 col 1: he gets in here")]
    [InlineData("#g...........#", "#x...........#\n#............#\n#~~~=========#\n#g...........#",
        "line 13 col 1: everybody comes up here, and into thorns")]
    [InlineData("riding_block", "squash_block", "line 10 col 2: B stops one row above a floor")]
    [InlineData("riding_block", "trap_yolk_cannon_3", "line 10 col 2: the shot of B ends right below the next floor")]
    [InlineData("B R3 D1", "B R3 D9", "line 10 col 2: B: its path leaves the core")]
    [InlineData("B R3 D1", "B R3 B L1", "line 10: the row has no further B")]
    [InlineData("riding_block", "ice", "line 10 col 2: B: ice has no OnPath")]
    [InlineData("one of everything", "one of everything\ng = gas fg 4x2 mild middle", "line 9: these grades")]
    [InlineData("link P P", "", "line 9 col 1: P needs a partner")]
    [InlineData("ghostL cactusbig", "bird", "line 13 col 4: G: bird is no variant")]
    [InlineData("enemy ghostL cactusmed", "trap gas", "it holds an enemy, but serves none")]
    [InlineData("B = riding_block wide 2", "B = riding_block wide 2 mild R1 & riding_block wide 2 middle R2",
        "line 10 col 2: its path differs by grade")]
    public void A_mistake_is_named_with_its_place(string right, string wrong, string told) =>
        Assert.Contains(
            Read(Workshop.Replace(right, wrong)).Single().Faults(), fault => fault.StartsWith(told, StringComparison.Ordinal));

    /// <summary>
    /// "way P" claims that the portals are the way up, but the clouds in columns 5 to 8 of the
    /// floor between let him through without them. Only play can show this, so CoreCheck is asked
    /// and not Faults.
    /// </summary>
    [Fact]
    public void A_way_up_that_nobody_needs_is_a_fault()
    {
        var core = Read("""
            trap teleport
            P = portal
            link P P
            way P
            nomirror
            @ door 0 through the ceiling
            #...ooo.....P#
            #====~~~~====#
            #............#
            #............#
            #...........P#
            #====~~~~====#
            """).Single();
        var faults = new CoreCheck(core, core.Serves[0], core.Serves[0]).Play().Faults;
        Assert.Contains("it is climbed without P", Assert.Single(faults));
    }

    /// <summary>
    /// Climbs from the folder of the test binaries to the one that holds Plinder.slnx, so the tests
    /// must run from somewhere below it. The folder is given relative to that root.
    /// </summary>
    internal static string Drawings(string folder)
    {
        var root = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(root.FullName, "Plinder.slnx"))) root = root.Parent!;
        return Path.Combine(root.FullName, folder);
    }

    [Fact]
    public void Every_core_keeps_the_rules_of_drawing() =>
        Assert.Empty(CoreFile.ReadAll(Drawings(CoreFile.Folder)).SelectMany(core => core.Faults()
            .Select(fault => $"{core.Name}: {fault}")).ToList());

    [Fact]
    public void There_is_a_core_for_every_file()
    {
        // HandsOf gives null for a plan that no core can serve, so this lists the elements and
        // difficulties that still need a drawing.
        var dealer = new Dealer(CoreFile.ReadAll(Drawings(CoreFile.Folder)), Meetings.None);
        Assert.Empty(ChunkCatalogue.All.Where(plan => Composer.Makes(plan) && dealer.HandsOf(plan) == null)
            .Select(plan => plan.Path).ToList());
    }

    [Fact]
    public void Files_that_meet_on_a_day_get_different_cores()
    {
        var cores = CoreFile.ReadAll(Drawings(CoreFile.Folder)).FindAll(core => core.Serves.Contains(Element.Plain));
        var plans = ChunkCatalogue.All.Where(plan => Composer.Makes(plan) && Element.Of(plan).Contains(Element.Plain)).ToList();
        var blind = new Dealer(cores, Meetings.None);
        // The worst of calendars: each day shows just those files that would have shared a core.
        var days = plans.GroupBy(plan => blind.HandsOf(plan)![0].Core).Select(day => day.ToArray()).ToList();

        // In the calendar made above, a dealer that ignored it would put one core on all files of
        // a day. Here those same files must all differ, without leaving the difficulty of the plan
        // or the limits on files per core.
        var dealer = new Dealer(cores, new Meetings(days.ConvertAll(day => Array.ConvertAll(day, plan => plan.Path))));

        Assert.All(days, day => Assert.Distinct(day.Select(plan => dealer.HandsOf(plan)![0].Core)));
        Assert.All(plans, plan => Assert.Equal(0, dealer.HandsOf(plan)![0].Core.Misses(plan.Difficulty)));
        Assert.All(cores, core => Assert.InRange(dealer.Files(core), 1, Dealer.MostFilesOfACore));
    }

    /// <summary>
    /// The dealer reads from the text of a file which core it had and keeps it unless something
    /// speaks against it. One new core takes over one file, fifty days on which two holders of a
    /// core meet move one of them, and with neither nothing changes.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0)]
    [InlineData(1, 0, 0)]
    [InlineData(50, 0, 1)]
    public void Few_files_that_were_composed_change_their_core(int days, int newCores, int changes)
    {
        var cores = CoreFile.ReadAll(Drawings(CoreFile.Folder)).FindAll(core => core.Serves.Contains(Element.Plain));
        var plans = ChunkCatalogue.All.Where(plan => Composer.Makes(plan) && Element.Of(plan).Contains(Element.Plain)).ToList();
        static Dictionary<string, string> Told(Dealer dealer, List<ChunkPlan> plans)
            => plans.ToDictionary(plan => plan.Path, plan => $"core {dealer.HandsOf(plan)![0]}, foot none");
        // Leaving out the first core makes it the new one later on. The told text has the form of
        // a receipt, "core NAME ...", which is why the second word after the split below is the
        // name of the core.
        var before = Told(new Dealer(cores[newCores..], Meetings.None), plans);
        // They come first and last on these days.
        var (first, last) = plans.GroupBy(plan => before[plan.Path].Split(' ', ',')[1])
            .Select(holders => holders.ToArray()).Where(holders => holders.Length > 1)
            .Select(holders => (holders[0].Path, holders[1].Path)).First();
        // With as many other pieces between them as a day has at its start, the two holders are as
        // far apart as this day allows.
        var between = Enumerable.Range(0, Meetings.PiecesAtTheStart).Select(number => $"another {number}");
        string[] day = [first, .. between, last];
        var meetings = new Meetings([.. Enumerable.Repeat(day, days)]);

        // The dealer gets its texts through this function, so a tiny level with a proof mark
        // stands in the place of a file on disk.
        var dealer = new Dealer(cores, meetings, path => ProofMark.Put("<?xml?>\n<level/>", before[path]));

        var after = Told(dealer, plans);
        var changed = plans.FindAll(plan => after[plan.Path] != before[plan.Path]);
        Assert.Equal(newCores + changes, changed.Count);
        Assert.All(cores, core => Assert.InRange(dealer.Files(core), 1, Dealer.MostFilesOfACore));

        // Weighing shows that the new cores do not fit, so the files keep the old ones.
        var dealt = plans.ToDictionary(plan => plan.Path, plan => dealer.HandsOf(plan)![0].Core);
        // The receipt now adds that the core just dealt has a share of 0 and does not show its
        // role. A file that had changed must then get some other core.
        var again = new Dealer(cores, meetings, path => ProofMark.Put(
            "<?xml?>\n<level/>", before[path] + new Receipt(dealt[path].Name, Shares: [0], RoleShown: false)));
        Assert.All(changed, plan => Assert.NotEqual(dealt[plan.Path], again.HandsOf(plan)![0].Core));
    }

    [Fact]
    public void Cores_are_dealt_evenly_and_leave_every_header_as_planned()
    {
        // The name is also part of the picture: its eight signs stand between the guards and fill
        // the row to 14. Names must therefore be eight signs long, legal in a drawing, and
        // different from each other. The blank first line parts the core from the text before it.
        static string Drawn(string name, char second) => $"""

            @ {name} 0-2 two on guard
            #....~~~~....#
            #..ooo.......#
            #............#
            #............#
            #.E{name}{second}.#
            #====~~~~====#
            """;
        var cores = Read("enemy candleSoldier\nU = enemy candleSoldierOff" + Drawn("o.......", 'E')
            + Drawn(".......o", 'E') + Drawn("........", 'U'));
        var plans = ChunkCatalogue.All.Where(plan => plan is { Role: ChunkRole.Daily, Enemies: ["candleSoldier"] }).ToList();
        var composer = new Composer(new Styles(Drawings("tools/Chunks/pieces")), cores, Meetings.None);
        foreach (var plan in plans)
            foreach (var choice in composer.Deals(plan).Take(8).Select(deal => composer.Build(plan, deal)))
            {
                var file = ChunkFile.Read(choice.Text, plan.Path);
                Assert.Empty(Inspection.Faults(file).Concat(Inspection.SeamFaults(file)));
                Assert.Equal(
                    plan.Difficulty, file.Header.Difficulty?.ToString(System.Globalization.CultureInfo.InvariantCulture));
                Assert.True(LateVariants.Fit(plan, file.Header.Enemies.SelectMany(names => names)), choice.Told);
            }

        var dealer = new Dealer(cores, Meetings.None);
        // The counts are sorted, so the size of each share is fixed but not which core has it.
        Assert.Equal([3, 6, 7], cores.Select(dealer.Files).Order());
        // Mirrored hands count 1 and the others -1. Seven hands of a core may split four to three,
        // but six must split three to three.
        foreach (var hands in plans.Select(plan => dealer.HandsOf(plan)![0]).GroupBy(hand => hand.Core))
            Assert.InRange(hands.Sum(hand => hand.Mirrored ? 1 : -1), -1, 1);
    }
}
