namespace Plinder;

/// <summary>Whether players may be asked for a rating. Nobody hands it the settings, so it keeps its default.</summary>
public static class RatingStatus
{
    public const bool SHOW_RATING_POPUP_DEFAULT_VALUE = true;
    public const string SHOW_RATING_POPUP_REMOTE_STRING = "SHOW_RATING_POPUP";

    public static bool SHOW_RATING_POPUP_REMOTE_VALUE = SHOW_RATING_POPUP_DEFAULT_VALUE;

    public static void LoadRemoteValue()
    {
        SHOW_RATING_POPUP_REMOTE_VALUE = Outside.Remote.GetBool(SHOW_RATING_POPUP_REMOTE_STRING, SHOW_RATING_POPUP_DEFAULT_VALUE);
        Outside.Log.Line($"--RatingStatus SHOW_RATING_POPUP_REMOTE_VALUE: {SHOW_RATING_POPUP_REMOTE_VALUE}");
    }
}
