namespace Plinder.Engine;

/// <summary>
/// The tree of objects and everything that steps it. One lives as long as the program; loading another scene destroys
/// all roots that are not kept and builds new ones. Who runs it calls <see cref="RunFrame"/> 60 times a second.
/// </summary>
public sealed class Scene
{
    private static readonly Dictionary<string, Func<IEnumerable<SceneObject>>> descriptions = [];
    private readonly StepList physicsSteps = new(Steps.Physics, static c => c.RunPhysicsStep());
    private readonly StepList frameSteps = new(Steps.Frame, static c => c.RunFrameStep());
    private readonly StepList lateSteps = new(Steps.Late, static c => c.RunLateStep());
    private List<Component> unstarted = [];
    private List<Component> starting = [];
    private readonly List<SceneObject> doomed = [];
    private readonly List<Component> doomedComponents = [];
    private readonly Stack<List<Component>> lists = [];     // for walks through the tree, which may nest
    private string? next;
    private long age;
    private int phase;

    public Scene()
    {
        Current = this;
        Routines = new Routines(this);
        Calls = new Calls(this);
        Physics = new Physics(this);
        Drawing = new Drawing(this);
        Tweens = new Tweens(this);
        Pointer = new Pointer(this);
    }

    /// <summary>The one that runs. A test makes its own.</summary>
    public static Scene Current { get; private set; } = null!;

    public string Name { get; private set; } = "";
    public Clock Clock { get; } = new();
    public Log Log { get; } = new();
    public Physics Physics { get; }
    public Drawing Drawing { get; }
    public Tweens Tweens { get; }
    public Pointer Pointer { get; }
    public Keys Keys { get; } = new();
    /// <summary>What is heard. The speaker pulls from it, or a test.</summary>
    public Mixer Mixer { get; } = new();
    internal Routines Routines { get; }
    internal Calls Calls { get; }
    internal List<SceneObject> Roots { get; } = [];
    public IReadOnlyList<SceneObject> RootObjects => Roots;

    /// <summary>How far the picture stands between the last physics step (0) and the next (1).</summary>
    public float Part => phase / 6f;

    /// <summary>Raised between the end of the old scene and the start of the new one.</summary>
    public event Action? Unloaded;
    public event Action? Loaded;

    /// <summary>The window was minimised (true) or came back (false).</summary>
    public event Action<bool>? Away;
    public void GoAway(bool away) => Away?.Invoke(away);

    /// <summary>The window has got (true) or lost (false) the focus.</summary>
    public event Action<bool>? Focus;
    public void ChangeFocus(bool focused) => Focus?.Invoke(focused);

    // ---- scenes

    /// <summary>
    /// Says what a scene is made of. All its components are created in their order before any of them is enabled.
    /// </summary>
    public static void Describe(string name, Func<IEnumerable<SceneObject>> roots) => descriptions[name] = roots;

    /// <summary>Asks for another scene; the present frame is finished first.</summary>
    public void Load(string name)
    {
        if (!descriptions.ContainsKey(name)) throw new ArgumentException($"no scene is called \"{name}\"");
        next = name;
    }

    private void Change()
    {
        var name = next!;
        Unload();
        next = null;    // what the old scene still asked for while it ended is void
        Name = name;
        Clock.NewScene();
        phase = 0;      // the first frame has no physics step: far pieces are off before the solver hears of them
        Unloaded?.Invoke();
        Take(descriptions[name]());
        Loaded?.Invoke();
    }

    /// <summary>Ends every root that is not kept, with its Disabled and Destroyed steps.</summary>
    public void Unload()
    {
        // What the dying leave behind, debris say, goes too.
        while (Roots.Find(static root => !root.Kept) is { } root) DestroyNow(root);
        Bury();
    }

    // ---- running

    public void RunFrame()
    {
        if (next != null) Change();
        Pointer.Sample();
        Keys.Sample();
        Clock.NextFrame();
        if (Clock.Runs)
        {
            phase += 5;     // 50 steps under 60 frames, in whole numbers
            if (phase >= 6)
            {
                phase -= 6;
                RunPhysicsStep();
            }
        }
        RunStarts();
        Pointer.Deliver();
        RunStarts();
        frameSteps.Run(this);
        Routines.Run(afterPicture: false);
        Calls.Run();
        Tweens.Run(physicsStep: false);
        RunStarts();
        lateSteps.Run(this);
        Bury();
        Drawing.Describe();
        Routines.Run(afterPicture: true);
    }

    public void RunPhysicsStep()
    {
        RunStarts();
        Clock.NextStep();
        Clock.InStep = true;
        try
        {
            physicsSteps.Run(this);
            RunStarts();
            Physics.Step();
            Tweens.Run(physicsStep: true);
        }
        finally { Clock.InStep = false; }
    }

    /// <summary>Comes before each kind of step, since the kind before it may have made somebody new.</summary>
    private void RunStarts()
    {
        while (unstarted.Count > 0)
        {
            (starting, unstarted) = (unstarted, starting);
            starting.Sort(static (a, b) => a.Key.CompareTo(b.Key));
            foreach (var c in starting)
            {
                c.AsksStart = false;
                if (!c.Live || c.WasStarted) continue;      // who is off asks again when switched on
                c.WasStarted = true;
                Guard(c, "Started", static c => c.RunStarted());
            }
            starting.Clear();
        }
    }

    internal void Guard(Component c, string step, Action<Component> run)
    {
        try { run(c); }
        catch (Exception e) { Log.Fault(c, step, e); }
    }

    // ---- coming and going

