namespace Plinder.Chunks;

/// <summary>How someone spends his time.</summary>
enum Habit { Walks, Flies, Stays, Rides }

/// <summary>Where an enemy may stand, by the sign in the drawings, and what he does there. Who rides and stands on a floor, rides along it.</summary>
sealed record EnemyKind(string Key, char Slot, Habit Habit)
{
    static readonly Dictionary<string, EnemyKind> all = new[]
    {
        On('g', Habit.Walks, """
            basic beast bluesquid bomb CactusTornado candleSoldier chicken CuckooClockRight dinosaur GiantCrab IceBlob iceCharger jumper
            meleegreen meleered MotherBlob mushroomMan PalmTreeSmall piggy redsquid rotatingblock runner shroom skullsoldier SmallBlob
            SmallMushroom spring tiny totemBoomeranger trunky valentinesBlob walkerreg walkerspike Windmill woolyJumper woolyTrunky zombie
            """),
        On('g', Habit.Rides, "ABBlueBot HomingMud MetalTrunky TurtleSnail"),
        On('g', Habit.Stays, "cactusmed ManholeMonster"),
        On('f', Habit.Flies, "AsteroidBig bird face fireskull fruitBat ghostL iceDropper pigbat"),
        On('f', Habit.Stays, "eelVertFirst"),
        On('m', Habit.Rides, "bouncer fruitMimic HomingCloud valentinesCupid"),
        On('v', Habit.Stays, "worm"),
        On('|', Habit.Stays, "GhostPotLeft GhostPotRight homingcannonDown homingcannonLeft homingcannonRight tonguePlantL tonguePlantR wallplantL wallplantR"),
    }.SelectMany(kinds => kinds).ToDictionary(kind => kind.Key);

    static IEnumerable<EnemyKind> On(char slot, Habit habit, string keys) =>
        keys.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Select(key => new EnemyKind(key, slot, habit));

    /// <summary>Those on walls have a name for each way that they look.</summary>
    static readonly Dictionary<string, (string OnRightWall, string OnLeftWall)> ways = new()
    {
        ["GhostPotLeft"] = ("GhostPotLeft", "GhostPotRight"),
        ["homingcannonDown"] = ("homingcannonLeft", "homingcannonRight"),
        ["tonguePlantL"] = ("tonguePlantL", "tonguePlantR"),
        ["wallplantL"] = ("wallplantL", "wallplantR"),
    };

    /// <summary>Brothers who may stand beside the first of a piece. Whoever has none comes twice himself.</summary>
    static readonly Dictionary<string, string[]> brothers = new()
    {
        ["ABBlueBot"] = ["ABRedBot"],
        ["AsteroidBig"] = ["AsteroidMedium", "AsteroidSmall"],
        ["cactusmed"] = ["cactussmall", "cactusbig"],
        ["CactusTornado"] = ["CactusTornadoStatic"],
        ["CuckooClockRight"] = ["CuckooClockLeft", "CuckooClockStaticRight"],
        ["eelVertFirst"] = ["eelHoriFirst", "eelTopLeftFirst", "eelBtmRightFirst", "eelTopRightFirst", "eelBtmLeftFirst"],
        ["fruitMimic"] = ["fruitMimicNoStop"],
        ["ghostL"] = ["ghostR"],
        ["PalmTreeSmall"] = ["PalmTreeBig", "PalmTreeBiggest"],
        ["Windmill"] = ["SmallCloud"],
        ["woolyTrunky"] = ["woolyTrunkySr"],
    };

    public static EnemyKind Named(string key) => all[key];

    /// <summary>His name on that wall, or that of a brother for all but the first.</summary>
    public string NameOf(int number, bool leftWall, Random chance)
    {
        if (ways.TryGetValue(Key, out var way)) return leftWall ? way.OnLeftWall : way.OnRightWall;
        return number > 0 && brothers.TryGetValue(Key, out var names) ? names[chance.Next(names.Length)] : Key;
    }

    public static bool Exists(string key)
    {
        Template.ReadAll(typeof(Game).Assembly);
        return Template.Named(key) != null;
    }
}
