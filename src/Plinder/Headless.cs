namespace Plinder.Desktop;

/// <summary>Runs frames without a window: the same frames each time, as fast as the machine can.</summary>
internal static class Headless
{
    public static void Run(Scene scene, Switches switches, Taps? taps)
    {
        if (switches.Size is { } size) scene.Drawing.Shape = (float)size.Height / size.Width;
        float scale = (switches.Size?.Width ?? 640) / Camera.Width;
        for (int frame = 1; frame <= switches.Frames; frame++)
        {
            taps?.Play(frame, scene.Pointer);
            scene.RunFrame();
            if (switches.PictureOf(frame) is { } file) Screen.Save(scene, file, scale);
        }
        scene.Unload();
    }

    /// <summary>The progress is neither read nor written: an export shows the game as a new player gets it.</summary>
    public static bool Export(Switches switches)
    {
        Outside.Folder = Path.GetDirectoryName(Path.GetFullPath(switches.Saved ?? Switches.OwnFile));
        var scene = new Scene { Log = { Loud = switches.Loud } };
        Game.Start(scene, LevelScene.Name, switches.Day);
        if (!Exports.Write(scene, switches.Export!)) return false;
        Console.WriteLine($"Written to {Outside.Folder}");
        return true;
    }
}
