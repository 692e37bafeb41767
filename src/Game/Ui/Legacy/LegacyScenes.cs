namespace Plinder;

/// <summary>The two scenes from before the calendar. No way in the game leads there; the switch --scene does.</summary>
public static class LegacyScenes
{
    public static void Describe()
    {
        EndScreen.Describe();
        LevelSelect.Describe();
    }

    /// <summary>The camera, before the calendar's ground.</summary>
    internal static SceneObject Backdrop() => new SceneObject("Main Camera")
        .Add(new Camera { Ground = SpriteSheets.Shared.Palette['S'] })
        .Add(new SceneObject("ground").At(-126, 228).Add(new SpriteRenderer("calendar.ground", -10) { Tiles = new(8, 9) }));
}
