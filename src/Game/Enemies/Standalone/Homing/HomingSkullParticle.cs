namespace Plinder;

/// <summary>What is left of a <see cref="HomingMissile"/>: a cracked skull that spins away.</summary>
public sealed class HomingSkullParticle : Component
{
    /// <summary>All in units or degrees a step.</summary>
    private const float hop = 5, fastestSpin = 8, _friction = 0.98f, _gravity = -0.3f;
    private const float longestFall = 200;

    private Vector2 _vels;
    private float _rotVel, _startY;

    public static readonly Template Template = new("HomingSkullParticle", o => o
        .Add(new SpriteRenderer("skullshot.husk", EnemyParts.ShotOrder))
        .Add(new HomingSkullParticle()));

    public void setUp(Vector2 vels)
    {
        _vels = vels + new Vector2(0, hop);
        _rotVel = Chance.Range(-fastestSpin, fastestSpin);
        _startY = Position.Y;
    }

    protected override void PhysicsStep()
    {
        _vels = new Vector2(_vels.X * _friction, _vels.Y + _gravity);
        Position += _vels;
        Object.LocalAngle += _rotVel;
        if (MathF.Abs(_startY - Position.Y) > longestFall) Object.Destroy();
    }
}
