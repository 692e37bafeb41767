namespace Plinder;

/// <summary>Lists in another order.</summary>
public static class ListUtil
{
    /// <summary>The same round, begun somewhere else.</summary>
    public static List<T> Rearrange<T>(IReadOnlyList<T> list, int newStartIndex)
        => [.. list.Skip(newStartIndex), .. list.Take(newStartIndex)];
}
