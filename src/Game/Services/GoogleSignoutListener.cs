namespace Plinder;

/// <summary>Whether the title signs the player in by itself. No games service stands behind it here.</summary>
public static class GoogleSignoutListener
{
    private const string key = "auto sign in";

    public static bool autoSignIn;
    private static bool hasCalledSignIn;

    public static void init() => autoSignIn = Outside.Prefs.GetInt(key, 1) == 1;

    public static void signIn()
    {
        if (hasCalledSignIn) GameServices.ForceSignIn();
        else GameServices.GooglePlayServicesUserSignIn();
        hasCalledSignIn = true;
    }
}
