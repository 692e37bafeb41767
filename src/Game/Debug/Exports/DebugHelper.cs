namespace Plinder;

/// <summary>
/// Trials that a developer starts by hand: the title's windows, the test towers, a look for chunks that come twice.
/// </summary>
public sealed partial class DebugHelper : Component
{
    public static DebugHelper? instance;

    /// <summary>Looks for double chunks in the next frame.</summary>
    public bool runItOnce;

    protected override void Created() => this.KeepFirst(ref instance);

    protected override void FrameStep()
    {
        if (!runItOnce) return;
        runItOnce = false;
        testTheLevelForDoubleChunks();
    }

    public void ShowDatePopUp() => TitleScreen.instance?.ShowPopUpDate();
    public void ShowInternetPopUp() => TitleScreen.instance?.ShowPopUpInternet();
    public void ShowCheckOSPopUp() => TitleScreen.instance?.ShowPopUpCheckOS();
    public void ShowCheckVersionPopUp() => TitleScreen.instance?.ShowPopUpVersion();

    public void testAllTraps() => Globals.testAllElements = true;
    public void testAllEnemies() => Globals.testAllEnemies = true;

    /// <summary>Tells of the first pair only.</summary>
    private void testTheLevelForDoubleChunks()
    {
        var names = Level.instance?.levelChunks.ConvertAll(chunk => chunk.name) ?? [];
        for (int j = 0; j < names.Count; j++)
        {
            int i = names.IndexOf(names[j], j + 1);
            if (i < 0 || names[j].Contains("checkpoint", StringComparison.Ordinal)) continue;
            Scene.Log.Line(names[j]);
            Scene.Log.Line($"{j}:{i}");
            break;
        }
        Scene.Log.Line("done!");
    }
}
