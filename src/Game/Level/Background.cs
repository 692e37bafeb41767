namespace Plinder;

/// <summary>What lies behind the tower.</summary>
public sealed partial class Background : Component
{
    public static void Create(Level.Theme theme, SceneObject? container) { }
}
