/*
 * Gives a fixed estimate of what one advert earns. The lookup takes the row of the currency, or a
 * shared default row for a code that has none, then picks the column by platform and advert kind.
 */
using Rates = (float Interstitial, float Incentivized, float IosInterstitial, float IosIncentivized);

namespace Plinder;

/// <summary>What one advert is thought to earn, by currency, platform and kind.</summary>
public static class RevenueEstimates
{
    /// <summary>Blended: the currency is not known, and the value an average.</summary>
    public readonly record struct ECPM_RESULT(string currencySymbol, float ECPM, bool blended);

    private const string homeCurrency = "GBP", anyCurrency = "DEFAULT";

    private static readonly Dictionary<string, Rates> table = new()
    {
        ["USD"] = (0.0015f, 0.00198f, 0.00247f, 0.00342f),
        ["GBP"] = (0.00112f, 0.00143f, 0.00146f, 0.00215f),
        ["CAD"] = (0.00208f, 0.00115f, 0.00308f, 0.00611f),
        ["CNY"] = (0.00092f, 0.00472f, 0.00881f, 0.02723f),
        ["EUR"] = (0.00064f, 0.00085f, 0.00119f, 0.00201f),
        ["AUD"] = (0.00201f, 0.00202f, 0.00297f, 0.00264f),
        [anyCurrency] = (0.00079f, 0.00107f, 0.00153f, 0.00244f),
    };

    public static ECPM_RESULT getECPMValueForCurrency(string? currency, bool isAndroid, bool isInterstitial)
    {
        // Without a currency there is no estimate: the value is zero, and it is not marked as
        // blended.
        if (currency == null) return new(homeCurrency, 0, blended: false);
        // Codes must match exactly, so "usd" counts as unknown.
        bool known = table.ContainsKey(currency);
        var row = table[known ? currency : anyCurrency];
        float value = (isAndroid, isInterstitial) switch
        {
            (true, true) => row.Interstitial,
            (true, false) => row.Incentivized,
            (false, true) => row.IosInterstitial,
            (false, false) => row.IosIncentivized,
        };
        // A value from the default row is labelled GBP: "JPY" for an Android interstitial gives
        // GBP, 0.00079 and blended true.
        return new(known ? currency : homeCurrency, value, !known);
    }
}
