/*
 * Plays the muzzle animation once and removes its own object after destroyTime seconds, so whoever
 * copies the template has nothing to clean up.
 */
namespace Plinder;

/// <summary>The puff at the robot's muzzle.</summary>
public sealed class FruitShootEffect : Component
{
    public static readonly Template Template = new("fruit shoot effect", o => o
        .Add(new SpriteRenderer("firefruit.muzzle", Spawning.EffectOrder))
        .Add(new AnimatedElement("firefruit.muzzle") { looping = false })
        .Add(new FruitShootEffect()));

    public float destroyTime = 1;

    protected override void Started() => After(destroyTime, Object.Destroy);
}
