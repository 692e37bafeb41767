namespace Plinder.Engine;

/// <summary>
/// The primary pointer: mouse button, first touch, or a key that counts as a press at the lower middle unless a
/// <see cref="KeyCatcher"/> has it. Whoever feeds it may do so at any moment; it changes once a frame and no press is lost.
/// </summary>
public sealed class Pointer(Scene scene)
{
    private enum Kind : byte { Press, Key, Move, Release }

    public static readonly Vector2 LowerMiddle = new(0.5f, 0.25f);

    private readonly Queue<(Kind Kind, Vector2 Place)> waiting = new();
    private readonly List<Component> listeners = [];
    private readonly List<Collider> found = [];
    private SceneObject? target;
    private Camera? eye;
    private bool backWaiting, heldByKey;
    /// <summary>It has not slid off what it was pressed on.</summary>
    private bool isOver;
    private int heldFrames, heldSince;
    private float turned;

    internal List<KeyCatcher> KeyCatchers { get; } = [];

    /// <summary>
    /// In the window, from its bottom left, 0 to 1 each way. The last pressed position: hovering does not move it.
    /// </summary>
    public Vector2 Place { get; private set; } = LowerMiddle;
    public bool Down { get; private set; }
    /// <summary>Went down since the last frame, even if it came up again.</summary>
    public bool Pressed { get; private set; }
    public bool Released { get; private set; }
    /// <summary>The back key went down since the last frame.</summary>
    public bool Back { get; private set; }

    /// <summary>Notches that the wheel has turned since the last frame, up and away from the player.</summary>
    public float Wheel { get; private set; }

    /// <summary>The last press fell on an element of the user interface and means nothing to the game below.</summary>
    public bool Swallowed { get; private set; }

    /// <summary>Whether this is what the pointer was last pressed on, and is still held or released in this frame.</summary>
    public bool IsOn(SceneObject item) => target == item;

    /// <summary>Where the pointer stands in what this camera sees.</summary>
    public Vector2 Seen(Camera camera)
        => camera.Position + (Place - new Vector2(0.5f)) * new Vector2(Camera.Width * camera.Scaling, camera.HalfHeight * 2);

    // ---- fed by the window, a script or a test

    public void Press(Vector2 place) => waiting.Enqueue((Kind.Press, place));
    public void Press(float x, float y) => Press(new Vector2(x, y));
    /// <summary>The key went down; <see cref="Release"/> ends this press too.</summary>
    public void PressKey() => waiting.Enqueue((Kind.Key, LowerMiddle));
    public void Move(Vector2 place) => waiting.Enqueue((Kind.Move, place));
    public void Release() => waiting.Enqueue((Kind.Release, default));
    public void PressBack() => backWaiting = true;
    public void Turn(float notches) => turned += notches;

    // ---- once a frame

    /// <summary>
    /// Takes what came in since the last frame, up to one press or release; the rest keeps until the next frame.
    /// </summary>
    internal void Sample()
    {
        Pressed = Released = false;
        (Back, backWaiting) = (backWaiting, false);
        (Wheel, turned) = (turned, 0);
        heldFrames++;
        while (waiting.TryPeek(out var next))
        {
            if (next.Kind != Kind.Move && (Pressed || Released)) break;
            if (next.Kind == Kind.Release && Down && !WasSeen) break;
            waiting.Dequeue();
            if (next.Kind == Kind.Release)
            {
                Released = Down;
                Down = false;
            }
            else if (Down) Place = next.Kind == Kind.Key ? Place : next.Place;
            else if (next.Kind == Kind.Key && KeyCatchers is [.., var catcher]) PressByKey(catcher.Button);
            else if (next.Kind != Kind.Move)
            {
                GoDown(next.Place, byKey: false);
                Pick();
            }
        }
    }

    private void GoDown(Vector2 place, bool byKey)
    {
        Down = Pressed = true;
        (Place, heldByKey) = (place, byKey);
        (heldFrames, heldSince) = (0, scene.Clock.Steps);
    }

    private void PressByKey(SceneObject? button)
    {
        if (button == null) return;
        GoDown(LowerMiddle, byKey: true);
        (target, eye, Swallowed) = (button, scene.Drawing.MainCamera, true);
    }

    /// <summary>One frame in six has no physics step; a short press waits for the next one, since steps read it too.</summary>
    private bool WasSeen => scene.Clock.Steps > heldSince || heldFrames > 1 || !scene.Clock.Runs;

    internal void Switched(Component listener)
    {
        if (listener.Live) listeners.Add(listener);
        else listeners.Remove(listener);
    }

    /// <summary>The topmost thing under the pointer that listens. A camera with a ground hides what lies below it.</summary>
    private void Pick()
    {
        (target, eye, Swallowed) = (null, null, false);
        for (int i = scene.Drawing.Cameras.Count - 1; i >= 0 && target == null; i--)
        {
            eye = scene.Drawing.Cameras[i];
            Find(eye);
            foreach (var listener in listeners)
                if (listener.Object != target && Holds(listener.Object)
                    && (target == null || Drawing.IsAbove(listener.Object, target)))
                    target = listener.Object;
            if (eye.Ground is { A: 255 }) break;
        }
        found.Clear();
        Swallowed = target?.Get<Collider>() == null && target != null;
    }

    private void Find(Camera camera)
    {
        found.Clear();
        scene.Physics.Circle(Seen(camera), 0.01f, found);
    }

    /// <summary>Things of the game are touched by their colliders, elements of the user interface by what they show.</summary>
    private bool Holds(SceneObject item)
    {
        if (item.Get<Renderer>() is { } picture && !scene.Drawing.MasksShow(picture, Seen(eye!))) return false;
        if (item.Get<Collider>() != null) return found.Exists(c => c.Object == item);
        return item.Get<Renderer>() is { Live: true, Visible: true } renderer && renderer.Bounds.Holds(Seen(eye!));
    }

    internal void Deliver()
    {
        if (!target.Exists() || !eye.Exists()) return;
        if (Pressed)
        {
            isOver = true;
            Tell("PointerPressed", static c => c.RunPointerPressed());
        }
        Find(eye);
        bool was = isOver;
        isOver = heldByKey || Holds(target);
        found.Clear();          // else it keeps its level in memory until the next press
        if (was && !isOver) Tell("PointerLeft", static c => c.RunPointerLeft());
        if (!Released) return;
        var pressed = target;
        Tell("PointerReleased", static c => c.RunPointerReleased());
        if (isOver && target == pressed) Tell("Tapped", static c => c.RunTapped());
        target = null;
    }

    private void Tell(string step, Action<Component> run)
    {
        var item = target!;
        for (int i = 0; i < item.Components.Count; i++)
            if (item.Components[i] is { Live: true } c && (Traits.Of(c).Steps & Steps.Pointer) != 0) scene.Guard(c, step, run);
    }
}
