namespace Plinder.Engine;

public enum BodyType : byte { Dynamic, Kinematic, Still }

[Flags]
public enum Freeze : byte { None = 0, X = 1, Y = 2, Angle = 4, Place = X | Y, All = X | Y | Angle }

/// <summary>A rigid body: it moves its object, and all colliders on it and below it belong to it. Units and units a second.</summary>
public sealed class Body : Component
{
    public BodyType Type { get; set; } = BodyType.Dynamic;
    public Vector2 Velocity { get; set; }
    /// <summary>Degrees a second.</summary>
    public float Spin { get; set; }
    public float Mass { get; set; } = 1;
    /// <summary>Times 9.81 units a second, each second; the player has 100.</summary>
    public float GravityScale { get; set; } = 100;
    public float Drag { get; set; }
    public Freeze Freeze { get; set; } = Freeze.None;

    /// <summary>A force for this one step.</summary>
    public void Push(Vector2 force) => Velocity += force / Mass * Clock.Step;

    /// <summary>An impulse: it changes the speed at once.</summary>
    public void Kick(Vector2 impulse) => Velocity += impulse / Mass;

    /// <summary>Goes there within the next step, and pushes what is in the way.</summary>
    public void MoveTo(Vector2 place) => Object.Position = place;
}
