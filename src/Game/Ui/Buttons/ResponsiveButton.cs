namespace Plinder;

/// <summary>Gives a button another place and size where the game runs as a tool for testing levels.</summary>
public sealed class ResponsiveButton : Component
{
    public readonly record struct Layout(bool useOriginalPos, Vector2 pos, Vector2 scale);

    public bool enableTestingLevelParams;
    public Layout testingLevelParams;

    protected override void Started()
    {
        if (!Testing.IsLevelAppActive || !enableTestingLevelParams) return;
        if (!testingLevelParams.useOriginalPos) Object.LocalPosition = testingLevelParams.pos;
        Object.LocalScale = testingLevelParams.scale;
    }
}
