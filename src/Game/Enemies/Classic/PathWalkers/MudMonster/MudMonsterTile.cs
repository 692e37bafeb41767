/*
 * Makes one cell of mud a sensor for a monster. The template builds the cell with a bubble and a
 * collider for each of its four sides, all holding the same tile. A monster claims the tile with
 * Init, which has it search on from here, and PlayerDetected then passes positions to it until
 * EndParenting.
 */
namespace Plinder;

/// <summary>A solid cell of mud. It tells the monster that has claimed it where the player touches it.</summary>
public sealed class MudMonsterTile : Component
{
    public MuddyBubble[] bubbles = [];
    public MudMonsterOnPath? parentMudMonster;

    public static readonly Template Template = new("mud_monster_tile", o =>
    {
        var tile = new MudMonsterTile { bubbles = [MuddyBubble.AddTo(o, 6, -9)] };
        o.Tagged("Default").In(Layers.scenery)
            .Add(new TerrainRenderer { Name = "mudmonster.tile", Order = 2 })
            .Add(new JoinsNeighbours())
            .Add(TileMap.CellBox())
            .Add(tile)
            .Add(MudMonsterCollider.Face(tile, Directions.Direction.UP))
            .Add(MudMonsterCollider.Face(tile, Directions.Direction.RIGHT))
            .Add(MudMonsterCollider.Face(tile, Directions.Direction.DOWN))
            .Add(MudMonsterCollider.Face(tile, Directions.Direction.LEFT));
    });

    public void Init(MudMonsterOnPath parentMudMonster)
    {
        this.parentMudMonster = parentMudMonster;
        // From its middle the search reaches equally far to all sides.
        parentMudMonster.SearchForTiles(Position + TileMap.CellMiddle);
    }

    public void EndParenting() => parentMudMonster = null;

    public void PlayerDetected(Vector2 pos)
    {
        // A touch is dropped unless there is a player who isn't dying and a monster that still
        // exists.
        if (ShouldDetectPlayer() && parentMudMonster.Exists()) parentMudMonster.PlayerDetected(pos);
    }

    public bool ShouldDetectPlayer() => Player.instance is { dying: false };

    public void PlayBubbleAnimation()
    {
        if (bubbles.Length > 0) ChooseRandomBubble().Play();
    }

    /// <summary>
    /// Needs at least one bubble, which PlayBubbleAnimation checks first; an empty array has no
    /// index to give.
    /// </summary>
    public MuddyBubble ChooseRandomBubble() => bubbles[Chance.Range(0, bubbles.Length)];
}
