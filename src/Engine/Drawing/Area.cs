using System.Numerics;

namespace Plinder.Engine;

/// <summary>An upright rectangle in units, y up.</summary>
public readonly record struct Area(float Left, float Bottom, float Right, float Top)
{
    public float Width => Right - Left;
    public float Height => Top - Bottom;
    public Vector2 Size => new(Width, Height);
    public Vector2 Middle => new((Left + Right) / 2, (Bottom + Top) / 2);

    public static Area Around(Vector2 middle, Vector2 size)
        => new(middle.X - size.X / 2, middle.Y - size.Y / 2, middle.X + size.X / 2, middle.Y + size.Y / 2);

    public bool Holds(Vector2 point) => point.X >= Left && point.X <= Right && point.Y >= Bottom && point.Y <= Top;

    public bool Holds(in Area other) => other.Left >= Left && other.Right <= Right && other.Bottom >= Bottom && other.Top <= Top;

    /// <summary>The smallest one around both.</summary>
    public Area With(in Area other)
        => new(MathF.Min(Left, other.Left), MathF.Min(Bottom, other.Bottom),
            MathF.Max(Right, other.Right), MathF.Max(Top, other.Top));

    /// <summary>Whether they share more than an edge.</summary>
    public bool Meets(in Area other) => Left < other.Right && other.Left < Right && Bottom < other.Top && other.Bottom < Top;

    /// <summary>The smallest upright rectangle around this one at another place, turned or stretched.</summary>
    public Area At(in Matrix3x2 place)
    {
        // Number by number: the processor stalls where vectors are read right after their parts were written.
        float x = (Left + Right) / 2, y = (Bottom + Top) / 2, width = Width / 2, height = Height / 2;
        float middleX = x * place.M11 + y * place.M21 + place.M31, middleY = x * place.M12 + y * place.M22 + place.M32;
        float reachX = MathF.Abs(place.M11) * width + MathF.Abs(place.M21) * height;
        float reachY = MathF.Abs(place.M12) * width + MathF.Abs(place.M22) * height;
        return new(middleX - reachX, middleY - reachY, middleX + reachX, middleY + reachY);
    }
}
