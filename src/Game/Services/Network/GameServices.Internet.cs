namespace Plinder;

public static partial class GameServices
{
    /// <summary>A setting: another page to ask, or none.</summary>
    public const string CHECK_ADDRESS = "DATE_CHECK_ADDRESS";

    /// <summary>
    /// Asks once and says whether anybody answered. With an empty address nobody is asked, and nothing is wrong.
    /// </summary>
    public static IEnumerator<Wait> CheckInternetConnection(Action<bool> callback)
    {
        var address = Outside.Remote.GetString(CHECK_ADDRESS, InternetConnection.TEST_WEBSITE);
        if (address == "")
        {
            Outside.Log.Line($"{CHECK_ADDRESS} is empty: network and date stay unchecked");
            callback(true);
            yield break;
        }
        var request = Outside.AskDate(address);
        yield return Wait.Until(() => request.IsCompleted);
        if (request.IsCompletedSuccessfully)
        {
            InternetConnection.ChangeState(InternetConnection.STATE.CONNECTED);
            DateCheck.Read(request.Result);
        }
        else
        {
            InternetConnection.ChangeState(InternetConnection.STATE.NO_INTERNET);
            Outside.Log.Line($"ERROR when trying to check for internet connection: {Downloads.ErrorOf(request)}");
        }
        callback(InternetConnection.IsConnected());
    }
}
