/*
 * Runs a monster that waits under mud tiles and swims along its path to wherever the player
 * touches them. PhysicsStep searches for tiles until it has claimed some, and from then on plays
 * bubbles on them. PlayerDetected aims the path and starts EMERGE; StepState moves the timed
 * states on, while ACTIVE lasts until the path raises reachTargetEvent or a new touch comes.
 * ChangeState does the work of entering a state, and reset lets the tiles go and begins again at
 * INITIAL.
 */
namespace Plinder;

/// <summary>
/// Lurks in a patch of <see cref="MudMonsterTile"/>s. When the player touches one, it rises, swims along its path to that
/// place and sinks again. It hurts, and can be stomped, only while it swims.
/// </summary>
public sealed class MudMonsterOnPath : WalkerOnPath
{
    private const int SwimSpeed = 105;

    public float emergeAnimationTime = 0.3f;
    public float unemergeAnimationTime = 0.4f;
    public MudMonster.StateData activeStateData = new(SwimSpeed, rotationSpeed: 14);

    /// <summary>Where bubbles and balls of mud leave it.</summary>
    public readonly SceneObject bubbleOffsetPoint = new SceneObject("wake").At(-7, -5);
    public readonly ObjectPool bubblesPool = new(BubblesMud.Template, 8) { customParentName = "mud bubbles" };
    /// <summary>
    /// Bubbles are paced by distance and mud balls by time. At 105 units a second, 11 units pass in
    /// about 0.1 s, so both come at a similar rate.
    /// </summary>
    public ParticleInstantiation bubbleInstantiation = new()
    {
        mode = PlayerEffects.InstantiateMode.DISTANCE,
        spawnDistance = 11,
    };
    public readonly ObjectPool mudBallPool = new(mudBall, 8) { customParentName = "mud balls" };
    public BallParticle.Data mudBallDataOnRandom =
        new(force: new(0, 7000), goBehind: true, size: BallParticle.ParticleSize.MEDIUM);
    public ParticleInstantiation mudBallInstantiation = new() { mode = PlayerEffects.InstantiateMode.TIME, spawnTime = 0.12f };

    public float checkTilesRadius = 6;
    public uint tilesLayer = Layers.Mask(Layers.scenery);
    /// <summary>Seconds between two bubbles somewhere in its patch.</summary>
    public float tileBubblesPlayTime = 0.35f;
    public readonly List<MudMonsterTile> tiles = [];

    public MudMonster.State mudMonsterState;
    private float animationTimer;
    private StateTimer tileBubblesTimer;
    /// <summary>
    /// The path subscribed to in Started, kept so that Destroyed unsubscribes from the same one. It
    /// is null if there was no path.
    /// </summary>
    private HalvernPath? heardPath;
    private readonly List<Collider> found = [];

    private static readonly Template mudBall = new("MudBall", o => o
        .Add(new Body { GravityScale = 70, Freeze = Freeze.Angle })
        .Add(new SpriteRenderer("mudmonster.ball"))
        .Add(new MudBall { disableTime = 0.4f, particleSizes = Look.All("mudmonster.ball") }));

    public static readonly Template Template = new("HomingMud", o =>
    {
        var animator = new Animator { KeepsState = true }
            .Clip("lurk", "mudmonster.lurk")
            .Clip("emerge", "mudmonster.emerge")
            .Clip("swim", "mudmonster.swim")
            .Clip("sink", "mudmonster.sink")
            .Clip("dead", "mudmonster.dead")
            .Go("lurk", "emerge", "Emerge")
            .Go("emerge", "swim", "Active")
            .Go("swim", "sink", "!Emerge")
            .Go("sink", "lurk", "!Active")
            .Go("*", "dead", "Death");
        // Its path runs beside the mud, half a cell away.
        var monster = new MudMonsterOnPath { stompable = true, checkTilesRadius = 10 };
        monster.Build(o, width: 15, height: 15, new OnPath { speed = SwimSpeed, canHaveTarget = true }, animator)
            .Add(monster.bubblesPool)
            .Add(monster.mudBallPool)
            .Add(monster.bubbleOffsetPoint);
    });

    protected override void Started()
    {
        base.Started();
        heardPath = onPath?.path;
        if (heardPath != null) heardPath.reachTargetEvent += ReachPathTarget;
        Init();
    }

    protected override void Destroyed()
    {
        base.Destroyed();
        if (heardPath != null) heardPath.reachTargetEvent -= ReachPathTarget;
    }

    protected override void PhysicsStep()
    {
        base.PhysicsStep();
        if (dead) return;
        StepState();
        // With no tile in reach the search is repeated at each step. This check also guarantees
        // StepTileBubbles a list that isn't empty.
        if (CanPlayBubbles()) StepTileBubbles();
        else SearchForTiles(Position);
    }

    public override void reset()
    {
        base.reset();
        foreach (var tile in tiles) tile.EndParenting();
        tiles.Clear();      // else it would never claim them again
        onPath?.path?.Reset();
        // ChangeState refuses while dead is set, so this takes effect only once the base call has
        // cleared it.
        Init();
    }

    /// <summary>It takes its place on its path, and goes under.</summary>
    public void Init() => ChangeState(MudMonster.State.INITIAL);

