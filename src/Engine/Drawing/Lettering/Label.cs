using System.Globalization;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Plinder.Engine;

/// <summary>
/// A text made of the sheets' letters. It may hold <c>&lt;color=#rrggbb&gt;</c>, which colours running text, and
/// <c>&lt;mark=#rrggbb&gt;</c>, which only notes a colour for whoever moves letters; other tags are dropped.
/// </summary>
public sealed partial class Label : Renderer
{
    /// <summary>A laid-out character. What moves letters writes their Shift and Scale; a new layout resets them.</summary>
    public struct Letter
    {
        public char Character;
        /// <summary>Left end and upper edge, from the text's top left, y up.</summary>
        public Vector2 Place;
        public int Line;
        public Rgba? Mark;
        public Vector2 Shift, Scale;
        internal Rgba Colour;
        internal int FirstPiece, Pieces;
        internal float Width;
    }

    private readonly record struct Piece(Frame Frame, int X, int Y, int Grain = 1);

    private readonly List<Letter> letters = [];
    private readonly List<Piece> pieces = [];
    private readonly List<float> widths = [];
    private string text = "";
    private Face face;
    private Ink ink;
    private float wrap, spacing;
    private float? blankWidth;
    private Vector2 pivot = new(0.5f, 0.5f);
    private bool laid, balanced, lacksLetters;

    public Label() { }
    public Label(string text, Face face = Face.Text, Ink ink = Ink.White, int order = 0)
        => (Text, Face, Ink, Order) = (text, face, ink, order);

    public string Text
    {
        get => text;
        set
        {
            if (text != value) Restyle(out text, value);
        }
    }

    public Face Face { get => face; set => Restyle(out face, value); }
    public Ink Ink { get => ink; set => Restyle(out ink, value); }
    /// <summary>Lines break at blanks before they get longer; 0 breaks none.</summary>
    public float Wrap { get => wrap; set => Restyle(out wrap, value); }
    /// <summary>Makes the lines as even as their number allows, so that no word is left alone in the last.</summary>
    public bool Balanced { get => balanced; set => Restyle(out balanced, value); }
    /// <summary>Room between two letters, beyond what the typeface gives them.</summary>
    public float Spacing { get => spacing; set => Restyle(out spacing, value); }
    /// <summary>None is the typeface's own.</summary>
    public float? BlankWidth { get => blankWidth; set => Restyle(out blankWidth, value); }

    /// <summary>
    /// The point that stands where the object is, in parts of the size from the bottom left. Lines align to it.
    /// </summary>
    public Vector2 Pivot { get => pivot; set => Restyle(out pivot, value); }

    /// <summary>Of running text; none is soft ink for paper. Signs and titles have an <see cref="Ink"/>.</summary>
    public Rgba? Colour { get; set; }

    /// <summary>So many characters show; the layout is that of the whole text.</summary>
    public int VisibleCharacters { get; set; } = int.MaxValue;

    /// <summary>Blanks count, tags and marks above letters do not.</summary>
    public int CharacterCount => Letters.Length;
    /// <summary>False when some are left out, because no sheet has a picture of them.</summary>
    public bool HasAllLetters => !LaidOut().lacksLetters;
    public int LineCount => LaidOut().widths.Count;
    public float LineWidth(int line) => LaidOut().widths[line];
    public Vector2 Size => new(LineCount == 0 ? 0 : widths.Max(), widths.Count * Type.Line);
    public Span<Letter> Letters => CollectionsMarshal.AsSpan(LaidOut().letters);

    /// <summary>The text has been laid out anew.</summary>
    public event Action? Changed;

    private SpriteSheets Sheets => Object?.Scene?.Drawing.Sheets ?? SpriteSheets.Shared;
    private Typeface Type => Sheets.Typeface(face, ink);

    public override string What => text;

    public override Area LocalBounds
    {
        get
        {
            var size = Size;
            float left = -MathF.Floor(size.X * pivot.X), bottom = -MathF.Floor(size.Y * pivot.Y);      // whole pixels
            return new(left, bottom, left + size.X, bottom + size.Y);
        }
    }

    protected internal override void Draw(Pen pen)
    {
        var area = LocalBounds;
        var type = Type;
        var colour = Colour ?? Sheets.Palette['2'];
        int count = Math.Min(VisibleCharacters, letters.Count);
        foreach (ref readonly var letter in Letters[..Math.Max(0, count)])
        {
            var at = new Vector2(area.Left, area.Top) + letter.Place + letter.Shift;
            var middle = at + new Vector2(letter.Width, -type.Line) / 2;
            for (int i = letter.FirstPiece; i < letter.FirstPiece + letter.Pieces; i++)
            {
                var piece = pieces[i];
                var size = new Vector2(piece.Frame.Width, piece.Frame.Height) / piece.Grain;
                var where = new Area(at.X + piece.X, at.Y - piece.Y - size.Y, at.X + piece.X + size.X, at.Y - piece.Y);
                if (letter.Scale != Vector2.One)
                    where = Area.Around(middle + (where.Middle - middle) * letter.Scale, where.Size * letter.Scale);
                if (type.OneColour) pen.Stamp(piece.Frame, where, letter.Colour.A == 0 ? colour : letter.Colour);
                else pen.Put(piece.Frame, where);
            }
        }
    }

