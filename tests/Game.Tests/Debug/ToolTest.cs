namespace Plinder.Tests;

/// <summary>The whole game in a folder of its own, started in the tower as by somebody to whom all has been explained.</summary>
public abstract class ToolTest : ServiceTest
{
    protected void Begin(params string[] tools)
    {
        foreach (var root in scene.RootObjects) root.Destroy();
        Outside.Folder = folder;
        SpecialCharactersPopup.SetDone();
        TutorialSystem.SetAllTutorialsCompleted(true);
        Game.Start(scene, LevelScene.Name);
        PremiumCheckpoint.DisableFirstCheckpointMode();
        foreach (var tool in tools) Tools.Add(scene, tool);
    }

    protected void Start(params string[] tools)
    {
        Begin(tools);
        RunUntil(() => Globals.canPressCOG);
    }

    protected void Press(string key)
    {
        scene.Keys.Press(key);
        Run(0.05f);
    }

    protected static string[] Tower => [.. Level.instance!.chunks.Select(chunk => chunk.Object.Name)];

    /// <summary>An empty piece of so many rows.</summary>
    protected static string Piece(int rows, string header = "")
        => $"""<level w="14" h="{rows}"><difficulty>1</difficulty>{header}<active>-:{14 * rows}</active></level>""";
}
