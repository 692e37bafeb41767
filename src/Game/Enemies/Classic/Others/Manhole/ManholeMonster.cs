/*
 * Drives the monster round a ring of timed states: HIDE, APPEAR, SHOOT and DISAPPEAR, 2 + 0.5 + 1
 * + 0.5 seconds. FrameStep asks the timer, and ChangeState sets the animator flags, plays sounds,
 * picks the side to face and starts Spit. The animation in turn calls back at set frames to switch
 * the collider on and off, so the collider follows the picture, not the state. DEATH has no way
 * out.
 */
namespace Plinder;

/// <summary>
/// Sits under a lid two cells wide. Every four seconds it comes up, spits one <see cref="ManholeShot"/> and goes down again.
/// It hurts, and can be stomped, only while it is up.
/// </summary>
public sealed class ManholeMonster : EnemyBase
{
    public enum State { NONE, INIT, HIDE, APPEAR, SHOOT, DISAPPEAR, DEATH }

    public const State initialState = State.HIDE;
    public const float HIDE_WAIT_TIME = 2, APPEAR_ANIM_TIME = 0.5f, SHOOT_ANIM_TIME = 1, DISAPPEAR_ANIM_TIME = 0.5f;
    /// <summary>
    /// Shorter than the one second of SHOOT, so the shot leaves about halfway through that state.
    /// </summary>
    private const float SpitDelay = 0.55f;
    private const float WallReach = 18;
    /// <summary>The frames of its coming up and going down at which its head passes the rim.</summary>
    private const int OutAtFrame = 6, InAtFrame = 2;

    /// <summary>Its picture and its mouth, mirrored round the middle of the hole.</summary>
    public readonly SceneObject parentTransform = new SceneObject("monster").At(16, -8);
    public readonly SceneObject shotSpawnPoint = new SceneObject("mouth").At(6, 6);
    public readonly SceneObject checkWallsOriginPoint = new SceneObject("wall probe").At(16, -8);
    public uint wallsLayerMask = Layers.Mask(Layers.scenery);

    public State currentState;
    public Directions.Direction currentDirection = Directions.Direction.RIGHT;
    private StateTimer timer;
    private bool haveWallLeft, haveWallRight;
    private readonly BoxCollider bc2d = new(14, 19, 12, -6.5f) { On = false };
    private readonly ObjectPool objectPool = new(ManholeShot.Template, 4) { customParentName = "manhole shots" };

    public static readonly Template Template = new("ManholeMonster", o =>
    {
        var monster = new ManholeMonster { stompable = true, canBeDisabled = true };
        var picture = new SpriteRenderer { Order = EnemyParts.BodyOrder };
        o.In(Layers.enemy)
            .Add(monster.parentTransform.Add(picture).Add(monster.shotSpawnPoint))
            .Add(monster.checkWallsOriginPoint)
            .Add(monster.bc2d)
            .Add(monster.objectPool)
            .Add(monster)
            .Add(new EnemyAnimClips(picture) { LargePuff = true, puffOffset = monster.parentTransform.LocalPosition })
            .Add(new Animator { KeepsState = true }
                .Clip("hide", "manhole.hide")
                .Clip("appear", "manhole.appear").OnFrame<ManholeMonster>(OutAtFrame, it => it.ComeOut())
                .Clip("shoot", "manhole.shoot")
                .Clip("disappear", "manhole.disappear").OnFrame<ManholeMonster>(InAtFrame, it => it.bc2d.On = false)
                .Clip("dead", "manhole.dead")
                .Go("hide", "appear", "Appear")
                .Go("appear", "shoot", "Shoot")
                .Go("shoot", "disappear", "Disappear")
                .Go("disappear", "hide", "!Disappear, !Death")
                .Go("*", "dead", "Death"));
    });

    /// <summary>
    /// The box hangs on the monster's own object, which Face does not mirror, so its offset is
    /// moved instead: 12 and 20 both lie 4 from the middle of the hole at 16.
    /// </summary>
    private static float colliderOffsetX(Directions.Direction facing) => facing == Directions.Direction.LEFT ? 20 : 12;

    /// <summary>
    /// Hides the base method and does not override it, so a call through an EnemyBase variable
    /// reaches the base one.
    /// </summary>
    public new bool IsAlive() => currentState != State.DEATH;

