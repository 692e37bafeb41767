namespace Plinder;

public static partial class Testing
{
    /// <summary>The game runs as a tool for testing levels. Nothing that ships sets this.</summary>
    public static bool IsLevelAppActive { get; set; }
}