    /// <summary>Puts an object that was built by hand into the scene, as a root.</summary>
    public SceneObject Take(SceneObject item)
    {
        if (item.Parent == null) Roots.Add(item);
        var components = new List<Component>();
        Register(item, components);
        Create(components);
        RefreshTree(item);
        return item;
    }

    private void Take(IEnumerable<SceneObject> roots)
    {
        var all = roots.ToList();
        var components = new List<Component>();
        foreach (var root in all)
        {
            Roots.Add(root);
            Register(root, components);
        }
        Create(components);
        foreach (var root in all) RefreshTree(root);
    }

    private void Register(SceneObject item, List<Component> components)
    {
        item.Scene = this;
        foreach (var c in item.Components)
        {
            c.Key = ((long)Traits.Of(c).Order << 40) + age++;
            components.Add(c);
        }
        foreach (var child in item.Children) Register(child, components);
    }

    private void Create(List<Component> components)
    {
        components.Sort(static (a, b) => a.Key.CompareTo(b.Key));
        foreach (var c in components)
        {
            c.WasCreated = true;
            Guard(c, "Created", static c => c.RunCreated());
        }
    }

    internal void Take(Component c)
    {
        c.Key = ((long)Traits.Of(c).Order << 40) + age++;
        c.WasCreated = true;
        Guard(c, "Created", static c => c.RunCreated());
        Refresh(c);
    }

    /// <summary>
    /// Tells all below that they went on or off. Their steps may move, switch and destroy anything, so the tree is listed
    /// first and each one is asked anew.
    /// </summary>
    internal void RefreshTree(SceneObject item)
    {
        if (!lists.TryPop(out var components)) components = [];
        List(item);
        foreach (var c in components) Refresh(c);
        components.Clear();
        lists.Push(components);
        if (!item.ActiveInTree) Routines.StopSleepers();

        void List(SceneObject item)
        {
            foreach (var component in item.Components) components.Add(component);
            foreach (var child in item.Children)
                if (child.Active) List(child);
        }
    }

    internal void Refresh(Component c)
    {
        bool live = c.On && c.WasCreated && !c.Gone && c.Object.ActiveInTree;
        if (live == c.Live) return;
        c.Live = live;
        c.Switched();
        var steps = Traits.Of(c).Steps;
        if ((steps & Steps.Pointer) != 0) Pointer.Switched(c);
        if (live)
        {
            if ((steps & Steps.Physics) != 0) physicsSteps.Add(c);
            if ((steps & Steps.Frame) != 0) frameSteps.Add(c);
            if ((steps & Steps.Late) != 0) lateSteps.Add(c);
            if ((steps & Steps.Start) != 0 && !c.WasStarted && !c.AsksStart)
            {
                c.AsksStart = true;
                unstarted.Add(c);
            }
            Guard(c, "Enabled", static c => c.RunEnabled());
        }
        else
        {
            if ((steps & Steps.Physics) != 0) physicsSteps.Leave();
            if ((steps & Steps.Frame) != 0) frameSteps.Leave();
            if ((steps & Steps.Late) != 0) lateSteps.Leave();
            Guard(c, "Disabled", static c => c.RunDisabled());
        }
    }

    /// <summary>Goes at the end of the frame; the running method goes on.</summary>
    public void Destroy(SceneObject? item)
    {
        if (item is { Gone: false }) doomed.Add(item);
    }

    public void Destroy(Component? component)
    {
        if (component is { Gone: false }) doomedComponents.Add(component);
    }

    private void Bury()
    {
        for (int i = 0; i < doomedComponents.Count; i++)
        {
            var c = doomedComponents[i];
            if (c.Gone) continue;
            End(c);
            c.Object.Remove(c);
        }
        doomedComponents.Clear();
        for (int i = 0; i < doomed.Count; i++) DestroyNow(doomed[i]);
        doomed.Clear();
    }

    private void DestroyNow(SceneObject item)
    {
        if (item.Gone) return;
        item.Active = false;        // who only rides on it may get off while it goes
        EndTree(item);
        item.SetParent(null, keepWorldPlace: false);
        Roots.Remove(item);
    }

    private void EndTree(SceneObject item)
    {
        item.Gone = true;       // nobody wakes it any more
        foreach (var child in item.Children.ToArray())
            if (child.Parent == item) EndTree(child);
        foreach (var c in item.Components.ToArray()) End(c);
    }

    private void End(Component c)
    {
        if (c.Gone) return;
        c.On = false;
        Guard(c, "Destroyed", static c => c.RunDestroyed());
        c.Gone = true;
    }

    // ---- finding

    /// <summary>The first active object with this name, depth first; none is an answer.</summary>
    public SceneObject? Find(string name) => Find(item => item.Name == name);

    public SceneObject? FindTagged(string tag) => Find(item => item.Tag == tag);

    public SceneObject? Find(Func<SceneObject, bool> test)
    {
        foreach (var root in Roots)
            if (Below(root) is { } found) return found;
        return null;

        SceneObject? Below(SceneObject item)
        {
            if (!item.Active) return null;
            if (test(item)) return item;
            foreach (var child in item.Children)
                if (Below(child) is { } found) return found;
            return null;
        }
    }

    public T? Find<T>(bool alsoInactive = false) where T : class
    {
        foreach (var root in Roots)
            if (root.GetInChildren<T>(alsoInactive) is { } found) return found;
        return null;
    }

    public List<T> FindAll<T>(bool alsoInactive = false) where T : class
    {
        var list = new List<T>();
        foreach (var root in Roots) root.GetAll(list, alsoInactive);
        return list;
    }
}
