/*
 * Turns a language's English name into a two-letter country code through a fixed table, whose
 * "Unknown" entry answers for names it lacks. Languages may share a country, as Basque, Catalan
 * and Spanish share ES, so a code does not lead back to one language.
 */
namespace Plinder;

public static partial class HalvernUtils
{
    /// <summary>A country for a language, by the language's English name.</summary>
    public static readonly Dictionary<string, string> CountryCodes = new()
    {
        ["Afrikaans"] = "ZA",
        ["Arabic"] = "SA",
        ["Basque"] = "ES",
        ["Belarusian"] = "BY",
        ["Bulgarian"] = "BG",
        ["Catalan"] = "ES",
        ["Chinese"] = "CN",
        ["Czech"] = "CZ",
        ["Danish"] = "DK",
        ["Dutch"] = "NL",
        ["English"] = "US",
        ["Estonian"] = "EE",
        ["Faroese"] = "FO",
        ["Finnish"] = "FI",
        ["French"] = "FR",
        ["German"] = "DE",
        ["Greek"] = "GR",
        ["Hebrew"] = "IL",
        ["Hungarian"] = "HU",
        ["Icelandic"] = "IS",
        ["Indonesian"] = "ID",
        ["Italian"] = "IT",
        ["Japanese"] = "JP",
        ["Korean"] = "KR",
        ["Latvian"] = "LV",
        ["Lithuanian"] = "LT",
        ["Norwegian"] = "NO",
        ["Polish"] = "PL",
        ["Portuguese"] = "PT",
        ["Romanian"] = "RO",
        ["Russian"] = "RU",
        ["Serbo-Croatian"] = "RS",
        ["Slovak"] = "SK",
        ["Slovenian"] = "SI",
        ["Spanish"] = "ES",
        ["Swedish"] = "SE",
        ["Thai"] = "TH",
        ["Turkish"] = "TR",
        ["Ukrainian"] = "UA",
        ["Vietnamese"] = "VN",
        ["Unknown"] = "US",
    };

    /// <summary>
    /// The fallback is looked up on every call, even for a listed language, so without the
    /// "Unknown" entry each call would throw. Case counts: "Danish" gives DK, "danish" gives US.
    /// </summary>
    public static string ToCountryCode(string language) => CountryCodes.GetValueOrDefault(language, CountryCodes["Unknown"]);
}
