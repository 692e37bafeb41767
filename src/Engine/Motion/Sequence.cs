namespace Plinder.Engine;

/// <summary>Moves, pauses and calls one after another, or at times of their own. Sequences may hold sequences.</summary>
public sealed class Sequence : Tween
{
    private readonly record struct Part(float Start, Tween Tween);

    private readonly Tweens tweens;
    private readonly List<Part> parts = [];     // by start, then as added
    private float last;
    private double shown;
    private int shownRound;

    internal Sequence(Tweens tweens, object? target) : base(tweens, target, 0) => this.tweens = tweens;

    /// <summary>After all that is there so far.</summary>
    public Sequence Append(Tween tween) => Insert(RoundLength, tween);
    public Sequence Append(Action call) => Insert(RoundLength, call);
    public Sequence Wait(float seconds) { last = RoundLength; RoundLength += seconds; return this; }
    /// <summary>Together with what was added last.</summary>
    public Sequence Join(Tween tween) => Insert(last, tween);
    public Sequence Insert(float at, Action call) => Insert(at, new Tween(tweens, null, 0).Then(call));

    /// <summary>At a time of its own. Where two moves of one target overlap, the one that starts later wins.</summary>
    public Sequence Insert(float at, Tween tween)
    {
        tween.Sequence = this;
        int i = parts.Count;
        while (i > 0 && parts[i - 1].Start > at) i--;
        parts.Insert(i, new Part(at, tween));
        last = at;
        RoundLength = MathF.Max(RoundLength, at + tween.Length);
        return this;
    }

    /// <summary>All parts that are not over yet, those of sequences in it too.</summary>
    internal IEnumerable<Tween> Ahead()
    {
        foreach (var (_, tween) in parts.ToArray())
        {
            if (tween.Ended || tween.Done) continue;
            yield return tween;
            if (tween is not Sequence inner) continue;
            foreach (var part in inner.Ahead()) yield return part;
        }
    }

    private protected override void Show(int round, float part)
    {
        bool turns = Loops == Loops.BackAndForth;
        for (; shownRound < round && !Done; shownRound++)
        {
            Play(turns && shownRound % 2 == 1 ? 0 : RoundLength);
            if (!turns) RewindParts();
        }
        if (!Done) Play((turns && round % 2 == 1 ? 1 - part : part) * (double)RoundLength);
    }

    private void Play(double to)
    {
        bool forth = to >= shown;
        shown = to;
        if (forth)
        {
            for (int i = 0; i < parts.Count && parts[i].Start <= to + Hair && !Done; i++)
                if (!parts[i].Tween.Ended) parts[i].Tween.Seek(Math.Max(0, to - parts[i].Start));
        }
        else        // no calls on the way back
        {
            for (int i = parts.Count - 1; i >= 0 && !Done; i--)
                if (parts[i].Start + parts[i].Tween.Length >= to)
                    parts[i].Tween.Seek(Math.Max(0, to - parts[i].Start), back: true);
        }
    }

    internal override void Rewind()
    {
        Ended = false;
        shownRound = 0;
        RewindParts();
    }

    private void RewindParts()
    {
        shown = 0;
        for (int i = parts.Count - 1; i >= 0; i--) parts[i].Tween.Rewind();
    }
}
