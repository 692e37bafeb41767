/*
 * Shortens or capitalises a text; null stays null in Truncate, whose comparison is then false, but
 * UppercaseFirst gives "".
 */
namespace Plinder;

/// <summary>Small changes to a text.</summary>
public static class StringExt
{
    public static string? Truncate(this string? s, int maxLength) => s?.Length > maxLength ? s[..maxLength] : s;

    public static string UppercaseFirst(this string? s) => string.IsNullOrEmpty(s) ? "" : char.ToUpperInvariant(s[0]) + s[1..];
}
