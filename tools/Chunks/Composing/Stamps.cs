namespace Plinder.Chunks;

/// <summary>How the objects of one place are put there.</summary>
enum Way
{
    /// <summary>One object on the first cell, turned away from the side that carries it.</summary>
    Single,
    /// <summary>One on the first cell, with a name for each side that carries it: below, left, above, right.</summary>
    Facing,
    /// <summary>One in the place of the wall, floor or ceiling that carries the first cell, turned towards it.</summary>
    Inside,
    /// <summary>One on each cell, in the place of the floor.</summary>
    Fill,
    /// <summary>One whose path spans the free row above the floor.</summary>
    Pool,
    /// <summary>Two places, joined.</summary>
    Pair,
    /// <summary>In both side walls at the same height.</summary>
    Edge,
    /// <summary>In front, from its cell to one four columns and three rows on.</summary>
    Cloud,
}

/// <summary>
/// How an element of the catalogue shows: which objects, where. Several objects take turns from place to place.
/// Objects that the game does not have are left out.
/// </summary>
sealed record Stamp(string Element, Func<Piece, IEnumerable<Place>> Where, Way Way, params string[] Objects)
{
    static readonly Stamp[] all =
    [
        new("sawblade", Places.Drawn, Way.Single, "saw"),
        new("sawblade", Places.Run(1, 1), Way.Single, "saw"),
        new("sawblade", Places.Wall, Way.Inside, "saw_edge"),
        new("ball", Places.Swing(4, 0), Way.Single, "mace"),
        new("ball", Places.Swing(3, 3), Way.Single, "mace_double"),
        new("squashblock", Places.Run(2, 2), Way.Single, "squash_block"),
        new("squashblockspiked", Places.Run(2, 2), Way.Single, "squash_block_spiked"),
        new("movingblock", Places.Run(2, 2), Way.Single, "riding_block"),
        new("retractingblock", Places.Run(2, 2), Way.Single, "retracting_block"),
        new("blade", Places.Run(2, 2, sideways: false, least: 2, most: 4), Way.Single, "blade"),
        new("platform", Places.Centred(3, Places.Run(3, 1)), Way.Single, "moving_cloud"),
        new("fallingplatform", Places.Centred(3, Places.Air(3, 1)), Way.Single, "falling_cloud"),
        new("elevator", Places.Centred(3, Places.Shaft), Way.Single, "elevator"),
        new("bubble", Places.Air(2, 2), Way.Single, "bubble"),
        new("laser", Places.Centred(7, Places.Run(7, 1, sideways: false)), Way.Single, "laser_guns"),
        new("gas", Places.Air(5, 4), Way.Cloud, "gas"),

        new("spring", Places.Stand, Way.Single, "spring_up"),
        new("spring", Places.Wall, Way.Facing, "spring_up", "spring_right", "spring_down", "spring_left"),
        new("logs", Places.Stand, Way.Single, "log"),
        new("bouncywall", Places.Wall, Way.Single, "rubber"),
        new("bouncywall", Places.Stand, Way.Single, "bounce_pin"),
        new("teleport", Places.Wall, Way.Pair, "portal"),

        new("wallteleport", Places.BothWalls, Way.Edge, "portal_edge", "portal_edge_right"),

        new("ice", Places.Floor, Way.Fill, "ice"),
        new("conveyor", Places.Floor, Way.Fill, "conveyor_right", "conveyor_left"),
        new("crumbleblock", Places.Floor, Way.Fill, "break_block"),
        new("ab", Places.Floor, Way.Fill, "block_pink", "block_blue"),
        new("fireblock", Places.Floor, Way.Fill, "fire_brick"),
        new("firetrap", Places.Wall, Way.Inside, "fire_brick"),
        new("firetrap", Places.Ceiling, Way.Inside, "fire_brick"),
        new("mud", Places.Floor, Way.Pool, "mud"),
    ];

    static readonly ILookup<string, Stamp> byElement = Known();

    static ILookup<string, Stamp> Known()
    {
        Template.ReadAll(typeof(Game).Assembly);
        return all.Where(stamp => stamp.Objects.All(name => Template.Named(name) != null)).ToLookup(stamp => stamp.Element);
    }

    /// <summary>The stamps of an element whose objects exist.</summary>
    public static IEnumerable<Stamp> Of(string element) => byElement[element];

    static readonly string[] gentle = ["spring", "platform", "crumbleblock", "ice", "bubble", "fallingplatform", "conveyor"];
    static readonly string[] rough = ["sawblade", "ball", "movingblock", "squashblock", "ab", "teleport", "fireblock", "spring", "crumbleblock", "platform", "conveyor"];

    /// <summary>What may stand in a piece that has nothing of its own to show: only the header says which days want it.</summary>
    public static string[] Guests(string difficulty) => [.. (difficulty is "0" or "0.5" ? gentle : rough).Where(byElement.Contains)];
}
