namespace Plinder.Engine;

/// <summary>
/// The pairs of colliders that touch. Began, stays and ended come from comparing the pairs of this step with those of the
/// last one, so a body may change its kind, shape or facing inside a trigger without a false word, and switching a collider
/// off ends its contacts. All are told after the solver, when the handlers may change anything.
/// </summary>
internal sealed class Contacts(Scene scene, ColliderGrid field)
{
    private sealed class Pair
    {
        public ulong Key;
        public Collider A = null!, B = null!;
        public SceneObject? BodyA, BodyB;       // as they were when last seen: a collider that left may have none any more
        public bool Solid, Held;
        public int Began, Seen;
        public Vector2 Normal;              // from A to B
        public Vector2 Velocity;            // of A as seen from B
        public Vector2 First, Second;
        public int Count;

        /// <summary>Through their parents, colliders and bodies would keep a whole destroyed level in memory.</summary>
        public void Forget() => (A, B, BodyA, BodyB) = (null!, null!, null, null);
    }

    private readonly Dictionary<ulong, Pair> known = [];
    private readonly Stack<Pair> spare = [];
    private readonly List<Collider> near = [];
    private List<Pair> pairs = [], last = [];
    private readonly List<Component> listeners = [];
    private readonly Collision collision = new();
    private int step;

    public void NextStep() => step++;

    public void Note(
        Collider a, Collider b, Vector2 normal, Vector2 velocity, int count, Vector2 first, Vector2 second, bool held)
    {
        var pair = Touch(a, b, solid: true);
        bool turned = pair.A != a;
        // Within a step the first word on speed holds: later ones come after the contact was solved.
        if (pair.Seen != step)
        {
            See(pair);
            pair.Velocity = turned ? -velocity : velocity;
        }
        pair.Normal = turned ? -normal : normal;
        (pair.Count, pair.First, pair.Second, pair.Held) = (count, first, second, held);
    }

    private void See(Pair pair)
    {
        pair.Seen = step;
        pair.BodyA = pair.A.Owner?.Object;
        pair.BodyB = pair.B.Owner?.Object;
    }

    private Pair Touch(Collider a, Collider b, bool solid)
    {
        if (a.Number > b.Number) (a, b) = (b, a);
        ulong key = (ulong)a.Number << 33 | (ulong)b.Number << 1 | (solid ? 1u : 0);
        if (known.TryGetValue(key, out var pair)) return pair;
        if (!spare.TryPop(out pair)) pair = new Pair();
        (pair.Key, pair.A, pair.B, pair.Solid, pair.Began, pair.Seen) = (key, a, b, solid, step, 0);
        known.Add(key, pair);
        pairs.Add(pair);
        return pair;
    }

    /// <summary>Triggers, for bodies of every kind: the library knows them only for dynamic ones.</summary>
    public void FindTriggers(List<Body> bodies, Physics physics)
    {
        foreach (var body in bodies)
        {
            if (body.Type == BodyType.Still) continue;
            foreach (var mine in body.Colliders)
            {
                near.Clear();
                field.Near(mine.low, mine.high, physics.Sensed(mine.Object.Layer), near);
                foreach (var other in near)
                {
                    if (!mine.IsTrigger && !other.IsTrigger || other.Owner == body || mine.IsSparedOrSpares(other)) continue;
                    if (other.Owner is { Type: not BodyType.Still } && other.Number < mine.Number) continue; // found from there
                    if (Shapes.Overlap(mine, other)) See(Touch(mine, other, solid: false));
                }
            }
        }
    }

    public void Tell()
    {
        (last, pairs) = (pairs, last);
        pairs.Clear();
        // Ended contacts are told first: a body that changes from one piece of mud to the next stays in the mud.
        foreach (var pair in last)
        {
            if (pair.Seen == step) continue;
            known.Remove(pair.Key);
            if (pair.Solid)
                Tell(pair, Steps.Collisions, static (c, collision) => c.RunCollisionEnded(collision.Other), "CollisionEnded");
            else Tell(pair, Steps.Triggers, static (c, collision) => c.RunTriggerLeft(collision.Other), "TriggerLeft");
        }
        foreach (var pair in last)
        {
            if (pair.Seen != step)
            {
                pair.Forget();
                spare.Push(pair);
                continue;
            }
            pairs.Add(pair);
            bool began = pair.Began == step;
            if (pair.Solid)
            {
                if (began)
                    Tell(pair, Steps.Collisions, static (c, collision) => c.RunCollisionBegan(collision), "CollisionBegan");
                else Tell(pair, Steps.CollisionStays, static (c, collision) => c.RunCollisionStays(collision), "CollisionStays");
            }
            else if (began)
                Tell(pair, Steps.Triggers, static (c, collision) => c.RunTriggerEntered(collision.Other), "TriggerEntered");
            else Tell(pair, Steps.TriggerStays, static (c, collision) => c.RunTriggerStays(collision.Other), "TriggerStays");
        }
    }

    /// <summary>Both sides get their word, even if the first one ends the other.</summary>
    private void Tell(Pair pair, Steps kind, Action<Component, Collision> run, string step)
    {
        bool left = pair.Seen != this.step;
        listeners.Clear();
        Listen(pair.A, pair.BodyA, kind, left);
        int first = listeners.Count;
        Listen(pair.B, pair.BodyB, kind, left);
        if (listeners.Count == 0) return;
        for (int i = 0; i < listeners.Count; i++)
        {
            var listener = listeners[i];
            if (listener.Gone) continue;
            bool isB = i >= first;
            collision.Mine = isB ? pair.B : pair.A;
            collision.Other = isB ? pair.A : pair.B;
            collision.Normal = isB ? pair.Normal : -pair.Normal;
            collision.RelativeVelocity = isB ? pair.Velocity : -pair.Velocity;
            (collision.Count, collision.First, collision.Second, collision.Held) =
                (pair.Count, pair.First, pair.Second, pair.Held);
            try { run(listener, collision); }
            catch (Exception e) { scene.Log.Fault(listener, step, e); }
        }
    }

    /// <summary>The components on the collider's object and on its body's.</summary>
    private void Listen(Collider c, SceneObject? body, Steps kind, bool left)
    {
        Add(c.Object);
        if (body != null && body != c.Object) Add(body);

        void Add(SceneObject item)
        {
            for (int i = 0; i < item.Components.Count; i++)     // foreach would leave garbage here
            {
                var component = item.Components[i];
                if ((component.Live || left && component.On) && (Traits.Of(component).Steps & kind) != 0)
                    listeners.Add(component);
            }
        }
    }
}
