using System.Globalization;

namespace Plinder;

/// <summary>
/// Values that may be changed after the release, by key. They come from one optional text file, "KEY = value" on each line;
/// what is missing or no value of its kind reads as the default.
/// </summary>
public sealed class RemoteSettings
{
    private readonly Dictionary<string, string> values = [];

    public RemoteSettings() { }

    public RemoteSettings(string file)
    {
        if (!File.Exists(file)) return;
        try
        {
            foreach (var line in File.ReadAllLines(file))
                if (line.Split('=', 2) is [var key, var value] && !key.StartsWith('#')) values[key.Trim()] = value.Trim();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Outside.Log.Warn($"Settings not read, the defaults hold: {e.Message}");
        }
    }

    public bool Any => values.Count > 0;

    public string GetString(string key, string otherwise) => values.GetValueOrDefault(key, otherwise);
    public bool GetBool(string key, bool otherwise)
        => bool.TryParse(values.GetValueOrDefault(key), out var value) ? value : otherwise;
    public int GetInt(string key, int otherwise) =>
        int.TryParse(values.GetValueOrDefault(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value)
            ? value
            : otherwise;
}
