namespace Plinder.Sprites;

/// <summary>Collects quads on a page whose corner (0, 0) is the top left, then paints them as the game would.</summary>
public sealed class Canvas(SpriteSheets sheets, int width, int height)
{
    private readonly List<Quad> quads = [];

    public SpriteSheets Sheets => sheets;
    public int Width => width;
    public int Height => height;

    public void Put(Frame f, float left, float top, bool flip = false)
    {
        float x = left - width / 2f, y = height / 2f - top, right = x + f.Width, bottom = y - f.Height;
        var (from, to) = flip ? (f.X + f.Width, f.X) : (f.X, f.X + f.Width);
        quads.Add(new()
        {
            A = new(x, y, from, f.Y),
            B = new(x, bottom, from, f.Y + f.Height),
            C = new(right, bottom, to, f.Y + f.Height),
            D = new(right, y, to, f.Y),
            Tint = Rgba.White,
        });
    }

    /// <summary>Puts a sprite's pivot at a place; turned, what looked up looks left.</summary>
    public void Stand(string name, float x, float y, int frame = 0, bool turn = false)
    {
        var sprite = sheets[name];
        Put(sprite.Frames[frame % sprite.Frames.Length], x - sprite.Pivot.X, y - sprite.Pivot.Y);
        if (!turn) return;
        var q = quads[^1];
        quads[^1] = q with
        {
            A = q.A with { X = q.B.X, Y = q.B.Y },
            B = q.B with { X = q.C.X, Y = q.C.Y },
            C = q.C with { X = q.D.X, Y = q.D.Y },
            D = q.D with { X = q.A.X, Y = q.A.Y },
        };
    }

    public void Fill(char colour, float left, float top, int wide, int high)
    {
        Put(sheets.Atlas.Dot, left, top);
        var quad = quads[^1];
        quad.C.X = quad.D.X = quad.A.X + wide;
        quad.B.Y = quad.C.Y = quad.A.Y - high;
        (quad.Flat, quad.Tint) = (true, sheets.Palette[colour]);
        quads[^1] = quad;
    }

    /// <summary>Gives all of what was put last one colour.</summary>
    public void FillLast(char colour) => quads[^1] = quads[^1] with { Flat = true, Tint = sheets.Palette[colour] };

    /// <summary>Writes with the game's own capitals and digits; returns the width.</summary>
    public int Write(string text, int left, int top)
    {
        var x = left;
        foreach (var c in text.ToUpperInvariant())
        {
            var sprite = char.IsAsciiDigit(c)
                ? sheets["digits"]
                : sheets.Find($"letter.{c switch { '.' => "dot", '-' => "dash", _ => c.ToString() }}");
            if (sprite != null) Put(sprite.Frames[char.IsAsciiDigit(c) ? c - '0' : 0], x, top);
            x += (sprite?.Width ?? 5) - 1;
        }
        return x - left;
    }

    /// <summary>Puts a whole other page on this one. What lies over its edge is not cut.</summary>
    public void Add(Canvas page, float left, float top)
    {
        foreach (var quad in page.quads) Add(quad, new Vector2(left + page.Width / 2f, top + page.Height / 2f));
    }

    /// <summary>Puts a quad of another picture, whose middle lies at this place of the page.</summary>
    public void Add(Quad quad, Vector2 middle)
    {
        Corner Moved(Corner c) => c with { X = c.X + middle.X - width / 2f, Y = c.Y + height / 2f - middle.Y };
        quads.Add(quad with { A = Moved(quad.A), B = Moved(quad.B), C = Moved(quad.C), D = Moved(quad.D) });
    }

    public Picture Paint(int scale)
    {
        var picture = new Picture(width * scale, height * scale);
        picture.Clear(sheets.Palette['0']);
        picture.Paint([.. quads], sheets.Atlas, sheets.Palette, scale);
        return picture;
    }
}
