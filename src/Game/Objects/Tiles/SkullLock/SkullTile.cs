/*
 * Plays the closing and opening pictures of one tile, with its state telling which of them runs.
 * The lock calls show and hide, which act only from the states they can start from, and then polls
 * the tile while PhysicsStep plays to the end.
 */
namespace Plinder;

/// <summary>One of the twelve bones of a skull lock. It only shows; whether it is solid is the lock's business.</summary>
public sealed class SkullTile : Component
{
    public enum STATE { INACTIVE, APPEARING, ONSCREEN, DISAPPEARING }

    public STATE state;
    public Look[] appearSprites = Look.All("skulllock.close"), disappearSprites = Look.All("skulllock.open");
    public int appearFPS = 40, disappearFPS = 40;
    private readonly FrameAnimation appear = new(), disappear = new();
    private SpriteRenderer sr = null!;

    public static readonly Template Template = new("skull_lock_tile", o => o
        .Tagged("Default").In(Layers.scenery)
        .Add(TileMap.CellBox())
        .Add(new SpriteRenderer())
        .Add(new SkullTile()));

    protected override void Created()
    {
        sr = Get<SpriteRenderer>()!;
        appear.Init(appearSprites, appearFPS, loop: false);
        disappear.Init(disappearSprites, disappearFPS, loop: false);
    }

    public void show()
    {
        // The lock repeats this call while it waits, so a tile under way must not be rewound.
        if (state != STATE.INACTIVE) return;
        Scene.Log.Line("SKULL TILE SHOW");
        appear.Reset();
        state = STATE.APPEARING;
    }

    public void hide()
    {
        // A tile still on its way in may be turned back; the opening then plays from its
        // beginning.
        if (state is not (STATE.APPEARING or STATE.ONSCREEN)) return;
        disappear.Reset();
        state = STATE.DISAPPEARING;
    }

    public bool hasFinishedAppearing() => state != STATE.APPEARING;
    /// <summary>
    /// Also true of a tile that is on screen, which lets the lock start opening a shut bar.
    /// </summary>
    public bool hasFinishedDisappearing() => state != STATE.DISAPPEARING;

    protected override void PhysicsStep()
    {
        if (state == STATE.APPEARING && appear.PlayOn(sr)) state = STATE.ONSCREEN;
        else if (state == STATE.DISAPPEARING && disappear.PlayOn(sr)) state = STATE.INACTIVE;
    }
}
