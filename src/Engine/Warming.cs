using System.Reflection;
using System.Runtime.CompilerServices;

namespace Plinder.Engine;

/// <summary>Has code compiled before its first call, so that no frame waits for that. None of it is run.</summary>
public static class Warming
{
    private const BindingFlags Own =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    /// <summary>On a thread of its own: first these types, then the rest of their assemblies and the engine.</summary>
    public static void Begin(params Type[] first) => new Thread(() => Compile(first)) { IsBackground = true }.Start();

    private static void Compile(Type[] first)
    {
        var assemblies = first.Append(typeof(Warming)).Select(type => type.Assembly).Distinct();
        foreach (var type in first.Union(assemblies.SelectMany(assembly => assembly.GetTypes())))
            foreach (var method in type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)))
                if (HasCode(method)) RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }

    private static bool HasCode(MethodBase method) => !method.IsAbstract && !method.ContainsGenericParameters
        && !method.MethodImplementationFlags.HasFlag(MethodImplAttributes.Runtime);
}
