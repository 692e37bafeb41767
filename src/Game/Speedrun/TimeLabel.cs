/*
 * Draws a time sign by sign from sprites. The text, the bounds and the picture are each worked out
 * anew from Seconds in the same format, so setting Seconds is enough to change them all.
 */
namespace Plinder;

/// <summary>A running time in sign digits, centred. Unlike a <see cref="Label"/> it needs no new string for each frame.</summary>
public sealed class TimeLabel : Renderer
{
    private const int digitStep = 7, colonStep = 3, height = 10;

    private readonly Speedrun.TimeFormat format;
    private readonly Sprite digits = SpriteSheets.Shared["digits"], colon = SpriteSheets.Shared["letter.colon"];

    public TimeLabel(Speedrun.TimeFormat format, int order) => (this.format, Order) = (format, order);

    public float Seconds { get; set; }

    public override string What => Speedrun.GetTextTimeFormat(Seconds, format);

    public override Area LocalBounds
    {
        get
        {
            int width = 1;      // neighbours share their outline; the last one keeps his
            foreach (char c in Speedrun.Write(Seconds, format, stackalloc char[Speedrun.LongestText])) width += Step(c);
            // Whole division drops the half on the left, and the right edge takes what remains:
            // "1:23" is 1 + 7 + 3 + 7 + 7 = 25 wide, from -12 to 13.
            return new(-width / 2, -height / 2, width - width / 2, height / 2);
        }
    }

    private static int Step(char c) => char.IsAsciiDigit(c) ? digitStep : colonStep;

    protected override void Draw(Pen pen)
    {
        var area = LocalBounds;
        float x = area.Left;
        foreach (char c in Speedrun.Write(Seconds, format, stackalloc char[Speedrun.LongestText]))
        {
            if (c != ' ')
            {
                // Anything but a space or a colon must be a digit here, as its distance from '0'
                // picks the frame.
                var sign = c == ':' ? colon.Frames[0] : digits.Frames[c - '0'];
                pen.Put(sign, new Area(x, area.Bottom, x + sign.Width, area.Top));
            }
            x += Step(c);
        }
    }
}
