/*
 * Tests the single decisions behind a tower, on small chunk headers written in place: which chunk
 * a day accepts, which enemy fills a place and how pools are drawn from and sorted. Day sets up a
 * level and, with it, the static EnemyInstancer.instance, which the code under test reads, so it
 * has to be called first. The last tests go through the whole of Days.Choose with altered content.
 * Several count random draws, because one draw more or less would shift those after it.
 */
namespace Plinder.Tests;

/// <summary>The rules by which chunks and enemies are taken or refused.</summary>
public class ChoiceTests : IDisposable
{
    public void Dispose() => Statics.Reset();

    /// <summary>
    /// A header that names neither enemies nor traps.
    /// </summary>
    private static readonly ChunkHeader none = ChunkFile.ReadHeader("<level/>", "none");
    private static ChunkHeader Chunk(string inside) => ChunkFile.ReadHeader($"<level>{inside}</level>", "test");
    private static Level.ELEMENT_NEEDED Trap(string name)
        => new() { elementType = Level.ELEMENT_TYPE.ELEMENT_TRAP, elementName = name };
    private static Level.ELEMENT_NEEDED Enemy(string name)
        => new() { elementType = Level.ELEMENT_TYPE.ELEMENT_ENEMY, elementName = name };

    /// <summary>A day that has chosen trunky, wallplantL, the saw and the ball, and never shows gas.</summary>
    private static Level Day()
    {
        // Replaces the static instance. Both it and the returned level must name the same choices,
        // as the code under test looks at both.
        EnemyInstancer.instance = new()
        {
            preselectedEnemies = ["trunky", "wallplantL"],
            preselectedTrapGroups = ["sawblade", "ball"],
        };
        return new()
        {
            whatWeWantSet = new() { mustHaveElements = [Enemy("trunky"), Trap("sawblade")], forbiddenElements = [Trap("gas")] },
            chosenEnemies = [Enemy("wallplantL")],
            chosenTraps = [Trap("ball")],
        };
    }

    /// <summary>
    /// Names joined by # are alternatives, and one chosen name among them lets the others in, so
    /// "logs#ball" passes. Separate elements must each pass: bird alone refuses the chunk even
    /// beside trunky. A forbidden trap refuses it in spite of a chosen alternative, and wallplantR
    /// is filed under wallplantL.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("""<enemy properties="trunky"/>""", "trunky")]
    [InlineData("""<enemy properties="wallplantR#bird"/>""", "wallplantL bird")]
    [InlineData("""<enemy properties="trunky"/><enemy properties="bird"/>""", null)]
    [InlineData("""<traps properties="logs#ball"/>""", "logs ball")]
    [InlineData("""<traps properties="logs"/>""", null)]
    [InlineData("""<traps properties="ball#gas"/>""", null)]
    [InlineData("""<traps properties="ball"/><enemy properties="trunky"/>""", "trunky ball")]
    public void A_chunk_joins_the_groups_of_all_it_shows_or_none(string inside, string? groups)
    {
        var level = Day();
        // The verdict is made first and then handed to assignChunkList, which files the chunk
        // under each group or, if it was refused, under none.
        level.assignChunkList(level.newShouldDiscardChunkNew2(Chunk(inside), "c"));
        // null stands for a refused chunk, with no group. The empty text splits into one empty
        // name: a chunk that shows nothing is filed in a group without a name.
        Assert.Equal(groups?.Split(' ') ?? [], level.chunksNotUsed.Select(g => g.elementName));
        Assert.All(level.chunksNotUsed, g => Assert.Equal(1, g.difficulty));
    }

    [Fact]
    public void A_variant_joins_the_day_even_from_a_refused_chunk()
    {
        // The gas refuses the chunk, but wallplantR has by then been added to the day's enemies as
        // a variant of wallplantL. The test for refusal thus changes the day.
        var r = Day().newShouldDiscardChunkNew2(Chunk("""<enemy properties="wallplantR"/><traps properties="gas"/>"""), "c");
        Assert.True(r.shouldBeDiscarded);
        Assert.Equal(["trunky", "wallplantL", "wallplantR"], EnemyInstancer.instance!.preselectedEnemies);
    }

    /// <summary>
    /// Under rule 0 one chosen trap among the alternatives is enough; under rule 1 the unchosen
    /// logs beside the ball refuse the chunk, while deathlock alone passes. Enemies have to be
    /// chosen under rule 0 too: bird refuses a chunk whose trap is fine, and wallplantR counts as
    /// chosen through wallplantL.
    /// </summary>
    [Theory]
    [InlineData(0, """<traps properties="logs#ball"/>""", false)]
    [InlineData(1, """<traps properties="logs#ball"/>""", true)]
    [InlineData(1, """<traps properties="deathlock"/>""", false)]
    [InlineData(0, """<enemy properties="bird"/><traps properties="ball"/>""", true)]
    [InlineData(0, """<enemy properties="AsteroidSmall"/>""", true)]
    [InlineData(0, """<enemy properties="bird#wallplantR"/>""", false)]
    public void The_older_test_goes_by_the_trap_rule(int rule, string inside, bool refused)
    {
        // Only the instance it sets is needed here; the level is dropped.
        Day();
        Globals.trapRule = rule;
        Assert.Equal(refused, OnlineLevel.shouldDiscardThisChunk(Chunk(inside)));
        // The call leaves these results in static fields beside its answer, so they belong to the
        // chunk asked about last.
        Assert.Equal(inside.Contains("wallplant"), OnlineLevel.lastChunkHadEnemy2);
        Assert.Equal(0, OnlineLevel.difficultyOfLastProcessedChunk);
    }

