/*
 * Each step compares the walker's state with the one kept from the step before: entering idle
 * starts the fall, and entering walking ends the recovery. A full drop runs walking, turning,
 * idle, turning, walking, and the animation controller makes the moves out of turning when its
 * frames end. A collision during idle ends the fall, and a routine then rights the body and swaps
 * the boxes back.
 */
using STATE = Plinder.EnemyBase.STATE;

namespace Plinder;

/// <summary>
/// Makes a crawler let go of the ceiling above the player, fall, get up and walk on. The fall is the walker's idle state.
/// </summary>
public sealed class WormDangle : Component
{
    private const float UpsideDown = 180, Within = 5;
    private const float Sight = 800, FallGravity = 100;
    private const int FPS = 10;

    public required Look[] recoverFrames;
    public required BoxCollider mainBox, fallingBox;
    private EnemyAnimWalking anim = null!;
    private EnemyWalking walkLogic = null!;
    private STATE deltaState;

    protected override void Started()
    {
        anim = Get<EnemyAnimWalking>()!;
        walkLogic = Get<EnemyWalking>()!;
        deltaState = walkLogic.state;
    }

    protected override void FrameStep()
    {
        var state = walkLogic.state;
        if (state == STATE.IDLE && deltaState != state) BeginFall();
        else if (state == STATE.WALKING && deltaState != state) WalkOn();
        // Not while it falls: one that landed in the midst of a second letting go would never get up.
        else if (state == STATE.WALKING && HangsAbovePlayer())
        {
            walkLogic.shouldCrawlWalls = false;
            anim.PlayAsTurn(anim.turningSprites, FPS, then: STATE.IDLE);
        }
        // Read afresh, since PlayAsTurn may just have set TURNING; the later IDLE then counts as a
        // change.
        deltaState = walkLogic.state;
    }

    /// <summary>
    /// Accepts angles from 175 to 185. The ray tests the death layer alone, so scenery in between
    /// does not block it.
    /// </summary>
    private bool HangsAbovePlayer() => MathF.Abs(walkLogic.PositiveAngle - UpsideDown) <= Within
        && Scene.Physics.Ray(Position, -Vector2.UnitY, Sight, Layers.Mask(Layers.death)).Object?.Tag == "Player";

    private void BeginFall()
    {
        walkLogic.RigidBody.GravityScale = FallGravity;
        walkLogic.crawlingCeiling = walkLogic.autoRotate = false;
        (mainBox.On, fallingBox.On) = (false, true);
    }

    private void WalkOn()
    {
        walkLogic.shouldCrawlWalls = walkLogic.autoRotate = true;
        walkLogic.goingRight = !walkLogic.goingRight;
        walkLogic.ResetAutoRotate();
    }

    protected override void CollisionBegan(Collision collision)
    {
        // PlayAsTurn leaves idle at once, so further contacts of the same landing stop here.
        if (walkLogic.state != STATE.IDLE || collision.Other.Object.Layer is not (Layers.scenery or Layers.CloudPlatform)) return;
        anim.PlayAsTurn(recoverFrames, FPS, then: STATE.WALKING);
        StartRoutine(StaggeredRecovery(), restsWhileOff: true);
    }

    private IEnumerator<Wait> StaggeredRecovery()
    {
        yield return Wait.Frame;
        Object.Angle = 0;
        Position -= new Vector2(0, fallingBox.Size.Y);
        Object.SkipBlending();
        yield return Wait.Frame;
        // One that died meanwhile keeps its boxes as they are.
        if (!walkLogic.dead) (mainBox.On, fallingBox.On) = (true, false);
    }
}
