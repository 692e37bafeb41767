namespace Plinder;

/// <summary>Whether the player has agreed to how the game treats data.</summary>
public static class GDPR
{
    public const string prefsString = "AcceptedGDPR";

    public static bool IsAccepted() => Outside.Prefs.GetInt(prefsString) == 1;

    public static void Accept()
    {
        Outside.Prefs.SetInt(prefsString, 1);
        Outside.Prefs.Save();
    }
}
