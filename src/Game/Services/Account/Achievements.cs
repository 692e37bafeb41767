namespace Plinder;

/// <summary>Won once and kept here, so that the games service can be told again what it has missed.</summary>
public static class Achievements
{
    public enum ACHIEVEMENT
    {
        FIRST_GOLD, FIRST_SILVER, FIRST_BRONZE, AN_APPLE_A_DAY, DONT_CHECK_IN, DONT_GET_THE_CHECK, CHECKPOINT_CHARLIE,
        GOING_FOR_GOLD, GOLDEN_MILE, FRUIT_BASKET, FRUIT_SALAD, MAX,
    }

    private static readonly string[] achievementKey =
    [
        "ACHIEVEMENT_First_Gold", "ACHIEVEMENT_First_Silver", "ACHIEVEMENT_First_Bronze", "ACHIEVEMENT_An_Apple_A_Day",
        "ACHIEVEMENT_Dont_Check_In", "ACHIEVEMENT_Dont_Get_The_Check", "ACHIEVEMENT_Checkpoint_Charlie",
        "ACHIEVEMENT_Going_For_Gold", "ACHIEVEMENT_Golden_Mile", "ACHIEVEMENT_Fruit_Basket", "ACHIEVEMENT_Fruit_Salad",
    ];

    /// <summary>What the service calls them. The local profile knows each by its key.</summary>
    public static readonly string[] android_achievements = achievementKey;

    private static readonly HashSet<ACHIEVEMENT> alreadyUnlockedThisSession = [];

    public static string GetAchievementKey(ACHIEVEMENT ach) => achievementKey[(int)ach];
    public static int GetAchievementPrefsActive(ACHIEVEMENT ach) => Outside.Prefs.GetInt(GetAchievementKey(ach), -1);
    public static bool IsAchievementPrefsActive(ACHIEVEMENT ach) => GetAchievementPrefsActive(ach) == 1;

    public static void SetAchievementPrefsActive(ACHIEVEMENT ach)
    {
        if (IsAchievementPrefsActive(ach)) return;
        Outside.Prefs.SetInt(GetAchievementKey(ach), 1);
        Outside.Prefs.Save();
    }

    /// <summary>May be called as long as its condition holds.</summary>
    public static void unlockAchievement(ACHIEVEMENT ach)
    {
        if (ach >= ACHIEVEMENT.MAX) return;
        SetAchievementPrefsActive(ach);
        if (alreadyUnlockedThisSession.Add(ach)) ExecuteUnlockAchievement(ach);
    }

    public static void ExecuteUnlockAchievement(ACHIEVEMENT ach)
        => GameServices.ReportAchievement(android_achievements[(int)ach]);

    /// <summary>Tells the service all that it may have missed.</summary>
    public static void RefreshPrefs()
    {
        for (var ach = ACHIEVEMENT.FIRST_GOLD; ach < ACHIEVEMENT.MAX; ach++)
            if (IsAchievementPrefsActive(ach)) ExecuteUnlockAchievement(ach);
    }
}
