namespace Plinder;

/// <summary>
/// A cushion that throws back whoever runs, falls or jumps against it. The player's own step knows it by its tag and makes
/// it wobble.
/// </summary>
public sealed class Rubber : Component
{
    public static readonly Template Template = new("rubber", o => o
        .Tagged("Rubber").In(Layers.scenery)
        .Add(new SpriteRenderer("rubber", order: 3))
        .Add(new AnimatedElement("rubber") { looping = false, started = false, resetAtEnd = true })
        .Add(TileMap.CellBox())
        .Add(new Rubber()));
}
