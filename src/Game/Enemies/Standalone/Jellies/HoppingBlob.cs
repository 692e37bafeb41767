namespace Plinder;

/// <summary>What the ice blob and the valentine's blob share: they crouch, hop and land, and turn at walls.</summary>
/// <remarks>Their origin is the middle of the body, 8 above the floor.</remarks>
public abstract class HoppingBlob : StandaloneEnemy
{
    public enum STATE { IDLE, PREJUMP, JUMP, READYJUMP }

    protected const float Fps = 15;
    private const float Feet = 8, Height = 15, Sole = 1;
    /// <summary>A hop begins this far ahead.</summary>
    private const float HeadStart = 2;

    public STATE state;
    public float halfWidth;
    /// <summary>How far below its origin it feels the floor.</summary>
    public float groundDistance = Feet + 0.5f;
    public required Look[] prepJumpSprites, jumpUpSprites, jumpDownSprites;

    public bool grounded;
    /// <summary>The falling frames of this hop have begun.</summary>
    public bool goingDown;

    public bool goingRight => Facing > 0;
    protected override bool Paces => grounded && !Dead;

    protected virtual float CrouchFps => Fps;
    /// <summary>The push of a hop to the right.</summary>
    protected abstract Vector2 HopForce { get; }
    /// <summary>Whether its feeler is heeded in the present state.</summary>
    protected virtual bool FeelsWalls => state == STATE.IDLE;

    /// <summary>Makes the object this blob.</summary>
    protected void BuildOn(SceneObject o, string idleSprite, float friction) => o
        .In(Layers.enemy)
        .Add(new Body { Freeze = Freeze.Angle })
        .Add(new BoxCollider(2 * halfWidth, Height, 0, Height / 2 - Feet) { Friction = friction })
        .Add(new SpriteRenderer(idleSprite, EnemyParts.BodyOrder))
        .Add(new AnimatedElement(idleSprite))
        .Add(new NewEnemyBase { passableEnemyTargets = [o] })
        .AppearsInPuff(y: 0)
        .Add(EnemyParts.WallFeeler(halfWidth + 3, 0, FeelWall))
        .Add(this);

    /// <summary>What each step begins with.</summary>
    protected void FeelGround()
    {
        grounded = StandsAt(halfWidth) || StandsAt(-halfWidth);
    }

    /// <summary>Only what lies right under its sole counts: else it would hop off a ceiling, or a cloud that it passes.</summary>
    private bool StandsAt(float x)
    {
        var floor = Scene.Physics.Ray(Position + new Vector2(x, 0), -Vector2.UnitY, groundDistance, Layers.Ground);
        return floor.Any && floor.Distance > Feet - Sole;
    }

    // ---- walls

    private void FeelWall()
    {
        if (FeelsWalls) switchDirection();
    }

    // ---- the hop

    public virtual void getReady()
    {
        state = STATE.READYJUMP;
        preJump();
    }

    public void preJump()
    {
        if (Dead) return;
        state = STATE.PREJUMP;
        ae!.SwitchTo(prepJumpSprites, CrouchFps, then: Jump);
    }

    public void Jump()
    {
        if (Dead) return;
        Print("JUMP");
        state = STATE.JUMP;
        ae!.SwitchTo(jumpUpSprites, Fps);
        rb.PushAlong(HopForce * new Vector2(Facing, 1));
        if (!IsStopped) Position = Ahead(new Vector2(HeadStart, 0));
    }

    /// <summary>The step in the air. True when it lands.</summary>
    protected bool Fly()
    {
        if (rb.Velocity.Y < 0 && !goingDown)
        {
            goingDown = true;
            ae!.SwitchTo(jumpDownSprites, Fps);
        }
        if (!grounded) return false;
        state = STATE.IDLE;
        goingDown = false;
        return true;
    }

    /// <summary>A blob that hops into him from below has stomped itself.</summary>
    public override bool IsStomp(Player player, Vector2 normal)
        => base.IsStomp(player, normal) || rb.Velocity.Y > 0 && player.Position.Y > Position.Y;
}
