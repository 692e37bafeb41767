/*
 * Renders a sound and holds its loudness, shape, spectrum and notes against fixed bounds; the
 * Report carries the samples, a line of figures and a flag. Control enters at Of, which sends
 * effects, and tunes with a loudness of their own, to Effect and the other tunes to Tune. Both
 * fill a Table, where a single figure out of bounds marks the whole report. Tune judges the
 * rendered stereo samples first, then the sections of the score. Filters, tables and sums belong
 * to one call, as the program measures several sounds at the same time.
 */
using System.Numerics;
using Plinder.Engine;

namespace Plinder.Sounds;

/// <summary>What a sound must keep to, whoever composes it.</summary>
internal static class Measures
{
    private const int Rate = Clip.Rate;
    /// <summary>Tunes whose second voice may stand still.</summary>
    private static readonly string[] calm = ["snow", "space", "spooky"];
    /// <summary>Tunes in which the band never stops: the title and the King's.</summary>
    private static readonly string[] restless = ["intro", "music9"];

    private sealed class Table
    {
        private readonly List<string> cells = [];
        public bool Wrong { get; private set; }

        public Table Add(string name, double value, double from = double.NegativeInfinity,
            double to = double.PositiveInfinity, string format = "0.0")
        {
            // Both bounds belong to the range, and the value is compared before it is rounded: a
            // peak of .8502 against .8501 prints as 0.85 and is still marked. NaN fits no range,
            // so zero divided by zero is marked too.
            bool fits = value >= from && value <= to;
            // Once set it stays set, whatever fits afterwards.
            Wrong |= !fits;
            cells.Add($"{name} {value.ToString(format),5}{(fits ? " " : "!")}");
            return this;
        }

        public override string ToString() => string.Join(' ', cells);
    }

    public static Report Of(SoundLibrary library, string name)
    {
        if (library.Effects.TryGetValue(name, out var effect)) return Effect(effect.Render(), effect.Loudness, effect.Loops);
        var tune = library.Tunes[name];
        // A tune that names its loudness is judged as an effect that doesn't loop, with its
        // samples taken as one channel.
        return tune.Loudness is { } loudness ? Effect(tune.Render(), loudness, loops: false) : Tune(tune, name);
    }

    public static string Layers(Effect effect)
    {
        // How loud each layer is against the loudest: below -20 nobody hears it.
        var alone = effect.Layers.Select(layer =>
            Moment(Layer.Play([layer], new Note(0), effect.Loops ? Rate / Layer.Block * Layer.Block : 0))).ToArray();
        // The loudest layer reads 0 and the others fall below it: moments of -20 and -32 dB give
        // "0 -12".
        return string.Join(' ', alone.Select(layer => (layer - alone.Max()).ToString("0")));
    }

    private static Report Effect(float[] sound, float asked, bool loops)
    {
        // The rise is the time until a sample first reaches half the peak. The peak itself
        // qualifies, so the search finds a place even in silence, where it is the first sample.
        float peak = sound.Max(Math.Abs), half = Array.FindIndex(sound, x => Math.Abs(x) >= peak / 2) * 1000f / Rate;
        var table = new Table()
            .Add("s", sound.Length / (float)Rate, .02, 8, "0.00")
            .Add("dB", asked, -30, -12, "0")
            .Add("off", Loudness.Loudest(sound) - asked, sound.Length < Rate / 10 ? -2 : -1, 1)
            .Add("peak", peak, 0, .8501, "0.00")
            .Add("mean", Math.Abs(sound.Average()), 0, .02, "0.000")
            .Add("rise ms", half, 0, double.PositiveInfinity, "0");
        if (loops)
        {
            // At the seam the last sample meets the first. That jump may be no larger than the
            // largest between neighbours inside, or the loop would click: ends .03 apart against
            // .1 inside give 0.30.
            float inside = sound.Zip(sound.Skip(1)).Max(p => Math.Abs(p.Second - p.First));
            table.Add("seam", Math.Abs(sound[0] - sound[^1]) / inside, 0, 1, "0.00");
        }
        else table.Add("end", Math.Abs(sound[^1]), 0, .005, "0.000");
        return new(sound, 1, table.ToString(), table.Wrong);
    }

