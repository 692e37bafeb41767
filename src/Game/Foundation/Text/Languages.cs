namespace Plinder;

/// <summary>The languages of the game. It speaks that of the player's system, else English.</summary>
public static class Languages
{
    public enum Language { ENGLISH, SPANISH, CHINESE, RUSSIAN, GERMAN, FRENCH, PORTUGUESE, LENGTH, NONE }

    public static readonly string[] languageStrings =
    [
        "English", "Spanish", "Chinese", "Russian", "German", "French", "Portuguese",
    ];
    private static readonly string[] codes = ["en", "es", "zh", "ru", "de", "fr", "pt"];

    public static event Action<Language>? onLanguageChange;

    private static Language? current;

    public static string GetString(Language language) => languageStrings[(int)language];
    public static bool IsValid(Language language) => language < Language.LENGTH;

    /// <summary>-1 when none is called so.</summary>
    public static Language GetLanguage(string name) => (Language)Array.IndexOf(languageStrings, name);

    public static Language GetCurrentLanguage() => current ??= Texts.Has(OfSystem()) ? OfSystem() : Language.ENGLISH;

    /// <summary>What the player's system speaks; -1 when the game does not.</summary>
    public static Language OfSystem() => OfCode(Outside.Language);

    /// <summary>By its two letters, such as "pt"; -1 when the game does not speak it.</summary>
    public static Language OfCode(string code) => (Language)Array.IndexOf(codes, code);

    /// <summary>From the next text on, if the game has texts in it. What is written stays until it is written anew.</summary>
    public static void ChangeLanguage(Language language)
    {
        if (Texts.Has(language)) current = language;
    }

    public static void LanguageChangeEvent(string name)
    {
        var language = GetLanguage(name);
        if (onLanguageChange == null) return;
        Outside.Log.Line($"-> EVENT NEW LANGUAGE: {language}");
        onLanguageChange(language);
    }
}
