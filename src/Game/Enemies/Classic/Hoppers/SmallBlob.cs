namespace Plinder;

/// <summary>
/// A drop of jelly that hops low and often. A chunk places it, or a <see cref="MotherBlob"/> carries it until she bursts.
/// </summary>
public sealed class SmallBlob : BaseBlob
{
    /// <summary>How a carried one comes out.</summary>
    /// <param name="force">One push, which turning round does not mirror.</param>
    public readonly record struct Data(Vector2 force, bool changeDirectionOnStart = false);

    public bool spawnFromAnotherEnemy;

    public static readonly Template Template = new("SmallBlob", o =>
    {
        var blob = new SmallBlob
        {
            stompable = true,
            jumpForce = new(3500, 11000),
            jumpDelayTime = 0.7f,
            jumpLandingDrag = 100,
            dyingAnimationTime = 0.2f,
            checkCollisionDistance = 6,
        };
        var clips = new Animator { Child = "body", KeepsState = true }
            .Clip("sit", "blob.sit")
            .Clip("up", "blob.up")
            .Clip("down", "blob.down")
            .Clip("dead", "blob.dead")
            .Go("*", "dead", "Death")
            .Go("*", "up", "Jump, JumpDirection>0, !Death")
            .Go("*", "down", "Jump, JumpDirection<0, !Death")
            .Go("*", "sit", "!Jump, !Death");
        blob.BuildOn(o, width: 11, height: 10, clips);
    });

    /// <summary>It waits unseen and untouchable. Call it before its start.</summary>
    public void PreSpawn()
    {
        spawnFromAnotherEnemy = true;
        Get<EnemyAnimBase>()!.shouldPlayAppear = false;     // its puff would be heard
        RigidBody.Type = BodyType.Still;
        DisableColliders();
        enemySprite.Visible = appearSprite.Visible = false;
    }

    public void Spawn(Data spawnData)
    {
        RigidBody.Type = BodyType.Dynamic;
        EnableColliders();
        enemySprite.Visible = appearSprite.Visible = true;
        RigidBody.PushAlong(spawnData.force);
        if (spawnData.changeDirectionOnStart) ChangeSideDirection();
        ChangeEnemyState(EnemyState.ALIVE);
        jumpState = JumpState.JUMPING;      // the throw counts as a hop, so that it does not sit in the air
        Get<Animator>()!.Set("Jump", true);
    }

    protected override void Init()
    {
        if (!spawnFromAnotherEnemy) ChangeEnemyState(EnemyState.SPAWN);
    }

    protected override void UpdateSpawnState()
    {
        enemyStatesTimer += Clock.Step;
        if (enemyStatesTimer > spawnTime) ChangeEnemyState(EnemyState.ALIVE);
    }

    // ---- a hop without wind-up or rest

    protected override void StartReadyJumpState() => ChangeJumpState(JumpState.JUMPING);

    protected override void StartJumpingJumpState()
    {
        anim!.Set("Jump", true);
        ShowJumpDirection();
        ExecuteJump();
    }

    protected override void UpdateJumpingJumpState()
    {
        ShowJumpDirection();
        if (IsGrounded()) ChangeJumpState(JumpState.FINISH);
    }

    protected override void StartLandJumpState() => ChangeJumpState(JumpState.FINISH);

    protected override void StartFinishJumpState()
    {
        anim!.Set("Jump", false);
        ChangeJumpState(JumpState.NONE);
    }

    // ---- the end

    protected override void StartDyingState()
    {
        die();
        animBase.setStompAnimation();
    }

    protected override void UpdateDyingState()
    {
        enemyStatesTimer += Clock.Step;
        if (enemyStatesTimer > dyingAnimationTime) ChangeEnemyState(EnemyState.DEAD);
    }

    protected override void Death() => anim!.Set("Death", true);
}
