/*
 * Renders layers into one array of samples. Play hands each layer the shared array; AddTo turns
 * its repeats into starts, shifts and gains, and Add renders one of them block by block: Step
 * gives the pitch, the oscillators fill part, Colour filters it and Volume scales it into the sum.
 * Oscillators and filters keep their state from block to block, so blocks must run in order.
 * Without a loop the array grows to fit; with one its length stands and positions wrap around.
 */
namespace Plinder.Engine;

internal sealed partial class Layer
{
    /// <summary>Whatever moves is read once in so many samples; volume alone runs straight to its next value.</summary>
    public const int Block = 32;

    private const float PerMs = Clip.Rate / 1000f;

    /// <summary>All layers together. A loop has a length of its own, and what rings on sounds over its start.</summary>
    public static float[] Play(IReadOnlyList<Layer> layers, Note note, int loop = 0)
    {
        var sound = new float[loop];
        // Takes lie 4 apart, so that two layers of one sound don't throw the same noise.
        for (int i = 0; i < layers.Count; i++) layers[i].AddTo(ref sound, note with { Take = note.Take + 4 * i }, loop > 0);
        return sound;
    }

    private void AddTo(ref float[] sound, Note note, bool loop)
    {
        var dice = new Dice(note.Take);
        float at = start, gap = repeat.Gap, semitones = 0, loudness = 1;
        for (int i = 0; i < repeat.Times; i++)
        {
            float late = (dice.Next() + 1) / 2 * random.Ms, off = dice.Next() * random.Semitones;
            // Volume is squared, as the curve is in Add: a repeat volume of .5 gives gains of 1,
            // .25 and .0625. The dice go by value, so what the voices throw does not move the
            // later repeats.
            Add(ref sound, (int)((at + late) * PerMs), note, semitones + off, loudness * loudness, dice, loop);
            at += gap;
            gap *= repeat.GapFactor;
            semitones += repeat.Semitones;
            loudness *= repeat.Volume;
        }
    }

    private void Add(ref float[] sound, int from, Note note, float shift, float gain, Dice dice, bool loop)
    {
        // A held layer needs a round of the loop to settle; the second one follows on itself.
        bool closes = loop && Held;
        int round = closes ? sound.Length : 0;
        // Without a hold the note lasts as long as the volume curve. A layer that ends at zero
        // stops with its curve, even if the note is held longer.
        float hold = note.Hold ?? volume.End, end = Held ? hold + note.Release : Math.Min(hold + note.Release, volume.End);
        int length = closes ? 2 * round : (int)(end * PerMs);
        if (!loop && sound.Length < from + length) Array.Resize(ref sound, from + length);

        var motion = new Motion(note, shift, Whole(vibrato.Rate), Whole(tremolo.Rate));
        var voices = Voices(dice);
        if (closes)
        {
            double cycles = 0;
            // Adds up the cycles of the second round with the same steps that the rendering will
            // use, so that Close can bend them to a whole number.
            for (int i = round; i < length; i += Block) cycles += Block * Step(i / PerMs, motion);
            foreach (ref var voice in voices.AsSpan()) voice.Close(cycles);
        }

        Span<float> part = stackalloc float[Block];
        Filters filters = default;
        float before = Volume(0);
        for (int i = 0; i < length; i += Block)
        {
            float t = i / PerMs;
            // The second round throws the noise of the first again, so the filters enter it much
            // as they leave it. The loop's length must be a multiple of Block for i to meet round.
            if (closes && i == round) foreach (ref var voice in voices.AsSpan()) voice.Again();

            part.Clear();
            double step = Step(t, motion);
            foreach (ref var voice in voices.AsSpan()) voice.AddTo(part, wave, step, pitch == null, duty.At(t), bell.Depth.At(t));

            Colour(part, t, shift, ref filters);

            float after = Volume(t + Block / PerMs);
            for (int j = 0; j < Block && i + j < length; j++)
            {
                if (i + j < round) continue;
                int to = from + i + j;
                sound[loop ? to % sound.Length : to] += part[j] * float.Lerp(before, after, j / (float)Block);
            }
            before = after;
        }

        // In a loop every motion fits a whole number of times.
        float Whole(float rate)
            => closes && rate > 0 ? MathF.Max(1, MathF.Round(rate * round / Clip.Rate)) * Clip.Rate / round : rate;

        float Volume(float t)
        {
            // Falls from 1 at the end of the hold to 0: a hold of 200 and a release of 50 give .5
            // at 225 ms.
            float v = volume.At(t), release = closes ? 1 : Math.Clamp((hold + note.Release - t) / note.Release, 0, 1);
            float trembles = 1 - tremolo.Depth * (.5f - .5f * MathF.Cos(MathF.Tau * motion.Tremolo * t / 1000));
            return v * v * trembles * release * gain / MathF.Sqrt(unison.Copies);
        }
    }

