using System.Buffers;

namespace Plinder;

/// <summary>Lets plain markup pass and nothing else, before a downloaded text is read.</summary>
public static class TextValidator
{
    private static readonly SearchValues<char> allowed =
        SearchValues.Create("abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789<>?:_,@\"/= \n\t");

    public static bool isValid(string text) => !text.AsSpan().ContainsAnyExcept(allowed);
}
