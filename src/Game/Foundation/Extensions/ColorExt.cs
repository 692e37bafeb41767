/*
 * Returns changed copies of a colour, taking each new channel as a float and storing it as a byte.
 */
namespace Plinder;

/// <summary>Colours with one channel exchanged; channels run from 0 to 1.</summary>
public static class ColorExt
{
    public static Rgba WithR(this Rgba colour, float value) => colour with { R = Channel(value) };
    public static Rgba WithG(this Rgba colour, float value) => colour with { G = Channel(value) };
    public static Rgba WithB(this Rgba colour, float value) => colour with { B = Channel(value) };
    public static Rgba WithA(this Rgba colour, float value) => colour.WithAlpha(value);
    public static Rgba NoAlpha(this Rgba colour) => colour.WithAlpha(0);
    public static Rgba FullAlpha(this Rgba colour) => colour.WithAlpha(1);

    /// <summary>
    /// Borrows the conversion that WithAlpha does, so red, green and blue are turned into bytes
    /// just as alpha is.
    /// </summary>
    private static byte Channel(float value) => Rgba.White.WithAlpha(value).A;
}
