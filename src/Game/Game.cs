namespace Plinder;

/// <summary>Where the program enters the game.</summary>
public static class Game
{
    /// <summary>Reads what takes a moment. The program calls it on another thread while its window opens.</summary>
    public static void Load()
    {
        _ = SpriteSheets.Shared;
        Template.ReadAll(typeof(Game).Assembly);
    }

    /// <summary>Names all templates and scenes and asks for the first scene.</summary>
    public static void Start(Scene scene, string? name = null)
    {
        Template.ReadAll(typeof(Game).Assembly);
        Playground.Describe();
        scene.Load(name ?? Playground.Name);
    }
}
