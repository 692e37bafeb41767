namespace Plinder;

/// <summary>Lucky dips. What a day's level is made of is drawn from its generators instead.</summary>
public static class ListExt
{
    public static T Random<T>(this IReadOnlyList<T> list) => list[Chance.Range(0, list.Count)];

    public static T GetRandomAndRemoveAt<T>(this IList<T> list)
    {
        var index = Chance.Range(0, list.Count);
        var item = list[index];
        list.RemoveAt(index);
        return item;
    }
}
