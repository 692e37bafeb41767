namespace Plinder.Chunks;

/// <summary>A mistake on the command line.</summary>
sealed class UsageException(string what) : Exception(what);
