namespace Plinder;

/// <summary>Something small in the air of a theme: a leaf, an ember, a flake. It is placed again and again.</summary>
public sealed class EnvParticle : Component
{
    private const float WIDTH = 220, FORGOTTEN = 500;

    /// <summary>The drift of each frame, not of a second.</summary>
    public Vector2 velocity;
    public float maxLifetime = 10;
    /// <summary>What flies: it decides where the particle appears, and snow lies on beyond its life.</summary>
    public bool rain, leaf, water, firefly, snow, toxic;
    /// <summary>Half of them sway the other way.</summary>
    public bool randomizeXdir, randomizeYdir;
    /// <summary>Units a frame, and swings a second.</summary>
    public float xSinAmplitude, xCosAmplitude, xMult = 1, ySinAmplitude, yCosAmplitude, yMult = 1;
    /// <summary>Appears just out of sight, as its kind asks.</summary>
    public bool generateOffscreenOnly;
    public bool killOnlyOffScreen, killWhenAnimEnds;
    public Look[] animSprites = [];
    public float animFPS = 10;

    private readonly FrameAnimation anim = new();
    private SpriteRenderer? sr;
    private float lifetime, startTime, initialXOffset, initialYOffset;

    protected override void Created() => sr = Get<SpriteRenderer>();
    protected override void Started() => Reset();

    /// <summary>A new life, at the place where it was put.</summary>
    public void Reset()
    {
        anim.Init(animSprites, animFPS, loop: !killWhenAnimEnds);
        if (animSprites.Length > 0) sr?.Show(animSprites[0]);
        startTime = Clock.Process;
        lifetime = maxLifetime;
        initialXOffset = randomizeXdir && Chance.Value < 0.5f ? MathF.PI : 0;
        initialYOffset = randomizeYdir && Chance.Value < 0.5f ? MathF.PI : 0;
    }

    protected override void FrameStep()
    {
        if (!Clock.Runs) return;
        float t = Clock.Process - startTime;
        Position += velocity + new Vector2(
            Sway(initialXOffset + MathF.Tau * xMult * t, xSinAmplitude, xCosAmplitude),
            Sway(initialYOffset + MathF.Tau * yMult * t, ySinAmplitude, yCosAmplitude));
        if (sr != null) anim.UpdateAnimation(sr);
        lifetime -= Clock.Delta;
        if (IsOver()) Object.Active = false;

        static float Sway(float angle, float sine, float cosine)
            => sine == 0 && cosine == 0 ? 0 : sine * MathF.Sin(angle) + cosine * MathF.Cos(angle);
    }

    private bool IsOver()
    {
        if (snow)
        {
            return lifetime <= 0 && !IsOnScreen
                && (Position.Y < Player.instance?.Position.Y || Position.Y > View.Top + FORGOTTEN);
        }
        if (killOnlyOffScreen) return lifetime <= 0 && sr is not { IsSeen: true };
        return lifetime < 0 || killWhenAnimEnds && anim.IsFinished();
    }

    private static Camera View => GameCamera.instance!.Get<Camera>()!;
    private bool IsOnScreen => Position.X is >= 0 and < WIDTH && Position.Y > View.Bottom && Position.Y < View.Top;
}
