/*
 * Plays a skull gate that belongs to a piece with three enemies: the top kind unlocks when they
 * are dead, the bottom kind shuts once the player is far enough above it. Each test draws a fresh
 * piece with Gate, holds the player at a cell, lets time run and reads the tiles through
 * AssertShut. Hold counts rows from the top of the drawing, so negative rows lie above it. Die
 * ends a life within the same piece, which lets a test see whether the gate starts over.
 */
using static Plinder.SkullLockController;

namespace Plinder.Tests;

public class SkullLockTests
{
    private static DrawnPiece Gate(string kind) => new("""
        L............#
        #............#
        #............#
        #............#
        #............#
        #.E...E...E..#
        #============#
        """, "L skull_lock_" + kind);

    /// <summary>
    /// Collider and state have to agree on each tile, so a gate with some tiles shut and some open
    /// fails both ways.
    /// </summary>
    private static void AssertShut(SkullLockController gate, bool shut) => Assert.All(gate.tiles, tile =>
    {
        Assert.Equal(shut, tile.Get<BoxCollider>()!.On);
        Assert.Equal(shut ? SkullTile.STATE.ONSCREEN : SkullTile.STATE.INACTIVE, tile.state);
    });

    private static void Kill(SceneObject enemy) => enemy.Get<EnemyBase>()!.KillByInvincibility();

    [Fact]
    public void It_opens_when_the_last_key_is_home()
    {
        var piece = Gate("top");
        var gate = piece.One<SkullLockController>();
        piece.Hold(6, 2);
        piece.Run(4);
        // Three skulls split the width of 14 cells, 224 pixels, into four equal parts of 56.
        Assert.Equal([56, 112, 168], gate.skulls.Select(skull => skull.Position.X));

        // The slice is a copy of the first two. The third is still looked up at index 2 below, so
        // the dead must keep their places in the list.
        piece.Chunk.enemiesInThisChunk[..2].ForEach(Kill);
        piece.Run(3);
        AssertShut(gate, true);
        Kill(piece.Chunk.enemiesInThisChunk[2]);
        piece.SecondsUntil(() => gate.state == STATE.UNLOCKED);
        AssertShut(gate, false);
    }

    [Theory]
    [InlineData(0.3f)]      // half open
    [InlineData(2)]
    public void After_a_death_it_is_shut_for_all_to_see_and_asks_for_all_keys_again(float openFor)
    {
        var piece = Gate("top");
        var gate = piece.One<SkullLockController>();
        piece.Hold(6, 2);
        piece.Run(3);
        piece.Chunk.enemiesInThisChunk.ForEach(Kill);
        // Waiting for UNLOCKING first makes openFor count from the start of the opening, so 0.3
        // falls in the middle of it.
        piece.SecondsUntil(() => gate.state == STATE.UNLOCKING);
        piece.Run(openFor);
        piece.Die();
        piece.Hold(6, 2);
        piece.Run(4);
        AssertShut(gate, true);
        Assert.Equal(3, gate.skulls.Count(skull => skull.isOnScreen()));
    }

    [Fact]
    public void Its_skulls_and_keys_burst_as_he_dies()
    {
        var piece = Gate("top");
        piece.Hold(6, 2);
        piece.Run(4);
        var gate = piece.One<SkullLockController>();
        // Gathered before the death, so that the same tokens are looked at before and after it.
        SkullLockToken[] tokens = [.. gate.skulls, .. gate.keys];
        Assert.All(tokens, token => Assert.True(token.isOnScreen()));
        Player.instance!.StartDeath(true);
        piece.Run(0.1f);
        Assert.All(tokens, token => Assert.False(token.isOnScreen()));
    }

    [Fact]
    public void The_bottom_kind_closes_behind_him_until_he_dies()
    {
        var piece = Gate("bottom");
        var gate = piece.One<SkullLockController>();
        // The second life shows that the death has opened the gate again.
        for (int life = 0; life < 2; life++)
        {
            piece.Hold(1, -1);
            piece.Run(1);
            AssertShut(gate, false);
            piece.Hold(1, -4);
            piece.Run(1);
            AssertShut(gate, true);
            piece.Die();
        }
    }
}
