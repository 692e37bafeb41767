namespace Plinder.Engine;

/// <summary>Destroyed things count as none while others still hold them.</summary>
public static class Existence
{
    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this Component? component)
        => component is { Gone: false } && component.Object is { Gone: false };

    public static bool Exists([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] this SceneObject? item)
        => item is { Gone: false };
}
