/*
 * Gives each cup two successive points on the bar, in the order of TrophyCup, so the four cups
 * cover 1 to 8.
 */
namespace Plinder;

/// <summary>What a cup is worth on the present bar.</summary>
public static class ScoringSystem
{
    public enum TrophyCup { BRONZE, SILVER, GOLD, FRUIT }

    public static int GetTrophyMultiplier() => 2;
    public static int GetPointAnimationMax() => 8;
    public static int GetStartingTrophyPoint(TrophyCup trophyCup) => 1 + 2 * (int)trophyCup;
    /// <summary>
    /// SILVER starts at 1 + 2 * 1 = 3 and so matches 3 and 4.
    /// </summary>
    public static bool ArePointsCorrectForTrophy(TrophyCup trophyCup, int numPoints)
        => numPoints == GetStartingTrophyPoint(trophyCup) || numPoints == GetStartingTrophyPoint(trophyCup) + 1;
}
