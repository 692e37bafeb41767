using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Plinder.Chunks;

/// <summary>
/// Puts every static field of the game, and all that it holds, back to what it was when the program started, so that no
/// test and no proof sees what another one left behind. Classes need not do anything for it.
/// </summary>
public static class Statics
{
    static Snapshot? atStart;

    /// <summary>The game's static fields. Those of generic classes can't be listed, so no state may live there.</summary>
    internal static FieldInfo[] Fields { get; } =
    [
        .. typeof(Game).Assembly.GetTypes()
            .Where(type => !type.ContainsGenericParameters && !type.IsDefined(typeof(CompilerGeneratedAttribute)))
            .SelectMany(type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .Where(field => !field.IsLiteral && !Unchanging.Holds(field)),
    ];

    /// <summary>To be called before anything touches the game.</summary>
    public static void Remember()
    {
        if (atStart != null) return;
        // English dates and numbers, whatever the machine speaks.
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Template.ReadAll(typeof(Game).Assembly);
        foreach (var field in Fields) RuntimeHelpers.RunClassConstructor(field.DeclaringType!.TypeHandle);
        atStart = new Snapshot(scene: null);
    }

    public static void Reset()
    {
        Remember();
        atStart!.Restore();
        Outside.Prefs = new Preferences();
        Globals.RefreshSeed(0);
    }
}
