/*
 * Reads the colour file into a table indexed by character code, which painting then looks up for
 * the letters of a sheet. Read checks one line at a time and stops with the file and line number
 * at the first bad one.
 */
using System.Globalization;

namespace Plinder.Engine;

/// <summary>The colours of all pictures. A colour's number is its character in the sheets; 0 is clear.</summary>
public sealed class Palette
{
    public const int Size = 128;

    private readonly Rgba[] colours = new Rgba[Size];

    public Rgba this[int letter] => colours[letter];

    /// <summary>
    /// The size test comes first, so a character past the table gives false instead of an index
    /// error. Alpha 0 means unset.
    /// </summary>
    public bool Has(char letter) => letter < Size && colours[letter].A != 0;

    public static Palette Read(string file)
    {
        var palette = new Palette();
        var lines = File.ReadAllLines(file);
        for (var i = 0; i < lines.Length; i++)
        {
            if (lines[i].Length == 0 || lines[i][0] == '#') continue;
            var parts = lines[i].Split(' ', 3);
            if (parts.Length < 3 || parts[0].Length != 1 || !char.IsAsciiLetterOrDigit(parts[0][0])
                || parts[1].Length != 6
                || !int.TryParse(parts[1], NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var rgb))
                throw new ContentException(file, i + 1, "a colour is a letter or digit, rrggbb and a name");
            if (palette.Has(parts[0][0])) throw new ContentException(file, i + 1, $"colour '{parts[0]}' stands here twice");
            // The casts keep the lowest eight bits: ff8000 gives 255, 128 and 0.
            palette.colours[parts[0][0]] = new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb);
        }
        return palette;
    }
}