    // ---- layout

    /// <summary>Changes something that the layout hangs on. It is made anew when somebody next asks for it.</summary>
    private void Restyle<T>(out T setting, T value)
    {
        setting = value;
        laid = false;
    }

    private Label LaidOut()
    {
        Lay();
        return this;
    }

    private void Lay()
    {
        if (laid) return;
        laid = true;
        letters.Clear();
        pieces.Clear();
        lacksLetters = false;
        var type = Type;
        Read(type);
        widths.Clear();
        for (int start = 0; start < letters.Count;) start = SetParagraph(type, start);
        float wide = widths.Count == 0 ? 0 : widths.Max();
        foreach (ref var letter in CollectionsMarshal.AsSpan(letters))
            letter.Place.X += MathF.Floor((wide - widths[letter.Line]) * pivot.X);
        Changed?.Invoke();
    }

    [GeneratedRegex(@"\G</?(\w+)(?:=#([0-9a-fA-F]{6})(?:[0-9a-fA-F]{2})?)?>")]
    private static partial Regex Markup { get; }

    /// <summary>Turns the text into letters, each with its pieces: a mark follows its letter and is laid above it.</summary>
    private void Read(Typeface type)
    {
        string all = Accents.TakeApart(text.Replace('\'', '’'));
        Rgba colour = default;
        Rgba? mark = null;
        for (int i = 0; i < all.Length; i++)
        {
            char c = all[i];
            if (c == '<' && Markup.Match(all, i) is { Success: true } tag)
            {
                i += tag.Length - 1;
                Rgba? given = tag.Groups[2].Success ? Colours(tag.Groups[2].ValueSpan) : null;
                if (tag.Groups[1].Value == "color") colour = given ?? default;
                if (tag.Groups[1].Value == "mark") mark = given;
                continue;
            }
            var letter = new Letter
            {
                Character = c,
                Mark = mark,
                Colour = colour,
                Scale = Vector2.One,
                FirstPiece = pieces.Count,
            };
            bool marked = i + 1 < all.Length && Typeface.IsMark(all[i + 1]);
            if (c is ' ' or '\u00a0') letter.Width = blankWidth ?? type.Blank;
            else if (c == '\n') { }
            else if (type.Find(c == 'i' && marked && type.OneColour ? 'ı' : c) is { } glyph)
            {
                letter.Width = type.Advance(glyph) + spacing;
                pieces.Add(new(glyph.Frame, 0, -type.Rise(c, glyph), glyph.Grain));
                for (; i + 1 < all.Length && Typeface.IsMark(all[i + 1]); i++)
                    if (type.Find(all[i + 1]) is { } above)
                    {
                        var (x, y) = type.Place(all[i + 1], above, glyph);
                        pieces.Add(new(above.Frame, x, y));
                    }
                letter.Pieces = pieces.Count - letter.FirstPiece;
            }
            else
            {
                lacksLetters = true;        // no picture: no gap either
                continue;
            }
            letters.Add(letter);
        }
    }

    private static Rgba Colours(ReadOnlySpan<char> hex)
    {
        int rgb = int.Parse(hex, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        return new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb);
    }

    /// <summary>
    /// Breaks it into lines and tells where the next one starts. To balance it, its room narrows until it would need another
    /// line.
    /// </summary>
    private int SetParagraph(Typeface type, int start)
    {
        int before = widths.Count, next = Break(type, start, wrap), after = widths.Count;
        if (!balanced || after - before < 2 || wrap <= 0) return next;
        float room = wrap;
        for (; room > 1; room--)
        {
            BreakAgain(room - 1);
            if (widths.Count > after) break;
        }
        BreakAgain(room);
        return next;

        void BreakAgain(float room)
        {
            widths.RemoveRange(before, widths.Count - before);
            Break(type, start, room);
        }
    }

    private int Break(Typeface type, int start, float room)
    {
        var all = CollectionsMarshal.AsSpan(letters);
        for (bool ends = false; !ends && start < all.Length;)
        {
            int end = start, cut = -1, skipped = 1;
            float width = 0, untilCut = 0;
            for (; end < all.Length && all[end].Character != '\n'; end++)
            {
                char c = all[end].Character;
                if (c == ' ') (cut, untilCut) = (end, width);
                else
                {
                    if (end > start && Typeface.MayBegin(c)) (cut, untilCut) = (end, width);
                    if (room > 0 && width + all[end].Width > room && cut >= 0)
                    {
                        (end, width) = (cut, untilCut);
                        skipped = all[cut].Character == ' ' ? 1 : 0;
                        break;
                    }
                }
                width += all[end].Width;
            }
            ends = end == all.Length || all[end].Character == '\n';
            // The last letter needs no room for a neighbour, or keeps the outline that it would share.
            if (end > start) width += (type.OneColour ? -1 : 1) - spacing;
            int next = Math.Min(end + skipped, all.Length);
            float x = 0;
            for (int i = start; i < next; i++)
            {
                all[i].Line = widths.Count;
                all[i].Place = new(x, -widths.Count * type.Line);
                x += all[i].Width;
            }
            widths.Add(width);
            start = next;
        }
        return start;
    }
}
