namespace Plinder.Engine;

/// <summary>What a query met first; a miss has no collider, distance 0 and point (0, 0).</summary>
public readonly record struct Hit(Collider? Collider, Vector2 Point, Vector2 Normal, float Distance)
{
    public bool Any => Collider != null;
    public static implicit operator bool(Hit hit) => hit.Collider != null;
    public SceneObject? Object => Collider?.Object;
}
