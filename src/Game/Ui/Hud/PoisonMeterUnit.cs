namespace Plinder;

/// <summary>One skull of the poison meter.</summary>
public sealed class PoisonMeterUnit : MeterUnit
{
    public static readonly Template Template = Make<PoisonMeterUnit>("meter.skull");
}
