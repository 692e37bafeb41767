/*
 * Each step counts down the timers, feels for floor and walls, renews the memory of the player,
 * and only then moves the hop on. A hop runs from getReady through the crouch and jump of
 * HoppingBlob back to idle. When he is first found near, an alert delays the crouch and sets
 * alerted. While that lasts and he is to either side, hops are stronger and hearts rise.
 */
namespace Plinder;

/// <summary>
/// A jelly heart that hops without rest. It falls in love with a player who comes near, and then bounds after him.
/// </summary>
public sealed class ValentinesBlob : HoppingBlob
{
    private const float AlertTime = 0.7f, EagerCrouchFps = 20, WallReach = 30;
    /// <summary>Steps for which it pines after he has left its box.</summary>
    private const int MemorySteps = 120;
    private static readonly Vector2 calmHop = new(4000, 15000), eagerHop = new(5000, 22000);
    private static readonly Vector2 wallProbe = new(0, 8), heartPlace = new(15, -2);

    public required EnemyPlayerHelper eph;
    public required NewEnemyPlayerHelper neph;
    public required Look[] alertSprites;

    /// <summary>It is in love, and hunts him.</summary>
    public bool alerted;
    /// <summary>Steps until it has forgotten him, and until the next heart.</summary>
    public int seeDelay, heartTimer;

    public bool seePlayer => seeDelay > 0;

    public static readonly Template Template = new("valentinesBlob", o =>
    {
        var blob = new ValentinesBlob
        {
            halfWidth = 7,
            eph = new EnemyPlayerHelper { maxHorizontalDiff = 120, maxVerticalDiff = 64 },
            neph = new NewEnemyPlayerHelper { width = 150, height = 64, offsetY = 20 },
            alertSprites = Look.All("loveblob.alert"),
            prepJumpSprites = Look.All("loveblob.crouch"),
            jumpUpSprites = Look.All("loveblob.up"),
            jumpDownSprites = Look.All("loveblob.down"),
            deadSprite = new("loveblob.dead"),
        };
        // BuildOn sizes the collider and places the wall feeler by halfWidth, so that must be set
        // before this call.
        blob.BuildOn(o.Add(blob.eph).Add(blob.neph), "loveblob.idle", HopperParts.Grip);
    });

    private bool PlayerToEitherSide => eph.isPlayerInFront(facingRight: true) || eph.isPlayerInFront(facingRight: false);
    private bool Hunts => alerted && PlayerToEitherSide;

    protected override float CrouchFps => PlayerToEitherSide ? EagerCrouchFps : Fps;
    protected override Vector2 HopForce => Hunts ? eagerHop : calmHop;
    /// <summary>
    /// READYJUMP lasts only through the alert, as the base getReady replaces it with PREJUMP at
    /// once.
    /// </summary>
    protected override bool FeelsWalls => state is STATE.IDLE or STATE.READYJUMP;

    protected override void LiveStep()
    {
        if (heartTimer > 0) heartTimer--;
        if (seeDelay > 0) seeDelay--;
        FeelGround();
        if (grounded && WallAhead(wallProbe, WallReach)) switchDirection();
        if (heartTimer == 0 && Hunts) GiveOffHeart();
        Watch();
        // Landing needs no more than this: Fly sets IDLE, and the next grounded step calls
        // getReady.
        if (state == STATE.JUMP) Fly();
        else if (state == STATE.IDLE && grounded) getReady();
    }

    private void GiveOffHeart()
    {
        heartTimer = LoveHeart.StepsBetween;
        if (IsPresent) LoveHeart.RiseNear(Ahead(heartPlace));
    }

    private void Watch()
    {
        if (neph.isPlayerInRange()) seeDelay = MemorySteps;
        // Runs after the wall check in LiveStep, so in a hunt his side overrides a turn made
        // there.
        if (seePlayer && Hunts) Facing = eph.isPlayerInFront(facingRight: true) ? 1 : -1;
        // If the memory runs out in mid-air, alerted holds until it lands.
        if (!seePlayer && grounded) alerted = false;
    }

    public override void getReady()
    {
        if (alerted || !PlayerToEitherSide || !neph.isPlayerInRange())
        {
            base.getReady();
            return;
        }
        // Leaving IDLE keeps LiveStep from calling getReady again in the 0.7 seconds before
        // preJump.
        state = STATE.READYJUMP;
        alerted = true;
        ae!.SwitchTo(alertSprites, Fps);
        SoundManager.instance.playSoundInRange("squid_up", Position);
        After(AlertTime, preJump);
    }
}
