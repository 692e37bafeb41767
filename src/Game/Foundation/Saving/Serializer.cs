using System.Text.Json;

namespace Plinder;

/// <summary>An object in a file, as JSON with the name of its type. The name is compared, never used to make anything.</summary>
public static class Serializer
{
    private sealed record Typed<T>(string? Type, T? Value);

    private static readonly JsonSerializerOptions withFields = new() { IncludeFields = true };

    public static void Save<T>(string filename, T data) where T : class
        => File.WriteAllText(filename, JsonSerializer.Serialize(new Typed<T>(typeof(T).ToString(), data), withFields));

    /// <summary>None for a file that is missing, broken, or holds something else.</summary>
    public static T? Load<T>(string filename) where T : class
    {
        if (!File.Exists(filename)) return null;
        try
        {
            var read = JsonSerializer.Deserialize<Typed<T>>(File.ReadAllText(filename), withFields);
            return read?.Type == typeof(T).ToString() ? read.Value : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException or NotSupportedException)
        {
            Outside.Log.Line(e.Message);
            return null;
        }
    }
}
