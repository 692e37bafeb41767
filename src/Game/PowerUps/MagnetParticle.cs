namespace Plinder;

/// <summary>A spark that the magnet draws in: it grows, and comes ever faster.</summary>
public sealed class MagnetParticle : Component
{
    private const float grows = 0.05f, firstPullFraction = 0.98f, pulls = 0.01f, arrived = 5, tweenTime = 0.4f;

    public static readonly Template Template = new("magnet spark", o => o
        .Add(new SpriteRenderer("fx.magnet", PlayerGear.Behind))
        .Add(new MagnetParticle()));

    private float _scale, _pullFraction;

    protected override void Enabled()
    {
        _scale = grows;
        _pullFraction = firstPullFraction;
        Object.LocalScale = new Vector2(_scale);
    }

    /// <summary>Another pull, which the magnet does not use: in a fixed time, to where he is now.</summary>
    public void init() => Scene.Tweens.Move(Object, Player.instance!.Position, tweenTime).Ease(Ease.InCubic).Then(removeMe);

    protected override void FrameStep()
    {
        if (Player.instance is not { } player) return;
        if (!player.dying)
        {
            _pullFraction -= pulls;
            Position = Vector2.Lerp(player.Position, Position, _pullFraction);
            _scale = MathF.Min(1, _scale + grows);
            Object.LocalScale = new Vector2(_scale);
        }
        if (player.dying || Vector2.Distance(Position, player.Position) < arrived) removeMe();
    }

    public void removeMe()
    {
        Scene.Tweens.Kill(Object);      // else it would go into the pool twice
        Player.instance?.removeMagnetParticle(Object);
    }
}
