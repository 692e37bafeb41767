using System.Numerics;
using System.Runtime.InteropServices;

namespace Plinder.Engine;

/// <summary>Keeps all renderers in drawing order and describes each picture as a list of quads.</summary>
public sealed partial class Drawing(Scene scene)
{
    /// <summary>Order and depth in one number; age decides among equals.</summary>
    private readonly record struct Entry(long Key, long Age, int Ticket, Renderer Who);

    /// <summary>A picture may stand this far from where things are in the present step.</summary>
    private const float Slack = 64;
    /// <summary>A thing that moves further than this in a frame is not drawn on the way.</summary>
    private const float Jump = 32;

    private List<Entry> items = [], spare = [];
    private readonly List<Entry> arriving = [];
    private bool stale;
    private readonly List<Camera> cameras = [];
    private readonly List<Mask> masks = [];
    private readonly List<Seen> seen = [];
    private readonly Pen pen = new();
    private List<Quad> before = [];
    private SpriteSheets? sheets;
    private int pictures;
    private bool current;

    /// <summary>Height through width of the picture: 16:9 in every window, more in what makers save.</summary>
    public float Shape { get; set; } = 16 / 9f;
    public float HalfHeight => Camera.Width * Shape / 2;

    /// <summary>Where names of sprites are looked up; the game's own unless a test brings others.</summary>
    public SpriteSheets Sheets { get => sheets ?? SpriteSheets.Shared; set => sheets = value; }

    /// <summary>Describes a picture each frame. Else, as in most tests, only when somebody looks.</summary>
    public bool EachFrame { get; set; }

    /// <summary>Seconds that a window lets pass between two pictures at least. The frames go on meanwhile.</summary>
    public double LeastInterval { get; set; }

    /// <summary>Those that are on, the lowest first.</summary>
    public IReadOnlyList<Camera> Cameras => cameras;

    /// <summary>The lowest one: it looks at the game itself, the others at what lies over it.</summary>
    public Camera? MainCamera => cameras.Count > 0 ? cameras[0] : null;

    /// <summary>The present picture, back to front.</summary>
    public ReadOnlySpan<Quad> Quads
    {
        get
        {
            Look();
            return CollectionsMarshal.AsSpan(pen.Quads);
        }
    }

    /// <summary>What the present picture shows, back to front.</summary>
    public IReadOnlyList<Seen> Seen
    {
        get
        {
            Look();
            return seen;
        }
    }

    internal bool IsInView(in Area bounds)
    {
        foreach (var camera in cameras)
            if (camera.View.Meets(bounds)) return true;
        return false;
    }

    private void Look()
    {
        if (!current) DescribeNow();
    }

    // ---- the sorted list

    internal void Switched(Renderer renderer)
    {
        if (renderer.Live) Place(renderer);
        else Leave(renderer);
    }

    /// <summary>Orders the renderer anew: its old entry is void, and the new one waits until the list is next walked.</summary>
    internal void Place(Renderer renderer)
    {
        Leave(renderer);
        if (arriving.Count == arriving.Capacity)        // where nobody ever looks, the void ones would pile up
        {
            arriving.RemoveAll(static entry => entry.Ticket != entry.Who.Ticket);
            arriving.EnsureCapacity(arriving.Count * 2);
        }
        arriving.Add(new(Rank(renderer.Object, renderer.Order), renderer.Key, renderer.Ticket, renderer));
    }

    private static long Rank(SceneObject item, int order)
    {
        int depth = BitConverter.SingleToInt32Bits(item.WorldDepth + 0f);
        if (depth < 0) depth ^= int.MaxValue;       // as whole numbers, floats below 0 stand in reverse
        return ((long)order << 32) + ~depth;
    }

    /// <summary>Whether this object's picture covers the other's.</summary>
    internal static bool IsAbove(SceneObject item, SceneObject other)
    {
        Renderer? mine = item.GetInChildren<Renderer>(), others = other.GetInChildren<Renderer>();
        long rank = Rank(item, mine?.Order ?? 0), otherRank = Rank(other, others?.Order ?? 0);
        return rank != otherRank ? rank > otherRank : mine?.Key > others?.Key;
    }

    private void Leave(Renderer renderer)
    {
        renderer.Ticket++;
        stale = true;
    }

