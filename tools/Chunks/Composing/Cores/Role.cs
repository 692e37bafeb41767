namespace Plinder.Chunks;

/// <summary>
/// What the things of some signs are to the climb: the way up, which is closed without them, or a danger, which must cross the
/// line of the fruit. To try the core without them, they are replaced by another sign.
/// </summary>
sealed record Role(Role.Kind Is, string Signs = "", char Replacement = '.')
{
    public enum Kind { Way, Danger, Neither }
}
