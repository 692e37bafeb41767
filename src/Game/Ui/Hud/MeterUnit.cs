namespace Plinder;

/// <summary>One icon of a <see cref="SkullRing"/>: its first picture is the plain one, its last the skull.</summary>
public abstract class MeterUnit : Component
{
    protected static Template Make<T>(string sprite) where T : MeterUnit, new() => new(typeof(T).Name, o => o
        .Add(new SpriteRenderer(sprite, order: 13))
        .Add(new AnimatedElement(sprite) { looping = false, started = false })
        .Add(new T()));

    public void animateToSkull() => Get<AnimatedElement>()!.start();

    public void resetSprite()
    {
        Get<AnimatedElement>()!.stop();
        Get<SpriteRenderer>()!.Frame = 0;
    }
}
