namespace Plinder;

/// <summary>A grille in a wall. The player's own step knows it, and draws him sideways while he slides down it.</summary>
public sealed class Vacuum : Component
{
    public static readonly Template Template = new("vacuum", o => o
        .Tagged("Default").In(Layers.scenery)
        .Add(new SceneObject("grille").At(TileMap.CellMiddle)
            .Add(new SpriteRenderer("vacuum", order: 3))
            .Add(new AnimatedElement("vacuum")))
        .Add(TileMap.CellBox())
        .Add(new Vacuum()));
}