    protected override void Started()
    {
        base.Started();
        // Measured once, so scenery that comes or goes later does not change the choice of side.
        haveWallLeft = Scene.Physics.Ray(checkWallsOriginPoint.Position, -Vector2.UnitX, WallReach, wallsLayerMask);
        haveWallRight = Scene.Physics.Ray(checkWallsOriginPoint.Position, Vector2.UnitX, WallReach, wallsLayerMask);
        ChangeState(initialState);
    }

    protected override void FrameStep()
    {
        switch (currentState)
        {
            case State.HIDE: GoOnAfter(HIDE_WAIT_TIME, State.APPEAR); break;
            case State.APPEAR: GoOnAfter(APPEAR_ANIM_TIME, State.SHOOT); break;
            case State.SHOOT: GoOnAfter(SHOOT_ANIM_TIME, State.DISAPPEAR); break;
            case State.DISAPPEAR: GoOnAfter(DISAPPEAR_ANIM_TIME, State.HIDE); break;
        }
    }

    private void GoOnAfter(float seconds, State next)
    {
        if (timer.Passes(seconds)) ChangeState(next);
    }

    public override void EnemyDeath() => ChangeState(State.DEATH);

    public void ChangeState(State newState)
    {
        if (!this.Exists() || newState == currentState || !IsAlive()) return;
        if (currentState == State.DISAPPEAR) Play("manhole_exit");
        currentState = newState;
        // The flags are written together, so at most one is true; in HIDE all are false, which
        // takes the disappear clip on to hide. Death clears Disappear as well, so that arrow also
        // asks for !Death: else dying on the way down could lead to hide.
        anim!.Set("Appear", newState == State.APPEAR);
        anim.Set("Shoot", newState == State.SHOOT);
        anim.Set("Disappear", newState == State.DISAPPEAR);
        anim.Set("Death", newState == State.DEATH);
        if (newState == State.SHOOT) StartRoutine(Spit(), restsWhileOff: true);
        if (newState != State.APPEAR) return;
        Play("manhole_open");
        // The side is chosen only on coming up, so it holds for the shot and until the next
        // APPEAR.
        Face(ChooseDirection());
    }

    /// <summary>Away from a wall beside it, else towards the player.</summary>
    private Directions.Direction ChooseDirection()
    {
        // With walls on both sides the left one decides, and it faces right.
        if (haveWallLeft) return Directions.Direction.RIGHT;
        if (haveWallRight) return Directions.Direction.LEFT;
        var target = Player.instance?.Object ?? PlayerDummy.instance?.Object;
        // With no target the comparison with null is false and it faces left, as it does when both
        // have the same X.
        return target?.Position.X > parentTransform.Position.X ? Directions.Direction.RIGHT : Directions.Direction.LEFT;
    }

    private void Face(Directions.Direction direction)
    {
        currentDirection = direction;
        // The mouth hangs under this object and is mirrored with it: its X is 16 + 6 = 22 when
        // facing right and 16 - 6 = 10 when facing left.
        parentTransform.LocalScale = parentTransform.LocalScale with { X = Directions.GetOrientationValue(direction) };
        bc2d.Offset = bc2d.Offset with { X = colliderOffsetX(direction) };
    }

    /// <summary>
    /// He may be right over the hole. Who falls stomps it before their bodies meet: that would press him into the floor.
    /// </summary>
    private void ComeOut()
    {
        // A frame callback that still comes after death must not switch the collider on.
        bc2d.On = IsAlive();
        if (Player.instance is not { } player || !Scene.Physics.Touches(bc2d, Layers.Mask(player.Object.Layer))) return;
        if (ShouldAddStomp(-Vector2.UnitY)) ReceiveStomp(shouldStomp: true);
        else player.GiveWayTo(this);
    }

    private IEnumerator<Wait> Spit()
    {
        yield return Wait.Seconds(SpitDelay);
        // ChangeState does not stop this routine on death, so after the wait it has to look again
        // whether the monster is still there to spit.
        if (!IsAlive() || !animBase.IsPresent) yield break;
        Play("manhole_spit");
        var shot = objectPool.GetObject().Get<ManholeShot>()!;
        shot.Init(objectPool, shotSpawnPoint.Position);
        shot.Shot(currentDirection);
    }

    private void Play(string sound) => SoundManager.instance.playSoundInRange(sound, Position, Volume);
}
