namespace Plinder;

/// <summary>Shots, debris and puffs: things that need a template, but no class of their own.</summary>
public static class Spawning
{
    /// <summary>In front of the player, the enemies and their shots.</summary>
    public const int EffectOrder = 8;

    /// <summary>A picture that plays once, at the rate of its sheet, and is gone.</summary>
    public static Template OneShot(string name, string sprite, int order = EffectOrder) => new(name, o => o
        .Add(new SpriteRenderer(sprite, order))
        .Add(new AnimatedElement(sprite) { looping = false, destroyAtEnd = true }));

    /// <summary>The same for a pool of <see cref="Particles"/>, which keeps it.</summary>
    public static Template Particle(string name, string sprite, int order = EffectOrder) => new(name, o => o
        .Add(new SpriteRenderer(sprite, order))
        .Add(new AnimatedElement(sprite) { looping = false }));

    /// <summary>A copy at a place in the world, already under way. The template has a <see cref="Body"/>.</summary>
    public static SceneObject Launch(this Template template, Vector2 from, Vector2 velocity, SceneObject? parent = null)
    {
        var copy = template.CopyInWorld(parent, from);
        copy.Get<Body>()!.Velocity = velocity;
        return copy;
    }
}
