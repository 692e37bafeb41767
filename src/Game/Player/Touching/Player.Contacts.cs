/*
 * Sorts his contacts and passes each to the code that answers it. Triggers bring spikes, things of
 * the level, coloured blocks and mud; solid collisions bring footing, obstacles, falling tiles and
 * enemies. Some answers are immediate, others are left in fields such as footing, hindrance,
 * pushed and mudStuck. Entering and leaving work as pairs for blocks and mud, so a change to one
 * side needs its match on the other.
 */
namespace Plinder;

/// <summary>Whom he touches, and what comes of it.</summary>
public sealed partial class Player
{
    private const float stompFreezeDelay = 0.1f;

    /// <summary>
    /// Counts rather than flags, because he can be in two blocks of a colour: leaving one makes 2
    /// into 1, and he is still inside.
    /// </summary>
    private int overlappingPinkBlock, overlappingBlueBlock;
    /// <summary>A falling tile gives the jumps back once; landing on anything else arms it again.</summary>
    private bool fallTileJumpReplenished;

    public int OverlappingPink => overlappingPinkBlock;
    public int OverlappingBlue => overlappingBlueBlock;

    protected override void TriggerEntered(Collider other)
    {
        CollideWithFruit(other);
        if (other.Tag == "Spike")
        {
            // An ordinary spike always starts his death. One that belongs to an enemy is first
            // weighed against the character he is now.
            if (!IsSpikeNewEnemy(other.Object) || ShouldNewEnemyKillPlayer(other.Object)) StartDeathBy(other.Object);
        }
        else if (other.Object.Get<ITouchedByPlayer>() is { } thing) thing.Touched(this);
        else if (other.Object.Get<ABElement>() is { } block) CountBlock(block, 1);
        else if (other.Tag == "Mud") EnterMud();
        // This stands outside the chain above, so a barrel's spike is also dealt with here. The
        // moment after a blow counts as shielded.
        if (IsInvincible() || IsShieldActive())
        {
            CheckBarrel(other.Object);
            CheckSnowball(other.Object);
        }
        if (CanMuscleYolkAttack()) CheckMuscleYolkAttack(other.Object);
    }

    protected override void TriggerStays(Collider other)
    {
        // Leaving one patch clears the flag even if he still stands in another; this sets it
        // again.
        if (other.Tag == "Mud") mudStuck = true;
    }

    protected override void TriggerLeft(Collider other)
    {
        if (other.Object.Get<ABElement>() is { } block) CountBlock(block, -1);
        else if (other.Tag == "Mud")
        {
            mudStuck = false;
            SplashMud(SignOf(currentHorizontalVelocity) > 0 ? (-2, 24) : (-24, 2));
        }
    }

    protected override void CollisionStays(Collision collision)
    {
        if (!collision.Held) return;
        // Above 0.7 the surface leans less than about 45 degrees, so steep slopes are no footing.
        if (collision.Normal.Y > 0.7f) footing = collision.Other;
        // Running right, a wall ahead has normal X -1 and gives -1; a wall behind gives 1 and does
        // not count.
        if (collision.Normal.X * SignOf(currentHorizontalVelocity) < -0.7f) hindrance = collision.Other;
        pushed |= IsHalted && collision.Other is { Body: not null, Object.Layer: Layers.scenery };
    }

    protected override void CollisionBegan(Collision collision)
    {
        CollisionStays(collision);
        var thing = collision.Object;     // an enemy is known by its body, whichever of its parts he meets
        // Any collision without a FallTile arms it, a wall as well as a floor.
        if (collision.Other.Object.Get<FallTile>() == null) fallTileJumpReplenished = false;
        else if (!fallTileJumpReplenished)
        {
            jumpAllowance = maxJumpAllowance;
            jumped = fallTileJumpReplenished = true;
            Scene.Log.Line("=== jumped");
        }
        if (IsInvincible())
        {
            CheckInvincibilityEnemyBase(thing);
            CheckInvincibilityNewEnemyBase(thing);
        }
        if (CanMuscleYolkAttack()) CheckMuscleYolkAttack(collision);
    }

    private void CountBlock(ABElement block, int change)
    {
        // Whatever is not pink counts as blue. An exit without a counted entry stops at 0.
        if (block.pinkElement) overlappingPinkBlock = Math.Max(0, overlappingPinkBlock + change);
        else overlappingBlueBlock = Math.Max(0, overlappingBlueBlock + change);
    }

    private void EnterMud()
    {
        SoundManager.instance.playSound("mud_impact", -0.3f * Chance.Value, 0.4f);
        mudStuck = true;
        if (rb.Velocity.X != 0) SetSpeedX(mudVelocity * MathF.Sign(rb.Velocity.X));
        SplashMud((-16, 16));
    }

    private void SplashMud((float, float) speed)
        => EmitParticle(mudSplashEffect, count: 6, x: (-8, 8), y: (-8, 8), xSpeed: speed, ySpeed: (50, 120),
            SignOf(currentHorizontalVelocity), lifeTime: 0.6f, accy: -400, mudParticleFadeData);

    /// <summary>An enemy that he lands on throws him up again, with all jumps back.</summary>
    public void Stomp(float bounceForce, bool enemyStompFreeze)
    {
        // The velocity is replaced, not added to, so his falling speed takes nothing off the
        // bounce.
        rb.Velocity = new Vector2(100 * SignOf(currentHorizontalVelocity), bounceForce);
        ReplenishJumpCount();
        if (ShouldUseStompFreeze(enemyStompFreeze)) Scene.Tweens.After(this, stompFreezeDelay, () => StompFreeze());
    }

    public bool ShouldUseStompFreeze(bool enemyStompFreeze) => enemyStompFreeze && IsMuscleYolkBigState();

    /// <summary>He has reached the trophy: from here on he only rises in its light.</summary>
    public void startBeaming()
    {
        // A second call would start another move down from wherever he is by then.
        if (beaming) return;
        BreakHold();
        beaming = true;
        currentPlayerAnimator.ResetFinishAnimation();
        periodicFootDust.Play(false);
        robotMagnetMouthPoint?.Destroy();       // fruit on its way there goes back to its place
        // With this collider and the squasher sensor off, neither can start his death while he is
        // moved.
        deathCollider.On = false;
        if (Object.GetInChildren<SquasherTest>() is { } sensor) sensor.Object.Active = false;
        Scene.Tweens.MoveY(Object, Position.Y - 5, 0.3f);
    }
}
