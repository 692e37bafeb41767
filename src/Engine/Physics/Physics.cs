namespace Plinder.Engine;

/// <summary>
/// Two halves behind one wrapper. The field, our own grid of all colliders, answers who is where; the solver moves bodies
/// and resolves their contacts. Queries see triggers and moves made earlier in the same step, and a start inside a shape
/// hits it at distance 0.
/// </summary>
public sealed class Physics
{
    public const float Gravity = 9.81f;
    /// <summary>What queries see that name no layers.</summary>
    public const uint Default = uint.MaxValue;

    private readonly uint[] meets = Enumerable.Repeat(uint.MaxValue, 32).ToArray();
    private readonly uint[] passes = new uint[32];
    private readonly ColliderGrid field = new();
    private readonly Contacts contacts;
    private readonly Solver solver;
    private readonly List<Body> bodies = [];
    private readonly List<Collider> found = [];
    private int number;
    private int grouping = 1;       // changes with the question whose collider is whose
    private int grouped;

    public Physics(Scene scene)
    {
        contacts = new Contacts(scene, field);
        solver = new Solver(this, field, contacts);
    }

    /// <summary>Whether things in these two layers touch at all.</summary>
    public void SetMeets(byte a, byte b, bool meet)
    {
        if (meet)
        {
            meets[a] |= 1u << b;
            meets[b] |= 1u << a;
        }
        else
        {
            meets[a] &= ~(1u << b);
            meets[b] &= ~(1u << a);
        }
    }

    /// <summary>Solids in these two layers go through each other without a word, while their triggers still report.</summary>
    public void LetPass(byte a, byte b)
    {
        passes[a] |= 1u << b;
        passes[b] |= 1u << a;
    }

    /// <summary>Whether solids in these two layers stop each other.</summary>
    public bool Meets(byte a, byte b) => (Met(a) & 1u << b) != 0;
    /// <summary>All layers whose solids stop those of this one.</summary>
    public uint Met(byte layer) => meets[layer] & ~passes[layer];
    /// <summary>All layers with which this one has trigger contacts.</summary>
    public uint Sensed(byte layer) => meets[layer];

    /// <summary>Layers that only a query naming them sees.</summary>
    public uint Unseen { get; set; }

    // ---- queries

    /// <summary>The nearest hit. Edges count as solid. Without an end the ray goes on to the end of the world.</summary>
    public Hit Ray(
        Vector2 from, Vector2 direction, float length = float.PositiveInfinity, uint layers = Default, SceneObject? except = null)
        => Sweep(from, default, 0, direction, length, layers, except);

    /// <summary>An upright box on its way; with length 0 it asks who is there.</summary>
    public Hit BoxCast(
        Vector2 middle, Vector2 size, Vector2 direction, float length, uint layers = Default, SceneObject? except = null)
        => Sweep(middle, Vector2.Max(size / 2 - new Vector2(0.01f), new Vector2(0.001f)), 0, direction, length, layers, except);

    public Hit CircleCast(
        Vector2 middle, float radius, Vector2 direction, float length, uint layers = Default, SceneObject? except = null)
        => Sweep(middle, default, radius, direction, length, layers, except);

    private Hit Sweep(Vector2 from, Vector2 half, float radius, Vector2 direction, float length, uint layers, SceneObject? except)
    {
        var quest = Quest(from, half, radius, direction, length, layers, except);
        field.Sweep(ref quest);
        return quest.Found == null ? default : new Hit(quest.Found, from + quest.Direction * quest.Way, quest.Normal, quest.Way);
    }

    private ColliderGrid.Quest Quest(
        Vector2 from, Vector2 half, float radius, Vector2 direction, float length, uint layers, SceneObject? except)
    {
        float size = direction.Length();
        return new ColliderGrid.Quest
        {
            From = from,
            Half = half,
            Radius = radius,
            Except = except,
            Direction = size == 0 ? Vector2.UnitX : size == 1 ? direction : direction / size,
            Length = size == 0 ? 0 : length,
            Layers = Seen(layers),
        };
    }

    /// <summary>All that the ray meets, the nearest first. Returns how many.</summary>
    public int RayAll(
        Vector2 from, Vector2 direction, float length, List<Hit> list, uint layers = Default, SceneObject? except = null)
    {
        list.Clear();
        var quest = Quest(from, default, 0, direction, length, layers, except);
        quest.All = list;
        field.Sweep(ref quest);
        list.Sort(static (a, b) =>
            a.Distance != b.Distance ? a.Distance.CompareTo(b.Distance) : a.Collider!.Number.CompareTo(b.Collider!.Number));
        return list.Count;
    }

