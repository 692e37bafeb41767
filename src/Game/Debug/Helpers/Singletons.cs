namespace Plinder;

/// <summary>For components of which the program has one.</summary>
public static class Singletons
{
    /// <summary>The first one outlasts all scenes; a later one takes its own object away.</summary>
    public static void KeepFirst<T>(this T created, ref T? instance) where T : Component
    {
        if (instance.Exists()) created.Object.Destroy();
        else (instance, created.Object.Kept) = (created, true);
    }
}
