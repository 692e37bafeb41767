namespace Plinder;

/// <summary>
/// The shot of a classic enemy: it kills the player, splats on the tower, or ends with its time. Its body flies it.
/// </summary>
public sealed class Missile : Component
{
    private const float Volume = 0.8f, SplatTime = 1;
    private const int FewestBits = 3, MostBits = 4;

    /// <summary>Seconds.</summary>
    public float lifeTime = 5;
    /// <summary>The fragments and the flash of the splat. It needs both, or ends in silence.</summary>
    public Particles? bits, burst;
    private float start;
    private bool destroying;

    private static readonly Template bit = Spawning.Particle("pepper.bit", "pepper.bit");
    private static readonly Template flash = Spawning.Particle("pepper.splat", "pepper.splat");

    public static readonly Template Template = new("Missile", o =>
    {
        var bits = new Particles { particleList = [bit], capacity = MostBits };
        var burst = new Particles { particleList = [flash], capacity = 1 };
        o.FliesStraight("pepper", radius: 3)
            .Add(bits)
            .Add(burst)
            .Add(new Missile { bits = bits, burst = burst });
    });

    protected override void Started() => start = Clock.Game;

    protected override void FrameStep()
    {
        if (Clock.Game - start > lifeTime) Remove();
    }

    protected override void TriggerEntered(Collider other)
    {
        if (destroying) return;
        if (other.Object.Layer is Layers.scenery or Layers.CloudPlatform) Splat();
        else if (other.Tag.Contains("Player") && Player.instance is { } player)
        {
            Remove();
            player.StartDeath(forceDeath: false);
        }
    }

    private void Splat()
    {
        destroying = true;
        Get<Collider>()!.On = false;
        Get<SpriteRenderer>()!.Visible = false;
        After(SplatTime, Remove);
        if (bits == null || burst == null) return;
        SoundManager.instance.playSound("splat", Volume);
        burst.Burst(1, Position,
            x: (-2, 2), y: (0, 2), xSpeed: (-5, 5), ySpeed: (5, -5), scale: 1, SplatTime);
        bits.Burst(Chance.Range(FewestBits, MostBits + 1), Position,
            x: (-2, 2), y: (0, 2), xSpeed: (-10, 10), ySpeed: (40, -40), scale: 1, SplatTime);
    }

    /// <summary>The emitters take their particles with them.</summary>
    private void Remove()
    {
        destroying = true;      // the player has two boxes, and one shot must not cost him a shield and his life
        Object.Destroy();
    }
}
