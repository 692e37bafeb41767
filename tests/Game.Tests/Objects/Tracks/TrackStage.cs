namespace Plinder.Tests;

/// <summary>Things on a stage as a chunk would place them: with a path, or with a partner.</summary>
public static class TrackStage
{
    public static Func<SceneObject> Plain(string template) => () => Template.Named(template)!.Build();

    /// <summary>The corners are cells of the stage: column, and row counted from the floor, which is 0.</summary>
    public static Func<SceneObject> Along(string template, params (int Column, int Row)[] corners) => () =>
    {
        var thing = Template.Named(template)!.Build();
        var path = thing.Get<OnPath>()!.path = new HalvernPath();
        foreach (var (column, row) in corners) path.addPoint(new Vector2(column, row + 1) * 16);
        return thing;
    };

    public static Vector2 MiddleOf(int column, int row) => new(column * 16 + 8, row * 16 + 8);
}
