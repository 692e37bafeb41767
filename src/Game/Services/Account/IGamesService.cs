namespace Plinder;

/// <summary>
/// Where a player signs in, and what hears of his scores and achievements. Nothing of it waits or reports a failure.
/// </summary>
public interface IGamesService
{
    bool isPlayerSignedIn();
    /// <summary>The first sign-in of a process.</summary>
    void loginGooglePlay();
    /// <summary>A sign-in that the player has asked for again.</summary>
    void leaderboardUserSignIn();

    /// <summary>The score is a time in milliseconds.</summary>
    void submitScore(string leaderboardId, long score);
    void showLeaderboard(string leaderboardId);

    /// <summary>Also one that it knows already.</summary>
    void reportAchievement(string achievementId);
    void showAchievements();

    bool getIsPackagedInstalled(string packageName);
    void openSharePanel(string message);
}
