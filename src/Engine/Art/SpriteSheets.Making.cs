/*
 * Fills in sprites that are copies of others or composed by commands. Make takes an entry out of
 * unmade and runs Copy or Follow; these fetch their parts through Made, which makes a part first
 * if it is still waiting, so the calls nest as deep as the parts do. The Sprite objects already
 * stand in byName and are filled in place, so a reference taken earlier stays valid.
 */
namespace Plinder.Engine;

/// <summary>Sprites that are made from others: copies in other colours, and pictures composed by commands.</summary>
public sealed partial class SpriteSheets
{
    /// <summary>
    /// Entries whose making has not begun, by sprite name. The constructor empties it before any
    /// figure is made.
    /// </summary>
    private readonly Dictionary<string, Entry> unmade;
    /// <summary>
    /// Names begun but not finished, which is the chain of calls now running; meeting one of them
    /// again means a circle.
    /// </summary>
    private readonly HashSet<string> inTheMaking = [];

    /// <summary>Makes a sprite when it is first asked for, so that it does not matter in which sheet its parts stand.</summary>
    private void Make(string name)
    {
        // Taken out before the work starts, so each sprite is made once; one drawn row by row was
        // never in here and returns at once.
        if (!unmade.Remove(name, out var entry)) return;
        inTheMaking.Add(name);
        if (entry.Like != null) Copy(entry);
        foreach (var (line, text) in entry.Commands ?? []) Follow(entry, line, text.Split(' '));
        inTheMaking.Remove(name);
    }

    private Sprite Made(Entry asking, int line, string name)
    {
        var other = Find(name) ?? throw asking.Wrong($"no sprite is called '{name}'", line);
        // Must come before Make, which would return silently for a sprite that is half made. With
        // "a like=b" and "b like=a", making a asks for b, b asks for a, and the error names b's
        // line.
        if (inTheMaking.Contains(name)) throw asking.Wrong($"'{name}' is made of itself", line);
        Make(name);
        return other;
    }

    private void Copy(Entry entry)
    {
        // Until this runs a copy has neither size nor drawings, since its head gives none.
        var (copy, other) = (entry.Sprite, Made(entry, entry.Line, entry.Like!));
        var swap = ReadSwap(entry, entry.Line, entry.Swap);
        (copy.Width, copy.Height, copy.Pivot) = (other.Width, other.Height, other.Pivot);
        (copy.Fps, copy.Loop, copy.Play) = (other.Fps, other.Loop, other.Play);
        copy.Drawings = other.Drawings.ConvertAll(drawing => Array.ConvertAll(drawing, pixel => swap[pixel]));
    }

    /// <summary>"ab>cd": for each letter the one that it becomes.</summary>
    private byte[] ReadSwap(Entry entry, int line, string text)
    {
        var swap = new byte[Palette.Size];
        // Each colour first stands for itself, so those not named in the text stay as they are.
        for (var i = 0; i < swap.Length; i++) swap[i] = (byte)i;
        if (text.Length == 0) return swap;
        if (text.Split('>') is not [var from, var to] || from.Length != to.Length)
            throw entry.Wrong($"'{text}' does not give each colour another one, as in ab>cd", line);
        // Looks up original colours only, so "ab>ba" exchanges the two. A letter given twice takes
        // its last colour.
        for (var i = 0; i < from.Length; i++) swap[Letter(entry, line, from[i])] = Letter(entry, line, to[i]);
        return swap;
    }

    /// <summary>
    /// "fill C x y w h", "put name x y", "row name x y", "col name x y end"; the last three with flipx, flipy, ab>cd.
    /// </summary>
    private void Follow(Entry entry, int line, string[] words)
    {
        var numbers = words[0] switch
        {
            "fill" => 4,
            "put" or "row" => 2,
            "col" => 3,
            _ => throw entry.Wrong($"'{words[0]}' is no command: fill, put, row, col", line),
        };
        // The numbers begin at the third word, after the command and its colour or sprite name.
        if (words.Length < 2 + numbers) throw entry.Wrong($"'{words[0]}' needs {numbers} numbers", line);
        var n = words[2..(2 + numbers)].Select(word => Whole(entry, line, word)).ToArray();
        if (words[0] == "fill") Fill(entry, line, words[1], n);
        else PutMotif(entry, line, words, n);
    }

    private void Fill(Entry entry, int line, string colour, int[] n)
    {
        if (colour.Length != 1) throw entry.Wrong($"'{colour}' is no colour", line);
        var (canvas, letter) = (entry.Sprite, Letter(entry, line, colour[0]));
        // Cut to the canvas: x -2 and width 5 fill columns 0 to 2. The test left < right keeps a
        // fill that lies wholly outside from asking for a span of negative length.
        var (left, right) = (Math.Max(n[0], 0), Math.Min(n[0] + n[2], canvas.Width));
        for (var y = Math.Max(n[1], 0); y < Math.Min(n[1] + n[3], canvas.Height) && left < right; y++)
            canvas.Drawings[0].AsSpan(y * canvas.Width + left, right - left).Fill(letter);
    }

    /// <summary>Once, or repeated in a row or a column.</summary>
    private void PutMotif(Entry entry, int line, string[] words, int[] n)
    {
        var (canvas, to) = (entry.Sprite, entry.Sprite.Drawings[0]);
        // Only the first drawing of a motif is used, even if it has several.
        var motif = Made(entry, line, words[1]);
        var (flipX, flipY, swapText) = (false, false, "");
        foreach (var word in words[(2 + n.Length)..])
        {
            if (word == "flipx") flipX = true;
            else if (word == "flipy") flipY = true;
            else if (word.Contains('>')) swapText = word;
            else throw entry.Wrong($"'{word}' means nothing here", line);
        }
        var swap = ReadSwap(entry, line, swapText);
        switch (words[0])
        {
            case "put": Put(n[0], n[1], canvas.Height); break;
            case "row":
                // Steps back by whole motifs to start at or left of the edge, so the row spans the
                // canvas and still has a motif at x: x 20 and width 8 start at -4, then 4, 12, 20.
                for (var x = n[0] - (n[0] + motif.Width - 1) / motif.Width * motif.Width; x < canvas.Width; x += motif.Width)
                    Put(x, n[1], canvas.Height);
                break;
            case "col":
                // The end is exclusive and cuts the last motif: from 0 to 10 with height 4, the
                // one at 8 shows two rows.
                for (var y = n[1]; y < n[2]; y += motif.Height) Put(n[0], y, n[2]);
                break;
        }

        void Put(int left, int top, int end)
        {
            for (var y = Math.Max(0, -top); y < motif.Height && top + y < Math.Min(end, canvas.Height); y++)
            {
                var row = (flipY ? motif.Height - 1 - y : y) * motif.Width;
                for (var x = Math.Max(0, -left); x < motif.Width && left + x < canvas.Width; x++)
                {
                    var pixel = motif.Drawings[0][row + (flipX ? motif.Width - 1 - x : x)];
                    // Tested before the swap, so empty pixels keep what lies below, whatever the
                    // swap says of '.'; "a>." however writes 0 and cuts a hole.
                    if (pixel != 0) to[(top + y) * canvas.Width + left + x] = swap[pixel];
                }
            }
        }
    }
}
