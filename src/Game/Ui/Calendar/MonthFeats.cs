namespace Plinder;

/// <summary>Achievements for many good days in a row. Days that nobody can play neither go on with a row nor end it.</summary>
internal sealed class MonthFeats
{
    private const int row = 7, gold = 3, fruit = 4;
    private int goldRun, fruitRun;
    private bool notAllGold, notAllFruit;

    /// <summary>The next day of the month. A row counts when another day follows it.</summary>
    public void Count(int? result)
    {
        if (goldRun >= row)
        {
            Achievements.unlockAchievement(Achievements.ACHIEVEMENT.GOING_FOR_GOLD);
            goldRun = 0;
        }
        if (fruitRun >= row)
        {
            Achievements.unlockAchievement(Achievements.ACHIEVEMENT.FRUIT_BASKET);
            Achievements.unlockAchievement(Achievements.ACHIEVEMENT.GOING_FOR_GOLD);
            fruitRun = 0;
        }
        notAllGold |= result is not (gold or fruit);
        notAllFruit |= result != fruit;
        if (result == null) return;
        goldRun = result is gold or fruit ? goldRun + 1 : 0;
        fruitRun = result == fruit ? fruitRun + 1 : 0;
    }

    public void EndMonth()
    {
        if (!notAllFruit) Achievements.unlockAchievement(Achievements.ACHIEVEMENT.FRUIT_SALAD);
        if (!notAllGold) Achievements.unlockAchievement(Achievements.ACHIEVEMENT.GOLDEN_MILE);
    }
}
