/*
 * Starts the real level on one windy day and tests the decorations of its chunks, found by ".on."
 * or ".under." in their names, against the terrain. Three columns of each picture are probed, near
 * both edges and in the middle. Heights grow upwards, so the probes for free space lie inside the
 * picture and the one for the ceiling just above it.
 */
namespace Plinder.Tests;

public class DecorationTests
{
    [Fact]
    public void What_stands_or_hangs_is_clear_of_terrain_and_what_hangs_is_held_at_both_ends()
    {
        var scene = new Scene();
        Game.Start(scene, LevelScene.Name, new DateTime(2026, 12, 26));     // windy: long bunting, tall windsocks
        scene.RunFrame();

        int seen = 0;
        foreach (var chunk in Level.instance!.chunks)
            foreach (var item in chunk.Object.Children.Where(c => c.Name.Contains(".on.") || c.Name.Contains(".under.")))
            {
                seen++;
                var picture = item.Get<SpriteRenderer>()!.Bounds;
                bool Solid(float x, float y) => chunk.IsSolidAt(new Vector2(x, y) - chunk.Position);
                foreach (float x in new[] { picture.Left + 1, picture.Middle.X, picture.Right - 1 })
                {
                    Assert.False(
                        Solid(x, picture.Top - 4) || Solid(x, picture.Bottom + 2), $"{item.Name} sticks in {chunk.Object.Name}");
                    if (item.Name.Contains(".under."))
                        Assert.True(Solid(x, picture.Top + 1), $"{item.Name} hangs on air in {chunk.Object.Name}");
                }
            }
        // Without this the test would pass if no decoration were found at all.
        Assert.True(seen > 20);
    }
}
