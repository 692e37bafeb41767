namespace Plinder.Engine;

/// <summary>
/// Everything that moves by itself from here to there. Real time and a soft landing (out-quad) unless told otherwise:
/// <c>Scene.Tweens.Move(item, goal, 0.5f).Ease(Ease.OutBack).Then(Land)</c>. A tween whose target or owner is destroyed
/// ends silently. From inside its calls anything may be started, killed or destroyed.
/// </summary>
public sealed class Tweens(Scene scene)
{
    private readonly List<Tween> running = [];
    private readonly Random random = new(1);        // its own, so that a shake never changes what a level draws

    // ---- places, angles, sizes

    public Tween Move(SceneObject item, Vector2 to, float seconds)
        => Value(item, () => item.Position, v => item.Position = v, to, seconds);
    public Tween MoveX(SceneObject item, float to, float seconds)
        => Value(item, () => item.Position.X, v => item.Position = item.Position with { X = v }, to, seconds);
    public Tween MoveY(SceneObject item, float to, float seconds)
        => Value(item, () => item.Position.Y, v => item.Position = item.Position with { Y = v }, to, seconds);
    public Tween MoveLocal(SceneObject item, Vector2 to, float seconds)
        => Value(item, () => item.LocalPosition, v => item.LocalPosition = v, to, seconds);
    public Tween MoveLocalX(SceneObject item, float to, float seconds)
        => Value(item, () => item.LocalPosition.X, v => item.LocalPosition = item.LocalPosition with { X = v }, to, seconds);
    public Tween MoveLocalY(SceneObject item, float to, float seconds)
        => Value(item, () => item.LocalPosition.Y, v => item.LocalPosition = item.LocalPosition with { Y = v }, to, seconds);

    /// <summary>Moves a body by the solver, so that it pushes and carries what it meets.</summary>
    public Tween Move(Body body, Vector2 to, float seconds) => Value(body, () => body.Position, body.MoveTo, to, seconds);

    /// <summary>To an angle in the world, the shorter way round; a relative one turns by so many degrees.</summary>
    public Tween Turn(SceneObject item, float to, float seconds)
        => Turn(item, () => item.Angle, v => item.Angle = v, to, seconds);
    public Tween TurnLocal(SceneObject item, float to, float seconds)
        => Turn(item, () => item.LocalAngle, v => item.LocalAngle = v, to, seconds);

    public Tween Scale(SceneObject item, Vector2 to, float seconds)
        => Value(item, () => item.LocalScale, v => item.LocalScale = v, to, seconds);
    public Tween Scale(SceneObject item, float to, float seconds) => Scale(item, new Vector2(to), seconds);
    public Tween ScaleX(SceneObject item, float to, float seconds)
        => Value(item, () => item.LocalScale.X, v => item.LocalScale = item.LocalScale with { X = v }, to, seconds);

    // ---- colours

    public Tween Fade(Renderer picture, float to, float seconds)
        => Value(picture, () => picture.Alpha, v => picture.Alpha = v, to, seconds);

    public Tween Tint(Renderer picture, Rgba to, float seconds)
    {
        Rgba from = default;
        var tween = Run(picture, seconds, t => picture.Tint = new Rgba(
            Mix(from.R, to.R, t), Mix(from.G, to.G, t), Mix(from.B, to.B, t), Mix(from.A, to.A, t)));
        tween.Begin = () => from = picture.Tint;
        return tween;
    }

    // ---- anything

    /// <summary>Calls with the share of the way, 0 to 1; eases that swing go beyond.</summary>
    public Tween Run(object? target, float seconds, Action<float> set) => Start(new Tween(this, target, seconds) { Set = set });

    public Tween Value(object? target, Func<float> get, Action<float> set, float to, float seconds)
        => Value(target, () => new Vector2(get(), 0), v => set(v.X), new Vector2(to, 0), seconds);

    public Tween Value(object? target, Func<Vector2> get, Action<Vector2> set, Vector2 to, float seconds)
    {
        Vector2 from = default, way = default;
        var tween = Run(target, seconds, t => set(t == 1 ? to : from + way * t));
        tween.Begin = () =>
        {
            from = get();
            if (tween.FromHere) to += from;
            way = to - from;
        };
        return tween;
    }

    private Tween Turn(SceneObject item, Func<float> get, Action<float> set, float to, float seconds)
    {
        float from = 0, way = 0;
        var tween = Run(item, seconds, t => set(from + way * t));
        tween.Begin = () =>
        {
            from = get();
            way = tween.FromHere ? to : MathF.IEEERemainder(to - from, 360);
        };
        return tween;
    }

    /// <summary>Several steps in a row. It ends with its target, if it is given one.</summary>
    public Sequence Sequence(object? target = null) => Start(new Sequence(this, target));

    /// <summary>
    /// A call after so much real time; 0 means at the next update. Those of equal time fire in the order they were made.
    /// The call is dropped with its target; without one it outlives everything.
    /// </summary>
    public Tween After(object? target, float seconds, Action call) => Start(new Tween(this, target, seconds).Then(call));

    // ---- blows

    /// <summary>Throws it off its place and lets it swing back. Vibrato: swings a second; elasticity: how far it swings
    /// to the other side, 0 to 1.</summary>
    public Tween PunchPosition(SceneObject item, Vector2 by, float seconds, int vibrato = 10, float elasticity = 1)
        => Blow(item, () => item.LocalPosition, v => item.LocalPosition = v, seconds, Swings(by, seconds, vibrato, elasticity));
    public Tween PunchScale(SceneObject item, Vector2 by, float seconds, int vibrato = 10, float elasticity = 1)
        => Blow(item, () => item.LocalScale, v => item.LocalScale = v, seconds, Swings(by, seconds, vibrato, elasticity));

