using Plinder.Chunks;

namespace Plinder.Tests;

public class WatchTests
{
    /// <summary>Drawn anew, but not yet composed. Whoever composes them takes them out.</summary>
    private static readonly string[] waiting =
    [
        "ABBlueBot/corridor", "beast/rock-arch", "feet/drain", "feet/one-bar", "feet/pins", "fireskull/hourglass",
        "fruitMimic/stair-rail", "mushroom-man/showcase", "pipes/cellar-door", "pipes/two-doors", "springer/cannon",
        "squashblock/crossing", "squashblock/flue", "squashblock/roundabout", "tonguePlant/two-faced",
        "totemBoomeranger/gateposts", "totemBoomeranger/pulpit", "windmill/curtain", "worm/apple-store", "worm/mushroom",
    ];

    /// <summary>Where two things meet: a flipper and a floor, a vent and a wall, a pig and a post.</summary>
    private static readonly string[] meetings =
    [
        "ash_2", "ash_6", "ash_11", "ash_17", "ash_28", "balloon_1", "balloon_5", "balloon_6", "blob_20", "bluesquid_7",
        "bouncywall_8", "charger_04", "charger_13", "dropper_03", "dropper_18", "flipper_01", "flipper_10", "homingblock_02",
        "homingblock_08", "lu_face_1", "lu_face_2", "lu_face_7", "movingblock_05", "palmtree_15", "piggy_1", "woolyjumper_20",
    ];

    /// <summary>These and a spread of all, as far as their drawings allow.</summary>
    private static IEnumerable<(string Path, string Text)> Pieces =>
        from plan in ChunkCatalogue.All.Where(Composer.Makes).Index()
        where plan.Index % 80 == 0 || meetings.Any(plan.Item.Path.EndsWith)
        let text = ChunkLibrary.Text(plan.Item.Path)!
        where !waiting.Any(ProofMark.Told(text).Contains)
        select (plan.Item.Path, text);

    private static List<string> Told(Func<string, string, List<Oddity>> watch)
        => [.. Pieces.SelectMany(piece => watch(piece.Path, piece.Text).Select(oddity => $"{piece.Path}: {oddity}"))];

    [Fact]
    public void He_never_stands_still_for_good_though_nobody_presses()
        => Assert.Empty(Told(Unpressed.Stands));
}
