/*
 * Holds, for each theme, the recipe for its airborne particles. EnvParticlesManager looks the
 * current theme up in Of, builds Count objects from randomly drawn Templates, and wakes one at
 * rest whenever more than Seconds have passed. Count is thus a ceiling: once all are in flight,
 * another comes only after one has gone to rest. Drift, Gust, Light and Flake all go through Air
 * and differ in their EnvParticle settings; flags such as leaf, firefly, water and snow choose the
 * place of appearance, and snow also changes when a particle ends.
 */
namespace Plinder;

/// <summary>What floats in the air of each theme, how many at a time, and how often another one comes.</summary>
public sealed record AmbientAir(int Count, float Seconds, params Template[] Templates)
{
    /// <summary>Placed when the level begins, so that it need not fill up first.</summary>
    public int AtOnce { get; init; }
    /// <summary>Those at once stand anywhere, also in view.</summary>
    public bool Anywhere { get; init; }

    /// <summary>
    /// Drawing orders. Both are above those in Backgrounds, where FRONT is the highest at -30, so
    /// even BEHIND is drawn over the scenery.
    /// </summary>
    private const int BEHIND = -5, IN_FRONT = 15;

    // All speeds below are in units a frame: 0.5 is half the view in six seconds.

    private static Template Air(string sprite, Func<EnvParticle> life, int order = BEHIND) => new(sprite, o =>
    {
        // Called inside the build action, so each run makes a particle of its own; a shared one
        // would mix up lifetimes and sways. Frames and rate are filled in from the sheet
        // afterwards, over anything life has set.
        var particle = life();
        particle.animSprites = Look.All(sprite);
        particle.animFPS = SpriteSheets.Shared[sprite].Fps;
        // The renderer goes in before the particle, which looks for it in Created.
        o.Add(new SpriteRenderer(sprite, order)).Add(particle);
    });

    /// <summary>Falls from above or rises from below, swaying.</summary>
    private static Template Drift(string sprite, float up, float sway, float life = 14) => Air(sprite, () => new()
    {
        generateOffscreenOnly = true,
        killOnlyOffScreen = true,
        velocity = new(0, up),
        maxLifetime = life,
        xSinAmplitude = sway,
        xMult = 0.4f,
        randomizeXdir = true,
        ySinAmplitude = sway / 3,
        yMult = 0.8f,
    });

    /// <summary>Comes with the wind from the left.</summary>
    private static Template Gust(string sprite, float speed, float up) => Air(sprite, () => new()
    {
        leaf = true,
        generateOffscreenOnly = true,
        killOnlyOffScreen = true,
        velocity = new(speed, up),
        maxLifetime = 4,
        ySinAmplitude = 0.5f,
        yMult = 0.5f,
        randomizeYdir = true,
    });

    /// <summary>Hangs about in view and goes out again.</summary>
    private static Template Light(string sprite) => Air(sprite, () => new()
    {
        firefly = true,
        generateOffscreenOnly = true,
        maxLifetime = 5,
        velocity = new(0, 0.06f),
        xSinAmplitude = 0.3f,
        xMult = 0.25f,
        randomizeXdir = true,
        yCosAmplitude = 0.25f,
        yMult = 0.4f,
        randomizeYdir = true,
    });

    /// <summary>
    /// Takes a positive speed and negates it, unlike Drift, where the sign gives the direction: 0.8
    /// here falls as -0.8 does there. It needs no killOnlyOffScreen, because EnvParticle tests snow
    /// first: after six seconds a flake still stays until it is out of view and either below the
    /// player or far above.
    /// </summary>
    private static Template Flake(string sprite, float down, int order) => Air(sprite, () => new()
    {
        snow = true,
        generateOffscreenOnly = true,
        velocity = new(0.1f, -down),
        maxLifetime = 6,
        xSinAmplitude = 0.25f,
        xMult = 0.3f,
        randomizeXdir = true,
    }, order);

    /// <summary>
    /// These must stand before Of: static fields are set in the order of the text, and Of would
    /// otherwise store null arrays. Each draw gives every entry the same chance, so one listed
    /// twice comes twice as often: "air.grain.small" is two of the four in Sand, half of the draws.
    /// Icetemple waits 2.2 seconds between glints that last 2 at the most, so they come one by one.
    /// </summary>
    private static readonly Template[] Lights = [Light("air.firefly")], GoldenLights = [Light("air.firefly.gold")],
        Sparks = [Drift("air.ember", up: 0.5f, sway: 0.35f, life: 5), Drift("air.ember.small", up: 0.8f, sway: 0.5f, life: 4)],
        Leaves = [Drift("air.leaf", up: -0.45f, sway: 0.5f), Drift("air.leaf.dark", up: -0.35f, sway: 0.4f)],
        Petals = [Drift("air.petal", up: -0.4f, sway: 0.5f)],
        Seeds = [Drift("air.seed", up: -0.25f, sway: 0.3f), Drift("air.leaf.dark", up: -0.4f, sway: 0.4f)],
        Gusts =
        [
            Gust("air.leaf", speed: 2.2f, up: -0.25f),
            Gust("air.leaf.dry", speed: 2.8f, up: -0.1f),
            Gust("air.grain.small", speed: 3.4f, up: 0),
        ],
        Sand =
        [
            Gust("air.grain", speed: 3, up: 0),
            Gust("air.grain.small", speed: 3.6f, up: 0.1f),
            Gust("air.grain.small", speed: 2.4f, up: -0.1f),
            Gust("air.tumble", speed: 1.6f, up: -0.3f),
        ],
        Drops =
        [
            Air("air.drop", () => new()
            {
                water = true,
                generateOffscreenOnly = true,
                velocity = new(0, -3.2f),
                maxLifetime = 2.5f,
            }),
        ],
        Glints =
        [
            Air("air.glint", () => new()
            {
                firefly = true,
                generateOffscreenOnly = true,
                killWhenAnimEnds = true,
                maxLifetime = 2,
            }),
        ],
        Flakes =
        [
            Flake("air.flake", 0.8f, IN_FRONT),
            Flake("air.flake.small", 0.6f, BEHIND),
            Flake("air.flake.far", 0.4f, BEHIND),
        ],
        Fumes = [Drift("air.fume", up: 0.45f, sway: 0.3f, life: 8), Drift("air.fume.small", up: 0.3f, sway: 0.2f, life: 10)];

    /// <summary>Themes without a line have clear air.</summary>
    public static readonly IReadOnlyDictionary<Level.Theme, AmbientAir> Of = new Dictionary<Level.Theme, AmbientAir>
    {
        [Level.Theme.Castle] = new(10, 0.5f, GoldenLights),
        [Level.Theme.Tropical] = new(10, 0.5f, Petals),
        [Level.Theme.Forest] = new(15, 0.05f, Leaves),
        [Level.Theme.Magma] = new(30, 0.05f, Sparks) { AtOnce = 30, Anywhere = true },
        [Level.Theme.Spooky] = new(30, 0.025f, Lights) { AtOnce = 30, Anywhere = true },
        [Level.Theme.Windy] = new(30, 0.5f, Gusts) { AtOnce = 10 },
        [Level.Theme.Desert] = new(20, 0.5f, Sand),
        [Level.Theme.Waterfall] = new(20, 0.5f, Drops),
        [Level.Theme.Totem] = new(30, 0.25f, Seeds),
        [Level.Theme.Icetemple] = new(10, 2.2f, Glints),
        [Level.Theme.Snow] = new(30, 0.25f, Flakes),
        [Level.Theme.Toxic] = new(30, 0.25f, Fumes),
    };
}
