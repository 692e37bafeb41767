/*
 * Tests the ends that Ends puts above and below a middle. Styles reads them from the drawings of
 * the tool, each style being a list of ends that serve the same elements. The tests ask for enough
 * feet, for bare seams, and for a caged enemy that comes by chance under fixed conditions.
 */
using Plinder.Chunks;

namespace Plinder.Tests;

public class EndsTests : IDisposable
{
    static readonly string[] difficulties = ["0", "0.5", "1", "2"];

    readonly Styles styles = new(CoreTests.Drawings("tools/Chunks/pieces"));

    public void Dispose() => Statics.Reset();

    [Fact]
    public void Every_element_has_one_style_with_feet_for_every_difficulty()
    {
        var elements = ChunkCatalogue.All.Where(Composer.Makes).SelectMany(Element.Of).Distinct().Except([Element.Plain]);
        Assert.All(elements, element => Assert.Single(styles.All, style => style[0].Serves.Contains(element)));
        foreach (var style in styles.All)
            Assert.All(difficulties, difficulty =>
                Assert.True(style.Count(end => end.Misses(difficulty) == 0 && Ends.MayBeFoot(end)) >= 3, style[0].File));
        Assert.All(styles.OwnFeet.SelectMany(foot => foot.Under),
            name => Assert.True(File.Exists(CoreTests.Drawings($"{CoreFile.Folder}/{name}.txt")), name));
    }

    [Fact]
    public void No_thorn_grows_near_a_seam()
    {
        foreach (var end in styles.All.SelectMany(style => style))
        {
            var hand = new Dealer.Hand(end, Element.Plain, Grade.Sharp, Mirrored: false);
            var piece = Draft.Stack(End.Head(hand).Draft, End.Foot(hand).Draft);
            // A two-dimensional array is walked with its last index fastest, so cell modulo height
            // is the row. The four uppermost and four lowest rows are kept, as both edges meet
            // other pieces.
            var tiles = piece.Main.Cast<string?>()
                .Where((_, cell) => cell % piece.Height < 4 || cell % piece.Height >= piece.Height - 4);
            Assert.DoesNotContain(tiles, tile => tile?.StartsWith("generic") == true);
        }
    }

    [Theory]
    [InlineData("E.E.E..", Grade.Mild, true)]
    [InlineData("E.E.E.E", Grade.Mild, false)]
    [InlineData("E.E....", Grade.Middle, false)]
    internal void A_caged_enemy_comes_only_to_some_mild_pieces_with_room_for_him(string enemies, Grade grade, bool comes)
    {
        var core = CoreFile.Read("basic.txt",
            ["enemy basic", "@ guards 0-2 on guard", $"#..{enemies}...#", "#====~~~~====#"]).Single();
        var hand = new Dealer.Hand(core, core.Serves[0], grade, Mirrored: false);
        var plan = ChunkCatalogue.All.First(plan => plan is { Enemies: ["basic"], Difficulty: "1" });
        var ends = new Ends(styles);
        // Twenty fixed seeds give the same sum on each run. From 1 to 19 means that he comes at
        // least once and stays away at least once; where he may not come, the sum must be 0.
        int caged = Enumerable.Range(0, 20).Sum(seed => ends.For(plan, hand, hand.Draw(), new Random(seed)).Foot.Enemies.Count);
        Assert.InRange(caged, comes ? 1 : 0, comes ? 19 : 0);
    }
}
