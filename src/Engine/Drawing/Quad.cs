namespace Plinder.Engine;

/// <summary>One textured piece of the picture. Corners go round: top left, bottom left, bottom right, top right.</summary>
public struct Quad
{
    public Corner A, B, C, D;

    /// <summary>Multiplied with the picture; with <see cref="Flat"/> it is the colour itself.</summary>
    public Rgba Tint;

    /// <summary>Every pixel of the picture shows the tint: the flash of a hit, a shadow, a filled rectangle.</summary>
    public bool Flat;

    /// <summary>Turns the hue; 256 would be once round.</summary>
    public byte Hue;

    /// <summary>Added to saturation and value; 127 adds all of it, -127 takes all of it.</summary>
    public sbyte Saturation, Value;

    /// <summary>One frame as it is, around the middle of the view.</summary>
    public static Quad Of(Frame f)
    {
        float x = f.Width / 2f, y = f.Height / 2f;
        return new()
        {
            A = new(-x, y, f.X, f.Y),
            B = new(-x, -y, f.X, f.Y + f.Height),
            C = new(x, -y, f.X + f.Width, f.Y + f.Height),
            D = new(x, y, f.X + f.Width, f.Y),
            Tint = Rgba.White,
        };
    }

    /// <summary>Flash and shifts in one number that a float holds exactly, as the shader gets them in a corner's z.</summary>
    public readonly float Shift => Flat ? -1 : Hue | (byte)Saturation << 8 | (byte)Value << 16;
}
