using System.Globalization;
using System.Text.RegularExpressions;

namespace Plinder.Chunks;

/// <summary>What "compose" found out about a file. It stands in the file's mark, after how the piece was made.</summary>
/// <param name="Dealt">The core that the file was dealt, whichever it holds now.</param>
/// <param name="Shares">Of blind climbs, one for each <see cref="Band"/> of the file.</param>
/// <param name="RoleShown">Its way up is needed, or its danger crosses the line of the fruit.</param>
sealed partial record Receipt(string Dealt, float[] Shares, bool RoleShown)
{
    [GeneratedRegex(@"; dealt (?<dealt>[^;]+); blind (?<shares>[\d/]+)%(?<shown>; role shown)?$")]
    private static partial Regex Words { get; }

    public override string ToString() => $"; dealt {Dealt}; blind {Tell(Shares)}{(RoleShown ? "; role shown" : "")}";

    /// <summary>As in "48/29/18%".</summary>
    public static string Tell(float[] shares) => string.Join('/', shares.Select(share => $"{share * 100:F0}")) + "%";

    /// <summary>Null for a file that has none, or that was changed by hand since.</summary>
    public static Receipt? Of(string text)
    {
        if (!ProofMark.Holds(text) || Words.Match(ProofMark.Told(text)) is not { Success: true, Groups: var words }) return null;
        var shares = words["shares"].Value.Split('/').Select(share => int.Parse(share, CultureInfo.InvariantCulture) / 100f);
        return new Receipt(words["dealt"].Value, [.. shares], words["shown"].Success);
    }

    public static string Remove(string told) => Words.Replace(told, "");
}
