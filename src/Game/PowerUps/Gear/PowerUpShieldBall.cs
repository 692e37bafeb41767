namespace Plinder;

/// <summary>A pot lid: one life of the shield. Once it is knocked off it belongs to nobody, and tumbles away.</summary>
public sealed class PowerUpShieldBall : Component
{
    private const float pace = 8, _frictionX = 0.98f, _gravity = 16, goneBelow = 200, tumble = 900;
    /// <summary>The ball is drawn facing right and in seven further turns, counter-clockwise.</summary>
    private const int turns = 8;

    /// <summary>Degrees on its circle.</summary>
    public float ang;
    private Vector2 _vels;
    private bool _fallAway;

    public static readonly Template Template = new("PowerUpShieldBall", o => o
        .Add(new SpriteRenderer("shield.lid", PlayerGear.InFront + 1))
        .Add(new PowerUpShieldBall()));

    public void FaceOutwards() => Get<SpriteRenderer>()!.Frame = (int)MathF.Round(ang / 360 * turns) & turns - 1;

    public void setVels(float vx, float vy)
    {
        Object.SetParent(null);
        Object.LocalScale = Vector2.One;
        _vels = new Vector2(vx, vy);
        _fallAway = true;
    }

    protected override void FrameStep()
    {
        if (!_fallAway || !Clock.Runs) return;
        float passed = Clock.Delta * pace;
        _vels = new Vector2(_vels.X * _frictionX, _vels.Y - passed * _gravity);
        Position += _vels * passed;
        ang += tumble * Clock.Delta;
        FaceOutwards();
        if (Player.instance is not { } player || player.Position.Y > Position.Y + goneBelow) Object.Destroy();
    }
}
