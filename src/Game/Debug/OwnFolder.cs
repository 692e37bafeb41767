namespace Plinder;

/// <summary>
/// The game's own folder, as the makers' tools use it: what they write goes there, and a tester's pieces lie there.
/// </summary>
public static class OwnFolder
{
    /// <summary>Where a file of this name is to be written; its folder exists afterwards.</summary>
    public static string NewFile(string name)
    {
        var file = Path.Combine(Outside.Folder ?? throw new IOException($"{name}: the game has no folder to write to"), name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        return file;
    }

    public static string Resources => Path.Combine(Outside.Folder ?? "", "Resources/");
}
