namespace Plinder;

/// <summary>Where the program enters the game.</summary>
public static class Game
{
    /// <summary>Reads what takes a moment. The program calls it on another thread while its window opens.</summary>
    public static void Load()
    {
        _ = SpriteSheets.Shared;
        Template.ReadAll(typeof(Game).Assembly);
        _ = Outside.Sounds.PrepareEffects();
    }

    /// <summary>Names all templates and scenes and asks for the first scene.</summary>
    public static void Start(Scene scene, string? name = null)
    {
        Template.ReadAll(typeof(Game).Assembly);
        Playground.Describe();
        scene.Load(name ?? Playground.Name);
    }

    /// <summary>Forgets a day's checkpoint, here and in the cloud. Its result stays.</summary>
    public static void DeleteLevelData(DateTime date)
    {
        foreach (var record in "cfg") PlayerPrefsUtil.DeleteKey(Globals.DayKey(date) + record);
        PlayerPrefsUtil.Save();
    }
}
