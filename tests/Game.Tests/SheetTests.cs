namespace Plinder.Tests;

public class SheetTests
{
    [Fact]
    public void Every_sheet_of_the_game_loads()
    {
        var sheets = SpriteSheets.Load();
        Assert.Equal(16, sheets["hero.run"].Width);
        // What is placed by its top left corner would stand half its size away.
        Assert.All(sheets.All.Where(s => s.Name.Split('.') is [_, "A" or "B" or "wall" or "sky" or "far" or "near" or "fore"]),
            s => Assert.Equal((s.Name, Vector2.Zero), (s.Name, s.Pivot)));
    }
}
