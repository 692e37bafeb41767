/*
 * Runs a trap as a state machine: WAIT, DETECT, GROW, STOP, ASH, RESTORE and back to WAIT.
 * FrameStep drives it while the spout exists and the player is not dead; ChangeState leaves the
 * old state before it enters the new, and there the animators, colliders and timer are set. WAIT
 * measures the wall, GROW pushes the head towards it and adds segments, and ASH swaps these for
 * ash tiles and lasts until their list is empty. A respawn cuts any of this short and puts the
 * spout back to WAIT.
 */
namespace Plinder;

/// <summary>
/// A vent that notices the player, rumbles, and shoots its head to the next wall on a column of fire. The column cools to
/// <see cref="AshTile"/>s; when they have all crumbled, a new head comes and it waits again.
/// </summary>
public sealed partial class AshSpout : Component
{
    public enum State { NONE, INIT, WAIT, DETECT, GROW, STOP, ASH, RESTORE }
    /// <summary>The spout fires when the player crosses its line, or when he steps off its head.</summary>
    public enum DetectionType { RAYCAST, TOUCH }

    public const float SPOUT_TILE_SIZE = 16, GROW_UP_SPEED = 400;
    public const float DETECT_ANIM_TIME = 0.5f, STOP_ANIM_TIME = 0.25f, TURN_ASHES_TIME = 0.05f;
    public const int OVER_TILES_HEAD_SPRITE_ORDER = 11;
    public const State initialState = State.WAIT;
    private const float newHeadTime = 0.3f;
    private static readonly Vector2 droppedHeadVelocity = new(-100, 150);

    public DetectionType detectionType;
    public Directions.Direction direction;
    public required SceneObject headParent, homeParent, checkPlayerOrigin, segmentParents, ashesParents, spriteMaskGO;
    public required SpriteRenderer headParentSprite;
    public required BoxCollider headCollider;
    /// <summary>What kills at the head while it flies.</summary>
    public required SceneObject headFire;
    public required Animator headAnim, homeAnim, bottomAnim;
    public required AshSpoutHead ashSpoutHead;
    public required Template segmentPrefab, headDetachPrefab;
    public uint wallLayerMask = Layers.Mask(Layers.scenery);
    public uint playerRayLayerMask = Layers.Mask(Layers.player);
    public uint ashTileCoverMask = Layers.Mask(Layers.scenery);
    public float timeShowSegments;

    private readonly List<SpoutSegment> currentSegments = [];
    private readonly List<AshTile> currentAshTiles = [];
    /// <summary>
    /// Ash over its mouth: the chunk's, and what another spout has left there. When it crumbles, the spout fires.
    /// </summary>
    private AshTile? initAshTileCover, tempAshTileCover;
    /// <summary>Both are local, so that they hold wherever the chunk is put.</summary>
    private Vector2 headInitialPos, headStartPos;
    private int initialHeadSpriteOrder, activeNumberSegments;
    /// <summary>
    /// Measured from the mouth, not from the head. WAIT and GROW refresh it, and the number of
    /// segments follows from it.
    /// </summary>
    private float currentWallDistance, timer;

    public State currentState { get; private set; }

    private Vector2 Way => Directions.GetVectorValue(direction);

    /// <summary>
    /// Having no player at all counts as going on; only one who is there and dead halts the spout.
    /// </summary>
    public bool CanContinue() => this.Exists() && Player.instance?.IsAlive() != false;
    public bool IsAshTileCover() => initAshTileCover != null;
    public int GetLastSegmentIndex() => currentSegments.Count;
    public float GetTimeShowSegments() => timeShowSegments;

    protected override void Created() => Player.onRespawnEvent += ResetElementOnRespawn;
    /// <summary>
    /// The event is static and would otherwise hold on to the spout and call it after its end.
    /// </summary>
    protected override void Destroyed() => Player.onRespawnEvent -= ResetElementOnRespawn;

    protected override void Started()
    {
        // A chunk puts the cover in the spout's own cell.
        initAshTileCover = FindCover();
        // FindCover has looked from the head back over the vent's cell. The ash found there is
        // moved one cell along, onto the head.
        initAshTileCover?.MoveTile(Way * SPOUT_TILE_SIZE);
        headInitialPos = headParent.LocalPosition;
        initialHeadSpriteOrder = headParentSprite.Order;
        ashSpoutHead.Init(this);
        ChangeState(initialState);
    }

    protected override void FrameStep()
    {
        if (CanContinue()) UpdateState();
    }

    // ---- states

    public void ChangeToDetect() => ChangeState(State.DETECT);
    public void GrowUpEnd() => ChangeState(State.STOP);

    public void ReachTimeForNextState(State next)
    {
        timer = 0;
        ChangeState(next);
    }