    /// <summary>The depth of this object, and so of all below it, has changed.</summary>
    internal void Reorder(SceneObject item)
    {
        foreach (var component in item.Components)
            if (component is Renderer { Live: true } renderer) Place(renderer);
        foreach (var child in item.Children) Reorder(child);
    }

    private void Settle()
    {
        if (!stale) return;
        stale = false;
        arriving.Sort(static (a, b) => Compare(a, b));
        spare.Clear();
        int next = 0;
        foreach (var item in items)
        {
            if (item.Ticket != item.Who.Ticket) continue;
            while (next < arriving.Count && Compare(arriving[next], item) < 0) Keep(arriving[next++]);
            spare.Add(item);
        }
        while (next < arriving.Count) Keep(arriving[next++]);
        arriving.Clear();
        (items, spare) = (spare, items);
        spare.Clear();

        void Keep(in Entry entry)
        {
            if (entry.Ticket == entry.Who.Ticket) spare.Add(entry);
        }

        static int Compare(in Entry a, in Entry b) => a.Key != b.Key ? a.Key.CompareTo(b.Key) : a.Age.CompareTo(b.Age);
    }

    // ---- cameras and masks

    internal void Switched(Camera camera)
    {
        if (camera.Live) cameras.Add(camera);
        else cameras.Remove(camera);
        SortCameras();
    }

    internal void SortCameras()
        => cameras.Sort(static (a, b) => a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Key.CompareTo(b.Key));

    internal void Switched(Mask mask)
    {
        if (mask.Live) masks.Add(mask);
        else masks.Remove(mask);
    }

    /// <summary>Whether the masks let this renderer be seen at a point of the world.</summary>
    internal bool MasksShow(Renderer renderer, Vector2 point)
    {
        if (renderer.Masking == Masking.None) return true;
        bool masked = false;
        foreach (var mask in masks) masked |= Area.Around(mask.Offset, mask.Size).At(mask.Object.World).Holds(point);
        return masked == (renderer.Masking == Masking.Inside);
    }

    // ---- the picture

    /// <summary>At the end of each frame. Until the next one ends, whoever looks sees this one.</summary>
    internal void Describe()
    {
        current = false;
        if (EachFrame) DescribeNow();
    }

    internal void DescribeNow()
    {
        current = true;
        pictures++;
        Settle();
        (before, pen.Quads) = (pen.Quads, before);
        pen.Quads.Clear();
        seen.Clear();
        int lowest = cameras.FindLastIndex(static c => c.Ground is { A: 255 });
        for (int i = Math.Max(lowest, 0); i < cameras.Count; i++)
        {
            int first = pen.Quads.Count;
            Describe(cameras[i]);
            if (cameras[i].Scaling != 1) pen.Shrink(first, cameras[i].Scaling);
        }
    }

    private void Describe(Camera camera)
    {
        float part = scene.Part;
        var view = Area.Around(Vector2.Zero, new Vector2(Camera.Width, HalfHeight * 2) * camera.Scaling);
        var eye = camera.Object.Drawn(part, pictures).Translation;
        foreach (var mask in masks)
            mask.Area = Area.Around(mask.Offset, mask.Size).At(InView(mask.Object));
        pen.Begin(view, eye, masks, Sheets.Atlas.Dot);
        if (camera.Ground is { } ground) pen.Cover(ground);

        var inside = camera.View;
        var near = Area.Around(camera.Position, view.Size + new Vector2(Slack * 2));
        foreach (ref readonly var item in CollectionsMarshal.AsSpan(items))
        {
            var who = item.Who;
            if (!who.Visible || who.Tint.A == 0) continue;
            var bounds = who.Bounds;
            if (!bounds.Meets(near)) continue;
            int first = pen.Quads.Count;
            pen.Take(who, InView(who.Object), inside.Holds(bounds));
            try { who.Draw(pen); }
            catch (Exception e) { scene.Log.Fault(who, "Draw", e); }
            int count = pen.Quads.Count - first;
            if (count == 0) continue;
            bool same = who.SeenIn == pictures - 1 && who.SeenBy == camera && who.QuadCount == count;
            seen.Add(new(who, camera, first, count) { Before = same ? who.FirstQuad : -1 });
            (who.SeenIn, who.SeenBy, who.FirstQuad, who.QuadCount) = (pictures, camera, first, count);
        }

        Matrix3x2 InView(SceneObject item)
        {
            var place = item.Drawn(part, pictures);
            place.Translation -= eye;
            return place;
        }
    }
}
