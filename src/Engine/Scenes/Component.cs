namespace Plinder.Engine;

/// <summary>
/// What gives a scene object life. A component overrides only the steps it needs, and only those are called.
/// </summary>
public abstract partial class Component
{
    private bool on = true;

    public SceneObject Object { get; internal set; } = null!;
    public Scene Scene => Object.Scene;
    public Clock Clock => Object.Scene.Clock;

    /// <summary>The component's own switch. It takes steps while this is set and its object is on in the tree.</summary>
    public bool On
    {
        get => on;
        set
        {
            if (on == value) return;
            on = value;
            Object?.Scene?.Refresh(this);
        }
    }

    /// <summary>On, attached to a scene, and every object above is on too.</summary>
    public bool Live { get; internal set; }

    public string Tag => Object.Tag;
    public Vector2 Position { get => Object.Position; set => Object.Position = value; }

    /// <summary>Inside the call that makes the copy, also when it is off.</summary>
    protected virtual void Created() { }
    /// <summary>Inside the call that makes the copy, and at each switching on.</summary>
    protected virtual void Enabled() { }
    /// <summary>Once, before its first step or contact; a component that is off gets it when first switched on.</summary>
    protected virtual void Started() { }
    /// <summary>The component is made, but <see cref="Started"/> is still to come.</summary>
    public bool AwaitsStart => AsksStart;
    /// <summary>50 times a second of game time.</summary>
    protected virtual void PhysicsStep() { }
    /// <summary>60 times a second, also while time stands still.</summary>
    protected virtual void FrameStep() { }
    /// <summary>After all frame steps, routines, delayed calls and tweens of the frame.</summary>
    protected virtual void LateStep() { }
    protected virtual void Disabled() { }
    protected virtual void Destroyed() { }

    protected virtual void TriggerEntered(Collider other) { }
    protected virtual void TriggerStays(Collider other) { }
    protected virtual void TriggerLeft(Collider other) { }
    protected virtual void CollisionBegan(Collision collision) { }
    protected virtual void CollisionStays(Collision collision) { }
    protected virtual void CollisionEnded(Collider other) { }

    /// <summary>The pointer went down on a collider of this object.</summary>
    protected virtual void PointerPressed() { }
    /// <summary>The pointer that went down here came up, wherever it is now.</summary>
    protected virtual void PointerReleased() { }
    /// <summary>Pressed and released over the same collider.</summary>
    protected virtual void Tapped() { }
    /// <summary>The pressed pointer has left the collider.</summary>
    protected virtual void PointerLeft() { }

    /// <summary>A message sent by name to this object, or to one above it; unknown names are none of our business.</summary>
    protected virtual void Received(string message, object? value) { }

    public T? Get<T>() where T : class => Object.Get<T>();

    /// <summary>
    /// Runs to its first wait at once and ends when its object is switched off; the component's own switch is no matter.
    /// One that rests while off goes on instead when the object is back, with what was left of its wait.
    /// </summary>
    public Routine StartRoutine(IEnumerator<Wait> steps, bool restsWhileOff = false)
        => Object.Scene.Routines.Start(this, steps, restsWhileOff);

    public void StopRoutines() => Object.Scene.Routines.Stop(this);

    /// <summary>Calls after so much game time. It outlasts a switch-off and ends with the object.</summary>
    public void After(float seconds, Action call) => Object.Scene.Calls.Add(this, seconds, call);

    /// <summary>Drops the delayed calls of this component: those of one method, or all.</summary>
    public void CancelCalls(Action? call = null) => Object.Scene.Calls.Cancel(this, call);

    public void Destroy() => Object.Scene.Destroy(this);

    /// <summary>Live has changed: what the engine itself keeps lists of enters or leaves them here.</summary>
    internal virtual void Switched() { }

    internal long Key;          // order, then age
    internal Steps Listed;      // the step lists that hold it
    internal bool WasCreated, WasStarted, AsksStart, Gone;

    internal void RunCreated() => Created();
    internal void RunEnabled() => Enabled();
    internal void RunStarted() => Started();
    internal void RunDisabled() => Disabled();
    internal void RunDestroyed() => Destroyed();
    internal void RunPhysicsStep() => PhysicsStep();
    internal void RunFrameStep() => FrameStep();
    internal void RunLateStep() => LateStep();
    internal void RunTriggerEntered(Collider other) => TriggerEntered(other);
    internal void RunTriggerStays(Collider other) => TriggerStays(other);
    internal void RunTriggerLeft(Collider other) => TriggerLeft(other);
    internal void RunCollisionBegan(Collision collision) => CollisionBegan(collision);
    internal void RunCollisionStays(Collision collision) => CollisionStays(collision);
    internal void RunCollisionEnded(Collider other) => CollisionEnded(other);
    internal void RunPointerPressed() => PointerPressed();
    internal void RunPointerReleased() => PointerReleased();
    internal void RunTapped() => Tapped();
    internal void RunPointerLeft() => PointerLeft();
    internal void RunReceived(string message, object? value) => Received(message, value);
}
