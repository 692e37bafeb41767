using System.Numerics;

namespace Plinder;

/// <summary>
/// A source of small pictures that is played and stopped: wind, sparkles, ash. Unlike <see cref="Particles"/> it needs no
/// objects: it draws them all itself. They leave it as it is turned and mirrored, and then fly in the world, on game time.
/// <code>
/// new ParticleSystem("fx.dust", order: 6) { Rate = 20, Life = (0.4f, 0.6f), Box = new(16, 0), SpeedY = (40, 80) }
/// </code>
/// </summary>
public sealed class ParticleSystem : Renderer
{
    private struct Particle
    {
        public Vector2 Place, Velocity;
        public float Age, Life;
        public Sprite Sprite;
        public int? Frame;
        public bool Mirrored;
    }

    private Particle[] particles = [];
    private float played;       // seconds since Play
    private float owed;         // particles that are due, with the fraction of the next one
    private Area covered;       // in the world

    public ParticleSystem(string sprite, int order = 0) => (SpriteName, Order) = (sprite, order);

    /// <summary>What new particles show. A sprite that loops does so at its own rate; any other plays once in a life.</summary>
    public string SpriteName { get; set; }
    /// <summary>New particles keep to this frame instead, as after-images do.</summary>
    public int? Frame { get; set; }
    /// <summary>While so many fly, no new ones come.</summary>
    public int Capacity { get; init; } = 32;
    public bool PlaysOnStart { get; init; }
    /// <summary>Particles that come at once with <see cref="Play"/>.</summary>
    public int Burst { get; init; }
    /// <summary>Particles a second while it plays.</summary>
    public float Rate { get; set; }
    /// <summary>Seconds after which it stops by itself.</summary>
    public float Duration { get; set; } = float.PositiveInfinity;
    /// <summary>The size of the area around its object in which particles begin.</summary>
    public Vector2 Box { get; set; }
    public (float From, float To) Life { get; init; } = (1, 1);
    public (float From, float To) SpeedX { get; init; }
    public (float From, float To) SpeedY { get; init; }
    /// <summary>Units a second, each second, downward.</summary>
    public float Gravity { get; init; }
    /// <summary>How quickly the air slows them: at 1 about a third of the speed is left after a second.</summary>
    public float Drag { get; init; }
    /// <summary>The last share of a life, 0 to 1, in which a particle fades away.</summary>
    public float Fade { get; init; }
    /// <summary>For what is left behind by something that is gone: its object goes with the last particle.</summary>
    public bool DestroysObjectWhenDone { get; init; }

    /// <summary>New particles are coming.</summary>
    public bool IsPlaying { get; private set; }
    /// <summary>How many fly.</summary>
    public int Count { get; private set; }

    /// <summary>Starts it, unless it plays already.</summary>
    public void Play()
    {
        if (IsPlaying) return;
        (IsPlaying, played) = (true, 0);
        owed = Burst > 0 ? Burst : Rate > 0 ? 1 : 0;
    }

    /// <summary>No more come; those that fly live on.</summary>
    public void Stop() => (IsPlaying, owed) = (false, 0);

    /// <summary>Those that fly are gone at once.</summary>
    public void Clear() => Count = 0;

    protected override void Created()
    {
        particles = new Particle[Capacity];
        if (PlaysOnStart) Play();
    }

    protected override void Disabled() => Clear();

    // Late, so that new ones begin where the object has come to in this frame.
    protected override void LateStep()
    {
        float passed = Clock.Delta;
        if (passed == 0 || !IsPlaying && Count == 0) return;
        Fly(passed);
        if (IsPlaying)
        {
            Emit();
            played += passed;
            owed += Rate * passed;
            if (played >= Duration || Rate == 0) Stop();
        }
        Measure();
        if (DestroysObjectWhenDone && !IsPlaying && Count == 0) Object.Destroy();
    }

    private void Fly(float passed)
    {
        float kept = MathF.Exp(-Drag * passed);
        foreach (ref var p in particles.AsSpan(0, Count))
        {
            p.Age += passed;
            p.Velocity = (p.Velocity - new Vector2(0, Gravity * passed)) * kept;
            p.Place += p.Velocity * passed;
        }
    }

    /// <summary>
    /// New ones take the places of the dead: pictures are blended piece by piece, so the others must keep theirs.
    /// </summary>
    private void Emit()
    {
        if (owed < 1) return;
        if (SpriteSheets.Shared.Find(SpriteName) is not { } sprite)
        {
            Scene.Log.Warn($"No sprite is called '{SpriteName}'.");
            Stop();
            return;
        }
        for (int i = 0; i < Capacity && owed >= 1; i++)
        {
            if (i < Count && particles[i].Age < particles[i].Life) continue;
            particles[i] = NewParticle(sprite);
            Count = Math.Max(Count, i + 1);
            owed--;
        }
        owed %= 1;
    }

    private Particle NewParticle(Sprite sprite) => new()
    {
        Place = Object.ToWorld(Box * new Vector2(Chance.Value - 0.5f, Chance.Value - 0.5f)),
        Velocity = Vector2.TransformNormal(new(Within(SpeedX), Within(SpeedY)), Object.World),
        Life = Within(Life),
        Sprite = sprite,
        Frame = Frame,
        Mirrored = Object.Mirrored,
    };

    private static float Within((float From, float To) range) => Chance.Range(range.From, range.To);

    /// <summary>Drops the dead and finds what the living cover.</summary>
    private void Measure()
    {
        int living = 0;
        foreach (var p in particles.AsSpan(0, Count))
        {
            if (p.Age >= p.Life) continue;
            covered = living == 0 ? AreaOf(p) : covered.With(AreaOf(p));
            particles[living++] = p;
        }
        Count = living;
    }

    private static Area AreaOf(in Particle p)
    {
        var sprite = p.Sprite;
        float left = p.Place.X + (p.Mirrored ? sprite.Pivot.X - sprite.Width : -sprite.Pivot.X), top = p.Place.Y + sprite.Pivot.Y;
        return new(left, top - sprite.Height, left + sprite.Width, top);
    }

    public override string What => SpriteName;

    public override Area LocalBounds => Count > 0 && Matrix3x2.Invert(Object.World, out var back) ? covered.At(back) : default;

    protected override void Draw(Pen pen)
    {
        pen.DrawInWorld();
        foreach (var p in particles.AsSpan(0, Count))
        {
            var frames = p.Sprite.Frames;
            float gone = p.Age / p.Life;
            int frame = p.Frame ?? (p.Sprite.Loop ? (int)(p.Age * p.Sprite.Fps) % frames.Length : (int)(gone * frames.Length));
            float alpha = Fade > 0 ? MathF.Min(1, (1 - gone) / Fade) : 1;
            pen.Put(frames[Math.Clamp(frame, 0, frames.Length - 1)], AreaOf(p), alpha, p.Mirrored);
        }
    }
}
