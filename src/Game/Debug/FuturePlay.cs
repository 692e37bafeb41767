namespace Plinder;

/// <summary>The testers' switch that puts today three weeks ahead.</summary>
public static class FuturePlay
{
    public const string Key = "DFPL";

    public static bool IsActive() => Outside.Prefs.GetInt(Key) == 1;
}
