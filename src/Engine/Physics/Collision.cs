namespace Plinder.Engine;

/// <summary>A solid contact as one side sees it. Valid only during the call that delivers it.</summary>
public sealed class Collision
{
    public Collider Mine { get; internal set; } = null!;
    public Collider Other { get; internal set; } = null!;
    /// <summary>The other side's object: that of its body, else of its collider.</summary>
    public SceneObject Object => Other.Body?.Object ?? Other.Object;
    /// <summary>From the other body towards this one.</summary>
    public Vector2 Normal { get; internal set; }
    /// <summary>Speed of the other side as seen from here, before the contact was solved.</summary>
    public Vector2 RelativeVelocity { get; internal set; }
    /// <summary>How many points touch, 1 or 2.</summary>
    public int Count { get; internal set; }
    /// <summary>False where a one-way platform let the contact through.</summary>
    public bool Held { get; internal set; }
    public Vector2 Point(int i) => i == 0 ? First : Second;

    internal Vector2 First, Second;
}