    [Fact]
    public void A_theme_filter_refuses_what_it_forbids_and_every_skull_lock()
    {
        // The filter takes its entries by this day, so it is set before init. The entry "161031"
        // is then in force and "161101" is not, which is why gas is refused and trunky passes.
        Globals.lastPlayedDay = Globals.UPDATE6_DATE;
        var filter = new ThemeFilter
        {
            forbiddenEnemies = [new("*", ["AsteroidBig"]), new("161101", ["trunky"])],
            forbiddenTraps = [new("161031", ["gas"])],
        };
        filter.init();
        // AsteroidSmall is refused although the list names AsteroidBig, and the bird beside it
        // does not save the chunk.
        Assert.True(filter.shouldDiscardThisChunk(Chunk("""<enemy properties="bird#AsteroidSmall"/>""")));
        Assert.True(filter.shouldDiscardThisChunk(Chunk("""<traps properties="gas"/>""")));
        Assert.True(filter.shouldDiscardThisChunk(Chunk("""<traps properties="deathlock"/>""")));
        Assert.False(filter.shouldDiscardThisChunk(Chunk("""<enemy properties="trunky"/><traps properties="ball"/>""")));
        Assert.False(filter.shouldDiscardThisChunk(none));
    }

    /// <summary>
    /// A preferred enemy among the candidates is taken without a draw. Otherwise one draw decides,
    /// even with a single candidate. If none of the names is known the answer is "basic", again
    /// without a draw.
    /// </summary>
    [Theory]
    [InlineData("trunky#bird", "bird", false, "bird", 0)]
    [InlineData("bird#trunky", "jumper", false, "bird", 1)]
    [InlineData("ghostR", "jumper", true, "ghostR", 1)]
    [InlineData("nobody#", "jumper", false, "basic", 0)]
    public void An_enemy_place_takes_the_preferred_one_or_draws(
        string candidates, string preferred, bool endchunk, string enemy, int draws)
    {
        Day();
        Globals.RefreshSeed(1);
        Assert.Equal(enemy, EnemyInstancer.instance!.getEnemyToSpawnFromRange(candidates, preferred, endchunk));
        // A second generator with the same seed is moved on by the expected number of draws. Equal
        // states show that exactly as many were made.
        var counted = new CustomRNG { last = 1 };
        for (var i = 0; i < draws; i++) counted.getRandomInt();
        Assert.Equal(counted.last, Globals.enemyRNG.last);
    }

    [Fact]
    public void A_day_without_enemies_still_has_somebody_to_place()
    {
        Day().newShouldDiscardChunkNew2(none, "c");
        // The instance Day has set is emptied afterwards, so the draw has no enemy to choose from
        // and must fall back on "basic".
        EnemyInstancer.instance!.preselectedEnemies.Clear();
        Assert.Equal("basic", EnemyInstancer.instance.getEnemyToSpawn());
    }

    [Fact]
    public void An_emptied_pool_gives_back_its_oldest_chunk_without_a_draw()
    {
        var level = new Level();
        // The used names stand oldest first. "a" is handed out again and stays the only used one,
        // "b" and "c" return to the pool, and the seed of 7 is untouched.
        List<string> pool = [], used = ["a", "b", "c"];
        Globals.RefreshSeed(7);
        Assert.Equal("a", level.getChunkName(pool, used));
        Assert.Equal(7, Globals.levelRNG.last);
        Assert.Equal(["b", "c"], pool);
        Assert.Equal(["a"], used);
    }

    [Theory]
    [InlineData("c2 a2 b1", "b1 a2 c2")]
    [InlineData("a2 b2 c1 d1", "c1 d1 a2 b2")]
    public void Equal_pools_have_one_fixed_order(string pools, string sorted)
    {
        // The digit is the size: "c2" becomes a list of two times "c2", so its first item still
        // tells which list it was.
        List<string>[] lists = [.. pools.Split(' ').Select(p => Enumerable.Repeat(p, p[1] - '0').ToList())];
        Level.SortBySize(lists);
        // Smaller pools come first. Among equal ones the order of arrival does not decide: c2 and
        // a2 change places, while a2 and b2 keep theirs.
        Assert.Equal(sorted, string.Join(' ', lists.Select(l => l[0])));
    }

    [Fact]
    public void Broken_and_missing_files_are_left_out()
    {
        var day = new DateTime(2024, 5, 5);
        // A first, undisturbed choice gives the name of a chunk this day does take. Breaking just
        // that one shows that the second choice passes over it.
        var broken = Days.Choose(day).levelChunks[8].name;
        // The replaced reader gives cut-off markup for the broken chunk and null for the missing
        // ones; the others are read as usual.
        var level = Days.Choose(day, (l, _) => l.headers = new(
            path => path == broken ? "<level" : path.Contains("/v100/mo_chimney") ? null : ChunkLibrary.Text(path)));
        Assert.DoesNotContain(level.levelChunks, c => c.name == broken || c.name.Contains("/v100/mo_chimney"));
        Assert.DoesNotContain(level.levelChunks, c => c.name == null);
    }

    [Fact]
    public void A_catalogue_that_is_too_small_repeats_plain_chunks()
    {
        var level = Days.Choose(new(2024, 5, 5), (l, _) =>
        {
            // With only two chunks in the whole catalogue the pools run dry at once. The tower
            // must still have its 49 places, filled by repeating these two.
            l.masterChunks.Clear();
            l.masterChunks.Add(new("*", Level.UPDATE_INDICATOR.NONE, ["Levels/v100/mo_chimney1", "Levels/v100/mo_easy_steps_1"]));
        });
        Assert.Equal(49, level.levelChunks.Count);
        Assert.Equal("Levels/v100/mo_easy_steps_1", level.levelChunks[1].name);
        Assert.Equal("Levels/v100/mo_chimney1", level.levelChunks[41].name);
    }
}
