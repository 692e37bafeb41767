using System.Globalization;

namespace Plinder.Desktop;

/// <summary>Finds what the player's system speaks, also in a program that was made without the library of cultures.</summary>
internal static class SystemLanguage
{
    /// <summary>Where Linux keeps it, as in "pt_BR.UTF-8". The first one that is set counts.</summary>
    private static readonly string[] variables = ["LC_ALL", "LC_MESSAGES", "LANG"];

    /// <summary>Two letters, such as "pt".</summary>
    public static string Code()
    {
        if (CultureInfo.CurrentUICulture is { Name: not "" } culture) return culture.TwoLetterISOLanguageName;
        string locale = variables.Select(Environment.GetEnvironmentVariable)
            .FirstOrDefault(value => !string.IsNullOrEmpty(value)) ?? "";
        return locale.Split('_', '-', '.', '@')[0];
    }
}
