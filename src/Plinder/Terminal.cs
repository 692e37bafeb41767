using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;

namespace Plinder.Desktop;

/// <summary>Tells a line to whoever started the game: in the terminal, or in a box where there is none.</summary>
internal static class Terminal
{
    private const int ParentProcess = -1, ErrorStream = -12;
    private const uint WithExclamationMark = 0x30;

    /// <summary>Shows a box on a Linux desktop. What that complains about, such as a missing screen, is no news of ours.</summary>
    private const string Box = """
        exec > /dev/null 2>&1
        command -v zenity && exec zenity --warning --no-markup --title=Plinder --text "$1"
        command -v kdialog && exec kdialog --title Plinder --sorry "$1"
        exec xmessage -xrm "*international: true" "$1"
        """;

    /// <summary>
    /// A windowed program has no terminal on Windows, and takes over the one that it was started from. To be called before
    /// anything is written.
    /// </summary>
    public static void Find()
    {
        if (OperatingSystem.IsWindows() && GetStdHandle(ErrorStream) == 0) _ = AttachConsole(ParentProcess);
        Console.SetError(new Lines(Console.Error));
    }

    /// <param name="whilePlaying">
    /// He looks at the game then, and not at a terminal, and is waited for until he has read the box. A script that fails waits
    /// for nobody.
    /// </param>
    public static void Tell(string line, bool whilePlaying = false)
    {
        Console.Error.WriteLine(line);
        if (OperatingSystem.IsWindows())
        {
            if (whilePlaying || GetStdHandle(ErrorStream) == 0) _ = MessageBox(0, line, "Plinder", WithExclamationMark);
        }
        else if (OperatingSystem.IsLinux() && (whilePlaying || !IsRead()))
        {
            using var box = Process.Start("/bin/sh", ["-c", Box, "sh", line]);
            if (whilePlaying) box.WaitForExit();
        }
    }

    /// <summary>Whether the error stream leads to a terminal or into another program, and not to a system's log.</summary>
    private static bool IsRead() => !Console.IsErrorRedirected
        || new FileInfo("/proc/self/fd/2").LinkTarget?.StartsWith("pipe:", StringComparison.Ordinal) == true;

    /// <summary>The error stream may be a file on a full disk: then a line is lost, but not the game.</summary>
    private sealed class Lines(TextWriter stream) : TextWriter
    {
        public override Encoding Encoding => stream.Encoding;

        public override void Write(char value) => Try(() => stream.Write(value));
        public override void WriteLine(string? value) => Try(() => stream.WriteLine(value));

        private static void Try(Action write)
        {
            try { write(); }
            catch (IOException) { }
        }
    }

    [DllImport("kernel32")] private static extern int AttachConsole(int process);
    [DllImport("kernel32")] private static extern nint GetStdHandle(int stream);
    [DllImport("user32", EntryPoint = "MessageBoxW", CharSet = CharSet.Unicode)]
    private static extern int MessageBox(nint owner, string text, string title, uint kind);
}
