/*
 * Gives the calendar its own FlashBase, with its own limit on flashes, reached through instance.
 */
namespace Plinder;

/// <summary>Over the calendar.</summary>
public sealed class CalendarScreenFlash : FlashBase
{
    public static CalendarScreenFlash? instance;

    protected override void Created() => instance = this;

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }
}
