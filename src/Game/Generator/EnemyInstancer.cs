namespace Plinder;

/// <summary>
/// Chooses the day's enemies and trap groups, and says afterwards which enemy stands where. An enemy is named by its key,
/// which is the name of its template.
/// </summary>
public sealed partial class EnemyInstancer
{
    public static EnemyInstancer? instance;
    /// <summary>The last level asked for was one made by hand.</summary>
    public static bool levelDataOverriden;

    public enum TRAP_RULE
    {
        /// <summary>The day has one trap group; its chunks may show others beside it.</summary>
        ONE_TRAP_OTHER_ALLOWED,
        /// <summary>The day has three, and no chunk shows any other.</summary>
        THREE_TRAPS_NO_OTHER,
    }

    public sealed record DATESTAMPED_TRAP_OVERRIDE_DAY_LIST(string dayDate, TRAP_RULE rule, List<string> trapGroups);

    /// <summary>Enemies of one day; the weights make the older generator take more chunks with them.</summary>
    public sealed record DATESTAMPED_ENEMY_LIST(string minDate, List<string> enemies,
        int extraMediumTrapsWeight = 0, int extraWeight1 = 0, int extraWeight2 = 0, int extraWeight3 = 0, int extraWeight4 = 0);

    /// <summary>
    /// Days with enemies or traps of their own. They count only where the day's theme has a <see cref="ThemeFilter"/>.
    /// </summary>
    public List<DATESTAMPED_ENEMY_LIST> overrideEnemiesDayList =
    [
        new("161031", ["ghostL"]),
        new("161222", ["trunky", "bird", "jumper", "pigbat"]),
        new("161223", ["woolyTrunky"]),
        new("161224", ["iceDropper"]),
        new("161225", ["woolyTrunky", "iceDropper"]),
        new("161226", ["iceCharger", "iceDropper"]),
        new("161227", ["woolyJumper", "woolyTrunky"]),
        new("161228", ["iceCharger", "woolyJumper"]),
    ];
    public List<DATESTAMPED_TRAP_OVERRIDE_DAY_LIST> overrideTrapsDayList =
    [
        new("161222", TRAP_RULE.ONE_TRAP_OTHER_ALLOWED, ["ice"]),
        new("161223", TRAP_RULE.ONE_TRAP_OTHER_ALLOWED, ["ice"]),
        new("161224", TRAP_RULE.ONE_TRAP_OTHER_ALLOWED, ["ice"]),
        new("161225", TRAP_RULE.ONE_TRAP_OTHER_ALLOWED, ["snow"]),
        new("161226", TRAP_RULE.ONE_TRAP_OTHER_ALLOWED, ["snow"]),
        new("161227", TRAP_RULE.ONE_TRAP_OTHER_ALLOWED, ["snow"]),
        new("161228", TRAP_RULE.ONE_TRAP_OTHER_ALLOWED, ["icicle"]),
    ];

    public List<DatedNames> masterEnemies = [.. DatedNames.Enemies], masterTraps = [.. DatedNames.Traps];

    private static readonly string[] bases = [.. ChunkCatalogue.All.SelectMany(c => c.Enemies).Distinct()];
    /// <summary>No day draws these: they stand only where a piece from outside names them.</summary>
    private static readonly string[] spares = ["walkingWorm", "EnemyOnPath", "WindmillStatic"];

    /// <summary>Every enemy that a chunk of the game may name.</summary>
    public List<string> enemyFullList = [.. bases, .. EnemyVariants.Names];
    /// <summary>Stands where nobody else is known.</summary>
    public string backupEnemyBasic = "basic";
    /// <summary>What an end chunk may name whatever the day's enemies are.</summary>
    public List<string> combinedEnemiesNames = [.. bases, .. EnemyVariants.OfOldScan];

    public string[]
        fruitsToSpawn = ["fruit0", "fruit1", "fruit2", "fruit3", "fruit4", "fruit5"],
        fruitsOnPathToSpawn = ["fruit0path", "fruit1path", "fruit2path", "fruit3path", "fruit4path", "fruit5path"],
        bigFruitsOnPathToSpawn = ["fruit0big", "fruit1big", "fruit2big", "fruit3big", "fruit4big", "fruit5big"];

    /// <summary>The day's candidates, and those chosen from them, in the order of choice.</summary>
    public List<string> enemiesToSpawn = [], trapGroupsToSpawn = [], preselectedEnemies = [], preselectedTrapGroups = [];

    /// <summary>
    /// The first draws on the enemy generator. Days whose wish set chooses again later need them all the same: every
    /// enemy that is placed afterwards depends on how many there were.
    /// </summary>
    public void ChooseDay()
    {
        var today = Globals.lastPlayedDay;
        var theme = Level.instance!.CalculateTheme(today);
        var filter = Level.instance.themeFilters.ElementAtOrDefault((int)theme);
        var howMany = 4;
        Globals.trapRule = today.Day % 2;

        var newSystem = filter != null && today.Date >= Globals.UPDATE6_DATE;
        if (newSystem)
        {
            filter!.init();
            enemiesToSpawn = filter.allowedEnemiesOutputList;
            trapGroupsToSpawn = filter.allowedTrapsOutputList;
            if (today.Month == Globals.UPDATE_HALLOWEEN_DATE.Month && today.Day == Globals.UPDATE_HALLOWEEN_DATE.Day)
            {
                Globals.trapRule = (int)TRAP_RULE.ONE_TRAP_OTHER_ALLOWED;
                howMany = 1;
            }
        }
        else DatedNames.Join(masterEnemies, Globals.getLastPlayedDayStr(), enemiesToSpawn);

        var howManyTraps = Globals.trapRule == (int)TRAP_RULE.THREE_TRAPS_NO_OTHER ? 3 : 1;
        preselectEnemies(howMany, newSystem, theme);
        preselectTrapGroups(howManyTraps, newSystem);
    }

