namespace Plinder;

/// <summary>What barrels and bullets have in common: a trail of smoke, and pieces when they burst.</summary>
public static class Shells
{
    public const int Order = 6;
    private const float pieceLife = 1.5f, pieceAlpha = 0.5f;

    private static readonly Template smokePuff = new("shell smoke", o => o
        .Add(new SpriteRenderer("fx.dust.small", Order - 1))
        .Add(new AnimatedElement("fx.dust.small")));

    /// <summary>Gives it a trail that begins at this place.</summary>
    public static ConstantParticles AddSmoke(SceneObject shell, float x, float y)
    {
        var puffs = new Particles { particleList = [smokePuff], capacity = 3 };
        var smoke = new ConstantParticles
        {
            particles = puffs,
            playOnStart = true,
            yRange = (-2, 2),
            yVelRange = (6, 16),
            delayMin = 5,
            delay = 8,
        };
        shell.Add(new SceneObject("smoke").At(x, y).Add(puffs).Add(smoke));
        return smoke;
    }

    /// <summary>A harmless piece that tumbles down through everything, and is pale, so that nobody dodges it.</summary>
    public static Template Piece(string sprite, float spin) => new(sprite, o => o
        .Add(new Body { Spin = spin })
        .Add(new SpriteRenderer(sprite, Order) { Alpha = pieceAlpha })
        .Add(new DestroyAfterTime { time = pieceLife }));

    /// <summary>Not more than the margin above the upper edge of the view. Where nobody looks, all is in view.</summary>
    public static bool IsBelowTopOf(this Component shell, Camera? camera, float margin = 0)
        => camera == null || shell.Position.Y - camera.Position.Y < camera.HalfHeight + margin;
}
