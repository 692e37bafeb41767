using System.Globalization;
using System.Text.RegularExpressions;

namespace Plinder.Chunks;

/// <summary>What "compose" found out about a file. It stands in the file's mark, after how the piece was made.</summary>
/// <param name="Try">The number of the choice, from which its foot and head follow.</param>
/// <param name="Dealt">The core that the file was dealt, whichever it holds now.</param>
/// <param name="Aim">The name of its <see cref="Band"/>.</param>
/// <param name="Share">Of blind climbs that arrive.</param>
/// <param name="RoleShown">Its way up is needed, or its danger crosses the line of the fruit.</param>
sealed partial record Receipt(int Try, string Dealt, string Aim, float Share, bool RoleShown)
{
    [GeneratedRegex(@"; try (?<try>\d{1,3}) for (?<dealt>[^;]+); blind (?<share>\d{1,3})% as (?<aim>[^;]+)"
        + "(?<shown>; role shown)?$")]
    private static partial Regex Words { get; }

    public override string ToString()
        => $"; try {Try} for {Dealt}; blind {Share * 100:F0}% as {Aim}{(RoleShown ? "; role shown" : "")}";

    /// <summary>Null for a file that has none, or that was changed by hand since.</summary>
    public static Receipt? Of(string text)
    {
        if (!ProofMark.Holds(text) || Words.Match(ProofMark.Told(text)) is not { Success: true, Groups: var words }) return null;
        int Number(string name) => int.Parse(words[name].Value, CultureInfo.InvariantCulture);
        return new Receipt(
            Number("try"), words["dealt"].Value, words["aim"].Value, Number("share") / 100f, words["shown"].Success);
    }

    public static string Remove(string told) => Words.Replace(told, "");
}
