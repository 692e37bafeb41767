/*
 * Runs a large hopping enemy that carries a litter of small ones and lets it out when she dies.
 * Init makes the young in advance and puts them away, and childs holds them until then. In life
 * the jump states pass on by timer, by the ground or at once, and each landing throws a splash of
 * balls from the pool. The dying state has one timer with two marks: the first starts the burst of
 * balls, the second leads to Death, which hides her and starts the routine that throws out the
 * young one by one. Her object has to last until that routine ends.
 */
using static Plinder.BallParticle.ParticleSize;

namespace Plinder;

/// <summary>
/// A heap of jelly that hops high and slowly, and splashes when it lands. Stomped, she swells and bursts, and her young come
/// out.
/// </summary>
public sealed class MotherBlob : BaseBlob
{
    private const float ShakeStrength = 2;
    /// <summary>
    /// A landing throws 4 balls and the burst 10, so one of each takes 14 of the 24 in the pool.
    /// </summary>
    private const int ShakeVibrato = 50, PoolSize = 24;

    /// <summary>
    /// Must hold a SmallBlob, since MakeChild takes that component without a check.
    /// </summary>
    public required Template smallBlopPrefab;
    /// <summary>One for each of her young, in the order in which they come out.</summary>
    public required SmallBlob.Data[] smallBlobSpawnData;
    /// <summary>Where young and balls come out, from her origin.</summary>
    public Vector2 smallBlobSpawnOrigin, ballSpawnOriginOnDeath, ballSpawnOriginOnJump;
    /// <summary>Seconds before each of them.</summary>
    public float smallBlobWaitSpawn, ballWaitOnDeath, ballWaitOnJump;

    public required ObjectPool blobBallsPool;
    /// <summary>
    /// The offset of an entry counts only on landing. The balls of her death start from a random
    /// point of the disc instead.
    /// </summary>
    public required BallParticle.Data[] blobBallDataOnDeath, blobBallDataOnJump;
    /// <summary>The radius of the disc from which the balls of her death come.</summary>
    public float blobBallCircleOrigin;
    /// <summary>Seconds from the stomp to the first of those.</summary>
    public float startSpawningBallsTime;

    /// <summary>
    /// Lets the burst start only once, though the dying timer stays past its mark in the steps that
    /// follow.
    /// </summary>
    public bool deathSpawnBlobBalls;
    /// <summary>
    /// Filled by Init, one for each entry of smallBlobSpawnData, and paired with it by index on her
    /// death. Young that are gone stay in the list, so ask Exists before using one.
    /// </summary>
    public readonly List<SmallBlob> childs = [];

    private static readonly Template ball = new("BlobBall", o => o
        .In(Layers.debris)
        .Add(new Body { Freeze = Freeze.Angle })
        .Add(new SpriteRenderer("blob.ball"))
        .Add(new BlobBall { disableTime = 0.6f, particleSizes = Look.All("blob.ball") }));

    /// <summary>
    /// Two mirrored pairs, 14 and 11 to each side. The offset is added in world space, after the
    /// origin has been converted.
    /// </summary>
    private static readonly BallParticle.Data[] splash =
    [
        new(new(3500, 8000), offset: new(14, 0), size: MEDIUM),
        new(new(-3500, 8000), offset: new(-14, 0), size: MEDIUM),
        new(new(2000, 10500), goBehind: true, offset: new(11, 0), size: SMALL),
        new(new(-2000, 10500), goBehind: true, offset: new(-11, 0), size: SMALL),
    ];

    /// <summary>
    /// Thrown in this order. No entry has an offset, as the burst does not read one.
    /// </summary>
    private static readonly BallParticle.Data[] burst =
    [
        new(new(-5500, 11000), size: MEGA_BIG),
        new(new(6000, 10000), size: BIG),
        new(new(-1500, 15000), goBehind: true, size: MEDIUM),
        new(new(3000, 14000), size: MEGA_BIG),
        new(new(-8000, 7000), size: MEDIUM),
        new(new(8000, 6500), goBehind: true, size: SMALL),
        new(new(-3500, 13000), size: BIG),
        new(new(1000, 16000), size: SMALL),
        new(new(5000, 12500), goBehind: true, size: MEDIUM),
        new(new(-6500, 9500), size: SMALL),
    ];

