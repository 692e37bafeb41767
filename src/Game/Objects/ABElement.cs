namespace Plinder;

/// <summary>A blue or pink block; every jump makes the one colour solid and the other hollow.</summary>
public sealed class ABElement : Component
{
    public bool pinkElement;
}
