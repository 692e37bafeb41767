namespace Plinder;

/// <summary>
/// The one clock that keeps all clockwork in step: four seconds off, four on. The level drives it, and nothing ever resets it.
/// </summary>
public static class ClockworkTime
{
    public const float PERIOD = 4;

    public delegate void OnClockTickOn();
    public delegate void OnClockTickOff();

    public static event OnClockTickOn? onClockTickOnEvent;
    public static event OnClockTickOff? onClockTickOffEvent;

    /// <summary>Seconds gone in this phase.</summary>
    public static float timer;
    /// <summary>While a tick is told, this is still the phase that ends.</summary>
    public static bool on;

    /// <summary>Seconds until the next tick that turns it on, or off.</summary>
    public static float TimeUntil(bool on) => PERIOD - timer + (on == ClockworkTime.on ? PERIOD : 0);

    public static void UpdateTime(float timeDelta)
    {
        timer += timeDelta;
        if (timer >= PERIOD) ReachTime();
    }

    public static void ReachTime()
    {
        timer = 0;
        if (on) TickOff();
        else TickOn();
        on = !on;
    }

    public static void TickOn() => onClockTickOnEvent?.Invoke();
    public static void TickOff() => onClockTickOffEvent?.Invoke();
}
