/*
 * Fails when the engine's assembly refers to the windowing library or to the game's own assembly.
 */
namespace Plinder.Engine.Tests;

public class HouseTests
{
    [Fact]
    public void The_engine_knows_no_window_and_no_game()
    {
        var known = typeof(Scene).Assembly.GetReferencedAssemblies().Select(a => a.Name);
        Assert.DoesNotContain("Raylib-cs", known);
        Assert.DoesNotContain("Plinder.Game", known);
    }
}
