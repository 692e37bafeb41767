namespace Plinder.Engine;

/// <summary>Where the files of content/ stand beside the program: sprites/, sounds/, music/, texts/.</summary>
public static class Content
{
    public static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "content");

    /// <summary>
    /// The text files of one room of content/, sorted by name, so that what is read in order is the same everywhere.
    /// </summary>
    public static string[] Files(string room)
    {
        var folder = Path.Combine(Folder, room);
        if (!Directory.Exists(folder)) return [];
        var files = Directory.GetFiles(folder, "*.txt", SearchOption.AllDirectories);
        Array.Sort(files, StringComparer.Ordinal);
        return files;
    }
}
