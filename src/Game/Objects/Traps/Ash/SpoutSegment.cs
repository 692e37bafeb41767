/*
 * Shows one cell of a spout's fire, kills while it burns, and ends by handing its place to an ash
 * tile. The spout must call Init before Show, since placing, timing and visibility all read from
 * it. StartTurnToAsh then creates the tile hidden, and FrameStep runs the cooling time, reveals
 * the tile and destroys the segment. A respawn of the player destroys the segment at any stage.
 */
namespace Plinder;

/// <summary>One cell of a spout's column of fire. It rides behind the head, and cools to an <see cref="AshTile"/>.</summary>
public sealed class SpoutSegment : Component
{
    public const int END_ANIM_INDEX = 0;
    public const float TURN_ASH_ANIM_TIME = 0.6f;

    public Template ashPrefab = AshTile.LeftBySpout;
    public bool crumbleAshTileOnInit;
    private int segmentIndex = -1;
    private AshSpout ashSpoutParent = null!;
    private AshTile? ashTile;
    private bool turningToAsh, shouldRefreshVisuals = true;
    private float turnToAshTimer;
    private Animator anim = null!;
    private SpriteRenderer spriteRenderer = null!;
    private BoxCollider bc2d = null!;

    public static readonly Template Template = new("ash_spout_segment", o => o
        .Tagged("Spike").In(Layers.deadly)
        .Add(new BoxCollider(10, 16) { IsTrigger = true })
        .Add(new SpriteRenderer("ash.column", order: 5) { Masking = Masking.Outside })
        .Add(new Animator { KeepsState = true }
            .Clip("middle", "ash.column")
            .Clip("end", "ash.column.end")
            .Clip("ash", "ash.column.cooling")
            .Go("*", "end", "End")
            .Go("*", "middle", "Middle")
            .Go("*", "ash", "Ash"))
        .Add(new SpoutSegment()));

    protected override void Created()
    {
        anim = Get<Animator>()!;
        bc2d = Get<BoxCollider>()!;
        spriteRenderer = Get<SpriteRenderer>()!;
        Player.onRespawnEvent += ResetElement;
    }

    protected override void Destroyed() => Player.onRespawnEvent -= ResetElement;

    public void Init(AshSpout _ashSpout, int _segmentIndex)
    {
        (ashSpoutParent, segmentIndex) = (_ashSpout, _segmentIndex);
        Object.Active = false;
    }

    public void Show()
    {
        Object.LocalPosition = new Vector2(0, -AshSpout.SPOUT_TILE_SIZE * (segmentIndex + 1));
        RefreshVisuals();
        Object.Active = true;
        // Index 0 is the column's end and gets its clip at once. The others wait, and turningToAsh
        // is read only when the wait is over, so a late "Middle" can't override the cooling.
        if (segmentIndex == END_ANIM_INDEX) anim.Set("End", true);
        else Scene.Tweens.After(this, ashSpoutParent.GetTimeShowSegments(), () => anim.Set("Middle", !turningToAsh));
    }

    protected override void FrameStep()
    {
        if (shouldRefreshVisuals) RefreshVisuals();
        // The cooling time stands still while the spout can't continue.
        if (!turningToAsh || !ashSpoutParent.CanContinue()) return;
        turnToAshTimer += Clock.Delta;
        if (turnToAshTimer <= TURN_ASH_ANIM_TIME) return;
        ActivateAshTile();
        Object.Destroy();
    }

    /// <summary>The whole column is there from the start. What is still behind the spout must neither show nor burn.</summary>
    private void RefreshVisuals()
    {
        // Distance travelled past the spout's home along its direction. With an upward spout at
        // height 100, a segment at 84 gives -16 and stays hidden; at 100 it gives 0, appears, and
        // is not measured again.
        float beyondHome = Vector2.Dot(
            Position - ashSpoutParent.homeParent.Position, Directions.GetVectorValue(ashSpoutParent.direction));
        shouldRefreshVisuals = beyondHome < 0;
        spriteRenderer.Visible = bc2d.On = !shouldRefreshVisuals;
    }

    public void StartTurnToAsh()
    {
        turningToAsh = true;
        bc2d.On = false;        // from here on the tile says what kills
        CreateAshTile();
        anim.Set("Ash", true);
        anim.Set("Middle", false);
        anim.Set("End", false);
    }

    public void CreateAshTile()
    {
        ashTile = ashPrefab.Copy(null, Position).GetInChildren<AshTile>()!;
        ashTile.AssignParent(ashSpoutParent, segmentIndex);
        ashTile.DisableVisuals();
        // Such a tile is gone after 0.175 seconds, well before the 0.6 of cooling end.
        if (crumbleAshTileOnInit) ashTile.Crumble();
    }

    public void ActivateAshTile()
    {
        // The player may have set the tile crumbling, or it may be gone; showing it then would
        // undo that.
        if (ashTile.Exists() && !ashTile.IsCrumbling()) ashTile.EnableVisuals();
    }

    private void ResetElement() => Object.Destroy();
}
