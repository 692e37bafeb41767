/*
 * Reports on the element wishes of all themes in two ways. GenerateThemeFilterFiles writes a sheet
 * with one row per theme and one column per known trap or enemy, while
 * GatherAndPrintAllTheElements lists the names that the themes use. Both read Themes for the
 * release in themeFiltersToUse and walk the four lists that ListsOf gives. The sheet knows only
 * the names in the two predefined arrays; the second report helps to keep those complete.
 */
using System.Text;
using static Plinder.Level;

namespace Plinder;

/// <summary>The wishes of all themes on one sheet: F forbidden, M must have, E among its enemies, T among its traps.</summary>
public sealed partial class DebugHelper
{
    /// <summary>
    /// Only is the element type that each wish of the list must have; null lets traps and enemies
    /// mix, as in the forbidden and must-have lists.
    /// </summary>
    private readonly record struct WishList(
        List<ELEMENT_NEEDED> Wishes, char Letter, string Name, string Label, ELEMENT_TYPE? Only = null);

    /// <summary>
    /// The place in the array is the column in the sheet, for the header and the cells alike, so
    /// names can be added or moved here without touching other code.
    /// </summary>
    private static readonly string[] predefinedTraps =
    [
        "ab", "ash", "ball", "balloon", "barrellcannon", "blade", "bouncywall", "bubble", "bulletcannon", "bumpers", "cable",
        "clockwork_block", "conveyor", "crumbleblock", "elevator", "fallingplatform", "fireblock", "firecannon", "firetrap",
        "flippers", "gas", "homing_block", "ice", "icicle", "laser", "laseremitter", "logs", "movingblock", "mud", "platform",
        "retractingblock", "rotatingblock", "sawblade", "snow", "spring",
        "squashblock", "squashblockspiked", "sticky", "teleport",
        "timer", "totem_snake", "wall_flower", "wallteleport", "yolkcannon",
    ];

    /// <summary>
    /// Names are matched exactly, with case: homingcannonDown and homingCannonDown are two columns.
    /// Some names, such as conveyor, are traps as well, and the element type of the wish decides
    /// which column gets the mark.
    /// </summary>
    private static readonly string[] predefinedEnemies =
    [
        "ABBlueBot", "AsteroidBig", "AsteroidSmall", "basic", "beast", "bird", "bluesquid", "bomb", "bouncer", "cactusmed",
        "CactusTornado", "candleSoldier", "chicken", "conveyor",
        "CuckooClockRight", "dinosaur", "eelVertFirst", "face", "fireblock",
        "firecannon", "fireskull", "firetrap", "fruitBat", "fruitMimic",
        "ghostL", "GhostPotLeft", "GiantCrab", "homingcannonDown",
        "homingCannonDown", "HomingCloud", "HomingMud", "IceBlob", "iceCharger", "iceDropper", "jumper", "laser", "laseremitter",
        "ManholeMonster", "meleegreen", "meleered", "MetalTrunky",
        "MotherBlob", "mushroomMan", "PalmTreeSmall", "pigbat", "piggy",
        "redsquid", "rotatingblock", "runner", "shroom", "skullsoldier", "SmallBlob", "SmallMushroom", "snow", "spike", "spring",
        "squashblockspiked", "tiny", "tonguePlantL", "totem_snake", "totemBoomeranger", "trunky", "TurtleSnail", "valentinesBlob",
        "valentinesCupid", "walkerreg", "walkerspike", "wallplantL", "wallteleport", "Windmill", "woolyJumper", "woolyTrunky",
        "woolyTrunkySr", "worm", "yolkcannon", "zombie",
    ];

    public UPDATE_INDICATOR themeFiltersToUse = UPDATE_INDICATOR.UPDATE_19;

    /// <summary>Every name that a theme uses, with the theme and the list that used it first.</summary>
    public readonly Dictionary<string, string> traps = [], enemies = [];

    /// <summary>
    /// Loads the themes anew at each use, so a change of themeFiltersToUse takes effect at the next
    /// report.
    /// </summary>
    private List<LevelOutput.ThemeData> Themes => NewEndChunkSystem.LoadThemes(themeFiltersToUse).themeData;

    private static WishList[] ListsOf(ELEMENT_NEEDED_SET set) =>
    [
        new(set.forbiddenElements, 'F', "forbidden", "forbidden"),
        new(set.mustHaveElements, 'M', "must have", "must have"),
        new(set.enemyElements, 'E', "enemies", "enemy elements", ELEMENT_TYPE.ELEMENT_ENEMY),
        new(set.trapElements, 'T', "traps", "trap elements", ELEMENT_TYPE.ELEMENT_TRAP),
    ];

