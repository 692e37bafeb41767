/*
 * Throws a pooled drop upward and to a random side, in one of two sprites; the base class then
 * lets it fall and takes it back after two seconds.
 */
namespace Plinder;

/// <summary>A drop that flies off the King's brow.</summary>
public sealed class KingSweat() : KingDebris("king.sweat", gravity: 600, DEACTIVATE_TIME)
{
    public const float DEACTIVATE_TIME = 2;

    private static readonly string[] possibleSweatSprites = ["king.sweat", "king.sweat.small"];

    public static readonly Template Template = new("king_sweat", o => new KingSweat().BuildOn(o));

    public void Init(ObjectPool parentPool, Vector2 spawnPos, Vector2 extraPos)
    {
        spriteRenderer.Name = GetRandomSweatSprite();
        // One draw serves both throw and starting place, so with a positive extraPos.X the drop
        // flies away from the point.
        int side = RandomSide();
        velocity = new(75 * side, 150);
        SetOut(parentPool, Beside(spawnPos, extraPos, side));
    }

    private static string GetRandomSweatSprite() => possibleSweatSprites[Chance.Range(0, possibleSweatSprites.Length)];
}
