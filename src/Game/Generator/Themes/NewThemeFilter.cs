namespace Plinder;

/// <summary>Holds the wish set of one theme.</summary>
public sealed class NewThemeFilter
{
    public Level.ELEMENT_NEEDED_SET whatWeWantSet = new();
}
