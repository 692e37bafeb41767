namespace Plinder.Desktop;

/// <summary>
/// Keeps a second copy of the game from the same saved file: each would write over what the other has won. The lock is an
/// open file, so the system ends it with the process, however that ends.
/// </summary>
internal static class SaveLock
{
    /// <summary>How Windows, macOS and Linux say that somebody else holds a file.</summary>
    private static int HeldElsewhere
        => OperatingSystem.IsWindows() ? unchecked((int)0x80070020) : OperatingSystem.IsMacOS() ? 35 : 11;

    /// <summary>
    /// None where no file can be made: the game is played all the same, and its first save tells what is wrong.
    /// </summary>
    /// <exception cref="IOException">Another copy holds it.</exception>
    public static IDisposable? Take(string saved)
    {
        string file = Path.GetFullPath(Path.ChangeExtension(saved, ".lock"));
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            return new FileStream(file, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
        }
        catch (IOException e) when (e.HResult == HeldElsewhere)
        {
            throw new IOException($"Plinder is running already, with the progress in {saved}.", e);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return null; }
    }
}
