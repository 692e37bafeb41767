/*
 * Turns one table of space-separated names into wish sets, one NewThemeFilter per theme. Until
 * joins the dated enemy and trap tables for a day, drops the names they do not yield, and places
 * the sets by theme number. The sets from release 14 on are built once, when the class
 * initialises, and Level keeps them in its fields; EarlyDay builds those of earlier days on
 * request. Level.prepare then takes a set's always-elements and draws the rest from its two pools.
 */
namespace Plinder;

/// <summary>
/// What belongs to each theme. Enemies by their base keys, traps by their groups, as the chunk files write them.
/// No name may be both an enemy and a trap of one theme: its chunks would count twice.
/// </summary>
internal static class WishSets
{
    /// <summary>
    /// The always columns count against a day's three enemies and three traps in Level.prepare.
    /// Castle, with both its enemies known, draws one more from Enemies and three from Traps;
    /// Casino, with its three traps known, draws none from Traps.
    /// </summary>
    private sealed record Wishes(Level.Theme Theme, string AlwaysEnemies, string AlwaysTraps, string Enemies, string Traps);

    /// <summary>
    /// Level.prepare draws by random index, so moving, adding or removing a name within a pool can
    /// change the elements of days already played. The order of the rows is free, but each theme
    /// needs exactly one: a missing or doubled row shifts the sets behind it.
    /// </summary>
    private static readonly Wishes[] themes =
    [
        new(Level.Theme.Castle, "valentinesCupid valentinesBlob", "",
            "candleSoldier skullsoldier meleered bird trunky", "squashblock ball firetrap retractingblock balloon crumbleblock"),
        new(Level.Theme.Spooky, "GhostPotLeft ghostL", "",
            "face zombie pigbat fruitBat skullsoldier", "bouncywall wallteleport blade sawblade crumbleblock teleport"),
        new(Level.Theme.Waterfall, "SmallMushroom", "bubble",
            "bluesquid trunky wallplantL shroom tiny", "logs platform fallingplatform movingblock sticky"),
        new(Level.Theme.Forest, "mushroomMan", "wall_flower",
            "wallplantL chicken worm pigbat runner", "logs sticky movingblock spring fallingplatform sawblade"),
        new(Level.Theme.Magma, "fireskull", "ash",
            "bomb redsquid meleered dinosaur walkerspike", "fireblock firetrap firecannon squashblockspiked rotatingblock"),
        new(Level.Theme.Windy, "Windmill HomingCloud", "",
            "bird pigbat jumper runner chicken", "balloon movingblock platform bulletcannon ball"),
        new(Level.Theme.Desert, "CactusTornado cactusmed", "",
            "runner worm walkerspike bird meleegreen", "barrellcannon fallingplatform sawblade crumbleblock squashblock"),
        new(Level.Theme.Space, "AsteroidBig homingcannonDown", "",
            "ABBlueBot walkerreg tiny redsquid bouncer", "laser laseremitter wallteleport teleport timer"),
        new(Level.Theme.Clockwork, "CuckooClockRight", "clockwork_block",
            "walkerreg jumper bomb spring piggy", "timer rotatingblock conveyor blade retractingblock"),
        new(Level.Theme.Tropical, "PalmTreeSmall fruitMimic", "",
            "runner chicken tonguePlantL bird shroom", "yolkcannon movingblock ab spring bubble"),
        new(Level.Theme.Totem, "totemBoomeranger", "totem_snake",
            "meleegreen face basic jumper dinosaur", "squashblock blade logs ball ab"),
        new(Level.Theme.City, "ManholeMonster", "elevator",
            "rotatingblock basic piggy bomb zombie", "conveyor laser timer movingblock bulletcannon"),
        new(Level.Theme.Beach, "GiantCrab eelVertFirst", "",
            "chicken bluesquid runner tiny bird", "barrellcannon yolkcannon platform sticky bubble"),
        new(Level.Theme.Electricity, "ghostL", "cable",
            "walkerreg bouncer ABBlueBot rotatingblock basic", "laseremitter laser conveyor ab timer"),
        new(Level.Theme.Icetemple, "iceDropper iceCharger", "ice",
            "IceBlob woolyJumper woolyTrunky", "icicle snow laseremitter squashblock blade"),
        new(Level.Theme.Snow, "woolyTrunky", "snow",
            "woolyJumper iceCharger iceDropper IceBlob bird", "ice icicle logs movingblock ball"),
        new(Level.Theme.Newyear, "bomb", "yolkcannon",
            "candleSoldier trunky pigbat bird jumper", "firecannon balloon bulletcannon ab rotatingblock"),
        new(Level.Theme.Casino, "", "bumpers flippers homing_block",
            "bomb jumper ABBlueBot piggy bouncer", "ball teleport conveyor squashblock"),
        new(Level.Theme.Swamp, "HomingMud", "mud",
            "TurtleSnail worm tonguePlantL runner beast", "gas sticky logs fallingplatform bubble"),
        new(Level.Theme.Toxic, "MotherBlob MetalTrunky", "gas",
            "SmallBlob spring zombie redsquid beast", "mud laser conveyor teleport squashblockspiked"),
    ];

