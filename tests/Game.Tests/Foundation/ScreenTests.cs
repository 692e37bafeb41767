/*
 * Checks what is laid out on the screen: numbers, the wall of tiles between views, text and
 * sliding panels. Each test puts one component into a strict scene, runs an exact number of frames
 * and reads places, pictures or flags. The camera stands at (100, 500), away from the origin, so a
 * layout that ignores its position shows up.
 */
namespace Plinder.Tests;

public class ScreenTests
{
    private readonly Scene scene = new() { Log = { Strict = true } };

    public ScreenTests()
    {
        Statics.Reset();
        scene.Take(new SceneObject("camera").At(100, 500).Add(new Camera()));
    }

    private void Frames(int count)
    {
        for (var i = 0; i < count; i++) scene.RunFrame();
    }

    /// <summary>
    /// Digits are 9 wide and listed from the units up. Aligned right, 507 has its units at -9;
    /// centred, its 27 units of width run from -13.5 to 13.5; aligned left, the units start at 18.
    /// A leadingZeros of 2 pads 5 to two digits, 0 shows one digit and a negative number none.
    /// </summary>
    [Theory]
    [InlineData(NumberComponent.Alignment.RIGHT, 0, 507, "7 at -9, 0 at -18, 5 at -27")]
    [InlineData(NumberComponent.Alignment.CENTER, 0, 507, "7 at 4.5, 0 at -4.5, 5 at -13.5")]
    [InlineData(NumberComponent.Alignment.LEFT, 0, 507, "7 at 18, 0 at 9, 5 at 0")]
    [InlineData(NumberComponent.Alignment.RIGHT, 2, 5, "5 at -9, 0 at -18")]
    [InlineData(NumberComponent.Alignment.RIGHT, 0, 0, "0 at -9")]
    [InlineData(NumberComponent.Alignment.RIGHT, 0, -3, "")]
    public void Numbers_are_laid_from_the_units(NumberComponent.Alignment alignment, int leadingZeros, int value, string expected)
    {
        var number = new NumberComponent { alignment = alignment, leadingZeros = leadingZeros };
        scene.Take(new SceneObject().Add(number));
        // Four digits are shown first, so that the shorter number after it has to hide those it no
        // longer needs.
        number.SetNumber(1000);
        number.SetNumber(value);
        Assert.Equal(expected, string.Join(", ", number.sprites.Select(digit => digit.Get<SpriteRenderer>()!)
            .Where(picture => picture.Visible)
            .Select(picture => FormattableString.Invariant($"{picture.Frame} at {picture.Object.LocalPosition.X}"))));
    }

    [Theory]
    [InlineData(true, 7)]
    [InlineData(false, 0)]
    public void The_wall_covers_all_that_is_seen_and_ends_once(bool forward, int last)
    {
        var ends = 0;
        var wall = new TweenAnimatedElement { callback = () => ends++ };
        scene.Take(new SceneObject().Add(wall));
        // The wall must run to its end although the clock is held, as this hold is not let go
        // during the test.
        scene.Clock.Hold(this);
        wall.Play(forward, genTiles: true);
        var view = Area.Around(new(100, 500), new(Camera.Width, scene.Drawing.HalfHeight * 2));
        var tiles = scene.Drawing.Seen.Select(seen => seen.Who.Bounds).ToList();
        // The tiles have to cover the corners of the view right after Play, before any frame has
        // run.
        foreach (var corner in new Vector2[]
        {
            new(view.Left, view.Top),
            new(view.Right, view.Top),
            new(view.Left, view.Bottom),
            new(view.Right, view.Bottom),
        })
            Assert.Contains(tiles, tile => tile.Holds(corner));

        // The callback comes with frame 18, and the wall stands on its last picture before that: 7
        // forwards, 0 backwards. The button stays locked until the tiles are gone, and the
        // callback must not come again.
        Frames(17);
        Assert.Equal(0, ends);
        Assert.All(wall.Object.Children, tile => Assert.Equal($"wall.{last}", tile.Get<SpriteRenderer>()!.Name));
        Frames(1);
        Assert.Equal((1, false), (ends, Globals.canPressCOG));
        Frames(31);
        Assert.Empty(wall.Object.Children);
        Assert.Equal((1, true), (ends, Globals.canPressCOG));
    }

    [Fact]
    public void No_side_of_the_view_cuts_an_egg_of_the_closed_wall()
    {
        var wall = new TweenAnimatedElement();
        scene.Take(new SceneObject().Add(wall));
        wall.Play(forward: true, genTiles: true);
        Frames(17);
        var picture = Screen.Paint(scene);
        var night = SpriteSheets.Shared.Palette['S'];
        // Each row must begin and end in the plain night colour, as an egg cut by the edge would
        // leave another colour there.
        for (int y = 0; y < picture.Height; y++) Assert.Equal((night, night), (picture[0, y], picture[picture.Width - 1, y]));
    }

    [Fact]
    public void Tiles_may_be_laid_without_a_picture()
    {
        var wall = new TweenAnimatedElement();
        scene.Take(new SceneObject().Add(wall));
        // Index -1 stands for no picture: the tiles exist, but their renderers have no name.
        wall.generateTiles(-1);
        Assert.NotEmpty(wall.Object.Children);
        Assert.All(wall.Object.Children, tile => Assert.Null(tile.Get<SpriteRenderer>()!.Name));
    }

    [Fact]
    public void A_price_shows_its_currency_at_the_spacing_asked_for()
    {
        var price = new TextComponentImage { kerning = 2, spaceSize = 7, alignLeft = true };
        scene.Take(new SceneObject().Add(price));
        price.SetText("$ €£¥");
        var letters = price.Object.GetInChildren<Label>()!.Letters.ToArray();
        // The steps are 10 for the dollar sign, 8 wide plus kerning 2, then 7 for the space
        // without kerning, then 11 for each 9-wide sign. Only the dollar sign is shifted by 1 in
        // height.
        Assert.Equal([0f, 10, 17, 28, 39], letters.Select(letter => letter.Place.X));
        Assert.Equal([1f, 0, 0, 0, 0], letters.Select(letter => letter.Shift.Y));
    }

    [Fact]
    public void A_panel_slides_in_and_out_and_then_rests()
    {
        var panel = new Transition { state = Transition.State.In, title = new SceneObject("title") };
        scene.Take(new SceneObject().Add(panel).Add(panel.title));
        // The slide in ends with frame 13, neither earlier nor later, with the panel half a view
        // below its parent and the title centred.
        Frames(12);
        Assert.False(panel.IsFinished());
        Frames(1);
        Assert.True(panel.IsFinished());
        Assert.Equal(-scene.Drawing.HalfHeight, panel.Object.LocalPosition.Y, 0.01f);
        Assert.Equal(0, panel.title.LocalPosition.X, 0.01f);
        panel.SetState(Transition.State.Out);
        Frames(14);
        // After sliding out the panel switches its own object off.
        Assert.False(panel.Object.Active);
    }
}