    private static Report Tune(Tune tune, string name)
    {
        var sound = tune.Render();
        float whole = Loudness.Whole(sound, 2);
        var table = new Table()
            .Add("s", sound.Length / 2f / Rate, 90, 180)
            .Add("dB", whole, -22.5, -21.5)
            .Add("peak", sound.Max(Math.Abs), 0, .6001, "0.00")
            .Add("mean", Math.Abs(sound.Average()), 0, .0013, "0.0000");

        // Three seconds of two interleaved channels make a part. The shorter remainder is dropped,
        // so that a few last samples can't pass for the softest part; the tune must fill at least
        // one.
        var parts = sound.Chunk(3 * 2 * Rate)
            .Where(part => part.Length == 3 * 2 * Rate)
            .Select(part => Loudness.Whole(part, 2) - whole)
            .ToArray();
        // A restless tune may never sink more than 3 dB below its whole. Any other must have a
        // part 3.5 to 8.5 dB below it, so one that stays equally loud throughout is out of bounds.
        var (rest, play) = restless.Contains(name) ? (-3, 0) : (-8.5, -3.5);
        table.Add("softest 3 s", parts.Min(), rest, play)
            .Add("loudest", parts.Max(), -3, 3)
            .Add("lp1500", whole - Loudness.Whole(Muffled(sound, 1500), 2), 0, 2)
            .Add("lp250", whole - Loudness.Whole(Muffled(sound, 250), 2), 0, 10);

        // The figures are shares of the whole power: a band with a tenth of it reads -10. The
        // first band ends at 125, the others at twice their start.
        var bands = Octaves(sound);
        foreach (var (from, low, high) in new[]
        {
            (60, -12, -4),
            (125, -12, -4),
            (250, -99, 0),
            (500, -99, 0),
            (1000, -99, 0),
            (2000, -18, -12),
            (4000, -24, -17),
        })
            table.Add($"{from}", bands(from, from == 60 ? 125 : 2 * from), low, high, "0");

        var (foreign, rubs) = Harmony(tune);
        table.Add("foreign %", foreign, 0, 10, "0").Add("rubs %", rubs, 0, 5, "0")
            .Add("again", Again(tune), 0, 2, "0")
            .Add("fill", Fill(tune), 1.5)
            .Add("answers", Answers(tune), calm.Contains(name) ? 0 : 4, format: "0");
        return new(sound, 2, table.ToString(), table.Wrong);
    }

    /// <summary>Loudness of the loudest 30 ms.</summary>
    private static float Moment(float[] sound)
    {
        const int window = Rate * 3 / 100;
        // The silence at the end gives even the shortest sound one full window. Resize makes a new
        // array, so the caller's samples stay as they are. Windows start a third of their length
        // apart, lest a short peak be split between two.
        Array.Resize(ref sound, sound.Length + window);
        return Enumerable.Range(0, (sound.Length - window) / (window / 3) + 1)
            .Max(i => Loudness.Whole(sound.AsSpan(i * (window / 3), window), 1));
    }

    private static float[] Muffled(float[] stereo, float hertz)
    {
        // Each channel has a filter of its own, so that left and right don't mix.
        Filter left = default, right = default;
        left.Tune(hertz);
        right.Tune(hertz);
        var muffled = new float[stereo.Length];
        for (int i = 0; i < stereo.Length; i += 2) (muffled[i], muffled[i + 1]) = (left.Low(stereo[i]), right.Low(stereo[i + 1]));
        return muffled;
    }

