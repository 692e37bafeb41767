/*
 * Lays out the cast in pages for the eye. Of the words, the first that starts with a digit chooses
 * the characters and the first other one the page. Grid computes columns and rows and calls a
 * drawing function for each cell, which puts sprites on the canvas; Stacked sets finished pages
 * below one another. All pages share one width, which follows from the number of characters
 * chosen.
 */
namespace Plinder.Sprites;

/// <summary>Those who can be played, side by side, to judge them together.</summary>
public sealed class CastPages(SpriteSheets sheets, char ground, List<string> words)
{
    private const int Cell = 26, Caption = 12;

    private readonly CastMember[] cast = Chosen(words.Find(word => char.IsAsciiDigit(word[0])));

    /// <summary>A few characters get a narrow page, which can be shown larger.</summary>
    private int Width => cast.Length > 30 ? 1000 : 500;

    /// <summary>
    /// Without a word, all pages but the moves are stacked.
    /// </summary>
    public Canvas Page() => words.Find(word => !char.IsAsciiDigit(word[0])) switch
    {
        null => Stacked(Running(black: false), Running(black: true), Skies(), Portraits(), Selfies()),
        "running" => Running(black: false),
        "black" => Running(black: true),
        "skies" => Skies(),
        "portraits" => Portraits(),
        "selfies" => Selfies(),
        "moves" => Moves(),
        var other => throw new ArgumentException($"'{other}' is no page of the cast; see help"),
    };

    private static CastMember[] Chosen(string? range)
    {
        // Both ends are included: "3-7" chooses five numbers, and "5" is its own first and last
        // end. Without a range everybody is chosen.
        var ends = range?.Split('-').Select(int.Parse).ToArray() ?? [0, Cast.All.Count];
        CastMember[] chosen = [.. Cast.All.Where(member => member.Index >= ends[0] && member.Index <= ends[^1])];
        return chosen is [] ? throw new ArgumentException($"nobody in the cast has a number of {range}") : chosen;
    }

    private Canvas Running(bool black, Sprite? sky = null) => Grid(cast, Cell, Cell + 4, (page, member, x, y) =>
    {
        // Cuts a piece of sky as large as the cell. The remainder keeps it within the frame's
        // width: in a sky 126 wide, the cell at 104 starts again at 4.
        if (sky?.Frames[0] is { } whole)
            page.Put(new(whole.X + x % (whole.Width - Cell), whole.Y + whole.Height / 2, Cell, Cell + 4), x, y);
        page.Stand(member.Run, x + Cell / 2, y + Cell - 7);
        // Colours only what was put last, so it must directly follow Stand.
        if (black) page.FillLast('0');
    });

    private Canvas Portraits() => Grid(cast, 62, 58 + Caption, (page, member, x, y) =>
    {
        page.Put(sheets[member.Portrait].Frames[0], x + 7, y + 3);
        page.Write(member.Name, x + 7, y + 57);
    });

    private Canvas Selfies() => Grid([.. cast.SelectMany(member => member.Selfies)], 83, 82,
        (page, name, x, y) => page.Put(sheets[name].Frames[0], x + 2, y + 2));

    /// <summary>
    /// A cell as wide as the page leaves one column, so each character gets a row.
    /// </summary>
    private Canvas Moves() => Grid(cast, Width, Cell + 4, (page, member, x, y) =>
    {
        string[] shown = [member.Run, member.Jump, member.Fall, member.Slide, member.Roll, member.Dead, member.Win];
        // Repeated frames are shown once. Stand wants a number, so the frame's first place is
        // looked up. x runs on from one move to the next.
        foreach (var move in shown.Select(name => sheets[name]))
            foreach (var frame in move.Frames.Distinct())
                page.Stand(move.Name, (x += Cell) - Cell / 2, y + Cell - 7, Array.IndexOf(move.Frames, frame));
    });

    /// <summary>A band from the middle of each theme's sky, with everybody on it.</summary>
    private Canvas Skies()
        => Stacked([.. sheets.All.Where(sprite => sprite.Name.EndsWith(".sky")).Select(sky => Running(black: false, sky))]);

    private Canvas Grid<T>(T[] things, int wide, int high, Action<Canvas, T, int, int> draw)
    {
        var columns = Width / wide;
        // Rows are rounded up: 30 characters, 26 wide on a page of 500, make 19 columns and 2
        // rows.
        var page = new Canvas(sheets, Width, (things.Length + columns - 1) / columns * high);
        page.Fill(ground, 0, 0, Width, page.Height);
        for (var i = 0; i < things.Length; i++) draw(page, things[i], i % columns * wide, i / columns * high);
        return page;
    }

    private Canvas Stacked(params Canvas[] pages)
    {
        var whole = new Canvas(sheets, Width, pages.Sum(page => page.Height));
        var top = 0;
        foreach (var page in pages)
        {
            whole.Add(page, 0, top);
            top += page.Height;
        }
        return whole;
    }
}