    public static readonly Template Template = new("MotherBlob", o =>
    {
        // Her field and the part added to her object at the end must be this same pool.
        var pool = new ObjectPool(ball, PoolSize);
        // The balls start at 0.8 s of a dying state that lasts 0.9 s, so they fly just before she
        // vanishes. A start well beyond dyingAnimationTime would give no burst, because the mark
        // is checked only while she is dying.
        var mother = new MotherBlob
        {
            stompable = true,
            jumpDelayTime = 0.9f,
            jumpLandingDrag = 110,
            jumpApexWaitActive = true,
            jumpForce = new(3200, 15000),
            startJumpAnimationTime = 0.45f,
            landJumpAnimationTime = 0.35f,
            dyingAnimationTime = 0.9f,
            checkCollisionDistance = 10,
            smallBlopPrefab = SmallBlob.Template,
            smallBlobSpawnData =
            [
                new(new(4000, 9000)),
                new(new(-4000, 9000), changeDirectionOnStart: true),
                new(new(500, 11000)),
            ],
            smallBlobSpawnOrigin = new(0, 4),
            smallBlobWaitSpawn = 0.06f,
            blobBallsPool = pool,
            blobBallDataOnJump = splash,
            ballSpawnOriginOnJump = new(0, -5),
            blobBallDataOnDeath = burst,
            ballSpawnOriginOnDeath = new(0, 6),
            blobBallCircleOrigin = 10,
            startSpawningBallsTime = 0.8f,
        };
        // A hop goes through idle, crouch, up, down, land and back to idle. The way from up
        // straight to land is for a hop that ends before JumpDirection falls below 0; without it
        // she would keep the rising picture on the ground.
        var clips = new Animator { Child = "body", KeepsState = true }
            .Clip("idle", "motherblob.idle")
            .Clip("crouch", "motherblob.crouch")
            .Clip("up", "motherblob.up")
            .Clip("down", "motherblob.down")
            .Clip("land", "motherblob.land")
            .Clip("burst", "motherblob.burst")
            .Clip("dead", "motherblob.dead")
            .Go("*", "burst", "BlowUp")
            .Go("*", "dead", "Death, !BlowUp")
            .Go("idle", "crouch", "JumpStart")
            .Go("crouch", "up", "Jump")
            .Go("up", "down", "JumpDirection<0")
            .Go("up", "land", "JumpLand")
            .Go("down", "land", "JumpLand")
            .Go("land", "idle", "!JumpLand");
        mother.BuildOn(o.Add(pool), width: 26, height: 22, clips, large: true);
    });

    protected override void Init()
    {
        ChangeEnemyState(EnemyState.SPAWN);
        foreach (var _ in smallBlobSpawnData)
        {
            var child = MakeChild();
            // Has to come before the child starts, or its Init would find spawnFromAnotherEnemy
            // unset and begin to appear by itself.
            child.PreSpawn();
            childs.Add(child);
        }
    }

    public override void reset()
    {
        base.reset();
        // Death hides this sprite, so coming back has to show it again.
        appearSprite.Visible = true;
    }

    // ---- the hop

    protected override void StartReadyJumpState() => anim!.Set("JumpStart", true);

    /// <summary>
    /// The crouch. The timer is only added to here, so it must be at zero when the state begins.
    /// </summary>
    protected override void UpdateStartJumpState()
    {
        jumpStatesTimer += Clock.Step;
        if (jumpStatesTimer > startJumpAnimationTime) ChangeJumpState(JumpState.JUMPING);
    }

    protected override void StartJumpingJumpState()
    {
        anim!.Set("Jump", true);
        // Left on, it would send her from idle straight back into the crouch after landing.
        anim.Set("JumpStart", false);
        ShowJumpDirection();
        ExecuteJump();
    }

    protected override void UpdateJumpingJumpState()
    {
        ShowJumpDirection();
        // The ground is asked first, so the wait at the top applies only in steps that find her in
        // the air.
        if (IsGrounded()) ChangeJumpState(JumpState.LAND);
        else JumpApexWait();
    }

    protected override void StartLandJumpState()
    {
        RigidBody.GravityScale = normalGravityScale;        // she may have landed at the top of her hop
        anim!.Set("Jump", false);
        anim.Set("JumpLand", true);
        BlobBallsOnJump();
    }

    protected override void UpdateLandJumpState()
    {
        jumpStatesTimer += Clock.Step;
        if (jumpStatesTimer > landJumpAnimationTime) ChangeJumpState(JumpState.FINISH);
    }

    protected override void StartFinishJumpState()
    {
        // The land clip goes back to idle only when this is off.
        anim!.Set("JumpLand", false);
        ChangeJumpState(JumpState.NONE);
    }

    // ---- bursting

    /// <summary>An invincible touch is a stomp as well, and must not knock her off her place while she swells.</summary>
    public override bool CanBeKillByInvincibility() => enemyState != EnemyState.DYING && base.CanBeKillByInvincibility();