    /// <summary>Power between two frequencies against the whole, in dB.</summary>
    private static Func<double, double, double> Octaves(float[] stereo)
    {
        // Must be a power of two, because Transform halves it down to 1.
        const int size = 8192;
        var power = new double[size / 2];
        // Counts floats, two to a moment: a window takes 2 * size of them and the next starts
        // after 4 * size, so every other stretch is measured.
        for (int from = 0; from + 2 * size <= stereo.Length; from += 4 * size)
        {
            var window = new Complex[size];
            for (int i = 0; i < size; i++)
            {
                // Fades the window in and out; its hard edges would otherwise smear power over all
                // frequencies.
                double taper = .5 - .5 * Math.Cos(2 * Math.PI * i / size);
                // Left travels as the real part and right as the imaginary one, so one transform
                // serves both. Adding the bins i and size - i then gives the power of both
                // channels, doubled, which cancels out in the ratio.
                window[i] = new Complex(stereo[from + 2 * i], stereo[from + 2 * i + 1]) * taper;
            }
            Transform(window);
            for (int i = 1; i < size / 2; i++) power[i] += Norm(window[i]) + Norm(window[size - i]);
        }
        double whole = power.Sum();
        return (from, to) => 10 * Math.Log10(
            power.Where((_, i) => i * (double)Rate / size >= from && i * (double)Rate / size < to).Sum() / whole);

        static double Norm(Complex c) => c.Real * c.Real + c.Imaginary * c.Imaginary;
    }

    /// <summary>
    /// A fast Fourier transform in place, without scaling: the even and the odd places are
    /// transformed apart and then joined. The length must be a power of two. For 1, 2 it leaves 3,
    /// -1.
    /// </summary>
    private static void Transform(Span<Complex> x)
    {
        if (x.Length == 1) return;
        int half = x.Length / 2;
        Complex[] even = new Complex[half], odd = new Complex[half];
        for (int i = 0; i < half; i++) (even[i], odd[i]) = (x[2 * i], x[2 * i + 1]);
        Transform(even);
        Transform(odd);
        for (int i = 0; i < half; i++)
        {
            var turned = odd[i] * Complex.FromPolarCoordinates(1, -Math.PI * i / half);
            (x[i], x[i + half]) = (even[i] + turned, even[i] - turned);
        }
    }

    /// <summary>
    /// Turns a melody into text, so that equal ones can be grouped and compared. The player's name
    /// comes first, which keeps two players with the same notes apart. Only the first pitch of a
    /// note counts, and its gain doesn't.
    /// </summary>
    private static string Melody(Pattern section, string player)
    {
        var notes = section.Events.GetValueOrDefault(player, []);
        return player + string.Join(' ', notes.Select(note => $"{note.Step}:{note.Length}:{note.Pitches[0]}"));
    }

    /// <summary>In how many sections the most faithful player has the same melody, note for note.</summary>
    private static int Again(Tune tune) => tune.Order
        .SelectMany(section => section.Melodies.Select(player => Melody(section, player)))
        .GroupBy(melody => melody)
        .Max(same => same.Count());

    /// <summary>
    /// How much busier the drums are in the last bar before the theme comes back than in the bars before it. Of all returns the
    /// one with the plainest fill counts.
    /// </summary>
    private static double Fill(Tune tune)
    {
        var order = tune.Order.ToArray();
        var theme = order[0].Theme;
        // The last section counts whatever its theme, as if the tune began again after it; this
        // also keeps i + 1 within the array and leaves Min something to find. With themes A B A C,
        // the sections B and C count.
        return order.Where((section, i) => i == order.Length - 1 || section.Theme != theme && order[i + 1].Theme == theme)
            .Min(section =>
            {
                var bars = Enumerable.Range(0, section.Length / tune.Bar).Select(bar => Hits(section, bar)).ToArray();
                // Needs two bars or more. Bars of 4, 4, 4 and 8 give 2. The divisor is at least 1,
                // so a few hits after near silence don't pass for a great fill.
                return bars[^1] / Math.Max(1, bars[..^1].Average());
            });

        double Hits(Pattern section, int bar) => "ksctur"
            .SelectMany(drum => section.Events.GetValueOrDefault($"{drum}", []))
            .Where(hit => hit.Step / tune.Bar == bar)
            .Sum(hit => hit.Gain);
    }

