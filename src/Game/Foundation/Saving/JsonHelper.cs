/*
 * Reads and writes through one private wrapper record, so both directions agree on the shape.
 */
using System.Text.Json;

namespace Plinder;

/// <summary>Lists as JSON: an object with the one member "Items".</summary>
public static class JsonHelper
{
    private sealed record Wrapper<T>(List<T> Items);

    /// <summary>
    /// Without IncludeFields the serializer would skip public fields of T.
    /// </summary>
    private static readonly JsonSerializerOptions plain = new() { IncludeFields = true };
    private static readonly JsonSerializerOptions pretty = new(plain) { WriteIndented = true };

    /// <summary>
    /// JSON null or a missing Items gives an empty list; malformed text throws.
    /// </summary>
    public static List<T> FromJsonList<T>(string json) => JsonSerializer.Deserialize<Wrapper<T>>(json, plain)?.Items ?? [];
    public static T[] FromJson<T>(string json) => [.. FromJsonList<T>(json)];

    public static string ToJson<T>(IEnumerable<T> items, bool prettyPrint = false) =>
        JsonSerializer.Serialize(new Wrapper<T>([.. items]), prettyPrint ? pretty : plain);
}
