namespace Plinder.Engine;

/// <summary>One thing in the picture, as a test or a log wants to read it.</summary>
public readonly record struct Seen(Renderer Who, Camera Camera, int FirstQuad, int QuadCount)
{
    /// <summary>The thing's first quad in the picture before, if it looked the same there.</summary>
    internal int Before { get; init; } = -1;

    public string Name => Who.What;
    public Vector2 Place => Who.Position;
    public int Order => Who.Order;
    public Rgba Tint => Who.Tint;
    public override string ToString() => $"{Name} at {Place.X:0.#},{Place.Y:0.#} order {Order}";
}
