/*
 * Derives from a component's runtime type, by reflection, its step flags and order number, and
 * caches both per type, so later instances cost one lookup.
 */
using System.Reflection;

namespace Plinder.Engine;

/// <summary>Which steps a class overrides, found once per class: its components are only in the lists of those steps.</summary>
internal sealed record Traits(Steps Steps, int Order)
{
    private static readonly System.Collections.Concurrent.ConcurrentDictionary<Type, Traits> known = new();

    public static Traits Of(Component component) => known.GetOrAdd(component.GetType(), Read);

    private static Traits Read(Type type)
    {
        // The nearest class declaring the method counts, so an inherited override does too, even
        // an empty one. Names are plain strings: renaming a method in Component without changing
        // it here makes the lookup null and this throws.
        bool Has(string method)
            => type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(Component);
        var steps = Steps.None;
        if (Has("PhysicsStep")) steps |= Steps.Physics;
        if (Has("FrameStep")) steps |= Steps.Frame;
        if (Has("LateStep")) steps |= Steps.Late;
        if (Has("Started")) steps |= Steps.Start;
        if (Has("TriggerEntered") || Has("TriggerLeft")) steps |= Steps.Triggers;
        // Overriding only TriggerStays gives 16 | 32 = 48, so a stay flag never stands without
        // Triggers.
        if (Has("TriggerStays")) steps |= Steps.Triggers | Steps.TriggerStays;
        if (Has("CollisionBegan") || Has("CollisionEnded")) steps |= Steps.Collisions;
        if (Has("CollisionStays")) steps |= Steps.Collisions | Steps.CollisionStays;
        if (Has("PointerPressed") || Has("PointerReleased") || Has("Tapped") || Has("PointerLeft")) steps |= Steps.Pointer;
        // Base classes are searched for the attribute too; without one the order is 0.
        return new Traits(steps, type.GetCustomAttribute<OrderAttribute>(true)?.Number ?? 0);
    }
}
