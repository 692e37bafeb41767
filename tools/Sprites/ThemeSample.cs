/*
 * Paints still samples of a theme from text maps, without running the game. WholeScreen and
 * TerrainProof each make a canvas, lay the theme's Background and then let Draw turn a map into
 * pictures, one character to a cell of 16 x 16. The order of drawing decides what covers what, as
 * later pictures lie on top. Theme sprites are found by name, the theme followed by a dot and the
 * part, and most optional parts are left out when a theme lacks them.
 */
namespace Plinder.Sprites;

/// <summary>A piece of a tower as text, drawn in a theme with everything that has to stand out from it.</summary>
public static class ThemeSample
{
    // A a  B b   terrain of both looks; small and capital letters do not join
    // i          look A with something on its face
    // 1 2 3 4    decorations that stand, u hangs       ~ cloud   ^ < spikes   s spring   F flag
    // P hero   o fruit   T walker   V flyer   * saw on the corner
    private static readonly string[] Screen =
    [
        "            ",
        "            ",
        "            ",
        "        F   ",
        "      oBBBb ",
        "     o  u   ",
        "    o       ",
        "1 2         ",
        "AAAA        ",
        "iAAA  ooo   ",
        " u          ",
        "      ~~~~~~",
        "  V         ",
        "   P  *   3 ",
        "   BBB  oiAA",
        "       o AAA",
        "      o    <",
        "  4  ^^  V  ",
        "  aaAAA     ",
        "       *    ",
        "       bbb  ",
        "            ",
        "s  ooo  T 1 ",
        "AAAaaAAABbAA",
    ];

    /// <summary>
    /// Eight rows of 13 cells take 208 x 128, which with a left margin of 4 fits the canvas of 216
    /// x 136.
    /// </summary>
    private static readonly string[] Proof =
    [
        "             ",
        " P o   1     ",
        "AAA A BBB B  ",
        "           T ",
        "   V     ^^o ",
        "A AAA  B BBB ",
        "A AiA  B BBB ",
        "A AAA  B BBB ",
    ];

    private static readonly string[] Fruit = ["strawberry", "apple", "banana", "cherry", "kiwi", "orange"];

    /// <summary>A whole view of the game: 216 x 384, between its walls.</summary>
    public static Canvas WholeScreen(SpriteSheets sheets, string theme, int climbed)
    {
        var canvas = new Canvas(sheets, 216, 384);
        Background(canvas, theme, climbed);
        // Twelve columns of 16 take 192, so a margin of 12 remains on either side for the walls.
        Draw(canvas, theme, Screen, 12);
        // Walls come after the map and so cover whatever reaches past its edges. The right one
        // starts at 204, where the last column ends, and is mirrored.
        if (sheets.Find($"{theme}.wall") is { } wall)
            for (var y = 0; y < canvas.Height; y += wall.Height)
            {
                canvas.Put(wall.Frames[0], -4, y);
                canvas.Put(wall.Frames[0], 204, y, flip: true);
            }
        canvas.Stand("fruit.strawberry", 23, 15);
        canvas.Write("27", 38, 10);
        canvas.Stand("hud.cog", 190, 16);
        return canvas;
    }

    /// <summary>Beam, tower, block and single cell of both looks, on the theme's own background.</summary>
    public static Canvas TerrainProof(SpriteSheets sheets, string theme)
    {
        var canvas = new Canvas(sheets, 216, 136);
        Background(canvas, theme, 120);
        Draw(canvas, theme, Proof, 4);
        return canvas;
    }

    private static void Background(Canvas canvas, string theme, int scrolled)
    {
        // Listed from back to front. Only the far layer moves with the climb, and it repeats every
        // 384.
        foreach (var (layer, top) in new[] { ("sky", 0), ("far", scrolled % 384), ("near", 0), ("fore", 0) })
        {
            if (canvas.Sheets.Find($"{theme}.{layer}") is not { } picture) continue;
            // The near layer is aligned to the bottom of a full screen, whatever its height.
            Layer(layer == "near" ? 384 - picture.Height : top);
            // Fills the space that scrolling opens above: at 120 the second copy starts at -264
            // and ends where the first begins.
            if (top > 0) Layer(top - 384);

            void Layer(int at)
            {
                canvas.Put(picture.Frames[0], 0, at);
                foreach (var moving in canvas.Sheets.All.Where(s => s.Name.StartsWith(picture.Name + ".")))
                    canvas.Stand(moving.Name, 0, at);
            }
        }
    }

