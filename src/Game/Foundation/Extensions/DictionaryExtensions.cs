namespace Plinder;

/// <summary>A dictionary as a line of the log.</summary>
public static class DictionaryExtensions
{
    public static string ToDebugString<TKey, TValue>(this IDictionary<TKey, TValue> dictionary)
        => "{" + string.Join(',', dictionary.Select(entry => $" {entry.Key} = {entry.Value} ")) + "}";
}
