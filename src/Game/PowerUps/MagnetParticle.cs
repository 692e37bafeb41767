namespace Plinder;

/// <summary>A spark that the magnet draws in: it grows, and comes ever faster.</summary>
public sealed class MagnetParticle : Component
{
    private const float grows = 0.05f, pulls = 0.01f, arrived = 5;

    public static readonly Template Template = new("magnet spark", o => o.Add(new SpriteRenderer("fx.magnet", order: 9)).Add(new MagnetParticle()));

    private float _scale, _pullFraction;

    protected override void Enabled() => (_scale, _pullFraction, Object.LocalScale) = (grows, 0.98f, new Vector2(grows));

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
        if (player.dying || Vector2.Distance(Position, player.Position) < arrived) player.removeMagnetParticle(Object);
    }
}
