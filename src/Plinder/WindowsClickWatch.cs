/*
 * Counts presses of the left button by putting its own procedure in front of the one that the
 * game's window had. Begin swaps them, and from then on Take sees each message first, counts and
 * passes it on.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Plinder.Desktop;

/// <summary>Reads the messages of the game's window before the library does.</summary>
internal sealed unsafe class WindowsClickWatch : ClickWatch
{
    private const int Procedure = -4;                   // GWLP_WNDPROC
    private const uint LeftButtonDown = 0x0201;         // WM_LBUTTONDOWN, which touches and pens send too
    private static int count;
    private static nint library;

    public override int Count => count;
    public override bool InStep => true;

    private WindowsClickWatch() { }

    /// <summary>
    /// To be called once, when the window exists: a second call would get Take back as the former
    /// procedure, and Take would call itself without end.
    /// </summary>
    public static WindowsClickWatch? Begin()
    {
        delegate* unmanaged<nint, uint, nint, nint, nint> ours = &Take;
        library = SetWindowLongPtr((nint)Raylib.GetWindowHandle(), Procedure, (nint)ours);
        return library == 0 ? null : new();
    }

    [UnmanagedCallersOnly]
    private static nint Take(nint window, uint message, nint first, nint second)
    {
        // The message goes on unchanged, so the library still learns of the press.
        if (message == LeftButtonDown) count++;
        return CallWindowProc(library, window, message, first, second);
    }

    [DllImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static extern nint SetWindowLongPtr(nint window, int index, nint value);
    [DllImport("user32", EntryPoint = "CallWindowProcW")]
    private static extern nint CallWindowProc(nint procedure, nint window, uint message, nint first, nint second);
}
