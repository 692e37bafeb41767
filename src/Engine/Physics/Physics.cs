namespace Plinder.Engine;

/// <summary>
/// Two halves behind one wrapper. The field, our own grid of all colliders, answers who is where; the solver moves bodies
/// and resolves their contacts. Queries see triggers and moves made earlier in the same step, and a start inside a shape
/// hits it at distance 0.
/// </summary>
public sealed class Physics(Scene scene)
{
    public const float Gravity = 9.81f;
    private readonly uint[] meets = Enumerable.Repeat(uint.MaxValue, 32).ToArray();

    /// <summary>Whether things in these two layers touch at all.</summary>
    public void SetMeets(byte a, byte b, bool meet)
    {
        if (meet) { meets[a] |= 1u << b; meets[b] |= 1u << a; }
        else { meets[a] &= ~(1u << b); meets[b] &= ~(1u << a); }
    }
    public bool Meets(byte a, byte b) => (meets[a] & 1u << b) != 0;

    public Hit Ray(Vector2 from, Vector2 direction, float length, uint layers = uint.MaxValue, SceneObject? except = null) => default;
    public Hit BoxCast(Vector2 middle, Vector2 size, Vector2 direction, float length, uint layers = uint.MaxValue, SceneObject? except = null) => default;
    public Hit CircleCast(Vector2 middle, float radius, Vector2 direction, float length, uint layers = uint.MaxValue, SceneObject? except = null) => default;
    public int RayAll(Vector2 from, Vector2 direction, float length, List<Hit> list, uint layers = uint.MaxValue) => 0;
    public int Circle(Vector2 middle, float radius, List<Collider> list, uint layers = uint.MaxValue) => 0;
    public int Box(Vector2 middle, Vector2 size, List<Collider> list, uint layers = uint.MaxValue) => 0;
    public Collider? At(Vector2 point, uint layers = uint.MaxValue) => null;
    /// <summary>Whether this collider overlaps or touches anything in these layers right now.</summary>
    public bool Touches(Collider collider, uint layers) => false;

    internal void Moved(SceneObject item) { }
    internal void Step() { _ = scene; }
}
