/*
 * Holds the scene and the building blocks for tests of physics. Add puts an object with its
 * components into the scene, Tile, Floor and Runner build on it, and Steps then drives the
 * simulation. What happened is read from bodies, positions and the Ear that Runner hangs on its
 * object.
 */
namespace Plinder.Engine.Tests;

/// <summary>The scene and the parts that all tests of physics build with; each subject has a file beside this one.</summary>
public partial class PhysicsTests
{
    private const float Rest = 8.1f;        // a body of 16 x 16 rests with its middle so high
    private readonly Scene scene = new();

    public PhysicsTests() => scene.Log.Strict = true;

    /// <summary>
    /// Writes down callbacks as short texts in the order of their arrival. Normal stays that of the
    /// last contact that began, while Relative is renewed as long as a contact lasts.
    /// </summary>
    private sealed class Ear : Component
    {
        public readonly List<string> Heard = [];
        public Vector2 Normal, Relative;
        public Action<Collider>? OnEnter;
        protected override void TriggerEntered(Collider other)
        {
            Heard.Add("entered " + other.Object.Name);
            OnEnter?.Invoke(other);
        }
        protected override void TriggerLeft(Collider other) => Heard.Add("left " + other.Object.Name);
        protected override void CollisionBegan(Collision collision)
        {
            Heard.Add((collision.Held ? "met " : "passes ") + collision.Other.Object.Name);
            (Normal, Relative) = (collision.Normal, collision.RelativeVelocity);
        }
        protected override void CollisionStays(Collision collision) => Relative = collision.RelativeVelocity;
        protected override void CollisionEnded(Collider other) => Heard.Add("parted from " + other.Object.Name);
    }

    private SceneObject Add(string name, float x, float y, params Component[] parts)
    {
        var item = new SceneObject(name).At(x, y);
        foreach (var part in parts) item.Add(part);
        return scene.Take(item);
    }

    private SceneObject Tile(float x, float y) => Add("tile", x, y, new BoxCollider(16, 16));

    /// <summary>
    /// Tiles lie side by side from x = 0 with their upper side at top: Floor(4) covers 0 to 64.
    /// </summary>
    private void Floor(int tiles, float top = 0)
    {
        for (int i = 0; i < tiles; i++) Tile(i * 16 + 8, top - 8);
    }

    private (SceneObject Object, Body Body, Ear Ear) Runner(float x, float y, string name = "runner")
    {
        var (body, ear) = (new Body { Freeze = Freeze.Angle }, new Ear());
        return (Add(name, x, y, body, new BoxCollider(16, 16), ear), body, ear);
    }

    /// <summary>
    /// The action runs before its step, so checks inside it see the result of the step before.
    /// </summary>
    private void Steps(int count, Action? each = null)
    {
        for (int i = 0; i < count; i++)
        {
            each?.Invoke();
            scene.RunPhysicsStep();
        }
    }
}
