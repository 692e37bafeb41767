namespace Plinder;

/// <summary>A round bumper: it throws him straight away from its middle, and hardest upward.</summary>
public class CircleBumper : BaseBumper
{
    private const float upwardBoost = 1.6f;

    public float _maxPlayerVelocityX = 500;
    /// <summary>Speed for each unit between its middle and his.</summary>
    public float _bumpToDistRatio = 10;

    /// <summary>That ratio for a bumper of one cell; a wider one has less, since he stays further from its middle.</summary>
    protected virtual float RatioOfOneCell => 30;

    protected override void Started()
    {
        base.Started();
        _bumpToDistRatio = TileMap.tileWidth / _spriteRenderer.LocalBounds.Width * RatioOfOneCell;
    }

    public override void StartBounce(Collider playerCollider, BumperPart.Side side)
    {
        base.StartBounce(playerCollider, side);
        var velocity = (playerCollider.Position - Position) * _bumpToDistRatio;
        velocity.X = Math.Clamp(velocity.X, -_maxPlayerVelocityX, _maxPlayerVelocityX);
        if (velocity.Y > 0) velocity.Y *= upwardBoost;
        Throw(velocity, "bumper_hit_2");
    }
}
