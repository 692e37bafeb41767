namespace Plinder;

/// <summary>The testers' switch that looks three weeks ahead, and shows what only they shall see.</summary>
public static partial class FuturePlay
{
    public static bool IsActive() => Outside.Prefs.GetInt("DFPL") == 1;
}
