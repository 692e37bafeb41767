/*
 * Writes its calls down as text in the order they come, so a test can compare the whole list at
 * once. Achievement ids are noted bare, while scores, leaderboards and shares get a word in front.
 */
namespace Plinder.Tests;

/// <summary>A games service that notes what it is asked, and never lets anybody in.</summary>
public sealed class RecordingGamesService : IGamesService
{
    public readonly List<string> Calls = [];

    /// <summary>
    /// Stays false even after a login, so a caller that asks keeps finding the player signed out.
    /// </summary>
    public bool isPlayerSignedIn() => false;
    public void loginGooglePlay() => Calls.Add("login");
    public void leaderboardUserSignIn() => Calls.Add("login again");
    public void submitScore(string leaderboardId, long score) => Calls.Add($"score {leaderboardId} {score}");
    public void showLeaderboard(string leaderboardId) => Calls.Add($"show {leaderboardId}");
    public void reportAchievement(string achievementId) => Calls.Add(achievementId);
    public void showAchievements() => Calls.Add("show achievements");
    public bool getIsPackagedInstalled(string packageName) => false;
    public void openSharePanel(string message) => Calls.Add($"share {message}");
}