    /// <summary>
    /// This does not set dead. Death does so once the swelling is over.
    /// </summary>
    protected override void StartDyingState()
    {
        // A still body does not fall, and without colliders she can't be touched while she swells.
        RigidBody.Type = BodyType.Still;
        DisableColliders();
        animBase.setStompAnimation();
        anim!.Set("BlowUp", true);
        Scene.Tweens.ShakePosition(enemySprite.Object, new Vector2(ShakeStrength), dyingAnimationTime, ShakeVibrato)
            .RestingInPause();
    }

    protected override void UpdateDyingState()
    {
        enemyStatesTimer += Clock.Step;
        if (enemyStatesTimer > startSpawningBallsTime && CanSpawnBalls()) BeginSpawningBalls();
        // Comes after the check for the balls, so that one long step past both marks still starts
        // the burst.
        if (enemyStatesTimer > dyingAnimationTime) ChangeEnemyState(EnemyState.DEAD);
    }

    protected override void Death()
    {
        dead = true;        // a skull lock waits for this
        appearSprite.Visible = false;
        // The object stays, because the routine runs on it and takes the starting point of each
        // child from it.
        StartRoutine(SpawnWaitChildBlobs(), restsWhileOff: true);
    }

    // ---- balls

    public bool CanSpawnBalls() => !deathSpawnBlobBalls;

    /// <summary>
    /// Does not ask CanSpawnBalls itself, so a second direct call would start a second burst.
    /// </summary>
    public void BeginSpawningBalls()
    {
        deathSpawnBlobBalls = true;
        StartRoutine(SpawnBlobBallsOnDeath(), restsWhileOff: true);
    }

    /// <summary>
    /// Returns at once. The landing runs on its own timer and does not wait for the balls.
    /// </summary>
    public void BlobBallsOnJump() => StartRoutine(SpawnBlobBallsOnJump());

    private IEnumerator<Wait> SpawnBlobBallsOnJump()
    {
        foreach (var data in blobBallDataOnJump)
        {
            yield return Wait.Seconds(ballWaitOnJump);
            // Her place is read after the wait, so each ball starts from where she is by then.
            Throw(data, Object.ToWorld(ballSpawnOriginOnJump) + data.offset);
        }
    }

    private IEnumerator<Wait> SpawnBlobBallsOnDeath()
    {
        foreach (var data in blobBallDataOnDeath)
        {
            yield return Wait.Seconds(ballWaitOnDeath);
            // The square root spreads the points evenly over the disc. A roll of 0.25 gives half
            // the radius, 5 of 10, and a quarter of the area lies within that. Without it they
            // would crowd the middle.
            var inDisc = HalvernUtils.RotateVec2(Vector2.UnitX, Chance.Value * FullTurn) * MathF.Sqrt(Chance.Value);
            Throw(data, Object.ToWorld(ballSpawnOriginOnDeath) + inDisc * blobBallCircleOrigin);
        }
    }

    private void Throw(BallParticle.Data data, Vector2 from)
    {
        var thrown = blobBallsPool.GetObject();
        // A ball from the pool may have been anywhere. It is placed before SkipBlending, so that
        // the jump to its new place is not blended.
        thrown.Position = from;
        thrown.SkipBlending();
        thrown.Get<BlobBall>()!.Spawn(data, blobBallsPool);
    }

    // ---- her young

    private SmallBlob MakeChild()
    {
        var child = smallBlopPrefab.CopyInWorld(spawnedEnemies, Object.ToWorld(smallBlobSpawnOrigin));
        // Outside a tile map there is nothing to register with, and the child is made all the
        // same.
        tileMap?.AddOffspring(child);
        return child.Get<SmallBlob>()!;
    }

    private IEnumerator<Wait> SpawnWaitChildBlobs()
    {
        for (int i = 0; i < childs.Count; i++)
        {
            yield return Wait.Seconds(smallBlobWaitSpawn);
            // The player's death takes them away, also those that are still inside.
            if (!childs[i].Exists() || childs[i].animBase.playingAppear != EnemyAnimBase.EFFECT_STATE.FINISHED) continue;
            // Init placed it where she stood at that time, and she has hopped since.
            childs[i].Position = Object.ToWorld(smallBlobSpawnOrigin);
            childs[i].Object.SkipBlending();
            childs[i].Spawn(smallBlobSpawnData[i]);
        }
    }

    /// <summary>Lets out a new litter at once; the carried ones stay inside.</summary>
    public void SpawnChildBlobs()
    {
        // These get no PreSpawn and are not added to childs, so her death does not let them out
        // again.
        foreach (var data in smallBlobSpawnData) MakeChild().Spawn(data);
    }
}
