namespace Plinder;

/// <summary>
/// What a theme allowed and refused before wish sets came: dated enemies and trap groups. Not every theme has one.
/// </summary>
public sealed class ThemeFilter
{
    public List<DatedNames> allowedTraps = [], allowedEnemies = [], forbiddenTraps = [], forbiddenEnemies = [];
    public List<string> allowedEnemiesOutputList = [], allowedTrapsOutputList = [];
    public List<string> forbiddenEnemiesOutputList = [], forbiddenTrapsOutputList = [];

    /// <summary>Brings the four lists to the played day.</summary>
    public void init()
    {
        var day = Globals.getLastPlayedDayStr();
        DatedNames.Join(allowedTraps, day, allowedTrapsOutputList);
        DatedNames.Join(forbiddenTraps, day, forbiddenTrapsOutputList);
        DatedNames.Join(allowedEnemies, day, allowedEnemiesOutputList);
        DatedNames.Join(forbiddenEnemies, day, forbiddenEnemiesOutputList);
    }

    /// <summary>True for a chunk with anything that the theme forbids. Skull locks are refused by every theme.</summary>
    public bool shouldDiscardThisChunk(ChunkHeader r) =>
        r.Enemies.Any(names => names.Any(n => isEnemyOnList(n, forbiddenEnemiesOutputList)))
        || r.Traps.Any(names => names.Any(n => isTrapGroupOnList(n, forbiddenTrapsOutputList)));

    /// <summary>A variant counts as its base.</summary>
    private static bool isEnemyOnList(string enemyName, List<string> list) =>
        list.Contains(EnemyVariants.Fold(enemyName, EnemyVariants.Test.OldTheme));

    private static bool isTrapGroupOnList(string trapGroupName, List<string> list) =>
        trapGroupName == "deathlock" || list.Contains(trapGroupName);
}
