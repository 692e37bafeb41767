/*
 * Gives a pooled cog a random layer, facing and upward throw, after which the base class pulls it
 * down and hands it back to the pool after two seconds.
 */
namespace Plinder;

/// <summary>A cog that flies out of the breaking machine, before it or behind it.</summary>
public sealed class KingCog() : KingDebris("king.cog", gravity: 600, DEACTIVATE_TIME)
{
    public const float DEACTIVATE_TIME = 2;
    public const int FRONT_LAYER_SORTORDER = KingParts.Order + 1, BACK_LAYER_SORTORDER = KingParts.BodyOrder - 1;

    public static readonly Template Template = new("king_cog", o => new KingCog().BuildOn(o));

    public void Init(ObjectPool parentPool, Vector2 spawnPos)
    {
        SetOut(parentPool, spawnPos);
        spriteRenderer.Order = RandomSide() > 0 ? FRONT_LAYER_SORTORDER : BACK_LAYER_SORTORDER;
        // Drawn afresh, so that the side it flies to does not depend on its layer.
        int side = RandomSide();
        spriteRenderer.FlipX = side > 0;
        velocity = new(side * Chance.Range(100f, 200f), Chance.Range(50f, 300f));
    }
}
