using System.Reflection;

namespace Plinder.Engine;

[Flags]
internal enum Steps
{
    None = 0, Physics = 1, Frame = 2, Late = 4, Start = 8,
    Triggers = 16, TriggerStays = 32, Collisions = 64, CollisionStays = 128, Pointer = 256,
}

/// <summary>Which steps a class overrides, found once per class: who has none of a kind is in no list.</summary>
internal sealed record Traits(Steps Steps, int Order)
{
    private static readonly System.Collections.Concurrent.ConcurrentDictionary<Type, Traits> known = new();

    public static Traits Of(Component component) => known.GetOrAdd(component.GetType(), Read);

    private static Traits Read(Type type)
    {
        bool Has(string method) => type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(Component);
        var steps = Steps.None;
        if (Has("PhysicsStep")) steps |= Steps.Physics;
        if (Has("FrameStep")) steps |= Steps.Frame;
        if (Has("LateStep")) steps |= Steps.Late;
        if (Has("Started")) steps |= Steps.Start;
        if (Has("TriggerEntered") || Has("TriggerLeft")) steps |= Steps.Triggers;
        if (Has("TriggerStays")) steps |= Steps.Triggers | Steps.TriggerStays;
        if (Has("CollisionBegan") || Has("CollisionEnded")) steps |= Steps.Collisions;
        if (Has("CollisionStays")) steps |= Steps.Collisions | Steps.CollisionStays;
        if (Has("PointerPressed") || Has("PointerReleased") || Has("Tapped") || Has("PointerLeft")) steps |= Steps.Pointer;
        return new Traits(steps, type.GetCustomAttribute<OrderAttribute>(true)?.Number ?? 0);
    }
}

/// <summary>
/// The components that take one kind of step, in order. Switching off only clears a flag, switching on appends to the
/// arrivals; both are settled when the list is next walked, so it may change while it is walked.
/// </summary>
internal sealed class StepList(Steps kind, Action<Component> run)
{
    private List<Component> items = [];
    private List<Component> spare = [];
    private readonly List<Component> arriving = [];
    private bool stale;

    public void Add(Component component)
    {
        if ((component.Listed & kind) != 0) return;
        component.Listed |= kind;
        arriving.Add(component);
    }

    public void Leave() => stale = true;

    public void Run(Scene scene)
    {
        Settle();
        for (int i = 0; i < items.Count;)
        {
            try
            {
                for (; i < items.Count; i++)
                    if (items[i].Live) run(items[i]);
            }
            catch (Exception e)
            {
                scene.Log.Fault(items[i], kind.ToString(), e);
                i++;
            }
        }
    }

    private void Settle()
    {
        if (arriving.Count == 0 && !stale) return;
        arriving.Sort(static (a, b) => a.Key.CompareTo(b.Key));
        spare.Clear();
        int next = 0;
        foreach (var item in items)
        {
            while (next < arriving.Count && arriving[next].Key < item.Key) Keep(arriving[next++]);
            Keep(item);
        }
        while (next < arriving.Count) Keep(arriving[next++]);
        arriving.Clear();
        (items, spare) = (spare, items);
        spare.Clear();
        stale = false;

        void Keep(Component c)
        {
            if (c.Live) spare.Add(c);
            else c.Listed &= ~kind;
        }
    }
}
