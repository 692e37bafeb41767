namespace Plinder;

/// <summary>The little heart that rises from an enemy in love, and bursts after a second. Launch it with its speed.</summary>
public static class LoveHeart
{
    public static readonly Template Template = new("heartParticle", o => o
        .Add(new Body { GravityScale = 0, Freeze = Freeze.Angle })
        .Add(new SpriteRenderer("love.heart", Spawning.EffectOrder))
        .Add(new AnimatedElement("love.heart") { destroyAtEnd = true }));
}
