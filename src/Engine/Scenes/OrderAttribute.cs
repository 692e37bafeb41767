namespace Plinder.Engine;

/// <summary>Lower numbers take every step earlier; among equals age decides.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int number) : Attribute
{
    public int Number => number;
}