    private Oscillator[] Voices(Dice dice)
    {
        var voices = new Oscillator[unison.Copies];
        for (int k = 0; k < voices.Length; k++)
        {
            // A single copy would divide 0 by 0 in the spread. Three copies over 20 cents stand at
            // -10, 0 and 10.
            double detune = k == 0 && voices.Length == 1
                ? 1
                : Math.Pow(2, unison.Cents * (k / (voices.Length - 1.0) - .5) / 1200);
            voices[k] = new Oscillator(.37 * k % 1, detune, bell.Ratio, dice);
            dice.Next();
        }
        return voices;
    }

    /// <summary>What the filters remember from one block to the next.</summary>
    private struct Filters
    {
        public Filter Colour, Low, Middle, High;
    }

    /// <summary>The way of a block through mouth, filter and drive.</summary>
    private void Colour(Span<float> part, float t, float shift, ref Filters filters)
    {
        if (mouth.Length > 0)
        {
            filters.Low.Tune(float.Exp2(mouth[0].At(t)), 7);
            filters.Middle.Tune(float.Exp2(mouth[1].At(t)), 7);
            filters.High.Tune(float.Exp2(mouth[2].At(t)), 7);
            foreach (ref float x in part)
                x = filters.Low.Band(x) + .7f * filters.Middle.Band(x) + .35f * filters.High.Band(x);
        }
        if (filter != "")
        {
            // White noise has no pitch of its own: what moves is its colour.
            float moved = wave == Wave.Noise && pitch == null ? shift / 12 : 0;
            filters.Colour.Tune(float.Exp2(cutOff.At(t) + moved), resonance);
            foreach (ref float x in part)
                x = filter switch
                {
                    "lp" => filters.Colour.Low(x),
                    "bp" => filters.Colour.Band(x),
                    _ => filters.Colour.High(x),
                };
        }
        if (drive > 0) foreach (ref float x in part) x = Loudness.Soft(drive * x);
    }

    private readonly record struct Motion(Note Note, float Shift, float Vibrato, float Tremolo);

    /// <summary>Cycles a sample.</summary>
    private double Step(float t, in Motion motion)
    {
        var note = motion.Note;
        float s = pitch ?? note.Pitch;
        if (pitch == null && note.Run is { } run) s = run.Pitches[(int)(t / run.Ms) % run.Pitches.Length];
        // A glide from 60 to 67 over 100 ms starts 7 below the pitch and is 3.5 below it at 50 ms.
        if (t < note.Glide.Ms) s += (note.Glide.From - note.Pitch) * (1 - t / note.Glide.Ms);
        s += motion.Shift + bend.At(t);
        if (vibrato.Depth > 0)
            s += vibrato.Depth * MathF.Sin(MathF.Tau * motion.Vibrato * t / 1000) * (t < vibrato.Delay ? t / vibrato.Delay : 1);
        // Kept below half a cycle a sample, beyond which a pitch would fold back down.
        return Math.Min(440 * Math.Pow(2, (s - 69) / 12) / Clip.Rate, .45);
    }
}