    public void GenerateThemeFilterFiles()
    {
        // Without a level this only logs a line and writes no file, so a caller has to bring up
        // the level scene first.
        if (Level.instance == null) Scene.Log.Line("NO LEVEL INSTANCE, PLEASE GET INTO LEVEL SCENE!");
        else GenerateCSVThemeFiltersSummary();
    }

    private void GenerateCSVThemeFiltersSummary()
    {
        // The header goes through Row like the data, which keeps the names above their cells.
        var header = Row("", predefinedTraps, predefinedEnemies, "");
        File.WriteAllText(OwnFolder.NewFile("themes_summary.csv"), header + string.Concat(Themes.Select(Summarise)));
        Scene.Log.Line("Done - please check \"Assets/\" folder");
    }

    /// <summary>
    /// The doubled comma leaves an empty column between traps and enemies. Cells without a mark are
    /// null and join as empty text.
    /// </summary>
    private static string Row(string theme, string[] trapCells, string[] enemyCells, string notes)
        => $"{theme},{string.Join(',', trapCells)},,{string.Join(',', enemyCells)},{notes}\n";

    /// <summary>What fits no column goes into the notes at the row's end.</summary>
    private static string Summarise(LevelOutput.ThemeData theme)
    {
        var trapCells = new string[predefinedTraps.Length];
        var enemyCells = new string[predefinedEnemies.Length];
        var notes = new StringBuilder();
        foreach (var list in ListsOf(theme.elements))
            foreach (var wish in list.Wishes)
            {
                bool isEnemy = wish.elementType == ELEMENT_TYPE.ELEMENT_ENEMY;
                // Whatever is not an enemy is looked up among the traps. A name without a column
                // gives -1, which the checks below turn into a note before it could be used as an
                // index.
                int column = Array.IndexOf(isEnemy ? predefinedEnemies : predefinedTraps, wish.elementName);
                // The first fault found wins. An ELEMENT_NONE wish in the enemies list is thus
                // noted as a wrong type, and only in the forbidden or must-have list as an unknown
                // one.
                var fault = list.Only != null && wish.elementType != list.Only ? $"wrong element type for >{wish.elementName}<"
                    : wish.elementType == ELEMENT_TYPE.ELEMENT_NONE ? "unknown element type"
                    : column < 0 ? $"unknown element >{wish.elementName}<"
                    : null;
                // Letters add up in the order of ListsOf, starting from null: a trap that is both
                // a must-have and in the trap list ends as "MT".
                if (fault == null) (isEnemy ? enemyCells : trapCells)[column] += list.Letter;
                else notes.Append(fault + $" in {list.Name} list of {theme.theme}!");
            }
        return Row(theme.theme.ToString(), trapCells, enemyCells, notes.ToString());
    }

    /// <summary>The names that the themes really use, to hold against the columns above.</summary>
    public void GatherAndPrintAllTheElements()
    {
        foreach (var theme in Themes)
            foreach (var list in ListsOf(theme.elements))
                foreach (var wish in list.Wishes)
                {
                    // Wishes of type ELEMENT_NONE land among the traps, where the arrow before the
                    // name sets them apart.
                    var table = wish.elementType == ELEMENT_TYPE.ELEMENT_ENEMY ? enemies : traps;
                    var mark = wish.elementType == ELEMENT_TYPE.ELEMENT_NONE ? "===> " : "";
                    // TryAdd keeps the first use and ignores later ones. The tables are not
                    // emptied between calls, so a second call adds to what the first one found.
                    table.TryAdd(mark + wish.elementName, $"{theme.theme}\t\t\t\t\t\t{list.Label}");
                }
        Print("themes_enemies.txt", "Enemy elements:", enemies);
        Print("themes_traps.txt", "Trap elements:", traps);
    }

    private static void Print(string file, string title, Dictionary<string, string> table)
    {
        // Writes the names alone, as lines like {"ash", ""}, to be pasted into a table in code.
        // The theme and list stored with each name stay in the dictionary.
        var lines = table.Keys.Order(StringComparer.InvariantCulture).Select(name => $"{{\"{name}\", \"\"}},\n");
        File.WriteAllText(OwnFolder.NewFile(file), title + "\n" + string.Concat(lines));
    }
}
