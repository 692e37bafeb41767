namespace Plinder;

/// <summary>The little heart that rises from an enemy in love, and bursts after a second.</summary>
public static class LoveHeart
{
    /// <summary>Physics steps between two hearts of one enemy.</summary>
    public const int StepsBetween = 18;
    private const int scatter = 5;
    private static readonly Vector2 rise = new(0, 25);

    public static readonly Template Template = new("heartParticle", o => o
        .Add(new Body { GravityScale = 0, Freeze = Freeze.Angle })
        .Add(new SpriteRenderer("love.heart", Spawning.EffectOrder))
        .Add(new AnimatedElement("love.heart") { destroyAtEnd = true }));

    public static void RiseNear(Vector2 place) => Template.Launch(place + new Vector2(Chance.Range(-scatter, scatter), 0), rise);
}
