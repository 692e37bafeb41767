/*
 * Tests how Feet picks the foot on which a core stands. Choose weighs plan, hand, drawn middle,
 * meetings and tries so far, Hold records which file stands on which foot, and Draw turns the
 * choice into one draft per grade. Hold must come between two choices if the second is to take
 * account of the first. Guards builds the plan, hand and middle that the tests of Choose share.
 */
using Plinder.Chunks;

namespace Plinder.Tests;

public class FeetTests : IDisposable
{
    static readonly string[] difficulties = ["0", "0.5", "1", "2"];

    readonly Styles styles = new(CoreTests.Drawings("tools/Chunks/pieces"));

    public void Dispose() => Statics.Reset();

    [Fact]
    public void Every_element_has_one_style_with_feet_for_every_difficulty()
    {
        var elements = ChunkCatalogue.All.Where(Composer.Makes).SelectMany(Element.Of).Distinct().Except([Element.Plain]);
        // An element served by two styles is as wrong as one served by none, since its style would
        // not be certain.
        var wrong = elements.Where(element => styles.All.Count(style => style[0].Serves.Contains(element)) != 1);
        Assert.Empty(wrong);
        foreach (var style in styles.All)
            Assert.All(difficulties,
                difficulty => Assert.True(style.Count(foot => foot.Misses(difficulty) == 0) >= 3, style[0].File));
        Assert.All(styles.OwnFeet.SelectMany(foot => foot.Under),
            name => Assert.True(File.Exists(CoreTests.Drawings($"{CoreFile.Folder}/{name}.txt")), name));
    }

    [Fact]
    public void No_thorn_grows_near_a_seam()
    {
        foreach (var core in styles.All.SelectMany(style => style))
        {
            var foot = Feet.Draw(new(core, Element.Plain, Mirrored: false), [Grade.Sharp])[0];
            // Cells run down a column before the next begins, so cell modulo height is the row;
            // the last four rows are looked at.
            var tiles = foot.Main.Cast<string?>().Where((_, cell) => cell % foot.Height >= foot.Height - 4);
            Assert.DoesNotContain(tiles, tile => tile?.StartsWith("generic") == true);
        }
    }

    /// <summary>
    /// Four blocks in the middle leave four columns beside each wall, which is refused from
    /// difficulty 0, while two blocks leave five and pass. The first shape passes for a foot of
    /// difficulty 2, which beginners do not meet. Other faults of the small drawing are ignored.
    /// </summary>
    [Theory]
    [InlineData("0-2", "#....====....#", "#~~~~====~~~~#", false)]
    [InlineData("0-2", "#.....==.....#", "#~~~~~==~~~~~#", true)]
    [InlineData("0-2", "#....a==a....#", "#~~~~a==a~~~~#", true)]     // the outer rock comes only later in a day
    [InlineData("0-2", "#====....====#", "#====~~~~====#", true)]
    [InlineData("0-2", "#=....==....=#", "#~~~~~==~~~~~#", true)]
    [InlineData("0-2", "#==...==...==#", "#~~~~~==~~~~~#", false)]
    [InlineData("2", "#....====....#", "#~~~~====~~~~#", true)]
    public void A_foot_lets_beginners_in_by_more_than_a_narrow_gap(string difficulties, string above, string last, bool isFair)
    {
        var foot = CoreFile.Read("stones.txt",
            ["feet", "a = Autotile_A middle", $"@ stone {difficulties} past the stone", "#............#", above, last]).Single();
        Assert.Equal(isFair, !foot.Faults().Any(fault => fault.Contains("the only way in")));
    }

    /// <summary>
    /// Puts seven signs into the row of the guards, as the rest of the row takes the other seven of
    /// 14. The middle is drawn at the sharp grade.
    /// </summary>
    static (ChunkPlan Plan, Dealer.Hand Hand, Draft Middle) Guards(string enemies, string difficulty)
    {
        var core = CoreFile.Read("basic.txt",
            ["enemy basic", "@ guards 0-2 on guard", $"#..{enemies}...#", "#====~~~~====#"]).Single();
        var hand = new Dealer.Hand(core, core.Serves[0], Mirrored: false);
        var plan = ChunkCatalogue.All.First(plan => plan is { Enemies: ["basic"] } && plan.Difficulty == difficulty);
        return (plan, hand, hand.Draw(Grade.Sharp));
    }

    /// <summary>
    /// The room depends on both values: at difficulty 1 three enemies leave a place for him and
    /// four do not, at 0 one does and two do not, and at 2 he stays away even with two.
    /// </summary>
    [Theory]
    [InlineData("E.E.E..", "1", true)]
    [InlineData("E.E.E.E", "1", false)]
    [InlineData("E......", "0", true)]
    [InlineData("E.E....", "0", false)]
    [InlineData("E.E....", "2", false)]
    public void A_caged_enemy_comes_only_where_there_is_room_for_him_and_time_to_look(
        string enemies, string difficulty, bool comes)
    {
        var (plan, hand, middle) = Guards(enemies, difficulty);
        var foot = new Feet(styles, Meetings.None).Choose(plan, hand, middle, tried: []);
        Assert.Equal(comes, Feet.Draw(foot, [Grade.Mild])[0].Enemies.Count > 0);
    }

    [Fact]
    public void Files_of_a_day_stand_on_different_feet_and_another_try_on_another()
    {
        var (_, hand, middle) = Guards("E.E.E.E", "1");
        var day = ChunkCatalogue.All.Where(plan => plan is { Enemies: ["basic"], Difficulty: "1" }).Take(6).ToArray();
        var feet = new Feet(styles, new Meetings([Array.ConvertAll(day, plan => plan.Path)]));
        var chosen = day.Select(plan =>
        {
            var foot = feet.Choose(plan, hand, middle, tried: []);
            feet.Hold(plan.Path, hand.Core.Name, foot.Core.Name);
            return foot;
        }).ToList();
        Assert.Distinct(chosen.Select(foot => foot.Core));
        // Choices are told apart by their text, so a try that failed is passed on as the ToString
        // of its hand.
        Assert.NotEqual(chosen[0], feet.Choose(day[0], hand, middle, tried: [chosen[0].ToString()]));
    }

    [Fact]
    public void A_core_comes_on_a_foot_that_its_days_see_oftener_rather_than_twice_on_the_same()
    {
        var (plan, hand, middle) = Guards("E.E.E.E", "1");
        var others = ChunkCatalogue.All.Select(other => other.Path).Where(path => path != plan.Path).ToArray();
        // Each other file shares exactly one day with the plan, so all files held below weigh the
        // same.
        var feet = new Feet(styles, new Meetings([.. others.Select(other => (string[])[plan.Path, other])]));
        var first = feet.Choose(plan, hand, middle, tried: []).Core;
        feet.Hold(others[0], hand.Core.Name, first.Name);
        // The foot first chosen is now held once and the others twice each, as long as the files
        // last. By count alone the first would win again, but the file that holds it has the same
        // core, and that must weigh more.
        foreach (var (foot, files) in styles.Feet.Where(foot => foot != first).Zip(others[1..].Chunk(2)))
            foreach (var file in files) feet.Hold(file, "another", foot.Name);
        Assert.NotEqual(first, feet.Choose(plan, hand, middle, tried: []).Core);
    }
}