    /// <summary>In how many bars the second voice moves, with three notes or more; the stiffest section counts.</summary>
    private static int Answers(Tune tune)
    {
        // Each section is worth its busiest player besides the lead, and the lowest of these is
        // the answer. Without any second voice, the number of bars in the first section stands in.
        return tune.Order.Where(section => section.Melodies.Count > 1)
            .Select(section => section.Melodies.Where(player => player != Lead(section)).Max(player => BusyBars(section, player)))
            .DefaultIfEmpty(tune.Order.First().Length / tune.Bar).Min();

        // A variation keeps its melody and adds to it; elsewhere the busiest player leads.
        static string Lead(Pattern section) =>
            section.Melodies.FirstOrDefault(player =>
                section != section.Theme && Melody(section, player) == Melody(section.Theme, player))
            ?? section.Melodies.MaxBy(player => section.Events[player].Count)!;

        // A note belongs to the bar in which it starts. With 16 steps a bar, notes at 0, 4, 20, 24
        // and 28 make one busy bar.
        int BusyBars(Pattern section, string player) =>
            section.Events[player].GroupBy(note => note.Step / tune.Bar).Count(bar => bar.Count() >= 3);
    }

    /// <summary>
    /// Of a hundred melody notes on strong beats, how many neither belong to the chord nor step into it; on how many beats
    /// foreign notes rub.
    /// </summary>
    private static (double Foreign, double Rubs) Harmony(Tune tune)
    {
        int strong = 0, foreign = 0, beats = 0, rubs = 0;
        foreach (var pattern in tune.Order)
        {
            // Drums have names of one letter; who only plays chord tones cannot be wrong.
            var lines = pattern.Events.Where(line => line.Key.Length > 1)
                .Select(line => line.Value.OrderBy(note => note.Step).ToArray())
                .ToArray();
            // Lines that fit throughout would only water down the share of foreign notes. They
            // still count for the rubs below.
            foreach (var line in lines.Where(line => line.Any(note => !Fits(note))))
            {
                for (int i = 0; i < line.Length; i++)
                {
                    if (line[i].Step % (2 * tune.Beat) != 0) continue;
                    strong++;
                    // The last note of a section is followed by its first.
                    var next = line[(i + 1) % line.Length];
                    // A foreign note is excused if the next one lies at most 2 away and fits: 65
                    // may step to a fitting 64, but not leap to 69.
                    if (!Fits(line[i]) && !(Math.Abs(next.Pitches[0] - line[i].Pitches[0]) <= 2 && Fits(next))) foreign++;
                }
            }
            for (int step = 0; step < pattern.Length; step += tune.Beat)
            {
                // Held notes are heard too, not only those that start on this beat.
                var heard = lines.SelectMany(line => line)
                    .Where(note => note.Step <= step && step < note.Step + note.Length)
                    .SelectMany(note => note.Pitches)
                    .ToArray();
                var chord = pattern.ChordAt(step);
                beats++;
                // A rub is a semitone in any octave: 64 against 65, 64 against 77 (13) or 60
                // against 71 (11). A beat counts once, however many notes rub.
                if (heard.Any(a => !chord.Has(a) && heard.Any(b => Math.Abs(a - b) % 12 is 1 or 11))) rubs++;
            }

            // Asks for the chord at the note's start, even if the note is held into the next one.
            bool Fits(Event note) => note.Pitches.All(pattern.ChordAt(note.Step).Has);
        }
        return (100.0 * foreign / Math.Max(1, strong), 100.0 * rubs / beats);
    }
}
