namespace Plinder.Engine;

/// <summary>A mistake in a content file: one clear line with file and line number.</summary>
public sealed class ContentException(string file, int line, string what)
    : Exception($"{Path.GetFileName(file)}:{line}: {what}");
