using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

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
        ["xmessage"],
    ];

    /// <summary>
    /// A windowed program has no terminal on Windows, and takes over the one that it was started from. To be called before
    /// anything is written.
    /// </summary>
    public static void Find()
    {
        if (OperatingSystem.IsWindows() && GetStdHandle(ErrorStream) == 0) _ = AttachConsole(ParentProcess);
    }

    public static void Tell(string line)
    {
        Console.Error.WriteLine(line);
        if (OperatingSystem.IsWindows())
        {
            if (GetStdHandle(ErrorStream) == 0) _ = MessageBox(0, line, "Plinder", WithExclamationMark);
        }
        else if (OperatingSystem.IsLinux() && !IsRead())
            _ = Array.Exists(boxes, box => Starts(box, line));
    }

    /// <summary>Whether the error stream leads to a terminal or into another program, and not to a system's log.</summary>
    private static bool IsRead() => !Console.IsErrorRedirected
        || new FileInfo("/proc/self/fd/2").LinkTarget?.StartsWith("pipe:", StringComparison.Ordinal) == true;

    private static bool Starts(string[] box, string line)
    {
        try { return Process.Start(box[0], [.. box[1..], line]) != null; }
        catch (Win32Exception) { return false; }
    }

    [DllImport("kernel32")] private static extern int AttachConsole(int process);
    [DllImport("kernel32")] private static extern nint GetStdHandle(int stream);
    [DllImport("user32", EntryPoint = "MessageBoxW", CharSet = CharSet.Unicode)]
    private static extern int MessageBox(nint owner, string text, string title, uint kind);
}