    public void ChangeState(State newState)
    {
        // Entering the current state again does nothing: its timer runs on and its entry effects
        // are not repeated. NONE comes first in the enum, so the first change to WAIT counts as a
        // real one.
        if (!this.Exists() || newState == currentState) return;
        ExitState();
        currentState = newState;
        EnterState();
    }

    private void EnterState()
    {
        switch (currentState)
        {
            case State.DETECT:
                SoundManager.instance.playSoundInRange("ashspout_trigger", Position);
                ashSpoutHead.ResetPlayerExit();
                homeAnim.Set("Trigger", true);
                break;
            case State.GROW:
                SoundManager.instance.playSoundInRange("ashspout_grow", Position);
                SetFiring(true);
                bottomAnim.Set("Active", true);
                // RefreshGrowUp reckons its target from this place, so it has to be noted before
                // the head moves.
                headStartPos = headParent.LocalPosition;
                GrowSegments();
                break;
            case State.STOP:
                headAnim.Set("Cold", true);
                headParentSprite.Order = OVER_TILES_HEAD_SPRITE_ORDER;
                break;
            case State.ASH:
                homeAnim.Set("Cold", true);
                bottomAnim.Set("Active", false);
                StartRoutine(TurnToAshes(), restsWhileOff: true);
                break;
            case State.RESTORE:
                ShowNewHead();
                break;
        }
    }

    private void UpdateState()
    {
        timer += Clock.Delta;
        switch (currentState)
        {
            case State.WAIT: WaitUpdateState(); break;
            case State.DETECT when timer > DETECT_ANIM_TIME: ReachTimeForNextState(State.GROW); break;
            case State.GROW: RefreshGrowUp(); break;
            case State.STOP when timer > STOP_ANIM_TIME: ReachTimeForNextState(State.ASH); break;
            case State.ASH when currentAshTiles.Count == 0: ChangeState(State.RESTORE); break;
        }
    }

    private void ExitState()
    {
        // Whatever way a state is left, the next one starts counting from zero.
        timer = 0;
        switch (currentState)
        {
            case State.DETECT:
                homeAnim.Set("Trigger", false);
                break;
            case State.GROW:
                SetFiring(false);
                activeNumberSegments = 0;
                break;
            case State.RESTORE:
                headAnim.Set("Cold", false);
                homeAnim.Set("Cold", false);
                break;
        }
    }

    /// <summary>
    /// While it fires, the head is deadly rather than solid: its fire comes on as its collider goes
    /// off, and the other way round afterwards.
    /// </summary>
    private void SetFiring(bool firing)
    {
        spriteMaskGO.Active = headFire.Active = firing;
        headCollider.On = !firing;
        headAnim.Set("Hot", firing);
        homeAnim.Set("Fire", firing);
    }

    // ---- waiting

    private void WaitUpdateState()
    {
        // A new head may have come up right where he is: it turns solid when he has left.
        if (!headCollider.On)
            headCollider.On = !Scene.Physics.BoxCast(headParent.Position, headCollider.Size, Way, 0, playerRayLayerMask);
        // A cover that is gone but still carries its crumble mark is kept, so that the check below
        // can read it. Otherwise a lost cover is looked for anew, but only when the chunk's own
        // cover is missing or finished.
        if (tempAshTileCover?.IsCrumbleEnd() != true && !tempAshTileCover.Exists())
            tempAshTileCover = initAshTileCover is null or { isFinish: true } ? FindCover() : null;
        // With no wall in sight the spout cannot fire. The crumble marks are left unread and still
        // count in a later frame.
        if (!MeasureWall()) return;

        bool noticed = detectionType == DetectionType.TOUCH
            ? ashSpoutHead.HasPlayerExit()
            : Scene.Physics.Ray(checkPlayerOrigin.Position, Way, currentWallDistance, playerRayLayerMask);
        if (HasJustCrumbled(initAshTileCover)) noticed = true;
        if (HasJustCrumbled(tempAshTileCover)) (noticed, tempAshTileCover) = (true, null);
        if (noticed) ChangeToDetect();
    }

    /// <summary>
    /// Reading the mark also clears it, so one crumbling sets the spout off once.
    /// </summary>
    private static bool HasJustCrumbled(AshTile? cover)
    {
        if (cover?.IsCrumbleEnd() != true) return false;
        cover.SetCrumbleEndFalse();
        return true;
    }

    private AshTile? FindCover()
        => Scene.Physics.Ray(headParent.Position, -Way, SPOUT_TILE_SIZE, ashTileCoverMask, Object).Object?.Get<AshTile>();

    private bool MeasureWall()
    {
        var wall = Scene.Physics.Ray(checkPlayerOrigin.Position, Way, layers: wallLayerMask, except: Object);
        currentWallDistance = wall.Distance;
        return wall;
    }

    // ---- the column

