namespace Plinder;

/// <summary>How fruit and bubbles hover: up and down by two whole pixels, neighbours one after another.</summary>
public static class Hovering
{
    public static Vector2 At(Vector2 rest, float time)
        => new(rest.X + 2, MathF.Truncate(rest.Y + 2 * MathF.Sin(7 * time + rest.X / 16)));
}