    /// <summary>
    /// Static initialisers run from top to bottom, so this table, the next and the themes must stay
    /// above the release arrays: Until would read null from a field that stood lower.
    /// </summary>
    private static readonly DatedNames[] enemies = DatedNames.ByRelease(Level.ELEMENT_TYPE.ELEMENT_ENEMY, chunks: 1);
    private static readonly DatedNames[] traps = DatedNames.ByRelease(Level.ELEMENT_TYPE.ELEMENT_TRAP, chunks: 1);

    /// <summary>
    /// Level instances share these arrays, so a change to a set through one shows in all.
    /// Level.prepare draws from copies of the pools and leaves them whole.
    /// </summary>
    public static readonly NewThemeFilter[]
        Release14 = Until(Globals.UPDATE14_DATE), Release15 = Until(Globals.UPDATE15_DATE),
        Release16 = Until(Globals.UPDATE16_DATE),
        Release17 = Until(Globals.UPDATE17_DATE), Release18 = Until(Globals.UPDATE18_DATE),
        Release19 = Until(Globals.UPDATE19_DATE);

    /// <summary>For the days before release 15. While their elements came out one by one, each wishes for what it has.</summary>
    public static NewThemeFilter[] EarlyDay(DateTime day) => day < Globals.UPDATE14_DATE ? Until(day) : Release14;

    /// <summary>One set for each theme, in order, without the elements that came out after the given day.</summary>
    public static NewThemeFilter[] Until(DateTime release)
    {
        // Scratch list for both enemies and traps, filled anew through Join before each lookup.
        var known = new List<string>();
        // Sorting by enum value puts Beach, number 12, at index 12. A filter does not hold its
        // theme, so the index is the only link.
        return [.. themes.OrderBy(t => t.Theme).Select(t => new NewThemeFilter
        {
            whatWeWantSet = new()
            {
                mustHaveElements = [.. Enemies(t.AlwaysEnemies, 4), .. Traps(t.AlwaysTraps, 4)],
                enemyElements = Enemies(t.Enemies, 3),
                trapElements = Traps(t.Traps, 3),
            },
        })];

        List<Level.ELEMENT_NEEDED> Enemies(string names, int howMany)
            => Wanted(Level.ELEMENT_TYPE.ELEMENT_ENEMY, enemies, names, howMany);
        List<Level.ELEMENT_NEEDED> Traps(string names, int howMany)
            => Wanted(Level.ELEMENT_TYPE.ELEMENT_TRAP, traps, names, howMany);

        // The type must match the master table, as one name can stand in both roles: rotatingblock
        // is sought among the enemies for City and among the traps for Magma.
        List<Level.ELEMENT_NEEDED> Wanted(Level.ELEMENT_TYPE type, DatedNames[] master, string names, int howMany)
        {
            DatedNames.Join(master, Globals.DayKey(release), known);
            // The spread runs the query at once, before a later Join can change the list it reads.
            // Matching heeds case, and a misspelt name drops out without an error.
            return [.. names.Split(' ').Where(known.Contains)
                .Select(name =>
                    new Level.ELEMENT_NEEDED { elementType = type, elementName = name, difficulty = 1, howMany = howMany })];
        }
    }
}
