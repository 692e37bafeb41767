namespace Plinder;

/// <summary>The test that days before February 2017 put every chunk through, and what it found in the last one.</summary>
public sealed partial class OnlineLevel
{
    public static float difficultyOfLastProcessedChunk;
    public static bool lastChunkHadEnemy, lastChunkHadTrap;
    /// <summary>The chunk shows the first, second, third or fourth of the day's enemies.</summary>
    public static bool lastChunkHadEnemy1, lastChunkHadEnemy2, lastChunkHadEnemy3, lastChunkHadEnemy4;

    /// <summary>True for a chunk whose enemies or traps are not the day's. Variants of the day's enemies join the day.</summary>
    public static bool shouldDiscardThisChunk(ChunkHeader r)
    {
        difficultyOfLastProcessedChunk = r.Difficulty ?? 0;
        lastChunkHadEnemy = r.Enemies.Count > 0;
        lastChunkHadTrap = lastChunkHadEnemy1 = lastChunkHadEnemy2 = lastChunkHadEnemy3 = lastChunkHadEnemy4 = false;

        var day = EnemyInstancer.instance!;
        var refused = false;
        foreach (var names in r.Enemies)
        {
            var matched = false;
            foreach (var name in names)
                switch (day.preselectedEnemies.IndexOf(day.FoldAndAdmit(name, EnemyVariants.Test.OldScan)))
                {
                    case -1: continue;
                    case 0: lastChunkHadEnemy1 = true; goto default;
                    case 1: lastChunkHadEnemy2 = true; goto default;
                    case 2: lastChunkHadEnemy3 = true; goto default;
                    case 3: lastChunkHadEnemy4 = true; goto default;
                    default: matched = true; break;
                }
            refused |= !matched;
        }
        if (refused) return true;

        lastChunkHadTrap = r.Traps.Count > 0;
        return (EnemyInstancer.TRAP_RULE)Globals.trapRule switch
        {
            EnemyInstancer.TRAP_RULE.ONE_TRAP_OTHER_ALLOWED => r.Traps.Any(names => !names.Any(day.isTrapGroupPreselected)),
            EnemyInstancer.TRAP_RULE.THREE_TRAPS_NO_OTHER => r.Traps.Any(names => !names.All(day.isTrapGroupPreselected)),
            _ => false,
        };
    }
}
