namespace Plinder;

/// <summary>
/// The controller of a hopper. It goes by the body's speed: NAME.up and NAME.down in the air; on the ground NAME.crouch once,
/// and then NAME.idle.
/// </summary>
public sealed class EnemyAnimJumper : EnemyAnimFrames
{
    public Look[] idleSprites, jumpingSprites, upSprites, downSprites;
    public int idleFPS, jumpingFPS, upFPS, downFPS;
    public readonly FrameAnimation idle = new(), jumping = new(), up = new(), down = new();
    /// <summary>The crouch has been shown since it landed.</summary>
    public bool preparedForJump;
    public float lastYVel;

    public EnemyAnimJumper(string species) : base(species)
    {
        (idleSprites, idleFPS) = Frames(species + ".idle");
        (jumpingSprites, jumpingFPS) = Frames(species + ".crouch");
        (upSprites, upFPS) = Frames(species + ".up");
        (downSprites, downFPS) = Frames(species + ".down");
    }

    protected override void Started()
    {
        base.Started();
        idle.Init(idleSprites, idleFPS, loop: true);
        jumping.Init(jumpingSprites, jumpingFPS, loop: false);
        up.Init(upSprites, upFPS, loop: true);
        down.Init(downSprites, downFPS, loop: true);
        preparedForJump = false;
    }

    protected override void DrawLiving(EnemyBase.STATE state)
    {
        float speed = enemyBase.IsVerticallyStatic() ? 0 : enemyBase.RigidBody.Velocity.Y;
        if (speed != 0) DrawInAir(speed > 0 ? up : down);
        else if (preparedForJump) Draw(idle);
        else if (lastYVel == 0) preparedForJump = PlayToEnd(jumping);
        lastYVel = speed;
    }

    private void DrawInAir(FrameAnimation pose)
    {
        pose.Reset();
        Draw(pose);
        preparedForJump = false;
        jumping.Reset();
    }
}
