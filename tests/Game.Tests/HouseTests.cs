namespace Plinder.Tests;

public class HouseTests
{
    [Fact]
    public void The_game_knows_no_window_library()
    {
        var known = typeof(Player).Assembly.GetReferencedAssemblies().Select(a => a.Name);
        Assert.DoesNotContain("Raylib-cs", known);
    }
}
