/*
 * Reads one layer from a line: a wave, perhaps a pitch, then keys with their values in whatever
 * order the text has them. The constructor fills the readonly fields that Play later works from,
 * with defaults for keys that are not named. Only vol must be there, and its last value also
 * decides whether the layer is held.
 */
namespace Plinder.Engine;

/// <summary>
/// One wave on its way through mouth, filter, clipping and volume. Several sound together in an effect or an instrument.
/// </summary>
internal sealed partial class Layer
{
    /// <summary>
    /// The order must match the enum Wave, as the index is cast to it.
    /// </summary>
    private static readonly string[] waves = ["sine", "tri", "saw", "pulse", "noise"];
    /// <summary>
    /// A letter's place picks the row of formants, so u is 320, 800, 2250 and both must change
    /// together.
    /// </summary>
    private const string Vowels = "uoaei";
    private static readonly float[][] formants =
    [
        [320, 800, 2250],
        [480, 950, 2400],
        [800, 1250, 2700],
        [500, 1800, 2600],
        [280, 2250, 3000],
    ];

    private readonly Wave wave;
    /// <summary>
    /// Null takes the pitch from the note. For noise it also means white: a new value each sample
    /// rather than each cycle.
    /// </summary>
    private readonly float? pitch;
    private readonly Curve volume, bend = Curve.Flat(0), duty = Curve.Flat(.5f);
    private readonly (float Depth, float Rate, float Delay) vibrato;
    private readonly (float Depth, float Rate) tremolo;
    private readonly (float Ratio, Curve Depth) bell = (0, Curve.Flat(0));
    private readonly string filter = "";
    private readonly Curve cutOff = Curve.Flat(0);
    private readonly float resonance = .7f, start, drive;
    private readonly Curve[] mouth = [];
    private readonly (int Copies, float Cents) unison = (1, 0);
    private readonly (int Times, float Gap, float Semitones, float Volume, float GapFactor) repeat = (1, 0, 0, 1, 1);
    private readonly (float Semitones, float Ms) random;

    public Layer(Statement line, bool needsPitch)
    {
        var name = line.Word("a wave");
        int known = Array.IndexOf(waves, name);
        if (known < 0) throw line.Wrong($"unknown word \"{name}\"");
        wave = (Wave)known;
        if (line.Peek is { } next && Statement.PitchOf(next) != null) pitch = Statement.PitchOf(line.Word("the pitch"));
        else if (needsPitch && wave != Wave.Noise) throw line.Wrong($"{name} needs a pitch");

        Curve? volume = null;
        while (line.More)
        {
            var key = line.Word("a key");
            // A key given twice keeps its last values; lp, hp and bp share one filter, so the last
            // of them wins.
            switch (key)
            {
                case "vol": volume = line.Curve(key); break;
                case "bend": bend = line.Curve(key); break;
                case "duty": duty = line.Curve(key); break;
                case "vib": vibrato = (line.Number("the depth"), line.Number("the rate"), line.Optional(0)); break;
                case "trem": tremolo = (line.Number("the depth"), line.Number("the rate")); break;
                case "fm": bell = (line.Number("the ratio"), line.Curve("the depth")); break;
                case "lp" or "hp" or "bp": (filter, cutOff) = (key, line.Curve(key).Select(Octave)); break;
                case "q": resonance = line.Number(key); break;
                case "say": mouth = Mouth(line.Number("the size"), line); break;
                case "uni": unison = (line.Count("the number of copies"), line.Number("the spread")); break;
                case "at": start = line.Number(key); break;
                case "rep":
                    // Arguments are read left to right, so "rep 3 120 -2" is three times, 120 ms
                    // apart, each two semitones lower.
                    repeat = (line.Count("the number of times"), line.Number("the gap"),
                        line.Optional(0), line.Optional(1), line.Optional(1));
                    break;
                case "rnd": random = (line.Number("semitones"), line.Number("ms")); break;
                case "drive": drive = line.Number(key); break;
                default: throw line.Wrong($"unknown word \"{key}\"");
            }
        }
        this.volume = volume ?? throw line.Wrong("vol is missing");
    }

    public static bool Begins(Statement line) => waves.Contains(line.Peek);

    /// <summary>Held layers sound on while the note lasts, or all through a loop.</summary>
    private bool Held => volume.Last > 0;

    /// <summary>
    /// Held at 1 Hz or more, since zero and less have no finite logarithm. In octaves a move from
    /// 200 to 800 passes 400 halfway, not 500.
    /// </summary>
    private static float Octave(float hertz) => MathF.Log2(Math.Max(hertz, 1));

    /// <summary>Three resonances that move from vowel to vowel.</summary>
    private static Curve[] Mouth(float size, Statement line)
    {
        var said = line.Curve("a vowel", word =>
            word.Length == 1 && Vowels.Contains(word[0])
                ? Vowels.IndexOf(word[0])
                : throw line.Wrong($"\"{word}\" is none of the vowels u o a e i"));
        // The exchange touches just the points, so from u to i the first resonance runs straight
        // from 320 to 280, not through the vowels between.
        return [.. Enumerable.Range(0, 3).Select(i => said.Select(vowel => Octave(size * formants[(int)vowel][i])))];
    }
}
