using System.Text;

namespace Plinder.Engine;

/// <summary>
/// Takes letters such as É and Й apart into a bare letter and a mark, so that they need no pictures of their own.
/// <see cref="string.Normalize()"/> does that only where the system has the library of cultures.
/// </summary>
internal static class Accents
{
    /// <summary>For each mark that has a picture: the letters that wear it, and the same without it.</summary>
    private static readonly (char Mark, string Marked, string Bare)[] table =
    [
        ('\u0300', "ÀÈÌÒÙàèìòù", "AEIOUaeiou"),
        ('\u0301', "ÁÉÍÓÚÝáéíóúý", "AEIOUYaeiouy"),
        ('\u0302', "ÂÊÎÔÛâêîôû", "AEIOUaeiou"),
        ('\u0303', "ÃÑÕãñõ", "ANOano"),
        ('\u0306', "Йй", "Ии"),
        ('\u0308', "ÄËÏÖÜŸäëïöüÿЁё", "AEIOUYaeiouyЕе"),
        ('\u0327', "Çç", "Cc"),
    ];

    public static string TakeApart(string text)
    {
        if (Ascii.IsValid(text)) return text;
        var apart = new StringBuilder();
        foreach (char letter in text)
        {
            apart.Append(letter);
            foreach (var (mark, marked, bare) in table)
            {
                int at = marked.IndexOf(letter);
                if (at < 0) continue;
                apart[^1] = bare[at];
                apart.Append(mark);
            }
        }
        return apart.ToString();
    }
}
