namespace Plinder;

/// <summary>Tells an enemy whether the player is in a box in front of it. Walls are no matter.</summary>
public sealed class EnemyPlayerHelper : Component
{
    public float maxVerticalDiff, maxHorizontalDiff;

    public bool isPlayerInFront(bool facingRight)
    {
        if (Player.instance is not { } player) return false;
        var way = player.Position - Position;
        float ahead = facingRight ? way.X : -way.X;
        return MathF.Abs(way.Y) < maxVerticalDiff && ahead > 0 && ahead < maxHorizontalDiff;
    }
}
