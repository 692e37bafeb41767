namespace Plinder.Engine;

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
