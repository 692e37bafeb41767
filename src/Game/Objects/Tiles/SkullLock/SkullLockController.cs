/*
 * Runs a bar of twelve tiles that closes from the walls to the middle and opens the other way,
 * pair by pair. PhysicsStep is the state machine: it polls CloseFurther and OpenFurther, which
 * move currentIndex and tell when they are through. The top kind, once shut, makes a skull and a
 * key for each living enemy and opens when every key has flown home; the bottom kind shuts when
 * the player is well above it. Death sends the top back to shut and the bottom back to open.
 * Colliders switch for the whole bar at once, apart from the pictures.
 */
namespace Plinder;

/// <summary>
/// A bar of bones across the shaft. The top kind opens when all enemies of its chunk are dead, so they must be classic ones
/// that can die. The bottom kind closes behind the player until he dies. Both are placed in column 0, in front of the wall.
/// </summary>
public sealed class SkullLockController : Component
{
    public enum STATE { INACTIVE, APPEARING, ONSCREEN, DISAPPEARING, UNLOCKING, UNLOCKED }

    /// <summary>Tiles come and go in pairs, one from each wall. Pair 0 is the outermost.</summary>
    private const int pairs = 6, lastTile = 2 * pairs - 1;
    private const float Cell = TileMap.tileWidth, shaftWidth = Level.MAX_X_INSIDE_MAIN_PATH;
    /// <summary>Heights of the player, told from the bar's underside.</summary>
    private const float noticeWithin = 100, wellPast = 48;
    private const float keyPull = 0.05f, keySlowest = 3, keyArrives = 5, keyHeight = 40, keyDrift = 5;
    private const int hoveringOrder = 1, homingOrder = 3;
    private static readonly Vector2 keyhole = new(0, -10);

    public Template lockTilePrefab = SkullTile.Template, skullTilePrefab = Skull.Template, keyPrefab = SkullKey.Template;
    public bool topLock;
    public STATE state;
    public readonly List<SkullTile> tiles = [];
    public readonly List<Skull> skulls = [];
    public readonly List<SkullKey> keys = [];
    private TileMap? tm;
    /// <summary>
    /// The pair in hand, 0 to 5. In a shut bar it is 6, one past the last pair, and tiles[6] is
    /// then the right half of pair 5.
    /// </summary>
    private int currentIndex;

    public static readonly Template[] Templates = [Make("skull_lock_top", top: true), Make("skull_lock_bottom", top: false)];

    private static Template Make(string name, bool top) => new(name, o => o
        .Add(new SceneObject("controller").Add(new SkullLockController { topLock = top })));

    protected override void Started()
    {
        for (int i = 0; i <= lastTile; i++)
        {
            bool mirrored = i >= pairs;
            // Tile 5 spans 6 to 7 cells. Tile 6 is flipped and reaches left from its origin, so it
            // is placed at 8 to cover 7 to 8 without a gap.
            var tile = lockTilePrefab.Copy(Object, new Vector2(Cell * (i + (mirrored ? 2 : 1)), 0));
            tile.LocalScale = new Vector2(mirrored ? -1 : 1, 1);
            tiles.Add(tile.Get<SkullTile>()!);
        }
        tm = Object.Parent?.Parent?.Get<TileMap>();
        if (topLock) BeginClosing();
        else disableTilesColliders();
    }

    protected override void PhysicsStep()
    {
        if (Player.instance is not { } player) return;
        float height = player.Position.Y - (Position.Y - Cell);
        bool present = player.IsAlive() && player.Position.X < shaftWidth;
        switch (state)
        {
            // CloseFurther comes first in the test because it does the closing: behind the others
            // it would run only while the player is near.
            case STATE.INACTIVE when topLock:
                // Not before it is shut: tiles that had yet to show would stay solid and unseen.
                if (CloseFurther() && present && height is > -noticeWithin and < 0) triggerSkulls();
                // This passes over the check for death below. Otherwise a dead player would bring
                // LockAgain at each step, and the closing would start over each time.
                return;
            // Only the bottom kind gets here. The player must be more than 48 above the underside,
            // since the whole bar turns solid in this very step.
            case STATE.INACTIVE when present && height is > wellPast and < noticeWithin:
                Scene.Log.Line("ACTIVATE!");
                BeginClosing();
                state = STATE.APPEARING;
                break;
            case STATE.APPEARING:
                if (CloseFurther()) state = STATE.ONSCREEN;
                break;
            case STATE.ONSCREEN when topLock:
                MoveKeys();
                break;
            case STATE.DISAPPEARING:
                if (OpenFurther()) state = STATE.INACTIVE;
                break;
            case STATE.UNLOCKING:
                if (!OpenFurther()) break;
                state = STATE.UNLOCKED;
                disableTilesColliders();
                break;
        }
        if (!player.IsAlive()) PlayerIsDead();
    }

    // ---- the bar

    private void BeginClosing()
    {
        currentIndex = 0;
        ShowPair();
        enableTilesColliders();
    }

