using System.Buffers;
using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Plinder.Engine;

/// <summary>
/// What outlives the program: ints, floats and texts by key. With a file they reach the disk on <see cref="Save"/>,
/// without one they live in memory. A key holds one kind of value; asked for another kind it reads as the default.
/// </summary>
/// <remarks>
/// The file is one JSON object. Floats are told from ints by their decimal point. Whatever else stands in it (a newer
/// version's values, a slip of somebody's editor) is not understood, but goes back to the file as it was.
/// </remarks>
public sealed class Preferences
{
    private readonly Dictionary<string, object> values = new(StringComparer.Ordinal);   // int, float, string or JsonElement
    private readonly string? file;
    private readonly Log log = new();
    private readonly bool mayWrite = true;
    private volatile bool changed, refused;
    private readonly Writes writes = new();

    /// <summary>What is on its way to the disk. Each save waits for the one before it.</summary>
    public sealed class Writes
    {
        internal Task Last = Task.CompletedTask;
    }

    public Preferences() { }

    public Preferences(string file, Log? log = null)
    {
        this.log = log ?? new Log();
        this.file = file;
        if (File.Exists(file))
        {
            if (Read(file)) return;
            mayWrite = SetAside(file);
        }
        if (File.Exists(Backup)) Read(Backup);
    }

    private string Backup => file + ".backup";

    /// <summary>The last save has not reached the disk. The values stay in memory for the next try.</summary>
    public bool IsRefused => refused || !mayWrite;

    public bool HasKey(string key) => values.ContainsKey(key);
    public int GetInt(string key, int otherwise = 0) => values.GetValueOrDefault(key) is int value ? value : otherwise;
    public float GetFloat(string key, float otherwise = 0) => values.GetValueOrDefault(key) is float value ? value : otherwise;
    public string GetString(string key, string otherwise = "") => values.GetValueOrDefault(key) as string ?? otherwise;

    public void SetInt(string key, int value) => Set(key, value);
    public void SetString(string key, string value) => Set(key, value);

    public void SetFloat(string key, float value)
    {
        if (!float.IsFinite(value)) throw new ArgumentOutOfRangeException(nameof(value), value, $"no number for {key}");
        Set(key, value);
    }

    public void DeleteKey(string key)
    {
        // No |=: it would write back what it read before a failing save, on its own thread, has set.
        if (values.Remove(key)) changed = true;
    }

    public void DeleteAndSave(string key)
    {
        if (!HasKey(key)) return;
        DeleteKey(key);
        Save();
    }

    public void DeleteAll()
    {
        values.Clear();
        changed = true;
    }

    /// <summary>
    /// Puts everything on the disk, in the background: a busy disk would cost frames. Whenever the program dies meanwhile,
    /// the next start finds the old state or the new one, whole.
    /// </summary>
    public void Save()
    {
        if (file == null || !mayWrite || !changed) return;
        changed = false;
        var json = ToJson();
        writes.Last = writes.Last.ContinueWith(_ => Write(json), TaskScheduler.Default);
    }

    /// <summary>Saves and waits for the disk. False when it <see cref="IsRefused"/>.</summary>
    public bool SaveNow()
    {
        writes.Last.Wait();     // whatever it refuses until now is tried again
        Save();
        writes.Last.Wait();
        return !IsRefused;
    }

    private void Write(byte[] json)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file!))!);
            var fresh = file + ".new";
            using (var stream = new FileStream(fresh, FileMode.Create))
            {
                stream.Write(json);
                stream.Flush(flushToDisk: true);
            }
            if (File.Exists(file)) File.Move(file, Backup, overwrite: true);
            File.Move(fresh, file!, overwrite: true);
            refused = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            changed = refused = true;
            log.Warn($"Preferences not saved: {e.Message}");
        }
    }

    private void Set(string key, object value)
    {
        if (value.Equals(values.GetValueOrDefault(key))) return;
        values[key] = value;
        changed = true;
    }

    private byte[] ToJson()
    {
        var bytes = new ArrayBufferWriter<byte>();
        using var json = new Utf8JsonWriter(bytes,
            new JsonWriterOptions { Indented = true, Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping });
        json.WriteStartObject();
        foreach (var (key, value) in values)
        {
            json.WritePropertyName(key);
            if (value is int whole) json.WriteNumberValue(whole);
            else if (value is string text) json.WriteStringValue(text);
            else if (value is float number) json.WriteRawValue(WithPoint(number));
            else ((JsonElement)value).WriteTo(json);
        }
        json.WriteEndObject();
        json.Flush();
        return bytes.WrittenSpan.ToArray();
    }

    private static string WithPoint(float number)
    {
        var text = number.ToString("R", CultureInfo.InvariantCulture);
        return text.AsSpan().ContainsAny('.', 'E') ? text : text + ".0";
    }

    private bool Read(string from)
    {
        try
        {
            using var json = JsonDocument.Parse(File.ReadAllText(from));        // as text, because some editors mark its start
            foreach (var entry in json.RootElement.EnumerateObject()) values[entry.Name] = Understand(entry.Value);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException or InvalidOperationException)
        {
            log.Warn($"Preferences: {from} can't be read: {e.Message}");
            values.Clear();
            return false;
        }
    }

    private static object Understand(JsonElement value)
    {
        if (value.ValueKind == JsonValueKind.String) return value.GetString()!;
        if (value.ValueKind == JsonValueKind.Number)
        {
            if (value.TryGetInt32(out var whole)) return whole;
            if (value.GetRawText().AsSpan().ContainsAny('.', 'e', 'E')
                && value.TryGetSingle(out var number) && float.IsFinite(number))
                return number;
        }
        return value.Clone();
    }

    /// <summary>Moves a broken file out of the way, so that the next save does not take it for the last good copy.</summary>
    private bool SetAside(string broken)
    {
        try
        {
            File.Move(broken, broken + ".broken", overwrite: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            log.Warn($"Preferences: {broken} stays as it is, nothing will be saved: {e.Message}");
            return false;
        }
    }
}
