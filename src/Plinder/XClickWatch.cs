/*
 * Counts raw presses of the first mouse button through the XInput extension, over a connection to
 * the X server that it opens for itself. Begin does all the setting up and returns null where a
 * library, the extension or its version is missing. Then Listen has the connection to itself and
 * raises the count, which other threads read.
 */
using System.Runtime.InteropServices;

namespace Plinder.Desktop;

/// <summary>Listens to X11 on a thread of its own.</summary>
internal sealed unsafe class XClickWatch : ClickWatch
{
    private const int GenericEvent = 35, RawButtonPress = 15, AllMasters = 1;
    private int count;

    public override int Count => Volatile.Read(ref count);

    private XClickWatch() { }

    /// <summary>None where there is no X11.</summary>
    public static XClickWatch? Begin()
    {
        try
        {
            nint display = XOpenDisplay(null);
            int major = 2, minor = 2;       // before 2.1 a press that some other program grabs is not told
            if (display == 0 || XQueryExtension(display, in "XInputExtension\0"u8[0], out int opcode, out _, out _) == 0
                || XIQueryVersion(display, ref major, ref minor) != 0) return null;
            // One bit for each kind of event: 1 << 15 fits the single int, whose 4 bytes are the
            // mask's length. The mask points to this local, so it has to be used before Begin
            // returns.
            int wanted = 1 << RawButtonPress;
            var mask = new EventMask { Device = AllMasters, Length = sizeof(int), Bits = &wanted };
            // Raw events are told to the root window only. Selecting comes before the thread
            // starts, so two threads never use the connection at once.
            _ = XISelectEvents(display, XDefaultRootWindow(display), &mask, 1);
            var watch = new XClickWatch();
            // In the background, because Listen never returns and would otherwise keep the process
            // alive.
            new Thread(() => watch.Listen(display, opcode)) { IsBackground = true, Name = "clicks" }.Start();
            return watch;
        }
        catch (Exception e) when (e is DllNotFoundException or EntryPointNotFoundException) { return null; }
    }

    private void Listen(nint display, int opcode)
    {
        // XNextEvent fills in a whole event, 24 * 8 = 192 bytes, which is more than Event
        // declares.
        var any = stackalloc long[24];                  // the size of the largest event
        var told = (Event*)any;
        while (true)
        {
            _ = XNextEvent(display, told);
            // Where XGetEventData gives 0 there is nothing to free, so skipping the end of the
            // loop is right. Once it has succeeded, XFreeEventData must follow.
            if (told->Type != GenericEvent || told->Extension != opcode || XGetEventData(display, told) == 0) continue;
            // Interlocked here and Volatile in Count, as writer and reader are on different
            // threads.
            if (told->Kind == RawButtonPress && told->Data->Button == 1) Interlocked.Increment(ref count);
            XFreeEventData(display, told);
        }
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct EventMask { public int Device, Length; public int* Bits; }

    /// <summary>
    /// Order and widths have to match what Xlib writes; nuint stands for C's unsigned long.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct Event
    {
        public int Type; public nuint Serial; public int Sent; public nint Display;
        public int Extension, Kind; public uint Cookie; public RawEvent* Data;
    }

    /// <summary>
    /// Only the beginning of Xlib's structure, up to the button. That is enough, as it is only read
    /// through a pointer.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct RawEvent
    {
        public int Type; public nuint Serial; public int Sent; public nint Display;
        public int Extension, Kind; public nuint Time; public int Device, Source, Button;
    }

    [DllImport("libX11.so.6")] private static extern nint XOpenDisplay(byte* name);
    [DllImport("libX11.so.6")] private static extern nuint XDefaultRootWindow(nint display);
    [DllImport("libX11.so.6")]
    private static extern int XQueryExtension(
        nint display, in byte name, out int opcode, out int first, out int error);
    [DllImport("libX11.so.6")] private static extern int XNextEvent(nint display, Event* to);
    [DllImport("libX11.so.6")] private static extern int XGetEventData(nint display, Event* to);
    [DllImport("libX11.so.6")] private static extern void XFreeEventData(nint display, Event* of);
    [DllImport("libXi.so.6")] private static extern int XIQueryVersion(nint display, ref int major, ref int minor);
    [DllImport("libXi.so.6")] private static extern int XISelectEvents(nint display, nuint window, EventMask* masks, int count);
}
