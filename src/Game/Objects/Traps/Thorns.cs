namespace Plinder;

/// <summary>
/// Points up in its cell, and may be turned by quarters. The box is lower than the picture: the tips forgive.
/// It begins a unit above the floor: a foot whose ray starts inside it would find no ground.
/// </summary>
public static class Thorns
{
    public static readonly Template[] Templates = [Make("generic"), Make("trap04"), Make("trap04_right_edge")];

    private static Template Make(string name) => new(name, o => o
        .Tagged("Spike").In(Layers.deadly)
        .Add(new BoxCollider(12, 9, 8, -10.5f) { IsTrigger = true })
        .Add(new SceneObject("picture").At(TileMap.CellMiddle).Add(new SpriteRenderer("spikes", order: 1))));
}
