/*
 * Checks the way from text to pixels: sheets written in letters are read into an atlas, quads are
 * painted from it into a Picture, and a Picture is saved as PNG. Load writes a palette and a sheet
 * into a temporary folder and reads them back. Drawn shows a frame of the atlas as letters and
 * Painted does so for a painted quad, so results compare as strings with rows parted by slashes.
 * Dispose removes the folder after each test.
 */
using System.Buffers.Binary;
using System.IO.Compression;

namespace Plinder.Engine.Tests;

public sealed class ArtTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();

    public void Dispose() => folder.Delete(recursive: true);

    private SpriteSheets Load(string sheet)
    {
        File.WriteAllText(
            Path.Combine(folder.FullName, "palette.txt"), "# colours\n0 000000 ink\n8 ffffff white\nr ff0000 red\n");
        File.WriteAllText(Path.Combine(folder.FullName, "sheet.txt"), sheet);
        // A directory listing has no promised order; sorting puts palette.txt before sheet.txt.
        return new(Directory.GetFiles(folder.FullName).Order().ToArray());
    }

    /// <summary>What the atlas holds for one frame, as rows of letters.</summary>
    private static string Drawn(SpriteSheets sheets, string name, int frame = 0)
    {
        var f = sheets[name].Frames[frame];
        return string.Join("/", Enumerable.Range(f.Y, f.Height).Select(y =>
            string.Concat(Enumerable.Range(f.X, f.Width).Select(x => sheets.Atlas.Pixels[y * sheets.Atlas.Width + x])
                .Select(p => p == 0 ? '.' : (char)p))));
    }

    [Fact]
    public void A_sheet_gives_frames_in_the_order_in_which_they_play()
    {
        // The sheet holds two drawings parted by an empty line, and play=1,0,1 makes three frames
        // of them, beginning with the second. The swap goes by place: 8 becomes r and 0 becomes 8.
        var sheets = Load("# a remark\n@ spark 3x2 pivot=1,2 fps=24 loop play=1,0,1\n...\n.8.\n\n8.8\n...\n\n"
            + "@ ice.spark like=spark swap=80>r8\n");
        var spark = sheets["spark"];
        Assert.Equal((3, 2, new Vector2(1, 2), 24f, true), (spark.Width, spark.Height, spark.Pivot, spark.Fps, spark.Loop));
        Assert.Equal(["8.8/...", ".../.8.", "8.8/..."], Enumerable.Range(0, 3).Select(i => Drawn(sheets, "spark", i)));
        Assert.Equal("r.r/...", Drawn(sheets, "ice.spark"));
        Assert.Equal(
            (spark.Pivot, spark.Fps, 3), (sheets["ice.spark"].Pivot, sheets["ice.spark"].Fps, sheets["ice.spark"].Frames.Length));
    }

    /// <summary>
    /// The fill starts at x = -1 and is 3 wide, so columns 0 and 1 remain of it. Flipped both ways
    /// and put at 3, -1, the dot shows just its r. The row also runs on to the left: swapped to
    /// "r8" at x = 1, it shows the 8 of the copy before at x = 0.
    /// </summary>
    [Theory]
    [InlineData("fill 0 -1 1 3 9", "..../00../00..")]
    [InlineData("put dot 2 1", "..../..8r/..0.")]
    [InlineData("put dot 3 -1 flipx flipy", "...r/..../....")]
    [InlineData("row dot 1 0 8r>r8", "8r8r/.0.0/....")]
    [InlineData("col dot 0 0 3", "8r../0.../8r..")]
    public void A_composition_follows_its_commands_and_cuts_at_the_edge(string command, string expected) =>
        Assert.Equal(expected, Drawn(Load($"@ dot 2x2\n8r\n0.\n@ view 4x3 compose\n{command}\n"), "view"));

    [Theory]
    [InlineData("@ a 2x1\n888\n", 2)]                            // a row too long
    [InlineData("@ a 2x1\n8?\n", 2)]                             // no such colour
    [InlineData("@ a 2x2\n88\n88\n88\n@ b 1x1\n8\n", 4)]         // a row left over
    [InlineData("@ a 1x1\n8\n@ a 1x1\n8\n", 3)]                  // a name used twice
    [InlineData("@ a like=b\n", 1)]                              // a name missing
    [InlineData("@ a like=b\n@ b like=a\n", 2)]                  // made from itself
    [InlineData("@ a 1x1 play=1\n8\n", 1)]                       // a drawing that is not there
    [InlineData("@ a 1x1 compose\n\nput b 0 0\n", 3)]
    [InlineData("@ a 1x1 bounce\n8\n", 1)]
    [InlineData("@ a figure\ncrown 1 1\nface 1 1\n", 3)]         // a face without a body
    [InlineData("@ a figure\nselfie wink night\n", 2)]           // no such pose
    public void A_mistake_names_its_file_and_line(string sheet, int line) =>
        Assert.StartsWith($"sheet.txt:{line}: ", Assert.Throws<ContentException>(() => Load(sheet)).Message);

    [Fact]
    public void Drawings_never_touch_in_the_atlas()
    {
        // The remainders give widths of 1 to 90 and heights of 1 to 70, the same on each run, and
        // the fill of 99 by 99 covers even the largest.
        var sizes = Enumerable.Range(0, 300).Select(i => (Width: 1 + i * 37 % 90, Height: 1 + i * 53 % 70)).ToArray();
        var sheets = Load(string.Concat(sizes.Select((s, i) => $"@ s{i} {s.Width}x{s.Height} compose\nfill 8 0 0 99 99\n")));
        var taken = new bool[sheets.Atlas.Width + 1, sheets.Atlas.Height + 1];
        // The loops run one pixel past the right and lower edges, so a drawing 3 wide claims 4
        // columns and a neighbour that touches it fails. The array is one larger than the atlas
        // for the same reason.
        foreach (var f in sheets.All.Select(s => s.Frames[0]))
            for (var y = f.Y; y <= f.Y + f.Height; y++)
                for (var x = f.X; x <= f.X + f.Width; x++)
                {
                    Assert.False(taken[x, y]);
                    taken[x, y] = true;
                }
        Assert.True(sheets.Atlas.Pixels.Length < 1.3 * sizes.Sum(s => (s.Width + 1) * (s.Height + 1)));
        Assert.InRange(sheets.Atlas.Height / (float)sheets.Atlas.Width, 0.8f, 1.25f);
    }

    private static string Painted(SpriteSheets sheets, Func<Quad, Quad> change, int size = 4)
    {
        var f = sheets["arrow"].Frames[0];
        // World Y points up while atlas rows go down, so the upper corners A and D take the first
        // row. The picture is 4 units wide at either size, which leaves a border of one unit.
        var quad = new Quad
        {
            A = new(-1, 1, f.X, f.Y),
            B = new(-1, -1, f.X, f.Y + 2),
            C = new(1, -1, f.X + 2, f.Y + 2),
            D = new(1, 1, f.X + 2, f.Y),
            Tint = Rgba.White,
        };
        var picture = new Picture(size, size);
        picture.Clear(Rgba.Black);
        picture.Paint([change(quad)], sheets.Atlas, sheets.Palette, size / 4f);
        return string.Join("/", picture.Pixels.Chunk(size).Select(row =>
            string.Concat(
                row.Select(p => p == Rgba.White ? '8' : p == new Rgba(255, 0, 0) ? 'r' : p == Rgba.Black ? '.' : '?'))));
    }

    [Fact]
    public void A_quad_lands_where_its_corners_say()
    {
        var sheets = Load("@ arrow 2x2\n8r\n8.\n");
        Assert.Equal("..../.8r./.8../....", Painted(sheets, q => q));
        Assert.Equal("..../.r8./..8./....", Painted(sheets, q => q with
        {
            A = q.D with { X = -1 },
            D = q.A with { X = 1 },
            B = q.C with { X = -1 },
            C = q.B with { X = 1 },
        }));
        // Each corner moves to the next place and keeps its atlas point, which is a quarter turn
        // clockwise: the left column "88" ends up on top.
        Assert.Equal("..../.88./..r./....", Painted(sheets, q => q with
        {
            A = q.A with { X = 1 },
            B = q.B with { Y = 1 },
            C = q.C with { X = -1 },
            D = q.D with { Y = -1 },
        }));
        Assert.Equal("......../......../..88rr../..88rr../..88..../..88..../......../........", Painted(sheets, q => q, 8));
    }

    [Fact]
    public void Tint_flash_and_shifts_colour_the_picture_and_leave_clear_pixels_clear()
    {
        var sheets = Load("@ arrow 2x2\n8r\n8.\n");
        Assert.Equal("..../.88./.8../....", Painted(sheets, q => q with { Flat = true }));
        Assert.Equal("..../.rr./.r../....", Painted(sheets, q => q with { Tint = new(255, 0, 0) }));
        // Red at full value turns white without saturation. White has no hue, so the next check
        // changes the red alone.
        Assert.Equal("..../.88./.8../....", Painted(sheets, q => q with { Saturation = -127 }));
        Assert.Equal("..../.8?./.8../....", Painted(sheets, q => q with { Hue = 128 }));
        Assert.Equal("..../..../..../....", Painted(sheets, q => q with { Value = -127 }));
        Assert.Equal("..../.??./.?../....", Painted(sheets, q => q with { Tint = Rgba.White.WithAlpha(0.5f) }));
    }

    [Fact]
    public void A_saved_picture_holds_its_pixels()
    {
        var picture = new Picture(2, 2);
        picture[1, 0] = new(1, 2, 3, 4);
        var file = Path.Combine(folder.FullName, "p.png");
        picture.Save(file);
        var bytes = File.ReadAllBytes(file);
        // A PNG starts with 8 bytes of signature and 4 of length, so the first type is at 12, its
        // 13 bytes of data at 16 and the check sum at 29. The next chunk has its length at 33 and
        // its data at 41; the test expects the pixels there, in one piece.
        Assert.Equal("IHDR"u8, bytes.AsSpan(12, 4));
        Assert.Equal(0x72B60D24u, BinaryPrimitives.ReadUInt32BigEndian(bytes.AsSpan(29)));   // the check sum of a 2x2 RGBA head
        var length = bytes[33] << 24 | bytes[34] << 16 | bytes[35] << 8 | bytes[36];
        var rows = new MemoryStream();
        new ZLibStream(new MemoryStream(bytes, 41, length), CompressionMode.Decompress).CopyTo(rows);
        // A row is a filter byte of 0 and two pixels of 4 bytes, so pixel 1, 0 fills bytes 5 to 8.
        Assert.Equal([0, 0, 0, 0, 0, 1, 2, 3, 4, 0, 0, 0, 0, 0, 0, 0, 0, 0], rows.ToArray());
    }
}
