namespace Plinder;

/// <summary>Whether the player has agreed to how the game treats data.</summary>
public static class GDPR
{
    public enum Status { DENIED, ACCEPTED, LENGTH }

    public const string prefsString = "AcceptedGDPR";

    public static int GetInt(Status status) => (int)status;
    public static bool IsAccepted() => Outside.Prefs.GetInt(prefsString) == GetInt(Status.ACCEPTED);
    public static void DeleteKey() => Outside.Prefs.DeleteKey(prefsString);

    public static void Accept()
    {
        Outside.Prefs.SetInt(prefsString, GetInt(Status.ACCEPTED));
        Outside.Prefs.Save();
    }
}
