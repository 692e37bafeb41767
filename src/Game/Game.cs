namespace Plinder;

/// <summary>Where the program enters the game.</summary>
public static class Game
{
    /// <summary>Names all templates and scenes and asks for the first scene.</summary>
    public static void Start(Scene scene, string? name = null)
    {
        Template.ReadAll(typeof(Game).Assembly);
        Playground.Describe();
        scene.Load(name ?? Playground.Name);
    }
}
