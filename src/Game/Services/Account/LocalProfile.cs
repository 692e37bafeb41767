using System.Globalization;

namespace Plinder;

/// <summary>The games service of a desktop: a profile in the saved data, signed in as soon as somebody asks.</summary>
public sealed class LocalProfile : IGamesService
{
    private const string achievementPrefix = "PROFILE_", scorePrefix = "PROFILE_SCORE_";

    private bool signedIn;

    public bool isPlayerSignedIn() => signedIn;
    public void loginGooglePlay() => signedIn = true;
    public void leaderboardUserSignIn() => signedIn = true;

    // ---- scores: the lowest one of each leaderboard

    public static long? BestScore(string leaderboardId)
        => long.TryParse(Outside.Prefs.GetString(scorePrefix + leaderboardId), CultureInfo.InvariantCulture, out long best)
            ? best
            : null;

    public void submitScore(string leaderboardId, long score)
    {
        // Nothing could ever beat a time below zero.
        if (!signedIn || score < 0 || score >= BestScore(leaderboardId)) return;
        Outside.Prefs.SetString(scorePrefix + leaderboardId, score.ToString(CultureInfo.InvariantCulture));
        Outside.Prefs.Save();
    }

    public void showLeaderboard(string leaderboardId) => BestScoreWindow.Open(BestScore(leaderboardId));

    // ---- achievements

    public static bool HasAchievement(string achievementId) => Outside.Prefs.HasKey(achievementPrefix + achievementId);

    public void reportAchievement(string achievementId)
    {
        if (!signedIn || HasAchievement(achievementId)) return;
        Outside.Prefs.SetInt(achievementPrefix + achievementId, 1);
        Outside.Prefs.Save();
    }

    public void showAchievements() => AchievementsWindow.Open(HasAchievement);

    // ---- what only a phone has

    public bool getIsPackagedInstalled(string packageName) => false;
    public void openSharePanel(string message) => Outside.Log.Line("No share panel for: " + message);
}
