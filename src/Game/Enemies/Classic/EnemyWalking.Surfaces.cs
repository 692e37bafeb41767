/*
 * Decides in each step which surface a walker belongs to, from the probes already cast. Walk calls
 * ChooseSurface unless a corner glide is running, and the flags crawlingWall, crawlingRightWall
 * and crawlingCeiling pick the method that decides. That method turns the walker, leaves it alone,
 * or sets new flags, targetRotation and gravity, which steer the following steps. Something in
 * front leads onto the surface ahead; lost ground leads round an outer corner through BeginCorner.
 * Zeroing lastActivityCnt holds off the next change.
 */
namespace Plinder;

/// <summary>Where its way ends, a walker turns round or goes on over the next surface: floor, wall or ceiling.</summary>
public partial class EnemyWalking
{
    private const float Upright = 0, OnRightWall = 90, OnCeiling = 180, OnLeftWall = 270;
    /// <summary>The left wall's angle, reached by turning clockwise from upright.</summary>
    private const float BackOntoLeftWall = -90;
    private const int StepsUntilBlocked = 6;
    private const int StepsUntilSettled = 61;
    private const int StepsBetweenLedges = 20, StepsOverLedge = 2;
    private const float PatrolHeadroom = 30;

    /// <summary>It has been on this surface long enough to leave it again.</summary>
    private bool IsSettled => lastActivityCnt >= StepsUntilSettled;

    private bool CanTurn => canUpdatePosition() && CanChangeDirection();

    private void ChooseSurface(bool front, bool back)
    {
        // A face may be shorter than the time it takes to settle, and the crawler would sail on past its end.
        if ((crawlingWall || crawlingCeiling) && grounded && isRotationFinished()) lastActivityCnt = StepsUntilSettled;
        // Probe does not clear the count when the way is free again, so the six steps need not be
        // in a row, but something must be in front now.
        bool blocked = front && rightSideCollidingCnt >= StepsUntilBlocked && isRotationFinished();
        if (crawlingWall && crawlingRightWall) DecideOnRightWall(blocked);
        else if (crawlingWall) DecideOnLeftWall(blocked);
        else if (crawlingCeiling) DecideOnCeiling(blocked);
        else if (shouldPatrolVertical) goingUp = goingUp ? !Meets(Position, Vector2.UnitY, PatrolHeadroom) : grounded;
        else DecideOnFloor(blocked, back);
    }

    // ---- on the floor

    private void DecideOnFloor(bool blocked, bool back)
    {
        if (blocked)
        {
            // Cleared whatever the answer, so a refused TurnBack is tried again only after six
            // more steps.
            rightSideCollidingCnt = 0;
            if (rightSideCollidingWithWall && state != STATE.TURNING) changeDirection();
            else if (shouldCrawlWalls) ClimbFromFloor(rightWall: goingRight);
            else TurnBack();
        }
        // With updateScaleWithDirection off the rays keep their sides, so going left it meets
        // walls with its "left side".
        if (back && leftSideCollidingCnt >= StepsUntilBlocked && isRotationFinished() && !updateScaleWithDirection)
        {
            leftSideCollidingCnt = 0;
            if (leftSideCollidingWithWall) changeDirection();
        }
        // leftGrounded is the probe at x + halfWidth, thus the one ahead when going right. The
        // count must exceed 2, so a gap is believed from its third step on.
        bool overLedge = !(goingRight ? leftGrounded : rightGrounded) && notGroundedCnt > StepsOverLedge;
        if (!overLedge || Stands || !CanTurn || lastActivityCnt <= StepsBetweenLedges) return;
        lastActivityCnt = 0;
        if (shouldJumpOffCliffs) return;
        if (shouldCrawlWalls)
        {
            if (BeginCorner()) ClimbFromFloor(rightWall: !goingRight);      // down the side of its platform
        }
        else if (leftGrounded || rightGrounded) TurnBack();
        else TurnAtOnce();      // in the air, where it always has room
    }

    private void TurnBack()
    {
        if (CanTurn && pacing.Turns()) TurnAtOnce();
    }

    private void TurnAtOnce()
    {
        // Left in TURNING, a follower would be turned a second time by Follow when the turning
        // frames end, back towards the ledge.
        if (state == STATE.TURNING) state = STATE.WALKING;
        changeDirection();
    }

