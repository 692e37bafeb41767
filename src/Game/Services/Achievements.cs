namespace Plinder;

/// <summary>Won once and kept. The games service would hear of each; on a desktop the saved flag is all there is.</summary>
public static class Achievements
{
    public enum ACHIEVEMENT
    {
        FIRST_GOLD, FIRST_SILVER, FIRST_BRONZE, AN_APPLE_A_DAY, DONT_CHECK_IN, DONT_GET_THE_CHECK, CHECKPOINT_CHARLIE,
        GOING_FOR_GOLD, GOLDEN_MILE, FRUIT_BASKET, FRUIT_SALAD, MAX,
    }

    private static readonly string[] keys =
    [
        "First_Gold", "First_Silver", "First_Bronze", "An_Apple_A_Day", "Dont_Check_In", "Dont_Get_The_Check", "Checkpoint_Charlie",
        "Going_For_Gold", "Golden_Mile", "Fruit_Basket", "Fruit_Salad",
    ];

    private static readonly HashSet<ACHIEVEMENT> alreadyUnlockedThisSession = [];

    public static string GetAchievementKey(ACHIEVEMENT ach) => "ACHIEVEMENT_" + keys[(int)ach];
    public static bool IsAchievementPrefsActive(ACHIEVEMENT ach) => Outside.Prefs.GetInt(GetAchievementKey(ach)) == 1;

    /// <summary>May be called as long as its condition holds.</summary>
    public static void unlockAchievement(ACHIEVEMENT ach)
    {
        if (ach >= ACHIEVEMENT.MAX) return;
        if (!IsAchievementPrefsActive(ach))
        {
            Outside.Prefs.SetInt(GetAchievementKey(ach), 1);
            Outside.Prefs.Save();
        }
        if (alreadyUnlockedThisSession.Add(ach)) GameServices.ReportAchievement(ach);
    }

    /// <summary>Tells the service all that it may have missed.</summary>
    public static void RefreshPrefs()
    {
        for (var ach = ACHIEVEMENT.FIRST_GOLD; ach < ACHIEVEMENT.MAX; ach++)
            if (IsAchievementPrefsActive(ach)) GameServices.ReportAchievement(ach);
    }
}
