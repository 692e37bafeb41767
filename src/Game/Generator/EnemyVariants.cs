namespace Plinder;

/// <summary>
/// Enemies that come in several shapes: another side, size or habit. A day chooses the base; a chunk may name a variant.
/// </summary>
internal static class EnemyVariants
{
    /// <summary>The tests that take a variant for its base. Those of the older generator never learned the later ones.</summary>
    public enum Test { OldScan, OldTheme, Scan }

    private static readonly Dictionary<string, (string Base, Test First)> all = new(StringComparer.Ordinal)
    {
        ["wallplantR"] = ("wallplantL", Test.OldScan),
        ["cactussmall"] = ("cactusmed", Test.OldScan),
        ["cactusbig"] = ("cactusmed", Test.OldScan),
        ["ghostR"] = ("ghostL", Test.OldScan),
        ["woolyTrunkySr"] = ("woolyTrunky", Test.OldScan),
        ["tonguePlantR"] = ("tonguePlantL", Test.OldScan),
        ["homingcannonLeft"] = ("homingcannonDown", Test.Scan),
        ["homingcannonRight"] = ("homingcannonDown", Test.Scan),
        ["homingcannonUp"] = ("homingcannonDown", Test.Scan),
        ["candleSoldierOff"] = ("candleSoldier", Test.Scan),
        ["balloonWithSoldier"] = ("candleSoldier", Test.Scan),
        ["fruitMimicNoStop"] = ("fruitMimic", Test.OldScan),
        ["GhostPotRight"] = ("GhostPotLeft", Test.OldScan),
        ["GhostPotUp"] = ("GhostPotLeft", Test.OldScan),
        ["GhostPotLeftBig"] = ("GhostPotLeft", Test.OldScan),
        ["GhostPotRightBig"] = ("GhostPotLeft", Test.OldScan),
        ["GhostPotUpBig"] = ("GhostPotLeft", Test.OldScan),
        ["eelHoriFirst"] = ("eelVertFirst", Test.OldScan),
        ["eelTopLeftFirst"] = ("eelVertFirst", Test.OldScan),
        ["eelBtmRightFirst"] = ("eelVertFirst", Test.OldScan),
        ["eelTopRightFirst"] = ("eelVertFirst", Test.OldScan),
        ["eelBtmLeftFirst"] = ("eelVertFirst", Test.OldScan),
        ["ABRedBot"] = ("ABBlueBot", Test.OldScan),
        ["AsteroidMedium"] = ("AsteroidBig", Test.OldTheme),
        ["AsteroidSmall"] = ("AsteroidBig", Test.OldTheme),
        ["CuckooClockLeft"] = ("CuckooClockRight", Test.OldTheme),
        ["CuckooClockStaticRight"] = ("CuckooClockRight", Test.OldTheme),
        ["CuckooClockStaticLeft"] = ("CuckooClockRight", Test.OldTheme),
        ["SmallCloud"] = ("Windmill", Test.OldTheme),
        ["PalmTreeBig"] = ("PalmTreeSmall", Test.OldTheme),
        ["PalmTreeBiggest"] = ("PalmTreeSmall", Test.OldTheme),
        ["CactusTornadoStatic"] = ("CactusTornado", Test.OldTheme),
    };

    public static IEnumerable<string> Names => all.Keys;

    /// <summary>The variants that end chunks may name first.</summary>
    public static IEnumerable<string> OfOldScan => all.Where(v => v.Value.First == Test.OldScan).Select(v => v.Key);

    /// <summary>A variant's base; any other name stands for itself.</summary>
    public static string Fold(string name, Test test) =>
        all.TryGetValue(name, out var variant) && variant.First <= test ? variant.Base : name;
}
