using System.Globalization;
using System.Text.RegularExpressions;

namespace Plinder.Chunks;

/// <summary>
/// A comment in a finished file that tells how the piece was made, and the taps that climbed this very text. The taps
/// only spare a search: where they fail, or somebody has changed the file by hand, it is proven anew.
/// </summary>
static partial class ProofMark
{
    [GeneratedRegex(@"<!-- (?<told>.*?)(; taps (?<taps>[\d /]*))?; climbed (?<code>[0-9a-f]{8}) -->\n")]
    private static partial Regex Mark { get; }

    /// <summary>The text with this mark, in place of any other.</summary>
    public static string Put(string text, string told, string? stored = null)
    {
        text = Remove(text);
        int line = text.IndexOf('\n') + 1;
        var taps = stored == null ? "" : $"; taps {stored}";
        return $"{text[..line]}<!-- {told}{taps}; climbed {Code(text)} -->\n{text[line..]}";
    }

    public static string Remove(string text) => Mark.Replace(text, "", 1);

    /// <summary>Nobody has changed the file since it was marked.</summary>
    public static bool Holds(string text) => Mark.Match(text).Groups["code"].Value == Code(Remove(text));

    public static string Told(string text) => Mark.Match(text).Groups["told"].Value;

    /// <summary>As they are stored, for all grades; null when there are none.</summary>
    public static string? TapsOf(string text) => Mark.Match(text).Groups["taps"] is { Success: true } taps ? taps.Value : null;

    /// <summary>Each grade is climbed by one of these, most files by the first at all three.</summary>
    public static List<Witness> Witnesses(string? taps) => [.. taps?.Split('/').Select(Witness.Parse).OfType<Witness>() ?? []];

    /// <summary>The taps that climb it at its sharpest.</summary>
    public static Witness? WitnessOf(string text) => Witnesses(TapsOf(text)).FirstOrDefault();

    public static string Join(IEnumerable<Witness> witnesses)
        => string.Join(" / ", witnesses.Select(witness => witness.ToString()).Distinct());

    static string Code(string text) => Composer.Hash(text).ToString("x8", CultureInfo.InvariantCulture);
}
