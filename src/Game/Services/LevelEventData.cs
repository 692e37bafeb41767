namespace Plinder;

/// <summary>How often a day was played and begun again, to be told in one event.</summary>
public sealed class LevelEventData(string levelDay, bool haveLeaderboard)
{
    public int playNumber, restartNumber;

    public void AddPlay() => playNumber++;
    public void AddRestart() => restartNumber++;

    public (string Key, object Value)[] GetEventData() =>
    [
        ("Level Day", levelDay),
        ("Have Leaderboard", haveLeaderboard),
        ("Number of plays", playNumber),
        ("Number of restarts", restartNumber),
    ];
}
