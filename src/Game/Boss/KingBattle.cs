namespace Plinder;

/// <summary>The last fight of the day on which the king flies. It waits in its chunk; nobody fights yet.</summary>
public sealed partial class KingBattle : Component, IPlacedByChunk
{
    public TileMap? tileMap;

    public static readonly Template Template = new("king_battle", o => o.Add(new KingBattle()));

    public void Placed(TileMap chunk) => tileMap = chunk;
}

/// <summary>Closes the arena while they fight; open until then.</summary>
public sealed partial class BossBarrier : Component
{
    public static readonly Template Template = new("boss_barrier", o => o.Add(new BossBarrier()));
}
