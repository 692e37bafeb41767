using System.IO.Compression;
using System.Text;

namespace Plinder;

/// <summary>
/// The texts of all pieces by their path, such as "Levels/v100/abblock_1". The build packs content/Levels into one file,
/// because choosing a day reads some three thousand of them.
/// </summary>
public static class ChunkLibrary
{
    static readonly Lazy<Dictionary<string, string>> texts = new(Unpack);

    /// <summary>The text of a piece, or null when there is none of that name. Case counts.</summary>
    public static string? Text(string path) => texts.Value.GetValueOrDefault(path);

    public static IReadOnlyCollection<string> Paths => texts.Value.Keys;

    /// <summary>For tools that show a piece before it is written. It must have the header of the one that it replaces.</summary>
    internal static void Replace(string path, string text) => texts.Value[path] = text;

    static Dictionary<string, string> Unpack()
    {
        var found = new Dictionary<string, string>(StringComparer.Ordinal);
        var pack = Path.Combine(Content.Folder, "levels.zip");
        if (!File.Exists(pack)) return found;
        // Out of memory and through one buffer: a stream and a reader for each of the small files took five times as long.
        using var zip = new ZipArchive(new MemoryStream(File.ReadAllBytes(pack)));
        var buffer = new byte[zip.Entries.Max(e => e.Length)];
        foreach (var entry in zip.Entries)
        {
            if (!entry.FullName.EndsWith(".xml", StringComparison.Ordinal)) continue;
            using var stream = entry.Open();
            var text = buffer.AsSpan(0, (int)entry.Length);
            stream.ReadExactly(text);
            found.Add("Levels/" + entry.FullName[..^4].Replace('\\', '/'), Encoding.UTF8.GetString(text).TrimStart('\uFEFF'));
        }
        return found;
    }
}
