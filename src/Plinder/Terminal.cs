using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;

namespace Plinder.Desktop;

/// <summary>Tells a line to whoever started the game: in the terminal, or in a box where there is none.</summary>
internal static class Terminal
{
    private const int ParentProcess = -1, ErrorStream = -12;
    private const uint WithExclamationMark = 0x30;

    /// <summary>What shows a box on a Linux desktop; the text comes last.</summary>
    private static readonly string[][] boxes =
    [
        ["zenity", "--warning", "--no-markup", "--title=Plinder", "--text"],
        ["kdialog", "--title", "Plinder", "--sorry"],
        ["xmessage", "-xrm", "*international: true"],
    ];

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
            _ = Array.Exists(boxes, box => Shows(box, line, wait: whilePlaying));
    }

    /// <summary>Whether the error stream leads to a terminal or into another program, and not to a system's log.</summary>
    private static bool IsRead() => !Console.IsErrorRedirected
        || new FileInfo("/proc/self/fd/2").LinkTarget?.StartsWith("pipe:", StringComparison.Ordinal) == true;

    private static bool Shows(string[] box, string line, bool wait)
    {
        try
        {
            using var shown = Process.Start(box[0], [.. box[1..], line]);
            if (wait) shown.WaitForExit();
            return true;
        }
        catch (Win32Exception) { return false; }
    }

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
