using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;

// The game has one player, one level, one today, all static: two tests at once would share them.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
[assembly: Plinder.Tests.LeavesNothingBehind]

namespace Plinder.Tests;

/// <summary>After every test, all static state is as it was when the program started.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
public sealed class LeavesNothingBehindAttribute : Xunit.Sdk.BeforeAfterTestAttribute
{
    public override void After(MethodInfo methodUnderTest) => Statics.Reset();
}

/// <summary>
/// Puts every static field of the game back to what it was when the program started, so that no test sees what another
/// one left behind. Classes need not do anything for it: lists and dictionaries get their first contents again, other
/// objects come back as they are.
/// </summary>
public static class Statics
{
    private static readonly List<Action> restore = [];

    [ModuleInitializer]
    internal static void Remember()
    {
        // English dates and numbers, whatever the tester's machine speaks.
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        foreach (var type in typeof(Globals).Assembly.GetTypes())
        {
            if (type.ContainsGenericParameters || type.IsDefined(typeof(CompilerGeneratedAttribute))) continue;
            RuntimeHelpers.RunClassConstructor(type.TypeHandle);
            foreach (var field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (field.IsLiteral) continue;
                var first = field.GetValue(null);
                if (!field.IsInitOnly) restore.Add(() => field.SetValue(null, first));
                if (first is IDictionary map) restore.Add(Refill(map));
                else if (first is IList list) restore.Add(Refill(list));
            }
        }
    }

    public static void Reset()
    {
        foreach (var action in restore) action();
        Outside.Prefs = new Preferences();
        Globals.RefreshSeed(0);
    }

    private static Action Refill(IDictionary map)
    {
        var entries = map.Keys.Cast<object>().Select(key => (Key: key, Value: map[key])).ToArray();
        return () =>
        {
            if (map.Count == 0 && entries.Length == 0) return;
            map.Clear();
            foreach (var (key, value) in entries) map.Add(key, value);
        };
    }

    private static Action Refill(IList list)
    {
        var items = list.Cast<object?>().ToArray();
        return () =>
        {
            if (list.IsFixedSize) for (var i = 0; i < items.Length; i++) list[i] = items[i];
            else if (list.Count > 0 || items.Length > 0)
            {
                list.Clear();
                foreach (var item in items) list.Add(item);
            }
        };
    }
}
