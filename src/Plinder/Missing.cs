using System.Runtime.InteropServices;

namespace Plinder.Desktop;

/// <summary>What the game needs of a machine and does not find, as a line for the player.</summary>
internal static class Missing
{
    private static readonly Version oldestGlibc = new(2, 35);

    /// <summary>What the window library's complaint means, if it can't open a window.</summary>
    public static string? In(string complaint) => complaint switch
    {
        // No OpenGL at all, one that is too old, and no picture format that fits.
        _ when complaint.StartsWith("GLFW: Error: 65542", StringComparison.Ordinal)
            || complaint.StartsWith("GLFW: Error: 65543", StringComparison.Ordinal)
            || complaint.StartsWith("GLFW: Error: 65545", StringComparison.Ordinal)
            => "Plinder needs OpenGL 3.3, and this machine has none. A driver from the maker of its graphics card may bring it.",
        _ when complaint.EndsWith("Failed to load Xlib", StringComparison.Ordinal)
            => "Plinder needs the library libX11, and this system has none.",
        _ when complaint.StartsWith("GLFW: Failed to init", StringComparison.Ordinal)
            => "Plinder needs a screen, and finds none.",
        _ => null,
    };

    /// <summary>Why the window library itself can't be loaded.</summary>
    public static string For(DllNotFoundException refusal)
    {
        if (OperatingSystem.IsMacOS() && !OperatingSystem.IsMacOSVersionAtLeast(15)) return "Plinder needs macOS 15 or newer.";
        if (OperatingSystem.IsLinux() && Version.Parse(Marshal.PtrToStringUTF8(GlibcVersion())!) is var own && own < oldestGlibc)
            return $"Plinder needs a Linux with glibc {oldestGlibc}, such as Debian 12 or Ubuntu 22.04; this one has {own}.";
        return $"Plinder can't start: {refusal.Message.Split(". ")[0]}.";
    }

    [DllImport("libc", EntryPoint = "gnu_get_libc_version")]
    private static extern nint GlibcVersion();
}