    /// <summary>The head takes the last cell before the wall. Halves go to the even number.</summary>
    public static int SegmentsFor(float wallDistance) => Math.Max(0, (int)MathF.Round(wallDistance / SPOUT_TILE_SIZE) - 1);

    private void GrowSegments()
    {
        // For a wall 80 from the mouth, 80 / 16 - 1 gives 4 segments; at 40, 2.5 rounds to 2 and
        // gives 1. During GROW just the difference is added, and a wall that comes nearer takes
        // none away.
        int lacking = SegmentsFor(currentWallDistance) - activeNumberSegments;
        if (lacking <= 0) return;
        CreateMultipleSegments(lacking);
        activeNumberSegments += lacking;
    }

    public void CreateMultipleSegments(int count)
    {
        for (int i = 0; i < count; i++)
        {
            var segment = segmentPrefab.Copy(segmentParents, default).Get<SpoutSegment>()!;
            // The count is taken before the segment is added, so indices start at 0 and match
            // places in the list.
            segment.Init(this, currentSegments.Count);
            currentSegments.Add(segment);
            segment.Show();
        }
    }

    private void RefreshGrowUp()
    {
        MeasureWall();
        if (currentWallDistance < SPOUT_TILE_SIZE) return;
        GrowSegments();
        float target = headStartPos.Y + SPOUT_TILE_SIZE * activeNumberSegments;
        // The minimum lands exactly on the target, which is why the plain comparison below can end
        // the growth. With 4 segments the head goes from Y 16 to 80, and at 400 a second that
        // takes 0.16 seconds.
        float reached = MathF.Min(target, headParent.LocalPosition.Y + GROW_UP_SPEED * Clock.Delta);
        headParent.LocalPosition = headStartPos with { Y = reached };
        if (reached == target) GrowUpEnd();
    }

    /// <summary>
    /// Turns the segments in list order, one each 0.05 seconds, so 4 take 0.2. If the player dies
    /// midway it stops and leaves the list as it is; the respawn clears it.
    /// </summary>
    private IEnumerator<Wait> TurnToAshes()
    {
        for (int i = 0; i < currentSegments.Count; i++)
        {
            if (!CanContinue()) yield break;
            currentSegments[i].StartTurnToAsh();
            yield return Wait.Seconds(TURN_ASHES_TIME);
        }
        currentSegments.Clear();
        // Neighbours are checked only now, when the whole row has been turned.
        foreach (var tile in currentAshTiles) tile.CheckNeighbours(propagateCheck: false);
    }

    public void AddAshTile(AshTile tile)
    {
        tile.parentGO.SetParent(ashesParents);
        tile.parentGO.LocalAngle = 0;
        currentAshTiles.Add(tile);
    }

    public void RemoveAshTile(AshTile tile)
    {
        // The tile with index 0 takes the head down with it, unless the player is dead or the
        // spout is gone.
        if (tile.GetParentIndex() == 0 && CanContinue()) DropCurrentHead();
        currentAshTiles.Remove(tile);
    }

    // ---- the head

    private void DropCurrentHead()
    {
        headDetachPrefab.Launch(headParent.Position, droppedHeadVelocity);
        // The falling head is a separate copy. The real one is merely hidden and made passable,
        // for ShowHeadAt to use again.
        headParentSprite.Object.Active = headCollider.On = false;
    }

    private void ShowHeadAt(Vector2 place)
    {
        headParentSprite.Order = initialHeadSpriteOrder;
        headParentSprite.Object.Active = true;
        headParent.LocalPosition = place;
        headParent.SkipBlending();
    }

    private void ShowNewHead()
    {
        // The new head starts in the vent's own cell and slides out to its first place. Its
        // collider is not touched here; WAIT turns it on when the player is out of the way.
        ShowHeadAt(default);
        Scene.Tweens.MoveLocal(headParent, headInitialPos, newHeadTime)
            .Ease(Ease.OutBack)
            .InGameTime()
            .Then(() => ChangeState(State.WAIT));
    }

    /// <summary>
    /// The order matters. The routine and the tween stop first, so that neither goes on turning
    /// segments or moving the head. The tiles go before the head is shown, since removing one may
    /// drop and hide it.
    /// </summary>
    private void ResetElementOnRespawn()
    {
        ashSpoutHead.ResetPlayerExit();
        if (currentState is State.WAIT or State.NONE) return;
        StopRoutines();
        Scene.Tweens.Kill(headParent);
        currentSegments.Clear();        // they hear of his return themselves
        while (currentAshTiles.Count > 0) currentAshTiles[^1].DestroyTile();
        ChangeState(State.WAIT);
        ShowHeadAt(headInitialPos);
        headCollider.On = true;
        // Leaving the state has lowered its flags, but that alone does not bring the clips to
        // rest: a hot head, for one, would wait for Cold. So the animators are started afresh.
        headAnim.Restart();
        homeAnim.Restart();
        bottomAnim.Restart();
    }
}
