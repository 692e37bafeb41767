namespace Plinder;

/// <summary>The built-in table of best times.</summary>
public sealed partial class LeaderboardManager : Component
{
    public static LeaderboardManager? instance;

    public void Show() { }

    /// <summary>Who is the fastest, and his seconds.</summary>
    public (string name, float time) GetFirstPosition() => ("", 0);
}
