/*
 * Starts the whole game with one gallery flag set and carries an invulnerable player from piece to
 * piece, to find anything that is missing or breaks.
 */
namespace Plinder.Tests;

public class GalleryTests
{
    [Theory, Trait("Kind", "WholeTower")]
    [InlineData(nameof(Globals.testAllEnemies))]
    [InlineData(nameof(Globals.testAllElements))]
    [InlineData(nameof(Globals.test3Bday))]
    [InlineData(nameof(Globals.testAllUpdate16))]
    [InlineData(nameof(Globals.testNewEnemiesHard))]
    public void A_tester_is_carried_through_the_gallery_and_nothing_is_missing_or_breaks(string gallery)
    {
        // The field is static, hence the null target. It must be set before Game.Start, which
        // builds the tower.
        typeof(Globals).GetField(gallery)!.SetValue(null, true);
        Outside.Prefs.SetInt("sfx enabled", 0);
        Outside.Prefs.SetInt("music enabled", 0);
        var scene = new Scene { Log = { Strict = true } };
        Game.Start(scene, LevelScene.Name, new DateTime(2021, 3, 7));
        scene.RunFrame();
        var player = Player.instance!;
        player.invulnerable = true;

        // Copied to a list first, so changes to the level's chunks during the frames cannot
        // disturb the loop.
        var pieces = Level.instance!.chunks.SkipLast(1).Where(chunk => !chunk.chunkNameContainsCheckpoint).ToList();
        foreach (var piece in pieces)
        {
            player.BreakHold();
            player.Position = piece.Position + new Vector2(112, 16);
            for (int frame = 0; frame < 60; frame++) scene.RunFrame();
        }
        // Without this, a tower with hardly any pieces would pass unseen.
        Assert.True(pieces.Count > 5);
        Assert.Empty(scene.Log.Lacks);
    }
}
