using System.Numerics;

namespace Plinder.Engine;

/// <summary>
/// A thing in the tree: a place, a name, a tag, a layer, components and children. Y is up, angles are degrees
/// counter-clockwise, and a negative x scale is facing left, children included.
/// </summary>
public sealed class SceneObject
{
    private readonly List<Component> components = [];
    private readonly List<SceneObject> children = [];
    private Vector2 localPosition, localScale = Vector2.One;
    private float localAngle, depth;
    private bool active = true;
    private Matrix3x2 world = Matrix3x2.Identity;
    private bool stale = true;

    // Where it stood before the last physics step, for drawing between steps.
    private Vector2 oldPosition;
    private float oldAngle;
    private int writtenStep = -1;
    private Matrix3x2 drawn;
    private int drawnFrame = -1;

    public SceneObject(string name = "") => Name = name;

    public string Name { get; set; }
    public string Tag { get; set; } = "Untagged";
    public Scene Scene { get; internal set; } = null!;
    public SceneObject? Parent { get; private set; }
    public SceneObject Root => Parent?.Root ?? this;
    public ListView<SceneObject> Children => new(children);
    public ListView<Component> Components => new(components);
    internal bool Gone;
    /// <summary>Outlasts scene loads. Only of use on a root.</summary>
    public bool Kept { get; set; }

    private byte layer;
    public byte Layer
    {
        get => layer;
        set
        {
            if (layer == value) return;
            layer = value;
            foreach (var c in components)
                if (c is Collider collider && c.Live) collider.Refilter();
        }
    }

