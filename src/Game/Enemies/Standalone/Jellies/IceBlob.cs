namespace Plinder;

/// <summary>A cube of frozen jelly that hops low, and slides on after each landing.</summary>
public sealed class IceBlob : HoppingBlob
{
    private const int RestSteps = 40;
    /// <summary>Faster than this it throws up ice. A wall pushes it back as if it had been at least this fast.</summary>
    private const float SkidSpeed = 50;
    private const float SpeedKeptInTurn = 0.2f, PushBack = 0.5f;
    /// <summary>Just enough to stop it before the next hop; with less it would get faster with each.</summary>
    private const float Friction = 0.01f;
    private const float WallReach = 1.5f;
    private static readonly Vector2 skidPlace = new(-17.5f, 0);

    public Template? skidParticle;
    /// <summary>Steps between two puffs of ice.</summary>
    public int skidTime = 15;
    public required Look[] slideSprites;

    /// <summary>Steps until the next hop, and the next puff.</summary>
    public int jumpCooldown, skidDelay;
    /// <summary>It has turned at a wall, which has yet to push it back.</summary>
    public bool hitWall;
    public float lastNonZeroVelocity;

    private static readonly Template skid = Spawning.OneShot("IceBlobSkid", "iceblob.skid");

    public static readonly Template Template = new("IceBlob", o => new IceBlob
    {
        halfWidth = 8,
        skidParticle = skid,
        slideSprites = Look.All("iceblob.slide"),
        prepJumpSprites = Look.All("iceblob.crouch"),
        jumpUpSprites = Look.All("iceblob.up"),
        jumpDownSprites = Look.All("iceblob.down"),
        deadSprite = new("iceblob.dead"),
    }.BuildOn(o, "iceblob.idle", Friction));

    protected override Vector2 HopForce => new(4250, 12500);

    protected override void LiveStep()
    {
        if (jumpCooldown > 0) jumpCooldown--;
        if (skidDelay > 0) skidDelay--;
        if (MathF.Abs(lastNonZeroVelocity) < SkidSpeed) lastNonZeroVelocity = Facing * SkidSpeed;
        FeelGround();
        if (grounded && (state is STATE.IDLE or STATE.JUMP) && WallAhead(new(halfWidth, 1), WallReach))
        {
            Print("raycast forward detect hit wall");
            int way = Facing;
            switchDirection();
            hitWall |= Facing != way;
        }

        if (state == STATE.IDLE && grounded) Slide();
        else if (state == STATE.JUMP && Fly()) Land();

        if (grounded && MathF.Abs(rb.Velocity.X) > SkidSpeed && skidDelay == 0) Skid();
        if (rb.Velocity.X != 0) lastNonZeroVelocity = rb.Velocity.X;
    }

    private void Land()
    {
        jumpCooldown = RestSteps;
        ae!.SwitchTo(slideSprites, Fps);
    }

    private void Slide()
    {
        if (hitWall)
        {
            Print("hitwall grounded");
            hitWall = false;
            rb.Push(new Vector2(-PushBack * lastNonZeroVelocity, 0));
        }
        if (jumpCooldown == 0) getReady();
    }

    private void Skid()
    {
        if (skidParticle == null) return;
        skidParticle.CopyInWorld(null, Ahead(skidPlace)).LocalScale = new Vector2(-Facing, 1);
        skidDelay = skidTime;
    }

    protected override void TurnRound()
    {
        base.TurnRound();
        rb.Velocity = rb.Velocity with { X = rb.Velocity.X * SpeedKeptInTurn };
    }

    public override void PlayerStomp() => BouncePlayer(stompFreeze: false);

    /// <summary>It is too slippery for the muscle yolk to hold, though his blow lands.</summary>
    public override bool IsOpenTo(Attack attack) => attack != Attack.MuscleStop && base.IsOpenTo(attack);
}
