using System.Reflection;
using System.Runtime.CompilerServices;

namespace Plinder.Engine;

/// <summary>Has code compiled before its first call, so that no frame waits for that.</summary>
public static class Warming
{
    private const BindingFlags Own =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    /// <summary>On a thread of its own. Give it only types whose static fields stand already, or that have none.</summary>
    public static void Begin(params Type[] types) => new Thread(() => Compile(types)) { IsBackground = true }.Start();

    private static void Compile(Type[] types)
    {
        foreach (var method in types.SelectMany(type => type.GetMethods(Own)))
            if (!method.IsAbstract && !method.ContainsGenericParameters) RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }
}
