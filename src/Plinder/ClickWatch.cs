namespace Plinder.Desktop;

/// <summary>
/// Counts presses of the first mouse button. The window library keeps only the button's last state, so a press that begins
/// and ends between two looks is gone; touch screens, touchpads and slow machines make many.
/// </summary>
internal abstract class ClickWatch
{
    public abstract int Count { get; }

    /// <summary>
    /// Whether it counts the presses that the library looks at: those on this window, and none that is still to be told.
    /// </summary>
    public virtual bool InStep => false;

    /// <summary>For the open window. None where nobody tells: then looking every millisecond has to do.</summary>
    public static ClickWatch? Start()
        => OperatingSystem.IsWindows() ? WindowsClickWatch.Begin()
            : OperatingSystem.IsMacOS() ? MacClickWatch.Begin()
            : XClickWatch.Begin();
}
