/*
 * Cuts a sound text into lines and hands out the words of each line in order, turned into numbers,
 * notes or curves. Of makes one Statement for each line that holds words, and the cursor next
 * moves on with each word taken. A word that is missing or does not fit throws a ContentException,
 * so callers take words in the order of the text and look at More or Peek before optional ones.
 */
using System.Globalization;

namespace Plinder.Engine;

/// <summary>One line of a sound text, read word by word. Whatever does not fit is reported with file and line.</summary>
internal sealed class Statement(string file, int line, string[] words)
{
    private int next;

    public static IEnumerable<Statement> Of(string file)
    {
        int line = 0;
        foreach (var text in File.ReadLines(file))
        {
            // Blank and comment lines count too, so that a reported line number matches the file.
            line++;
            var words = text.Split("//")[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0) yield return new Statement(file, line, words);
        }
    }

    public bool More => next < words.Length;
    public string? Peek => More ? words[next] : null;

    public ContentException Wrong(string what) => new(file, line, what);

    public string Word(string what) => More ? words[next++] : throw Wrong($"{what} is missing");

    public float Number(string what)
    {
        var word = Word(what);
        return Number(word, out float value) ? value : throw Wrong($"{what} is a number, not \"{word}\"");
    }

    public int Count(string what)
    {
        float value = Number(what);
        return value >= 1 && value == (int)value ? (int)value : throw Wrong($"{what} is a whole number from 1");
    }

    /// <summary>The next word if it is a number, else what stands for it.</summary>
    public float Optional(float otherwise)
    {
        // A word that is no number stays unread: in "vib .3 6 lp 800" the delay is missing, and lp
        // is left to be read as the next key.
        if (!More || !Number(words[next], out float value)) return otherwise;
        next++;
        return value;
    }

    /// <summary>A first value, then "ms:value" points.</summary>
    public Curve Curve(string what, Func<string, float>? read = null)
    {
        read ??= word => Number(word, out float value) ? value : throw Wrong($"{what} is a number, not \"{word}\"");
        List<float> times = [0], values = [read(Word(what))];
        while (Peek?.IndexOf(':') is > 0 and int colon)
        {
            var point = words[next++];
            // Times may not fall, but two may be equal: "1 50:1 50:0" makes a jump at 50 ms.
            if (!Number(point[..colon], out float time) || time < times[^1])
                throw Wrong($"\"{point}\" is not a later point of {what}");
            times.Add(time);
            values.Add(read(point[(colon + 1)..]));
        }
        return new Curve([.. times], [.. values]);
    }

    public int Note(string what)
    {
        var word = Word(what);
        return NoteOf(word) is { } note ? note : throw Wrong($"{what} is a note such as C#5, not \"{word}\"");
    }

    /// <summary>A note such as C#5, or Hz; in semitones, where A4 is 69.</summary>
    public static float? PitchOf(string word) =>
        NoteOf(word) is { } note ? note : Number(word, out float hertz) && hertz > 0 ? 69 + 12 * MathF.Log2(hertz / 440) : null;

    public static int? NoteOf(string word)
    {
        if (ToneOf(word, out int length) is not { } tone || word.Length != length + 1 || !char.IsAsciiDigit(word[^1]))
            return null;
        // C#5 has tone 1 and digit 5, so 1 + 12 * 6 = 73; A4 gives 9 + 12 * 5 = 69.
        return tone + 12 * (word[^1] - '0' + 1);
    }

    /// <summary>The tone that a word begins with, in semitones above C.</summary>
    public static int? ToneOf(string word, out int length)
    {
        length = 0;
        int tone = word.Length == 0 ? -1 : "C D EF G A B".IndexOf(word[0]);
        if (tone < 0 || word[0] == ' ') return null;
        length = 1;
        if (word.Length > 1 && word[1] is '#' or 'b')
        {
            // The test for an unknown letter comes before this, since Cb rightly gives -1 here.
            tone += word[1] == '#' ? 1 : -1;
            length = 2;
        }
        return tone;
    }

    /// <summary>
    /// The decimal mark is a point whatever the culture of the machine; NaN and infinity are
    /// refused.
    /// </summary>
    private static bool Number(string word, out float value) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out value) && float.IsFinite(value);
}
