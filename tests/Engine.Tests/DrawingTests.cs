/*
 * Checks what the scene draws, in which order and within which bounds, partly through the list in
 * scene.Drawing.Seen and partly through pixels counted in a picture from Screen.Paint. The sheets
 * are built once and shared by the tests, while the scene and its camera at the origin are new for
 * each. Add puts a sprite into the scene. Order runs a frame first, so that the names it reads
 * reflect the latest changes.
 */
namespace Plinder.Engine.Tests;

public class DrawingTests
{
    private static readonly SpriteSheets sheets = Sheets("""
        @ dot 2x2
        88
        rr
        @ flag 4x2 pivot=0,0
        8888
        rr..
        @ block 16x16 compose
        fill 8 0 0 16 16
        """);

    private readonly Scene scene = new();
    private readonly Camera camera = new();

    public DrawingTests()
    {
        scene.Log.Strict = true;
        scene.Log.Write = _ => { };
        scene.Drawing.Sheets = sheets;
        scene.Take(new SceneObject("camera").Add(camera));
    }

    internal static SpriteSheets Sheets(string sheet)
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            File.WriteAllText(Path.Combine(folder.FullName, "palette.txt"), "0 000000 ink\n8 ffffff white\nr ff0000 red\n");
            File.WriteAllText(Path.Combine(folder.FullName, "sheet.txt"), sheet.ReplaceLineEndings("\n"));
            // The folder is deleted as soon as this returns, so the sheets must have read all they
            // need by then.
            return new(Directory.GetFiles(folder.FullName).Order().ToArray());
        }
        finally { folder.Delete(recursive: true); }
    }

    [Fact]
    public void A_second_camera_takes_its_own_view_and_a_photo_shows_no_more_than_that()
    {
        var block = Add("block", 1008, 0, sprite: "block");
        var left = Add("left out", 998, 0);
        var exposure = scene.Drawing.Expose(Area.Around(new(1000, 0), new(8, 4)), new Rgba(255, 0, 0), who => who.Object != left);
        // The view runs from x = 996 to 1004 at 2 pixels a unit. The block covers 1000 to 1016, so
        // white begins at column 8. Pixel 3, 3 lies at 997.5, where the dot would show white if
        // the filter did not leave it out.
        var taken = Screen.Paint(scene, exposure, 2);
        Assert.Equal((16, 8, new Rgba(255, 0, 0), Rgba.White), (taken.Width, taken.Height, taken[3, 3], taken[8, 3]));

        block.Destroy();
        scene.Take(new SceneObject("photo") { LocalScale = new(2) }.At(20, 0).Add(new Photo(exposure)));
        scene.RunFrame();
        // The block took up the right half of the view, 4 x 4 units. At scale 2 that makes 8 x 8,
        // with 9 pixels to a unit, though the block itself is gone by now.
        var pixels = Screen.Paint(scene).Pixels;
        Assert.Equal(8 * 8 * 9, pixels.Count(pixel => pixel == Rgba.White));
    }

    [Fact]
    public void An_outline_runs_once_round_all_parts_of_a_figure_and_lies_behind_them()
    {
        var figure = Add("left half", -1, order: 2, sprite: "dot");
        var other = Add("right half", 1, order: 1, sprite: "dot");
        foreach (var part in new[] { figure, other }) part.Add(new Outline(part.Get<SpriteRenderer>()!, new Rgba(0, 255, 0), 0));
        Assert.Equal(12, Green());              // 4 + 2 on each side, and no line between the halves
        // An outline round 2 x 2 has 8 pixels. Two of them lie under the half-clear neighbour, mix
        // with it and no longer count as pure green.
        other.Get<SpriteRenderer>()!.Alpha = 0.5f;
        Assert.Equal(6, Green());               // that of one half, less what the other lies on

        int Green()
        {
            scene.RunFrame();
            return Screen.Paint(scene, 1).Pixels.Count(pixel => pixel == new Rgba(0, 255, 0));
        }
    }

    private SceneObject Add(string name, float x = 0, float y = 0, int order = 0, string sprite = "dot")
        => scene.Take(new SceneObject(name).At(x, y).Add(new SpriteRenderer(sprite, order)));

    private string Order()
    {
        scene.RunFrame();
        return string.Join(" ", scene.Drawing.Seen.Select(s => s.Who.Object.Name));
    }

    [Fact]
    public void Things_are_drawn_by_order_then_depth_then_age_whatever_changes()
    {
        var a = Add("a");
        var b = Add("b");
        var c = Add("c", order: -1);
        Add("far off", x: 300);
        Assert.Equal("c a b", Order());
        b.Depth = 3;                                    // further away
        Assert.Equal("c b a", Order());
        c.Get<SpriteRenderer>()!.Order = 5;
        a.Active = false;
        Assert.Equal("b c", Order());
        a.Active = true;
        var parent = scene.Take(new SceneObject());
        parent.Depth = -4;
        a.Depth = 5;                                    // 1 under its new parent
        // The depth stays a local one: -4 + 5 = 1 is nearer than b at 3. Had a kept 5 as its depth
        // in the world, it would be drawn before b.
        a.SetParent(parent);
        Assert.Equal("b a c", Order());
        parent.Depth = 9;
        Assert.Equal("a b c", Order());
        b.Destroy();
        Assert.Equal("a c", Order());
    }

    [Fact]
    public void Bounds_are_those_of_what_is_shown_now()
    {
        var item = Add("a", x: 10, sprite: "flag");
        var picture = item.Get<SpriteRenderer>()!;
        // The pivot is the upper left corner, so the picture hangs down and to the right from 10,
        // 0.
        Assert.Equal(new Area(10, -2, 14, 0), picture.Bounds);
        picture.FlipX = true;
        Assert.Equal(new Area(6, -2, 10, 0), picture.Bounds);
        // The negative scale undoes the flip and doubles the width to 8, and 3 tiles of height 2
        // reach down to -6.
        item.LocalScale = new(-2, 1);
        picture.Tiles = new(1, 3);
        Assert.Equal(new Area(10, -6, 18, 0), picture.Bounds);
        picture.Name = "dot";
        picture.FlipY = true;
        // The dot flips about its middle and still spans -1 to 1; the two further tiles hang below
        // it, down to -5.
        Assert.Equal(new Area(8, -5, 12, 1), picture.Bounds);
    }

    [Fact]
    public void A_camera_with_a_ground_hides_those_below_and_one_without_draws_over_them()
    {
        Add("here");
        Add("there", x: 1000);
        var second = new Camera { Order = 1 };
        scene.Take(new SceneObject().At(1000, 0).Add(second));
        Assert.Equal("here there", Order());
        second.Ground = Rgba.Black;
        Assert.Equal("there", Order());
        // Drawn first, its ground has nothing to cover, and the camera at the origin adds "here"
        // afterwards.
        second.Order = -1;
        Assert.Equal("there here", Order());
    }

    [Theory]
    [InlineData(Masking.Inside, 4 * 8 + 8 * 4 - 4 * 4 + 2 * 2)]     // two masks that share 4 x 4, and one apart
    [InlineData(Masking.Outside, 256 - 52)]
    [InlineData(Masking.None, 256)]
    public void Masks_cut_what_asks_for_it(Masking masking, int pixels)
    {
        var block = Add("block", sprite: "block").Get<SpriteRenderer>()!;
        block.Masking = masking;
        block.Alpha = 0.5f;                             // a place drawn twice would be lighter
        // The masks are centred on their objects. Together they cover 32 + 32 - 16 + 4 = 52 of the
        // block's 256 units, at 9 pixels a unit.
        scene.Take(new SceneObject().At(-4, -4).Add(new Mask(4, 8)));
        scene.Take(new SceneObject().At(-2, -2).Add(new Mask(8, 4)));
        scene.Take(new SceneObject().At(6, 6).Add(new Mask(2, 2)));
        var picture = Screen.Paint(scene, 3);
        var colours = picture.Pixels.Where(p => p != Rgba.Black).ToArray();
        Assert.Equal(pixels * 9, colours.Length);
        Assert.Single(colours.Distinct());
    }

    [Fact]
    public void A_name_that_the_sheets_lack_is_said_once_and_seen()
    {
        var lines = new List<string>();
        scene.Log.Write = lines.Add;
        Add("a", sprite: "nobody");
        Add("b", sprite: "nobody");
        Assert.Equal("a b", Order());
        Assert.Equal(["No sprite is called 'nobody'."], lines);
        Assert.Contains(new Rgba(255, 0, 255), Screen.Paint(scene).Pixels);
    }
}
