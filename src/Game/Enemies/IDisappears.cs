namespace Plinder;

/// <summary>On an enemy that leaves in a puff when the player continues after a death. It destroys its object at the end.</summary>
public interface IDisappears
{
    void disappear();
}