    private void preselectEnemies(int howMany, bool newSystem, Level.Theme theme)
    {
        Globals.extraWeightMediumTraps =
            Globals.extraWeightEnemy1 = Globals.extraWeightEnemy2 = Globals.extraWeightEnemy3 = Globals.extraWeightEnemy4 = 0;
        preselectedEnemies.Clear();
        if (newSystem)
        {
            var day = overrideEnemiesDayList.Find(o => o.minDate == Globals.getLastPlayedDayStr());
            Globals.enemiesOverriden = day != null;
            if (day != null)
            {
                preselectedEnemies.AddRange(day.enemies);
                Globals.extraWeightMediumTraps = day.extraMediumTrapsWeight;
                Globals.extraWeightEnemy1 = day.extraWeight1;
                Globals.extraWeightEnemy2 = day.extraWeight2;
                Globals.extraWeightEnemy3 = day.extraWeight3;
                Globals.extraWeightEnemy4 = day.extraWeight4;
                return;
            }
        }

        var left = new List<string>(enemiesToSpawn);
        if (theme == Level.Theme.Electricity && left.Remove("ghostL"))
        {
            preselectedEnemies.Add("ghostL");
            howMany--;
        }
        Choose(left, howMany, preselectedEnemies);
    }

    private void preselectTrapGroups(int howMany, bool newSystem)
    {
        preselectedTrapGroups.Clear();
        if (!newSystem) Outside.Log.Line("######################### OLD SYSTEM!!!");
        var day = overrideTrapsDayList.Find(o => o.dayDate == Globals.getLastPlayedDayStr());
        Globals.trapsOverriden = day != null;
        if (day != null)
        {
            if (!newSystem) Outside.Log.Line("### OVERRIDE RULE");
            Globals.trapRule = (int)day.rule;
            preselectedTrapGroups.AddRange(day.trapGroups);
            return;
        }
        if (!newSystem) DatedNames.Join(masterTraps, Globals.getLastPlayedDayStr(), trapGroupsToSpawn);
        Choose([.. trapGroupsToSpawn], howMany, preselectedTrapGroups);
    }

    private static void Choose(List<string> left, int howMany, List<string> chosen)
    {
        for (; howMany > 0 && left.Count > 0; howMany--)
        {
            var i = Globals.enemyRNG.Range(0, left.Count);
            chosen.Add(left[i]);
            left.RemoveAt(i);
        }
    }

    public bool isEnemyPreselected(string enemyName) => preselectedEnemies.Contains(enemyName);

    /// <summary>Skull locks were allowed on every day.</summary>
    public bool isTrapGroupPreselected(string trapGroupName)
        => trapGroupName == "deathlock" || preselectedTrapGroups.Contains(trapGroupName);

    /// <summary>The key itself when there is such an enemy.</summary>
    public string? findEnemyObject(string name) => enemyFullList.Contains(name) ? name : null;

    /// <summary>Takes a variant for its base, and lets it into the day when its base is in.</summary>
    internal string FoldAndAdmit(string name, EnemyVariants.Test test)
    {
        var known = EnemyVariants.Fold(name, test);
        if (known != name && !isEnemyPreselected(name) && isEnemyPreselected(known)) preselectedEnemies.Add(name);
        return known;
    }

    /// <summary>Any of the day's enemies.</summary>
    public string getEnemyToSpawn()
    {
        var i = Globals.enemyRNG.Range(0, preselectedEnemies.Count);
        return preselectedEnemies.Count == 0 ? backupEnemyBasic : preselectedEnemies[i];
    }

    /// <summary>The same draw: an enemy's key is its name.</summary>
    public string getEnemyNameToSpawn() => getEnemyToSpawn();

    /// <summary>
    /// The enemy for a placeholder: the preferred one if it is among the candidates, which costs no draw, else one of them.
    /// </summary>
    /// <param name="attrs">Keys joined by "#".</param>
    public string getEnemyToSpawnFromRange(string attrs, string preferred, bool endchunk)
    {
        var atHand = endchunk ? combinedEnemiesNames : preselectedEnemies;
        bool onTrial = Globals.testAllElements || Globals.testAllEnemies || Globals.testAllEnemies2;
        var candidates = new List<string>();
        foreach (var name in attrs.Split('#'))
            if (atHand.Contains(name) || enemyFullList.Contains(name) || spares.Contains(name)) candidates.Add(name);
            else if (onTrial) Outside.Log.Line("... AND STILL NOT FOUND!!!");
        if (candidates.Count == 0)
        {
            Outside.Log.Warn("!!! ERROR - NO ENEMY TO SPAWN:" + attrs);
            return backupEnemyBasic;
        }
        return candidates.Contains(preferred) ? preferred : candidates[Globals.enemyRNG.Range(0, candidates.Count)];
    }

    // Which fruit it is changes nothing in play, so it may differ from one start to the next.
    public string getFruitToSpawn() => fruitsToSpawn.Random();
    public string getFruitOnPathToSpawn() => fruitsOnPathToSpawn.Random();
    public string getBigFruitOnPathToSpawn() => bigFruitsOnPathToSpawn.Random();
}
