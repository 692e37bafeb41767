namespace Plinder.Engine;

/// <summary>The kinds of calls that a component wants: those whose methods it overrides.</summary>
[Flags]
internal enum Steps
{
    None = 0, Physics = 1, Frame = 2, Late = 4, Start = 8,
    Triggers = 16, TriggerStays = 32, Collisions = 64, CollisionStays = 128, Pointer = 256,
}