    /// <summary>All that a circle overlaps, the oldest first. Returns how many.</summary>
    public int Circle(Vector2 middle, float radius, List<Collider> list, uint layers = Default)
    {
        Near(middle - new Vector2(radius), middle + new Vector2(radius), list, layers);
        for (int i = list.Count - 1; i >= 0; i--)
            if (!Shapes.Overlap(list[i], middle, radius)) list.RemoveAt(i);
        return list.Count;
    }

    /// <summary>All that an upright box overlaps, the oldest first. Returns how many.</summary>
    public int Box(Vector2 middle, Vector2 size, List<Collider> list, uint layers = Default)
    {
        Vector2 low = middle - size / 2, high = middle + size / 2;
        Near(low, high, list, layers);
        for (int i = list.Count - 1; i >= 0; i--)
            if (!Shapes.Overlap(list[i], low, high)) list.RemoveAt(i);
        return list.Count;
    }

    /// <summary>The oldest collider at this point.</summary>
    public Collider? At(Vector2 point, uint layers = Default)
    {
        Near(point, point, found, layers);
        foreach (var c in found)
            if (Shapes.Holds(c, point)) return c;
        return null;
    }

    /// <summary>Whether this collider touches anything in these layers right now, such as the floor on which it rests.</summary>
    public bool Touches(Collider collider, uint layers)
    {
        const float rest = 0.25f;
        if (!collider.Live) return false;
        field.Settle();
        Near(collider.low - new Vector2(rest), collider.high + new Vector2(rest), found, layers);
        foreach (var c in found)
            if (c != collider && Shapes.Overlap(collider, c, rest)) return true;
        return false;
    }

    private void Near(Vector2 low, Vector2 high, List<Collider> list, uint layers)
    {
        list.Clear();
        field.Settle();
        field.Near(low, high, Seen(layers), list);
        if (list.Count > 1) list.Sort(static (a, b) => a.Number.CompareTo(b.Number));
    }

    private uint Seen(uint layers) => layers == Default ? ~Unseen : layers;

    // ---- what the tree tells

    internal void Add(Collider c)
    {
        if (c.Number == 0) c.Number = ++number;
        if (!c.Placed) field.Moved(c);
        grouping++;
    }

    internal void Remove(Collider c) => field.Remove(c);
    internal void Moved(Collider c) => field.Moved(c);
    /// <summary>A collider may belong to another body now.</summary>
    internal void Regroup() => grouping++;

    internal void Add(Body body)
    {
        bodies.Add(body);
        grouping++;
    }

    internal void Remove(Body body)
    {
        bodies.Remove(body);
        solver.Drop(body);
        foreach (var c in body.Colliders)
            if (c.Owner == body) c.Owner = null;
        body.Colliders.Clear();
        grouping++;
    }

    // ---- the step

    internal void Step()
    {
        contacts.NextStep();
        Group();
        field.Settle();
        foreach (var body in bodies) body.Restrain();
        solver.Step(bodies);
        field.Settle();
        contacts.FindTriggers(bodies, this);
        contacts.Tell();
    }

    /// <summary>Gives each body its colliders.</summary>
    private void Group()
    {
        if (grouped == grouping) return;
        grouped = grouping;
        foreach (var body in bodies)
        {
            foreach (var c in body.Colliders)
                if (c.Owner == body) c.Owner = null;
            body.Colliders.Clear();
        }
        foreach (var body in bodies)
        {
            body.Level = 0;
            for (var item = body.Object.Parent; item != null; item = item.Parent) body.Level++;
            Gather(body, body.Object);
        }
        // Parents move first, then their children go to where the solver wants them.
        for (int i = 1; i < bodies.Count; i++)
            for (int j = i; j > 0 && bodies[j - 1].Level > bodies[j].Level; j--)
                (bodies[j - 1], bodies[j]) = (bodies[j], bodies[j - 1]);
    }

    private static void Gather(Body body, SceneObject item)
    {
        foreach (var component in item.Components)
            if (component is Collider { Live: true } c)
            {
                c.Owner = body;
                body.Colliders.Add(c);
            }
        foreach (var child in item.Children)
            if (child.ActiveInTree && child.Get<Body>() is not { Live: true }) Gather(body, child);
    }
}
