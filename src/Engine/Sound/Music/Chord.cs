namespace Plinder.Engine;

/// <summary>A chord name such as F#m7 or Am/G, and the notes that an instrument finds in it.</summary>
internal sealed class Chord
{
    private static readonly Dictionary<string, int[]> kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["dim"] = [0, 3, 6],
        ["dim7"] = [0, 3, 6, 9],
        ["m7b5"] = [0, 3, 6, 10],
        ["aug"] = [0, 4, 8],
        ["sus4"] = [0, 5, 7],
        ["sus2"] = [0, 2, 7],
        ["add9"] = [0, 4, 7, 14],
        ["9"] = [0, 4, 7, 10, 14],
        ["5"] = [0, 7],
    };

    private readonly int root, bass;
    private readonly int[] tones;

    private Chord(int root, int bass, int[] tones) => (this.root, this.bass, this.tones) = (root, bass, tones);

    public static Chord? Read(string word)
    {
        var halves = word.Split('/');
        if (halves.Length > 2 || Statement.ToneOf(halves[0], out int length) is not { } root
            || !kinds.TryGetValue(halves[0][length..], out var tones))
        {
            return null;
        }
        if (halves.Length == 1) return new Chord(root, root, tones);
        return Statement.ToneOf(halves[1], out length) is { } bass && length == halves[1].Length
            ? new Chord(root, bass, tones)
            : null;
    }

    /// <summary>1, 3, 5 or 7 of the chord, counted from its root at the lowest note or above; 1 is the bass.</summary>
    public int Degree(int degree, int low)
    {
        if (degree == 1) return AtLeast(low, bass);
        int tone = degree / 2;
        return AtLeast(low, root) + (tone < tones.Length ? tones[tone] : 12);
    }

    /// <summary>The chord tones from the lowest note upwards: 0 is the first.</summary>
    public int Tone(int number, int low)
    {
        int pitch = low;
        while (!Has(pitch) || number-- > 0) pitch++;
        return pitch;
    }

    public bool Has(int pitch) => tones.Any(tone => (pitch - root - tone) % 12 == 0);

    private static int AtLeast(int low, int tone) => low + ((tone - low) % 12 + 12) % 12;
}
