using System.Collections;

namespace Plinder.Engine;

/// <summary>A list that can only be read. Unlike the interface alone, a <c>foreach</c> over it leaves no garbage.</summary>
public readonly struct ListView<T>(List<T>? items) : IReadOnlyList<T>
{
    private static readonly List<T> none = [];

    /// <summary>A view that was written as <c>[]</c> has no list.</summary>
    private List<T> Items => items ?? none;

    public int Count => Items.Count;
    public T this[int index] => Items[index];

    public List<T>.Enumerator GetEnumerator() => Items.GetEnumerator();
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
