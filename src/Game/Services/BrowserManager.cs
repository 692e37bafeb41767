namespace Plinder;

/// <summary>Opens pages in the player's browser. Their addresses are settings; one that is not set opens nothing.</summary>
public static class BrowserManager
{
    public const string PRIVACY_ADDRESS = "PRIVACY_ADDRESS", TERMS_ADDRESS = "TERMS_ADDRESS";
    public const string STORE_ADDRESS = "STORE_ADDRESS", SHOP_ADDRESS = "SHOP_ADDRESS";

    public static void OpenPrivacyPolicy() => Open(PRIVACY_ADDRESS);
    public static void OpenTermsConditions() => Open(TERMS_ADDRESS);

    public static bool Has(string setting) => Outside.Remote.GetString(setting, "") != "";

    public static void Open(string setting)
    {
        if (!OpenPage(Outside.Remote.GetString(setting, ""))) Outside.Log.Line($"{setting} is not set: nothing to open");
    }

    /// <summary>The system starts whatever it is handed, so it gets pages only.</summary>
    public static bool OpenPage(string address)
    {
        if (Web.PageAt(address) is not { } page) return false;
        Outside.Browse(page);
        return true;
    }
}
