using System.Globalization;

namespace Plinder;

/// <summary>Sorts things by name as people do: 2 before 10.</summary>
public sealed class AlphanumComparatorFast : IComparer<SceneObject>
{
    private static readonly CompareInfo words = CultureInfo.InvariantCulture.CompareInfo;

    public int Compare(SceneObject? x, SceneObject? y) => x == null || y == null ? 0 : Compare(x.Name, y.Name);

    public static int Compare(string a, string b) =>
        words.Compare(a, b, CompareOptions.NumericOrdering) is not 0 and var order ? order : a.Length - b.Length;
}
