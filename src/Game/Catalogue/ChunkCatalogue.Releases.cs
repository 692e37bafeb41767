/*
 * Ties dates to the daily chunks that arrive on them. The first read of Releases runs the lazy
 * factory, which constructs a Release for each row. Each constructor turns its date into a key and
 * passes its folders to Daily, which filters and orders the paths in All, so the catalogue tables
 * are parsed at that point if they were not before. Later reads return the same objects. The
 * dependency runs one way: building All must not read Releases, or the two lazy values would wait
 * on each other.
 */
namespace Plinder;

public static partial class ChunkCatalogue
{
    /// <summary>A day from which chunks join the daily draw, and the badge that the calendar shows on it.</summary>
    internal sealed class Release(DateTime? from, Level.UPDATE_INDICATOR badge, params string[] folders)
    {
        /// <summary>"yyMMdd", or "*" for the launch, which every day has. In this form the launch also sorts first.</summary>
        public string From { get; } = from is { } day ? Globals.DayKey(day) : "*";
        /// <summary>
        /// Independent of Chunks: a release may have a badge and no chunks, as the UPDATE3_DATE row
        /// does, or chunks and no badge, as the launch does. Where an update is spread over several
        /// dates, its first row carries the badge and the following ones have NONE, as with the
        /// v104 and v108 folders.
        /// </summary>
        public Level.UPDATE_INDICATOR Badge { get; } = badge;
        /// <summary>Null for a release that only has its badge.</summary>
        public List<string>? Chunks { get; } = folders is [] ? null : [.. folders.SelectMany(Daily)];
    }

    /// <summary>
    /// Rows keep their written order, since nothing here sorts them by date. A folder matches as a
    /// path prefix ending in "/", so "v104/logs" takes only that subfolder, while a bare "v104"
    /// would take in all of its subfolders at once. With two folders, as in "v112", "v113", the
    /// sorted paths of the first come before those of the second. A misspelt folder gives an empty
    /// list, not null, and no error. "v108/day4_snow" must keep this exact spelling, because Daily
    /// compares against it to apply its special order.
    /// </summary>
    private static readonly Lazy<Release[]> releases = new(() =>
    [
        new(null, Level.UPDATE_INDICATOR.NONE, "v100"),
        new(Globals.UPDATE2_DATE, Level.UPDATE_INDICATOR.UPDATE_2, "v101"),
        new(Globals.UPDATE3_DATE, Level.UPDATE_INDICATOR.UPDATE_3),
        new(Globals.UPDATE4_DATE, Level.UPDATE_INDICATOR.UPDATE_4, "v104/logs"),
        new(Globals.UPDATE4_1_DATE, Level.UPDATE_INDICATOR.NONE, "v104/yolkcannon"),
        new(Globals.UPDATE4_2_DATE, Level.UPDATE_INDICATOR.NONE, "v104/bulletcannon"),
        new(Globals.UPDATE4_3_DATE, Level.UPDATE_INDICATOR.NONE, "v104/sticky"),
        new(Globals.UPDATE4_5_DATE, Level.UPDATE_INDICATOR.NONE, "v104/timer"),
        new(Globals.UPDATE4_7_DATE, Level.UPDATE_INDICATOR.NONE, "v104/laseremitter"),
        new(Globals.UPDATE4_8_DATE, Level.UPDATE_INDICATOR.NONE, "v104/barrelcannon"),
        new(Globals.UPDATE4_9_DATE, Level.UPDATE_INDICATOR.NONE, "v104/blade"),
        new(Globals.UPDATE4_10_DATE, Level.UPDATE_INDICATOR.NONE, "v104/firecannon"),
        new(Globals.UPDATE4_11_DATE, Level.UPDATE_INDICATOR.NONE, "v104/rotatingblock"),
        new(Globals.UPDATE5_DATE, Level.UPDATE_INDICATOR.UPDATE_5, "v105"),
        new(Globals.UPDATE6_DATE, Level.UPDATE_INDICATOR.UPDATE_6, "v106"),
        new(Globals.UPDATE7_DATE, Level.UPDATE_INDICATOR.UPDATE_7),
        new(Globals.UPDATE8_CHRISTMAS_DATE, Level.UPDATE_INDICATOR.UPDATE_8, "v108/day1_ice"),
        new(Globals.UPDATE8_CHRISTMAS_DATE2, Level.UPDATE_INDICATOR.NONE, "v108/day2_wooly_trunky"),
        new(Globals.UPDATE8_CHRISTMAS_DATE3, Level.UPDATE_INDICATOR.NONE, "v108/day3_dropper"),
        new(Globals.UPDATE8_CHRISTMAS_DATE4, Level.UPDATE_INDICATOR.NONE, "v108/day4_snow"),
        new(Globals.UPDATE8_CHRISTMAS_DATE5, Level.UPDATE_INDICATOR.NONE, "v108/day5_charger"),
        new(Globals.UPDATE8_CHRISTMAS_DATE6, Level.UPDATE_INDICATOR.NONE, "v108/day6_wooly_jumper"),
        new(Globals.UPDATE8_CHRISTMAS_DATE7, Level.UPDATE_INDICATOR.NONE, "v108/day7_icicle"),
        new(Globals.UPDATE_VALENTINES_DAY_DATE, Level.UPDATE_INDICATOR.UPDATE_9, "v109"),
        new(Globals.UPDATE10_DATE, Level.UPDATE_INDICATOR.UPDATE_10, "v110"),
        new(Globals.UPDATE11_DATE, Level.UPDATE_INDICATOR.UPDATE_11, "v111"),
        new(Globals.UPDATE13_DATE, Level.UPDATE_INDICATOR.UPDATE_13, "v112", "v113"),
        new(Globals.UPDATE14_DATE, Level.UPDATE_INDICATOR.UPDATE_14, "v114"),
        new(Globals.UPDATE15_DATE, Level.UPDATE_INDICATOR.UPDATE_15, "v115"),
        new(Globals.UPDATE16_DATE, Level.UPDATE_INDICATOR.UPDATE_16, "v116"),
        new(Globals.UPDATE17_DATE, Level.UPDATE_INDICATOR.UPDATE_17, "v117"),
        new(Globals.UPDATE18_DATE, Level.UPDATE_INDICATOR.UPDATE_18),
        new(Globals.UPDATE19_DATE, Level.UPDATE_INDICATOR.UPDATE_19, "v119"),
    ]);

    /// <summary>
    /// Hands out the cached array itself, so every reader shares the same Release objects and their
    /// Chunks lists. Copy a list before shuffling or removing from it, or the change shows up in
    /// all later reads. Chunks has to be checked for null first, as rows without folders have none.
    /// If the factory throws, for instance on a malformed number in a table, Lazy keeps that
    /// exception and throws it again on each later read.
    /// </summary>
    internal static IReadOnlyList<Release> Releases => releases.Value;
}
