/*
 * Keeps a fixed pool of particles in a container and reuses them. Started fills the pool through
 * init from the theme's AmbientAir and may wake some at once; FrameStep then wakes one per
 * interval through prewarm, which asks Place for a position. A particle returns to the pool by
 * setting its own object inactive, so Active tells which are free.
 */
namespace Plinder;

/// <summary>Fills the air with what belongs to the day's theme. A few particles, placed again and again about the view.</summary>
public sealed class EnvParticlesManager : Component
{
    private const float WIDTH = 220, AROUND_PLAYER = 600;
    public static EnvParticlesManager? instance;

    private SceneObject? container;
    private bool initialized;
    private float lastTime, spawningParticleEach = 1;

    protected override void Created() => instance = this;

    protected override void Destroyed()
    {
        // Another manager may have taken the place since; only its own entry is cleared.
        if (instance == this) instance = null;
    }

    protected override void Started()
    {
        container = Scene.Find("EnvParticlesContainer");
        lastTime = Clock.Process;
        if (!AmbientAir.Of.TryGetValue(Level.currentTheme, out var air)) return;
        init(air.Count, air.Templates, air.Seconds);
        if (air.AtOnce > 0) prewarm(air.AtOnce, air.Anywhere);
    }

    public void init(int count, Template[] templates, float interval)
    {
        spawningParticleEach = interval;
        for (int i = 0; i < count && templates.Length > 0; i++)
        {
            var copy = templates[Chance.Range(0, templates.Length)].Build();
            copy.Active = false;
            container!.Add(copy);
        }
        initialized = true;
    }

    protected override void FrameStep()
    {
        if (!initialized || Clock.Process - lastTime <= spawningParticleEach) return;
        prewarm(1, ignoreOffscreen: false);
        // The wait starts anew even if none was free.
        lastTime = Clock.Process;
    }

    /// <summary>Places that many of those at rest; a level that begins wants them everywhere, also in view.</summary>
    public void prewarm(int howMany, bool ignoreOffscreen)
    {
        foreach (var item in container!.Children)
        {
            if (howMany <= 0) return;
            if (item.Active || item.Get<EnvParticle>() is not { } particle) continue;
            item.Position = Place(particle, ignoreOffscreen);
            item.SkipBlending();
            item.Active = true;
            // Without this a reused particle would keep its spent lifetime and soon go to rest
            // again.
            particle.Reset();
            howMany--;
        }
    }

    private Vector2 Place(EnvParticle kind, bool ignoreOffscreen)
    {
        var eye = GameCamera.instance!;
        var (cx, cy) = (eye.Position.X, eye.Position.Y);
        float d = eye.Get<Camera>()!.HalfHeight, hw = Camera.Width / 2;
        float anywhere = Chance.Range(0, WIDTH);
        // The kind counts only for those that must appear out of view; the others spread around
        // the player, or the camera if there is none.
        if (ignoreOffscreen || !kind.generateOffscreenOnly)
            return new Vector2(anywhere, (Player.instance?.Position.Y ?? cy) + Chance.Range(-AROUND_PLAYER, AROUND_PLAYER));
        if (kind.rain) return new Vector2(cx + Chance.Range(hw, hw + 64), cy + Chance.Range(-d, 2.5f * d));
        // With a half height of 192 this reaches from the foot of the view to 288 above its head.
        if (kind.leaf) return new Vector2(cx - Chance.Range(hw, hw + 64), cy + Chance.Range(-d, 2.5f * d));
        if (kind.water) return new Vector2(cx + Chance.Range(-hw, hw), cy + d);
        if (kind.firefly) return new Vector2(anywhere, cy + Chance.Range(-d, d));
        if (kind.snow) return new Vector2(anywhere, cy + Chance.Range(d, d + 200));
        // Particles without a kind, such as those of AmbientAir's Drift, end up here, above or
        // below with an even chance, whichever way they move.
        float off = Chance.Range(d, d + (kind.toxic ? 200 : 300));
        return new Vector2(anywhere, Chance.Value < 0.5f ? cy + off : cy - off);
    }
}