    // ---- the hunt

    /// <param name="playerPos">Where he has touched the mud, in the chunk's own space.</param>
    public void PlayerDetected(Vector2 playerPos)
    {
        // Only UNEMERGE turns a touch away here, besides CanAct. During EMERGE a new touch just
        // moves the target. During ACTIVE it also goes back through EMERGE for 0.3 s, with the
        // path still running and the colliders still on, while the wake of bubbles and mud pauses.
        if (!CanGoForPlayer() || onPath?.path is not { } path) return;
        path.AimTo(playerPos);
        ChangeState(MudMonster.State.EMERGE);
    }

    public bool CanGoForPlayer() => CanAct && mudMonsterState != MudMonster.State.UNEMERGE;

    public void ReachPathTarget() => ChangeState(MudMonster.State.UNEMERGE);

    public void ChangeState(MudMonster.State newState)
    {
        if (newState == mudMonsterState || dead) return;
        mudMonsterState = newState;
        // The waits in StepState count from the entry into a state, so each change starts them at
        // zero.
        animationTimer = 0;
        switch (newState)
        {
            case MudMonster.State.INITIAL:
                onPath!.path?.ChangeSpeed(activeStateData.moveSpeed);
                rotationSpeed = activeStateData.rotationSpeed;
                PathOrientation();
                newUpdateRotation();
                GoUnder();
                break;
            case MudMonster.State.DOWN:
                AnimBool("Active", false);
                // Coming from INITIAL, this is where the path is first halted; after UNEMERGE it
                // already stands.
                onPath!.Stop();
                break;
            case MudMonster.State.EMERGE:
                AnimBool("Emerge", true);
                break;
            case MudMonster.State.ACTIVE:
                AnimBool("Active", true);
                // The colliders come on here and not in EMERGE, so rising from below does no harm
                // yet.
                SwitchColliders(true);
                onPath!.Resume();
                break;
            case MudMonster.State.UNEMERGE:
                SoundManager.instance.playSound("mud_monster", Volume);
                // Clearing Emerge starts the sink clip. Active stays set until DOWN, which holds
                // that clip for the 0.4 s of sinking.
                GoUnder();
                onPath!.Stop();
                break;
        }
    }

    private void GoUnder()
    {
        AnimBool("Emerge", false);
        SwitchColliders(false);
    }

    private void StepState()
    {
        animationTimer += Clock.Delta;
        switch (mudMonsterState)
        {
            // The time condition belongs to UNEMERGE alone, so INITIAL passes to DOWN at the first
            // step.
            case MudMonster.State.INITIAL:
            case MudMonster.State.UNEMERGE when animationTimer > unemergeAnimationTime:
                ChangeState(MudMonster.State.DOWN);
                break;
            case MudMonster.State.EMERGE when animationTimer > emergeAnimationTime:
                ChangeState(MudMonster.State.ACTIVE);
                break;
            case MudMonster.State.ACTIVE:
                // When nothing is due, TakeIfDue returns null and the rest of the chain, Load
                // included, is skipped.
                TakeIfDue(ref bubbleInstantiation, bubblesPool)?.Get<BubblesMud>()!.Load(bubblesPool, bubbleOffsetPoint);
                TakeIfDue(ref mudBallInstantiation, mudBallPool)?.Get<BallParticle>()!.Spawn(mudBallDataOnRandom, mudBallPool);
                break;
        }
    }

    private SceneObject? TakeIfDue(ref ParticleInstantiation pace, ObjectPool pool)
    {
        if (!pace.IsDue(Position, Clock.Delta)) return null;
        pace.Reset(Position);
        var particle = pool.GetObject();
        // Must be set before the caller runs Load, which works out the end of the bubble's drift
        // from this position.
        particle.Position = bubbleOffsetPoint.Position;
        particle.Angle = bubbleOffsetPoint.LocalAngle;
        particle.SkipBlending();
        return particle;
    }

    // ---- its patch

    public bool HaveTiles() => tiles.Count > 0;
    public bool CanPlayBubbles() => HaveTiles();

    /// <summary>Claims the tiles at this place. Each of them searches on, and so the whole patch becomes its own.</summary>
    public void SearchForTiles(Vector2 pos)
    {
        // Marks where the new tiles begin, so that those claimed earlier aren't initialised again.
        int first = tiles.Count;
        Scene.Physics.Circle(pos, checkTilesRadius, found, tilesLayer);
        foreach (var collider in found)
            if (collider.Get<MudMonsterTile>() is { } tile && !tiles.Contains(tile)) tiles.Add(tile);
        // The end is fixed before the loop because a tile's Init can search on and add to the same
        // list. If this call finds 3 tiles and the first one's Init adds 2 more, that inner search
        // initialises those two and this loop still stops at 3. Reading tiles.Count afresh would
        // initialise them twice.
        for (int i = first, end = tiles.Count; i < end; i++) tiles[i].Init(this);
    }

    private void StepTileBubbles()
    {
        if (tileBubblesTimer.Passes(tileBubblesPlayTime)) tiles[Chance.Range(0, tiles.Count)].PlayBubbleAnimation();
    }
}