    private void ClimbFromFloor(bool rightWall)
    {
        Scene.Log.Line(rightWall ? "climb up!" : "climb up left!");
        MoveToWall(rightWall, rightWall ? OnRightWall : BackOntoLeftWall);
        lastActivityCnt = 0;
    }

    // ---- on a wall

    private void DecideOnRightWall(bool blocked)
    {
        // AlongSurface makes going right lead up this wall and going left lead down it; on the
        // left wall it is the other way round.
        if (!goingRight)
        {
            if (blocked && IsSettled) FloorOrTurn(Upright, "righ wall down -> FLOOR?", blocked);
            if (IsPastWallsEnd()) CeilingOrTurn("right wall down -> CEILING?");
        }
        else if (blocked)
        {
            // One that cannot take the ceiling will only turn here, so it need not settle first.
            if (IsSettled || !shouldCrawlCeilings) CeilingOrTurn("CEILING?", blocked);
        }
        else if (!grounded && IsSettled) FloorOrTurn(Upright, "right wall up -> FLOOR?");
    }

    private void DecideOnLeftWall(bool blocked)
    {
        if (goingRight)
        {
            if (blocked) Scene.Log.Line("->crawl floor?");
            // The left wall is at 270, so the floor is given as a full turn: 360 is a quarter turn
            // on, where 0 would be three quarters back.
            if (blocked && IsSettled) FloorOrTurn(FullTurn, "FLOOR?", blocked);
            if (IsPastWallsEnd()) CeilingOrTurn("left wall down -> CEILING?");
        }
        else
        {
            if (blocked && IsSettled) CeilingOrTurn("CEILING?", blocked);
            if (IsPastWallsEnd()) FloorOrTurn(FullTurn, "FLOOR?");
        }
    }

    /// <summary>
    /// The ground ray turns with the body, so it tells nothing about the wall until the rotation is
    /// finished.
    /// </summary>
    private bool IsPastWallsEnd() => !grounded && IsSettled && isRotationFinished();

    private void FloorOrTurn(float angle, string logLine, bool blocked = false)
    {
        Scene.Log.Line(logLine);
        if (shouldCrawlFloor) MoveOffWall(ceiling: false, angle, blocked);
        else changeDirection();
    }

    private void CeilingOrTurn(string logLine, bool blocked = false)
    {
        Scene.Log.Line(logLine);
        if (shouldCrawlCeilings) MoveOffWall(ceiling: true, OnCeiling, blocked);
        else changeDirection();
    }

    private void MoveOffWall(bool ceiling, float angle, bool blocked)
    {
        crawlingWall = false;
        crawlingCeiling = ceiling;
        targetRotation = angle;
        RigidBody.GravityScale = ceiling ? 0 : NormalGravity;
        lastActivityCnt = 0;
        // Blocked, it already touches the next surface and needs no glide. Otherwise that surface
        // lies round the corner; if BeginCorner finds none, the new flags and angle stay all the
        // same.
        if (blocked) rightSideCollidingCnt = 0;
        else BeginCorner();
    }

    // ---- on the ceiling, where going right leads to the left

    private void DecideOnCeiling(bool blocked)
    {
        // Kept from before WallOrTurn, which may change the direction while the second test below
        // still needs the old one.
        bool right = goingRight;
        if (blocked)
        {
            Scene.Log.Line(right ? "->crawl left wall" : "->crawl right wall");
            if (WallOrTurn(!right, right ? OnLeftWall : OnRightWall)) rightSideCollidingCnt = 0;
        }
        if (!grounded && IsSettled)
        {
            Scene.Log.Line("->crawl right wall");
            // Going right it moves left, so past the end the block's outer face is on its right: a
            // right wall.
            if (!WallOrTurn(right, right ? OnRightWall : BackOntoLeftWall)) return;
            lastActivityCnt = 0;
            BeginCorner();
        }
    }

    /// <summary>True when it took the wall.</summary>
    private bool WallOrTurn(bool rightWall, float angle)
    {
        if (shouldCrawlWalls) MoveToWall(rightWall, angle);
        else changeDirection();
        return shouldCrawlWalls;
    }

    private void MoveToWall(bool rightWall, float angle)
    {
        crawlingWall = true;
        crawlingRightWall = rightWall;
        crawlingCeiling = false;
        targetRotation = angle;
        // AlongSurface presses it to the wall instead. lastActivityCnt is left to the callers.
        RigidBody.GravityScale = 0;
    }
}
