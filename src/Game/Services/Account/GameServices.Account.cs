namespace Plinder;

/// <summary>The game's side of <see cref="Outside.Games"/>: sign-in, scores and achievements.</summary>
public static partial class GameServices
{
    public static bool IsPlayerSignedIn() => Outside.Games.isPlayerSignedIn();

    /// <summary>The service hears again of all that he has won, without waiting for the sign-in.</summary>
    public static void GooglePlayServicesUserSignIn()
    {
        Outside.Games.loginGooglePlay();
        Achievements.RefreshPrefs();
    }

    public static void ForceSignIn()
    {
        Outside.Log.Line("GAME SERVICES - FORCE SIGN IN");
        Outside.Games.leaderboardUserSignIn();
        Achievements.RefreshPrefs();
    }

    /// <summary>Signing out is the service's own business.</summary>
    public static void ForceSignOut() => Outside.Log.Line("GAME SERVICES - FORCE SIGN OUT");

    public static void SubmitScore(string leaderboardId, long score) => Outside.Games.submitScore(leaderboardId, score);
    public static void ShowLeaderboard(string leaderboardId) => Outside.Games.showLeaderboard(leaderboardId);
    public static void ShowLeaderboardAllTimePublic(string leaderboardId) => ShowLeaderboard(leaderboardId);

    public static void ReportAchievement(string achievementId) => Outside.Games.reportAchievement(achievementId);
    public static void ShowAchievements() => Outside.Games.showAchievements();

    public static bool IsAppInstalled(string appPackageName) => Outside.Games.getIsPackagedInstalled(appPackageName);

    /// <summary>The panel lets the player choose, whatever service is named.</summary>
    public static void SocialShare(string service, string message) => Outside.Games.openSharePanel(message);
    public static void SocialShareWithScreenshot(string service, string message) => SocialShare(service, message);

    public static void requestInAppReview() => Outside.Log.Line("Request review");

    // ---- no service films a climb or keeps a game by itself

    public static bool recordingIsSupported() => false;
    public static void showPreviewRecording() { }
    public static void startNextRecording() { }
    public static void stopCurrentRecording() { }
    public static void SaveGameData(string data) { }
}
