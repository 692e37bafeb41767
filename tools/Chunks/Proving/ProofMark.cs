namespace Plinder.Chunks;

/// <summary>
/// A comment in a finished file that tells how the piece was made and how it plays, and that this very text was climbed.
/// Whoever changes the file by hand breaks the mark, and the tests play the piece anew.
/// </summary>
static class ProofMark
{
    const string Start = "<!-- ", Climbed = "; climbed ", End = " -->\n";

    public static string Put(string text, string told)
    {
        int line = text.IndexOf('\n') + 1;
        return text[..line] + Start + told + Climbed + Code(text) + End + text[line..];
    }

    public static bool Holds(string text)
    {
        int from = text.IndexOf(Start, StringComparison.Ordinal), to = text.IndexOf(End, StringComparison.Ordinal);
        if (from < 0 || to < from || text[from..to].LastIndexOf(Climbed, StringComparison.Ordinal) is var at && at < 0) return false;
        return text[(from + at + Climbed.Length)..to] == Code(text.Remove(from, to + End.Length - from));
    }

    static string Code(string text) => Composer.Hash(text).ToString("x8", System.Globalization.CultureInfo.InvariantCulture);
}
