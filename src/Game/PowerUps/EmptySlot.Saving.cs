namespace Plinder;

/// <summary>What a box has given stays in the slot for its day, also over a restart.</summary>
public sealed partial class EmptySlot
{
    public const string SAVED_POWERUP_DATE_PREFS = "SAVED_POWERUP_DATE", SAVED_POWERUP_TYPE_PREFS = "SAVED_POWERUP_TYPE";

    public static string GetSavedPowerupDate() => Outside.Prefs.GetString(SAVED_POWERUP_DATE_PREFS, "NO_VALUE");
    public static int GetSavedPowerupType() => Outside.Prefs.GetInt(SAVED_POWERUP_TYPE_PREFS, -1);

    public static void SetSavedPowerup(string powerupDate, int powerupType)
    {
        Outside.Prefs.SetString(SAVED_POWERUP_DATE_PREFS, powerupDate);
        Outside.Prefs.SetInt(SAVED_POWERUP_TYPE_PREFS, powerupType);
        Outside.Prefs.Save();
    }

    public static void DeleteSavedPowerup()
    {
        Outside.Prefs.DeleteKey(SAVED_POWERUP_DATE_PREFS);
        Outside.Prefs.DeleteKey(SAVED_POWERUP_TYPE_PREFS);
        Outside.Prefs.Save();
    }

    private void RestoreSavedPowerup()
    {
        var saved = (PowerUp)GetSavedPowerupType();
        // A number that names no power-up would fill the slot with one that ends all others.
        if (GetSavedPowerupDate() == Globals.getLastPlayedDayStr() && saved is > PowerUp.NONE and < PowerUp.LENGTH)
            addPowerUp(saved, 0);
        else DeleteSavedPowerup();
    }
}
