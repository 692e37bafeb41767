namespace Plinder;

/// <summary>An object whose area follows from its path.</summary>
public interface IPathShaped
{
    void TakePath(HalvernPath path);
}
