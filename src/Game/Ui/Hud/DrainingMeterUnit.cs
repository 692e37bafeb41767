namespace Plinder;

/// <summary>One lump of sugar in a power-up's meter.</summary>
public sealed class DrainingMeterUnit : MeterUnit
{
    public static readonly Template Template = Make<DrainingMeterUnit>("meter.sugar");
}
