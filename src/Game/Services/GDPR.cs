/*
 * Keeps the player's answer as a number in the preferences; acceptance is saved at once, and
 * IsAccepted compares the stored number with ACCEPTED.
 */
namespace Plinder;

/// <summary>Whether the player has agreed to how the game treats data.</summary>
public static class GDPR
{
    /// <summary>
    /// The position is the stored number, ACCEPTED being 1, so a new order would change what saved
    /// answers mean.
    /// </summary>
    public enum Status { DENIED, ACCEPTED, LENGTH }

    public const string prefsString = "AcceptedGDPR";

    public static int GetInt(Status status) => (int)status;
    public static bool IsAccepted() => Outside.Prefs.GetInt(prefsString) == GetInt(Status.ACCEPTED);
    public static void DeleteKey() => Outside.Prefs.DeleteKey(prefsString);
    public static void Accept() => SetKey(GetInt(Status.ACCEPTED));

    private static void SetKey(int value)
    {
        Outside.Prefs.SetInt(prefsString, value);
        Outside.Prefs.Save();
    }
}