    /// <summary>Rattles it about its place. Vibrato: jolts a second; randomness: how many degrees a jolt may stray from the
    /// opposite of the last.</summary>
    public Tween ShakePosition(
        SceneObject item, Vector2 strength, float seconds, int vibrato = 10, float randomness = 90, bool fades = true)
        => Blow(item, () => item.LocalPosition, v => item.LocalPosition = v, seconds,
            Jolts(strength, seconds, vibrato, randomness, fades));
    public Tween ShakeScale(
        SceneObject item, Vector2 strength, float seconds, int vibrato = 10, float randomness = 90, bool fades = true)
        => Blow(item, () => item.LocalScale, v => item.LocalScale = v, seconds,
            Jolts(strength, seconds, vibrato, randomness, fades));
    /// <summary>The same for anything else: gives the way off its rest, at the end zero.</summary>
    public Tween Shake(object? target, Action<Vector2> off, Vector2 strength, float seconds,
        int vibrato = 10, float randomness = 90, bool fades = true)
        => Blow(target, static () => Vector2.Zero, off, seconds, Jolts(strength, seconds, vibrato, randomness, fades));

    private Tween Blow(object? target, Func<Vector2> get, Action<Vector2> set, float seconds, Vector2[] stops)
    {
        Vector2 rest = default;
        var tween = Run(target, seconds, t =>
        {
            float at = Math.Clamp(t, 0, 1) * (stops.Length - 1);
            int i = Math.Min((int)at, stops.Length - 2);
            set(t >= 1 ? rest : rest + Vector2.Lerp(stops[i], stops[i + 1], Ease.OutQuad(at - i)));
        }).Ease(Ease.Linear);
        tween.Begin = () => rest = get();
        return tween;
    }

    private static Vector2[] Swings(Vector2 by, float seconds, int vibrato, float elasticity)
    {
        var stops = new Vector2[Math.Max(2, (int)(vibrato * seconds)) + 1];
        for (int i = 1; i < stops.Length - 1; i++)
            stops[i] = by * (1 - (i - 1f) / (stops.Length - 2)) * (i % 2 == 1 ? 1 : -elasticity);
        return stops;
    }

    private Vector2[] Jolts(Vector2 strength, float seconds, int vibrato, float randomness, bool fades)
    {
        var stops = new Vector2[Math.Max(2, (int)(vibrato * seconds)) + 1];
        float angle = MathF.Atan2(strength.Y, strength.X);
        for (int i = 1; i < stops.Length - 1; i++)
        {
            stops[i] = new Vector2(MathF.Cos(angle) * MathF.Abs(strength.X), MathF.Sin(angle) * MathF.Abs(strength.Y))
                * (fades ? 1 - (i - 1f) / (stops.Length - 2) : 1);
            angle += MathF.PI + (random.NextSingle() * 2 - 1) * randomness * MathF.PI / 180;
        }
        return stops;
    }

    // ---- asking and ending

    /// <summary>Something moves this now, or will, alone or in a sequence.</summary>
    public bool Busy(object target)
    {
        foreach (var tween in running)
        {
            if (tween.Done || tween.Sequence != null || tween.Orphaned) continue;
            if (Equals(tween.Target, target)) return true;
            if (tween is Sequence sequence && WillMove(sequence, target)) return true;
        }
        return false;

        // Apart, so that only a sequence costs a closure: some ask in every step.
        static bool WillMove(Sequence sequence, object target) => sequence.Ahead().Any(t => Equals(t.Target, target));
    }

    /// <summary>Ends all with this name, target or owner where they are; or at their goal, with their calls.</summary>
    public void Kill(object which, bool complete = false)
    {
        for (int i = 0, count = running.Count; i < count && i < running.Count; i++)
        {
            var tween = running[i];
            if (tween.Done || tween.Sequence != null) continue;
            if (Is(tween)) End(tween);
            else if (tween is Sequence sequence)
                foreach (var part in sequence.Ahead())
                    if (Is(part)) End(part);
        }

        bool Is(Tween t) => Equals(t.Name, which) || Equals(t.Target, which) || Equals(t.Owner, which);
        void End(Tween t)
        {
            if (complete) t.Complete();
            t.Kill();
        }
    }

    internal void Run(bool physicsStep)
    {
        int count = running.Count;      // those made by a call start with the next update
        for (int i = 0; i < count; i++)
        {
            var tween = running[i];
            if (tween.Done || tween.Sequence != null || (tween.Clock == Tween.Clocking.Steps) != physicsStep) continue;
            if (tween.Clock == Tween.Clocking.Game && !scene.Clock.Runs) continue;
            if (tween.Clock == Tween.Clocking.Unpaused && scene.Clock.Paused) continue;
            tween.Elapsed += physicsStep ? 0.02 : 1 / 60.0;
            try { tween.Seek(tween.Elapsed); }
            catch (Exception e) when (!scene.Log.Strict)
            {
                tween.Kill();
                scene.Log.Fault(tween.Owner ?? tween.Target, "tween", e);
            }
        }
        running.RemoveAll(static t => t.Done || t.Sequence != null);
    }

    internal void Guard(Tween tween, Action call)
    {
        try { call(); }
        catch (Exception e) { scene.Log.Fault(tween.Owner ?? tween.Target, "tween call", e); }
    }

    private T Start<T>(T tween) where T : Tween
    {
        running.Add(tween);
        return tween;
    }

    private static byte Mix(byte from, byte to, float part) => (byte)Math.Clamp(from + (to - from) * part + 0.5f, 0, 255);
}