    private static void Draw(Canvas canvas, string theme, string[] rows, int left)
    {
        // Groups the theme's sprites by the second part of their names. A lookup gives an empty
        // group for a missing key, so a theme without such decorations gets empty arrays, and the
        // length checks below avoid a remainder by zero.
        var decorations = canvas.Sheets.All.Where(s => s.Name.StartsWith(theme + "."))
            .ToLookup(s => s.Name.Split('.')[1], s => s.Name);
        var (standing, hanging, faces) =
            (decorations["on"].ToArray(), decorations["under"].ToArray(), decorations["face"].ToArray());
        // Shared by hanging decorations, faces and fruit. On the Screen map, two of each of the
        // first kinds bring it to 4 if the theme has both, so the fruit there begins with the
        // second sort.
        var count = 0;

        // Decorations are drawn before the terrain, which then covers any part that reaches into
        // it.
        Each((c, x, y) =>
        {
            // The digit wraps round when there are fewer drawings: with three of them, 4 gives (4
            // - 1) % 3 = 0, the first again.
            if (c is >= '1' and <= '4' && standing.Length > 0) canvas.Stand(standing[(c - '1') % standing.Length], x, y);
            if (c == 'u' && hanging.Length > 0) canvas.Stand(hanging[count++ % hanging.Length], x, y);
        });
        for (var row = 0; row < rows.Length; row++)
            for (var column = 0; column < rows[row].Length; column++)
                Cell(column, row);
        // Faces lie on the terrain, so they have to wait until the cells are drawn.
        Each((c, x, y) => { if (c == 'i' && faces.Length > 0) canvas.Stand(faces[count++ % faces.Length], x, y); });
        Each((c, x, y) =>
        {
            switch (c)
            {
                case '^': canvas.Stand("spikes", x, y); break;
                case 's': canvas.Stand("spring", x, y); break;
                case 'F': canvas.Stand("flag.wave", x, y + 7); break;
                case '<': canvas.Stand("spikes", x, y, turn: true); break;
                // From the middle of the cell, 8 right and 8 down is its lower right corner.
                case '*': canvas.Stand("saw.spin", x + 8, y + 8); break;
                // Three fruits in a row share a sort: counts 0 to 2 give index 0, 3 to 5 give
                // index 1, and after the sixth sort it starts over.
                case 'o': canvas.Stand("fruit." + Fruit[count++ / 3 % Fruit.Length], x, y); break;
                case 'T': canvas.Stand("trunky.walk", x, y); break;
                case 'V': canvas.Stand("pigbat.walk", x, y); break;
                case 'P': canvas.Stand("hero.run", x, y, 2); break;
            }
        });

        // Hands over the raw character with the middle of its cell: column 2 with left 12 gives 12
        // + 32 + 8 = 52.
        void Each(Action<char, int, int> draw)
        {
            for (var row = 0; row < rows.Length; row++)
                for (var column = 0; column < rows[row].Length; column++)
                    draw(rows[row][column], left + column * 16 + 8, row * 16 + 8);
        }

        // Outside the map counts as empty, so terrain at the border is drawn with a finished edge.
        // An i reads as A, so that it joins its neighbours.
        char At(int column, int row) =>
            row < 0 || row >= rows.Length || column < 0
                || column >= rows[row].Length ? ' ' : rows[row][column] == 'i' ? 'A' : rows[row][column];

        // Puts a cell together from four quarters, each chosen by whether its neighbour sideways
        // and its neighbour above or below hold the same character. At the left end of AAA the
        // left quarters get an edge and the right ones join on. The comparison keeps case, so A
        // and a use the same drawing but stay separate.
        void Cell(int column, int row)
        {
            var piece = At(column, row);
            if (piece == '~') Cloud(column, row);
            if (char.ToUpperInvariant(piece) is not ('A' or 'B')) return;
            var drawing = canvas.Sheets[$"{theme}.{char.ToUpperInvariant(piece)}"].Frames[0];
            foreach (var (right, lower) in new[] { (false, false), (true, false), (false, true), (true, true) })
            {
                var part = Terrain.Part(drawing, right, lower,
                    At(column + (right ? 1 : -1), row) == piece, At(column, row + (lower ? 1 : -1)) == piece);
                canvas.Put(part, left + column * 16 + (right ? 8 : 0), row * 16 + (lower ? 8 : 0));
            }
        }

        // A cloud needs only a left and a right half, as it joins sideways alone. Setting Height
        // to 16 makes each half fill the cell from top to bottom.
        void Cloud(int column, int row)
        {
            var drawing = canvas.Sheets["cloud"].Frames[0];
            foreach (var right in new[] { false, true })
            {
                var part = Terrain.Part(drawing, right, false, At(column + (right ? 1 : -1), row) == '~', false);
                canvas.Put(part with { Height = 16 }, left + column * 16 + (right ? 8 : 0), row * 16);
            }
        }
    }
}
