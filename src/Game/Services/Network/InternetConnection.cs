namespace Plinder;

/// <summary>Whether the last look at the network found one.</summary>
public static class InternetConnection
{
    public enum STATE { NOT_CHECKED, NO_INTERNET, CONNECTED }

    /// <summary>Any large page would do: all that counts is that it answers, and the date of its answer.</summary>
    public const string TEST_WEBSITE = "https://www.wikipedia.org/";

    private static readonly string[] statusString = ["NotChecked", "Offline", "Online"];
    public static STATE currentState;

    public static void ChangeState(STATE state) => currentState = state;
    public static bool IsConnected() => currentState == STATE.CONNECTED;
    public static string GetStatusString() => statusString[(int)currentState];
}
