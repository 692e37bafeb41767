namespace Plinder;

/// <summary>
/// Tells an enemy whether the player is in a box around it. The box is never mirrored, and walls are no matter.
/// </summary>
public sealed class NewEnemyPlayerHelper : Component
{
    public float width = 100, height = 100;
    /// <summary>Where the middle of the box lies, from the enemy's origin.</summary>
    public float offsetX, offsetY;
    /// <summary>The last answer.</summary>
    public bool there;

    public bool isPlayerInRange()
    {
        var middle = Position + new Vector2(offsetX, offsetY);
        there = Scene.Physics.BoxCast(middle, new Vector2(width, height), Vector2.UnitY, 0, Layers.Mask(Layers.player)).Any;
        return there;
    }
}
