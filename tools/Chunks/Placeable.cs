using System.Text.RegularExpressions;

namespace Plinder.Chunks;

/// <summary>
/// The objects that a core may place: they have a tile's name, he can touch them, and nothing else brings them.
/// </summary>
static partial class Placeable
{
    static readonly string[] shots = ["arrow", "barrel", "bullet", "chick", "egg", "fireball", "pip"];

    /// <summary>Parts of larger things, and what the game puts in the place of another tile. Each is how a name begins.</summary>
    static readonly string[] brought =
    [
        "ash_spout_segment", "ash_spout_tile", "ash_spout_touch", "cable_tile", "elevator_", "fruit", "generic_", "king",
        "laser_emitter_beam", "mace_ball", "skull_lock_key", "skull_lock_skull", "skull_lock_tile", "tile13", "trap04",
    ];

    public static IEnumerable<string> Names() => Template.All
        .Where(template => TileName.IsMatch(template.Name) && !brought.Any(template.Name.StartsWith))
        .Where(template => template.Sample.GetInChildren<Collider>() != null || template.Carries<OnPath>())
        .Select(template => template.Name)
        .Except([.. shots, .. EnemyCell.Keys, .. Fixtures.Objects])
        .Order(StringComparer.Ordinal);

    [GeneratedRegex("^[a-z0-9_]+$")]
    private static partial Regex TileName { get; }
}
