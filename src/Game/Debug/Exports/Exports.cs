/*
 * Runs one export by name and reports through the log's fault count whether it went well. Write
 * splits the request at the first equals sign and hands over to one method per export. The tables
 * need no running scene, whereas themes and days load the level scene and run its frames
 * themselves.
 */
using System.Globalization;

namespace Plinder;

/// <summary>The files that the program writes on <c>--export NAME</c>, into the game's own folder.</summary>
public static class Exports
{
    /// <summary>Runs the scene for as long as the export takes. False when a step failed; the log says which.</summary>
    public static bool Write(Scene scene, string request)
    {
        // "days=A..B" splits into two parts and plain "days" into one, which keeps the range
        // already in Globals. A value after any other name, as in "tables=x", matches no case and
        // throws.
        switch (request.Split('=', 2))
        {
            case ["tables"]: WriteTables(); break;
            case ["themes"]: WriteThemes(scene); break;
            case ["histogram"]: WriteHistogram(scene); break;
            case ["days"]: WriteDays(scene); break;
            case ["days", var range]:
                (Globals.DEBUG_EXPORT_CHUNKS_START, Globals.DEBUG_EXPORT_CHUNKS_END) = ReadRange(range);
                WriteDays(scene);
                break;
            default: throw new ArgumentException($"there is no export \"{request}\"; see --help");
        }
        return scene.Log.FaultCount == 0;
    }

    private static void WriteTables()
    {
        var output = LevelOutput.OfGame();
        output.Analyse(new Level());
        output.SaveTables();
    }

    private static void WriteThemes(Scene scene)
    {
        var helper = new DebugHelper();
        scene.Take(new SceneObject("debug helper").Add(helper));
        scene.Load(LevelScene.Name);
        // The theme sheet is written only when Level.instance is set, so the level scene has to be
        // loaded and run before the helper is asked.
        scene.RunFrame();
        helper.GenerateThemeFilterFiles();
        helper.GatherAndPrintAllTheElements();
    }

    private static void WriteHistogram(Scene scene)
    {
        var histogram = new TestRNG();
        scene.Take(new SceneObject("histogram").Add(histogram));
        histogram.Save();
    }

    private static void WriteDays(Scene scene)
    {
        DebugChunksNamesGenerator? walker = null;
        // Has to be in place before the first Load. Each level scene gets a new generator and
        // walker moves to it, so the loop below asks the newest one whether the walk is over.
        scene.Loaded += () => scene.Take(new SceneObject("export").Add(walker = new DebugChunksNamesGenerator()));
        scene.Load(LevelScene.Name);
        while (walker?.Finished != true && scene.Log.FaultCount == 0) scene.RunFrame();
    }

    private static (DateTime First, DateTime Last) ReadRange(string range)
    {
        // Both ends belong to the range, so the same day twice is a valid range of one day. A
        // missing end, a third part or any other date format fails the pattern and throws.
        if (range.Split("..") is [var from, var to] && Day(from, out var first) && Day(to, out var last)
            && first >= Globals.FIRST_DAY && first <= last) return (first, last);
        throw new ArgumentException($"days takes a range like 2020-02-01..2020-02-29, from 2016-05-11 on, not \"{range}\"");

        static bool Day(string text, out DateTime day)
            => DateTime.TryParseExact(text, "yyyy-MM-dd", CultureInfo.InvariantCulture, DateTimeStyles.None, out day);
    }
}