    /// <summary>The object's own switch.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value || Gone) return;
            active = value;
            if (Scene != null && (Parent == null || Parent.ActiveInTree)) Scene.RefreshTree(this);
        }
    }

    public bool ActiveInTree => active && !Gone && (Parent == null || Parent.ActiveInTree);

    // ---- place

    public Vector2 LocalPosition
    {
        get => localPosition;
        set
        {
            if (value == localPosition) return;
            Writing();
            localPosition = value;
            Spoil();
        }
    }

    public Vector2 LocalScale
    {
        get => localScale;
        set
        {
            if (value == localScale) return;
            localScale = value;
            Spoil();
        }
    }

    /// <summary>Degrees, kept as written: 360 is not 0.</summary>
    public float LocalAngle
    {
        get => localAngle;
        set
        {
            if (value == localAngle) return;
            Writing();
            localAngle = value;
            Spoil();
        }
    }

    public Vector2 Position
    {
        get => Parent == null ? localPosition : World.Translation;
        set => LocalPosition = Parent == null ? value : Parent.ToLocal(value);
    }

    public float Angle
    {
        get => Parent == null ? localAngle : Parent.Angle + (Parent.Mirrored ? -localAngle : localAngle);
        set => LocalAngle = Parent == null ? value : Parent.Mirrored ? Parent.Angle - value : value - Parent.Angle;
    }

    /// <summary>Product of the scales from here up; right as long as no turned parent is stretched.</summary>
    public Vector2 Scale => Parent == null ? localScale : localScale * Parent.Scale;

    public bool Mirrored => Scale is var s && s.X * s.Y < 0;

    /// <summary>For drawing only: among equal orders a smaller depth is nearer to the viewer.</summary>
    public float Depth
    {
        get => depth;
        set
        {
            if (value == depth) return;
            depth = value;
            Scene?.Drawing.Reorder(this);
        }
    }
    public float WorldDepth => depth + (Parent?.WorldDepth ?? 0);

    public Matrix3x2 World
    {
        get
        {
            if (!stale) return world;
            world = Place(localPosition, localAngle);
            if (Parent != null) world *= Parent.World;
            stale = false;
            return world;
        }
    }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, World);

    public Vector2 ToLocal(Vector2 place)
        => Matrix3x2.Invert(World, out var back) ? Vector2.Transform(place, back) : place - World.Translation;

    private Matrix3x2 Place(Vector2 position, float angle)
    {
        if (angle == 0) return new Matrix3x2(localScale.X, 0, 0, localScale.Y, position.X, position.Y);
        // Exact quarter turns keep pixels and colliders on the grid.
        var (sin, cos) = (angle % 360) switch
        {
            0 => (0f, 1f),
            90 or -270 => (1f, 0f),
            180 or -180 => (0f, -1f),
            270 or -90 => (-1f, 0f),
            _ => MathF.SinCos(angle * MathF.PI / 180),
        };
        return new Matrix3x2(
            cos * localScale.X, sin * localScale.X, -sin * localScale.Y, cos * localScale.Y, position.X, position.Y);
    }

    private void Spoil()
    {
        if (stale) return;      // then everything below is stale too
        stale = true;
        foreach (var c in components)
            if (c is Collider collider) Scene?.Physics.Moved(collider);
            else if (c is Renderer renderer) renderer.Moved();
        foreach (var child in children) child.Spoil();
    }

    private void Writing()
    {
        if (Scene == null) return;
        if (!Scene.Clock.InStep)
        {
            writtenStep = -1;       // what a frame step moves shows at once
            return;
        }
        if (writtenStep == Scene.Clock.Steps) return;
        writtenStep = Scene.Clock.Steps;
        oldPosition = localPosition;
        oldAngle = localAngle;
    }

    /// <summary>
    /// Shifts the picture of it and of all below it, and nothing else. On a camera the world shakes, while what hangs under
    /// the camera stands still on the screen.
    /// </summary>
    public Vector2 Sway { get; set; }

    /// <summary>The place to draw at: between the last two physics steps, unless it jumped.</summary>
    internal Matrix3x2 Drawn(float part, int frame)
    {
        if (drawnFrame == frame) return drawn;
        drawnFrame = frame;
        if (writtenStep == Scene.Clock.Steps && Vector2.DistanceSquared(oldPosition, localPosition) < 32 * 32)
        {
            float turn = localAngle - oldAngle;
            drawn = Place(
                Vector2.Lerp(oldPosition, localPosition, part), MathF.Abs(turn) < 90 ? oldAngle + turn * part : localAngle);
            if (Parent != null) drawn *= Parent.Drawn(part, frame);
        }
        else if (Parent == null) drawn = World;
        else drawn = Place(localPosition, localAngle) * Parent.Drawn(part, frame);
        drawn.Translation += Sway;
        return drawn;
    }

    /// <summary>Where this frame's picture shows it, for what keeps pace with it in a frame step.</summary>
    public Vector2 ShownPosition
    {
        get
        {
            bool blends = writtenStep == Scene.Clock.Steps && Vector2.DistanceSquared(oldPosition, localPosition) < 32 * 32;
            var place = blends ? Vector2.Lerp(oldPosition, localPosition, Scene.Part) : localPosition;
            return Parent == null ? place : Parent.ToWorld(place);
        }
    }

    /// <summary>Forget where it stood before: the next picture shows it at its place, not on the way there.</summary>
    public void SkipBlending() => writtenStep = -1;

    // ---- tree

    public void SetParent(SceneObject? parent, bool keepWorldPlace = true)
    {
        if (parent == Parent) return;
        var (position, angle, scale) = (Position, Angle, Scale);
        bool was = ActiveInTree;
        float wasDepth = WorldDepth;
        if (Parent != null) Parent.children.Remove(this);
        else Scene?.Roots.Remove(this);
        Parent = parent;
        if (parent != null) parent.children.Add(this);
        else Scene?.Roots.Add(this);
        stale = false;
        Spoil();
        if (keepWorldPlace)
        {
            var outer = parent?.Scale ?? Vector2.One;
            LocalScale = new Vector2(outer.X == 0 ? scale.X : scale.X / outer.X, outer.Y == 0 ? scale.Y : scale.Y / outer.Y);
            Angle = angle;
            Position = position;
        }
        SkipBlending();
        var scene = parent?.Scene ?? Scene;
        if (scene == null) return;
        if (Scene == null) scene.Take(this);
        else
        {
            scene.Physics.Regroup();
            if (wasDepth != WorldDepth) scene.Drawing.Reorder(this);
            if (was != ActiveInTree) scene.RefreshTree(this);
        }
    }

    public void Destroy() => Scene.Destroy(this);

    // ---- building: each returns the object

    public SceneObject Tagged(string tag) { Tag = tag; return this; }
    public SceneObject In(byte layer) { Layer = layer; return this; }
    public SceneObject At(float x, float y) { LocalPosition = new Vector2(x, y); return this; }
    public SceneObject At(Vector2 place) { LocalPosition = place; return this; }
    public SceneObject Off() { Active = false; return this; }

    public SceneObject Add(Component component)
    {
        component.Object = this;
        components.Add(component);
        Scene?.Take(component);
        return this;
    }

    public SceneObject Add(SceneObject child)
    {
        child.SetParent(this, keepWorldPlace: false);
        return this;
    }

    internal void Remove(Component component) => components.Remove(component);

    // ---- looking around

    public T? Get<T>() where T : class
    {
        foreach (var c in components)
            if (c is T wanted && !c.Gone) return wanted;
        return null;
    }

    public T? GetInParents<T>() where T : class => Get<T>() ?? Parent?.GetInParents<T>();

    /// <summary>Here or below, depth first.</summary>
    public T? GetInChildren<T>(bool alsoInactive = false) where T : class
    {
        if (!alsoInactive && !active) return null;
        if (Get<T>() is { } here) return here;
        foreach (var child in children)
            if (child.GetInChildren<T>(alsoInactive) is { } below) return below;
        return null;
    }

    public void GetAll<T>(List<T> list, bool alsoInactive = false) where T : class
    {
        if (!alsoInactive && !active) return;
        foreach (var c in components)
            if (c is T wanted && !c.Gone) list.Add(wanted);
        foreach (var child in children) child.GetAll(list, alsoInactive);
    }

    public List<T> GetAll<T>(bool alsoInactive = false) where T : class
    {
        var list = new List<T>();
        GetAll(list, alsoInactive);
        return list;
    }

    /// <summary>A direct child by name, or "a/b" for one further down.</summary>
    public SceneObject? Child(string name)
    {
        int slash = name.IndexOf('/');
        if (slash >= 0) return Child(name[..slash])?.Child(name[(slash + 1)..]);
        foreach (var child in children)
            if (child.Name == name && !child.Gone) return child;
        return null;
    }

    /// <summary>Tells the components of this object; nobody need listen.</summary>
    public void Send(string message, object? value = null)
    {
        for (int i = 0; i < components.Count; i++)
            Scene.Guard(components[i], message, c => c.RunReceived(message, value));
    }

    /// <summary>Tells this object and all below it.</summary>
    public void Broadcast(string message, object? value = null)
    {
        Send(message, value);
        foreach (var child in children.ToArray()) child.Broadcast(message, value);     // any of them may leave on hearing it
    }

    public override string ToString() => Name;
}
