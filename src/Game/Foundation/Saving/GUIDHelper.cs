namespace Plinder;

/// <summary>Tells this device's cloud texts from those of the player's other devices.</summary>
public static class GUIDHelper
{
    public static string guid = "";

    public static void Load()
    {
        guid = Outside.Prefs.GetString("guid");
        if (guid != "") return;
        guid = Guid.NewGuid().ToString();
        Outside.Prefs.SetString("guid", guid);
        Outside.Prefs.Save();
    }
}
