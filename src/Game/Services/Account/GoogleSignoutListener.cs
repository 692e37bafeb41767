namespace Plinder;

/// <summary>Signs the player in to the games service, and knows whether the title does so by itself.</summary>
public static class GoogleSignoutListener
{
    private const string key = "auto sign in";

    public static bool autoSignIn;
    private static bool hasCalledSignIn;

    public static void init() => autoSignIn = Outside.Prefs.GetInt(key, 1) == 1;

    /// <summary>Once, when the program has started.</summary>
    public static void SignInIfWanted()
    {
        init();
        if (autoSignIn) signIn();
    }

    public static void signIn()
    {
        if (hasCalledSignIn) GameServices.ForceSignIn();
        else GameServices.GooglePlayServicesUserSignIn();
        hasCalledSignIn = true;
    }

    public static void ActivateAutoSignIn() => SetAutoSignIn(true);
    public static void CancelAutoSignIn() => SetAutoSignIn(false);

    public static void GoogleButtonPress()
    {
        if (GameServices.IsPlayerSignedIn()) GameServices.ForceSignOut();
        else signIn();
    }

    private static void SetAutoSignIn(bool on)
    {
        autoSignIn = on;
        Outside.Prefs.SetInt(key, Enums.GetInt(on));
        Outside.Prefs.Save();
    }
}
