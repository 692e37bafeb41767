using System.Globalization;
using System.Text.RegularExpressions;

namespace Plinder;

/// <summary>Sorts things by name as people do: 2 before 10.</summary>
public sealed partial class AlphanumComparatorFast : IComparer<SceneObject>
{
    private static readonly CompareInfo words = CultureInfo.InvariantCulture.CompareInfo;

    [GeneratedRegex("[0-9]+")]
    private static partial Regex Number { get; }

    public int Compare(SceneObject? x, SceneObject? y) => x == null || y == null ? 0 : Compare(x.Name, y.Name);

    public static int Compare(string a, string b) =>
        words.Compare(Aligned(a), Aligned(b)) is not 0 and var order ? order : a.Length - b.Length;

    /// <summary>Its numbers in equal length. Only where the system has the library of cultures it can order others.</summary>
    private static string Aligned(string name) => Number.Replace(name, number => number.Value.PadLeft(20, '0'));
}
