/*
 * Turns the resolved patterns into samples, so Finish must have run. Render gets the notes from
 * Score, plays one player at a time into a shared bus, and adds that to the stereo sum and to the
 * echo's send; Echo follows, and levelling comes last. A tune that loops as a whole wraps its
 * tails and echo round to the start, while one with an introduction plays its loop twice and
 * repeats the second round.
 */
namespace Plinder.Engine;

internal sealed partial class Tune
{
    public const float Peak = .6f, Level = -22;

    /// <summary>
    /// Where the loop begins, in steps; what stands before is heard once, the loop itself twice, because its first round has no
    /// past.
    /// </summary>
    private int LoopSteps => again is > 0 ? Order.Skip(again.Value).Sum(pattern => pattern.Length) : 0;
    /// <summary>
    /// True when the whole piece is the loop, also with |: at the very start of the order.
    /// </summary>
    private bool Closes => !IsJingle && LoopSteps == 0;

    public float Seconds => (float)((Steps + LoopSteps) * Step / Clip.Rate);
    /// <summary>
    /// With an introduction of 64 steps, a loop of 128 and .125 s a step, 320 steps last 40 s and
    /// the loop starts at 24 s, with its second round.
    /// </summary>
    public float LoopFrom => LoopSteps == 0 ? 0 : (float)(Steps * Step / Clip.Rate);

    /// <summary>Left and right in turn; a jingle is one channel.</summary>
    public float[] Render()
    {
        int length = (int)Math.Round((Steps + LoopSteps) * Step);
        // A jingle rings out.
        if (IsJingle) length += 4 * Clip.Rate;
        float[] both = new float[2 * length], send = new float[length], bus = new float[length];
        foreach (var (name, notes) in Score())
        {
            var player = band[name];
            Array.Clear(bus);
            Play(player, notes, bus);
            // Pan -1 gives angle 0: nothing right, all left. In the middle both are .71, which
            // keeps the power equal.
            var (right, left) = MathF.SinCos((player.Pan + 1) * MathF.PI / 4);
            for (int i = 0; i < length; i++)
            {
                both[2 * i] += bus[i] * left;
                both[2 * i + 1] += bus[i] * right;
                send[i] += bus[i] * player.Send;
            }
        }
        Echo(both, send);

        if (Loudness is { } loudness)
        {
            for (int i = 0; i < length; i++) bus[i] = both[2 * i] + both[2 * i + 1];
            Effect.Level(bus, loudness);
            return Effect.Cut(bus);
        }
        Engine.Loudness.Level(both, Engine.Loudness.Gain(Engine.Loudness.Whole(both, 2), Level), Peak);
        return both;
    }

    /// <summary>All notes of each player in the order of time.</summary>
    private Dictionary<string, List<Event>> Score()
    {
        Dictionary<string, List<Event>> score = [];
        int from = 0;
        foreach (var pattern in Order.Concat(LoopSteps > 0 ? Order.Skip(again!.Value) : []))
        {
            foreach (var (name, notes) in pattern.Events)
            {
                if (!score.TryGetValue(name, out var all)) score[name] = all = [];
                // Sorted because a player's lines are added one after another; copied because a
                // pattern may stand in the order more than once.
                all.AddRange(notes.OrderBy(note => note.Step).Select(note => note with { Step = note.Step + from }));
            }
            from += pattern.Length;
        }
        return score;
    }

    /// <summary>Renders each different note once and adds it wherever it sounds.</summary>
    private void Play(Instrument player, List<Event> notes, float[] bus)
    {
        // Gain is no part of the key, as Add applies it: a loud and a soft note share one sound.
        Dictionary<(string Pitches, int? Length, int From, int Take), float[]> ready = [];
        // Where the end meets the start, the first note glides from the last one; otherwise it
        // starts from its own pitch.
        int before = Closes ? notes[^1].Pitches[0] : notes[0].Pitches[0];
        foreach (var note in notes)
        {
            int start = (int)Math.Round((note.Step + (note.Step % 2 == 1 ? swing : 0)) * Step);
            float? hold = note.Length is { } steps ? (float)(steps * Step * 1000 / Clip.Rate * player.Gate) : null;
            int[][] voices = player.Run > 0 ? [note.Pitches] : [.. note.Pitches.Select(pitch => new[] { pitch })];
            // Four voices get half the gain each, so a chord has about the power of one note.
            float gain = player.Gain * note.Gain / MathF.Sqrt(voices.Length);
            foreach (var voice in voices)
            {
                // Without glide the note before is left out of the key, or equal notes would be
                // rendered again. Drums have up to four takes, chosen by the step.
                int from = player.Glide > 0 ? before : voice[0], take = note.Length == null ? note.Step % 4 : 0;
                var key = (string.Join(' ', voice), note.Length, from, take);
                if (!ready.TryGetValue(key, out var sound))
                {
                    var order = new Note(voice[0], hold,
                        hold == null ? 5 : player.Release)
                    { Glide = (from, player.Glide), Take = take * 100 };
                    ready[key] = sound = player.Play(voice.Length > 1 ? order with { Run = (voice, player.Run) } : order);
                }
                Add(bus, sound, start, gain);
            }
            before = note.Pitches[0];
        }
    }

    /// <summary>What rings past the end sounds on over the start of a loop.</summary>
    private void Add(float[] to, ReadOnlySpan<float> sound, int start, float gain)
    {
        while (sound.Length > 0 && start < to.Length)
        {
            // In a closed loop of 1000 samples, a sound of 250 at 900 puts 100 at the end and 150
            // at the start.
            int fits = Math.Min(sound.Length, to.Length - start);
            var target = to.AsSpan(start, fits);
            for (int i = 0; i < target.Length; i++) target[i] += sound[i] * gain;
            sound = sound[fits..];
            start = Closes ? 0 : to.Length;
        }
    }

    /// <summary>Thrown from left to right and back, softer and duller each time.</summary>
    private void Echo(float[] both, float[] send)
    {
        int delay = (int)Math.Round(echo * Step), length = send.Length;
        float[] softened = new float[delay], fromLeft = new float[delay], fromRight = new float[delay];
        float soft = 0;
        // A loop's echo begins with what its end has left in the air.
        for (int i = Closes ? -12 * delay : 0, at = 0; i < length; i++, at = at + 1 == delay ? 0 : at + 1)
        {
            // Negative i reads the end of the send, -1 being its last sample. After twelve delays
            // at feedback .4, what is older has sunk below .00002.
            soft += .4f * (send[i < 0 ? (i % length + length) % length : i] - soft);
            // These slots were written one delay ago. A hit returns left at full strength, right
            // times feedback, left times its square; the low-pass acts once, on the way in.
            float l = softened[at] + feedback * fromRight[at], r = feedback * fromLeft[at];
            (softened[at], fromLeft[at], fromRight[at]) = (soft, l, r);
            if (i < 0) continue;
            both[2 * i] += l;
            both[2 * i + 1] += r;
        }
    }
}
