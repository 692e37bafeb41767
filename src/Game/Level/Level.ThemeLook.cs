/*
 * Chooses what depends on the day's theme: the tune, and the word that replaces "tropical" in tile
 * names. The tune comes from a table in which several themes may share a category. The prefix
 * compares enum values, so a theme moved into or out of the range from Castle to Toxic changes its
 * tile names.
 */
namespace Plinder;

public sealed partial class Level
{
    /// <summary>Which tune goes with which themes.</summary>
    private static readonly (string Category, Theme[] Themes)[] musicItems =
    [
        ("castle", [Theme.Castle]), ("spooky", [Theme.Spooky]), ("forest", [Theme.Forest]), ("totem", [Theme.Totem]),
        ("windy", [Theme.Windy, Theme.Waterfall]), ("magma", [Theme.Magma, Theme.Toxic]), ("desert", [Theme.Desert]),
        ("space", [Theme.Space, Theme.Electricity]), ("clockwork", [Theme.Clockwork]), ("beach", [Theme.Beach, Theme.Tropical]),
        ("city", [Theme.City, Theme.Casino]), ("swamp", [Theme.Swamp]), ("snow", [Theme.Snow]),
        ("icetemple", [Theme.Icetemple]), ("newyear", [Theme.Newyear]),
    ];

    /// <summary>
    /// A theme missing from the table finds the default tuple, whose Category is null; Started then
    /// starts no theme music.
    /// </summary>
    public string? getMusicNameForTheme() => Array.Find(musicItems, m => m.Themes.Contains(currentTheme)).Category;

    /// <summary>Stands for "tropical" in the names of themed tiles.</summary>
    public static string GetThemePrefix(Theme theme) => theme switch
    {
        Theme.Space => "spacetheme",
        >= Theme.Castle and <= Theme.Toxic => theme.ToString().ToLowerInvariant(),
        _ => "tropical",
    };
}