    /// <summary>True when the bar is shut. A pair that was still on its way out is waited for, and called back.</summary>
    private bool CloseFurther()
    {
        if (currentIndex < pairs && tiles[currentIndex].state == SkullTile.STATE.ONSCREEN) currentIndex++;
        if (currentIndex >= pairs) return true;
        // Repeated at each step while the pair is awaited. A tile ignores it unless INACTIVE, so
        // one that was still disappearing comes back as soon as it is gone.
        ShowPair();
        return false;
    }

    /// <summary>True when the last pair is gone.</summary>
    private bool OpenFurther()
    {
        // From a shut bar, tiles[6] is not disappearing, so the index drops to 5 at once and the
        // middle pair goes first.
        if (!tiles[currentIndex].hasFinishedDisappearing()) return false;
        if (currentIndex == 0) return true;
        currentIndex--;
        HidePair();
        return false;
    }

    private void ShowPair()
    {
        tiles[currentIndex].show();
        tiles[lastTile - currentIndex].show();
    }

    private void HidePair()
    {
        tiles[currentIndex].hide();
        tiles[lastTile - currentIndex].hide();
    }

    public void enableTilesColliders() => SetSolid(true);
    public void disableTilesColliders() => SetSolid(false);

    private void SetSolid(bool solid)
    {
        foreach (var tile in tiles) tile.Get<BoxCollider>()!.On = solid;
    }

    // ---- skulls and keys

    public void triggerSkulls()
    {
        // After a death the old tokens stay listed for a while. Until they are cleared the state
        // remains INACTIVE, and this is tried again.
        if (skulls.Count > 0) return;
        // With nobody alive, or no tile map, no token is made, and the next MoveKeys finds nothing
        // remaining and unlocks.
        var living = tm?.getListOfIndexesEnemiesNotDead() ?? [];
        if (living.Count > 0) SoundManager.instance.playSound("skull_lock", 0.8f);
        for (int i = 0; i < living.Count; i++)
        {
            // Three enemies get places at a quarter, a half and three quarters of the shaft's
            // width.
            var place = new Vector2(shaftWidth / (living.Count + 1) * (i + 1), 0);
            skulls.Add(ShowToken<Skull>(skullTilePrefab, place, living[i]));
            keys.Add(ShowToken<SkullKey>(keyPrefab, place + keyhole, living[i]));
        }
        state = STATE.ONSCREEN;
    }

    private T ShowToken<T>(Template template, Vector2 place, int enemy) where T : SkullLockToken
    {
        var token = template.Copy(Object.Parent, place).Get<T>()!;
        token.enemyIndex = enemy;
        token.show();
        return token;
    }

    private void MoveKeys()
    {
        // Counted afresh at each step: a key that has arrived reports true again, and its repeated
        // explode is ignored.
        int remaining = skulls.Count;
        for (int i = 0; i < skulls.Count; i++)
        {
            var (skull, key) = (skulls[i], keys[i]);
            if (tm!.isEnemyAtIndexAlive(skull.enemyIndex))
            {
                // The key rests in its keyhole until its skull has fully appeared.
                if (skull.isOnScreen()) Hover(key, tm.enemiesInThisChunk[skull.enemyIndex]);
            }
            else if (FlyHome(key, skull)) remaining--;
        }
        if (remaining > 0) return;
        SoundManager.instance.playSound("skull_unlock", 0.8f);
        state = STATE.UNLOCKING;
    }

    private void Hover(SkullKey key, SceneObject enemy)
    {
        var drift = keyDrift * new Vector2(MathF.Sin(5 * Clock.Game), MathF.Cos(4 * Clock.Game));
        key.Position = Vector2.Lerp(key.Position, enemy.Position + new Vector2(0, keyHeight) + drift, keyPull);
        key.sr.Order = hoveringOrder;
    }

    /// <summary>True once it is there.</summary>
    private static bool FlyHome(SkullKey key, Skull skull)
    {
        var way = skull.Position + keyhole - key.Position;
        float distance = way.Length();
        // It moves a twentieth of the way, but at least 3: from 100 away it goes 5, from 40 it
        // goes 3 instead of 2. Within 3 the twentieth applies again, so it cannot overshoot or
        // divide by a zero distance.
        key.Position += distance > keySlowest && distance * keyPull < keySlowest ? way / distance * keySlowest : way * keyPull;
        key.sr.Order = homingOrder;
        if (distance >= keyArrives) return false;
        skull.explode();
        key.explode();
        return true;
    }

    public void killSkullsAndKeysArrays()
    {
        skulls.Clear();
        keys.Clear();
    }

    // ---- after a death

    private void PlayerIsDead()
    {
        if (topLock) LockAgain();
        else if (state is STATE.APPEARING or STATE.ONSCREEN)
        {
            state = STATE.DISAPPEARING;
            // In a shut bar the index is 6, and 11 - 6 gives 5, so this still hides the middle
            // pair.
            HidePair();
            disableTilesColliders();
        }
    }

    /// <summary>Also from half open: what is solid must be seen.</summary>
    private void LockAgain()
    {
        foreach (var skull in skulls) skull.explode();
        foreach (var key in keys) key.explode();
        // The delay depends on the old state, so this must come before the state is overwritten.
        if (skulls.Count > 0) After(state == STATE.UNLOCKED ? 2 : 1, killSkullsAndKeysArrays);
        state = STATE.INACTIVE;
        BeginClosing();
    }
}
