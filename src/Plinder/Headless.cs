namespace Plinder.Desktop;

/// <summary>Runs frames without a window: the same frames each time, as fast as the machine can.</summary>
internal static class Headless
{
    public static int Run(Scene scene, Switches switches)
    {
        if (switches.Size is { } size) scene.Drawing.Shape = (float)size.Height / size.Width;
        float scale = (switches.Size?.Width ?? 640) / Camera.Width;
        if (switches.Pictures != null) Directory.CreateDirectory(switches.Pictures);
        for (int frame = 1; frame <= switches.Frames; frame++)
        {
            scene.RunFrame();
            if (switches.Pictures != null && (switches.At.Contains(frame) || switches.Every > 0 && frame % switches.Every == 0))
                Screen.Save(scene, Path.Combine(switches.Pictures, $"{frame:0000}.png"), scale);
        }
        scene.Unload();
        return 0;
    }
}
