namespace Plinder.Engine;

/// <summary>A change spread over time. Made by <see cref="Tweens"/>; it starts by itself.</summary>
public class Tween
{
    internal enum Clocking : byte { Real, Unpaused, Game, Steps }
    private protected const double Hair = 1e-5;     // times are sums of sixtieths: let them reach their end

    private readonly Tweens tweens;
    private bool begun, done;
    internal Func<float, float> Curve = Engine.Ease.OutQuad;
    internal float Pause;
    internal int Rounds = 1;
    internal Loops Loops;
    internal bool FromHere;
    internal Clocking Clock;
    internal double Elapsed;
    internal object? Name, Owner;
    internal Sequence? Sequence;
    /// <summary>Has reached the end of its present round in a sequence.</summary>
    internal bool Ended;
    internal Action Begin = static () => { };
    internal Action<float> Set = static _ => { };
    internal readonly List<Action> Calls = [];

    internal Tween(Tweens tweens, object? target, float seconds)
        => (this.tweens, Target, RoundLength) = (tweens, target, MathF.Max(0, seconds));

    public object? Target { get; }
    /// <summary>At its end, killed, or its target is gone.</summary>
    public bool Done
    {
        get => done || Sequence is { Done: true };
        private set => done = value;
    }

    internal float RoundLength { get; private protected set; }
    internal float Length => Pause + (Rounds < 0 ? float.PositiveInfinity : RoundLength * Rounds);

    /// <summary>Stops where it is, without its calls.</summary>
    public void Kill() => done = true;

    /// <summary>
    /// Jumps to its end and makes all calls that were still to come. An endless one ends with its present round.
    /// </summary>
    public void Complete()
    {
        if (Done) return;
        if (Rounds < 0) Rounds = 1 + Math.Max(0, (int)((Elapsed - Pause) / Math.Max(RoundLength, Engine.Clock.Frame)));
        Seek(Length + Hair);
    }

    internal bool Orphaned => Gone(Target) || Gone(Owner);
    private static bool Gone(object? item) => item switch
    {
        SceneObject o => !o.Exists(),
        Component c => !c.Exists(),
        _ => false,
    };

    internal void Seek(double time, bool back = false)
    {
        if (Orphaned) Kill();
        if (Done) return;
        time -= Pause;
        if (time < 0 && !begun) return;
        if (!begun)
        {
            begun = true;
            Begin();
        }
        double round = Rounds < 0 ? Math.Max(RoundLength, Engine.Clock.Frame) : RoundLength;
        Ended = !back && Rounds >= 0 && time >= round * Rounds - Hair;
        if (Ended) Show(Math.Max(0, Rounds - 1), 1);
        else if (round > 0)
        {
            int number = Math.Max(0, (int)((time + Hair) / round));
            if (Rounds > 0) number = Math.Min(number, Rounds - 1);
            Show(number, (float)Math.Clamp(time / round - number, 0, 1));
        }
        if (!Ended || Done) return;
        if (Sequence == null) done = true;
        foreach (var call in Calls) tweens.Guard(this, call);
    }

    private protected virtual void Show(int round, float part)
    {
        if (Loops == Loops.BackAndForth && round % 2 == 1) part = 1 - part;
        Set(Curve(part) + (Loops == Loops.Onward ? round : 0));
    }

    internal virtual void Rewind()
    {
        Ended = false;
        if (begun && !Done && !Orphaned && RoundLength > 0) Show(0, 0);
    }
}
