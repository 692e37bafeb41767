namespace Plinder;

/// <summary>One step of running, turning, sliding and falling.</summary>
public sealed partial class Player
{
    // Contact lasts this many steps before a runner turns round: at a right wall he is quicker.
    private const int rightTurnDelay = 2, leftTurnDelay = 4;
    private const int refillSteps = 3;
    /// <summary>So much of his speed a wall takes in a step.</summary>
    private const float wallGrip = 0.2f;
    private const float vacuumPull = 80;

    /// <summary>Steps still to skip after leaving a bubble or a cannon.</summary>
    public int jumpedOutOfBubble;
    private int bottomCollidedTime, collidingTime, sideCollidedTime, slidingTime;
    private bool beltSpeed;
    private bool bounced;
    /// <summary>What has borne him since his last step.</summary>
    private Collider? footing;
    /// <summary>What has stood in his way since then.</summary>
    private Collider? hindrance;
    /// <summary>The wall that he slides down, or has just left, began at his head and not at his feet.</summary>
    private bool metLowerEnd;
    private bool _iceSliding, _iceSkid;
    private float _iceBoost;
    private float fallingTime;

    public bool iceSliding { get => _iceSliding; set => _iceSliding = value; }
    private bool AnySide => leftColliding || rightColliding;
    /// <summary>Where something has stood in his way: -1 or 1, or 0 for nowhere.</summary>
    private int HinderedWay => hindrance == null ? 0 : MathF.Sign(currentHorizontalVelocity);

    private void UpdatePhysics()
    {
        if (jumpedOutOfBubble >= 1)
        {
            jumpedOutOfBubble--;
            return;
        }
        bottomColliding = IsGrounded(GroundedCollisionCheck.NORMAL);
        bottomCollidedTime = bottomColliding ? bottomCollidedTime + 1 : 0;
        if (mudStuck)
        {
            bottomColliding = true;
            rb.Velocity = new Vector2(Math.Clamp(rb.Velocity.X, -mudVelocity, mudVelocity), Math.Clamp(rb.Velocity.Y, -5, 200));
        }
        if (pipeStuck || IsRidingCable)
        {
            rb.Velocity = default;
            return;
        }
        var down = VerticalCollision(way: -1, length: 6);
        topColliding = IsTopColliding();
        var left = SideCollision(-1);
        var right = SideCollision(1);
        string walls = bottomColliding && !jumped ? "Default bouncepin" : "Default";
        leftColliding = IsLeftSideColliding(walls);
        rightColliding = IsRightSideColliding(walls);
        if (flowerJumpNoGravity && (bottomColliding || AnySide || !FliesLevel)) DisableFlowerNoGravity();
        if (!IsAlive()) return;     // no wall turns or moves who dies

        if (!IsOnConveyor())
        {
            slowed = quickened = false;
            currentHorizontalVelocity = cachedHorizontalVel * SignOf(currentHorizontalVelocity);
        }
        int cushion = jumped ? 0 : MeetRubberWalls();
        bool clearsBasket = hindrance?.Body?.Object.Get<HotAirBalloon>() != null
            && Position.Y - halfHeight > hindrance.Max.Y;
        int brushed = oldRightColliding ? 1 : oldLeftColliding ? -1 : HinderedWay;
        RefillJumps();
        // A cloud that he rises through is no floor to run on: it would throw him back from a wall or the end of a ledge.
        bool flies = !bottomColliding || footing == null && !mudStuck && rb.Velocity.Y > 0;
        TurnAtWalls(cushion, runs: !flies);
        if (!flies) KeepPace();
        MarkIce(down, left, right);
        if (AnySide && !bottomColliding && !jumped && !IsAnyStopFlagOn() && !IsMuscleYolkTransforming())
            SlideDownWall(left, right);
        if (!AnySide && flies)
        {
            slidingTime = 0;
            if (brushed != 0) RunOnPastLedge(brushed, clearsBasket);
        }
        if (rb.Velocity.Y < -cappedVelocity) SetSpeedY(-cappedVelocity);
        if (bottomColliding && !oldBottomColliding && rb.Velocity.Y < 0) Land();
        if (!bottomColliding && rb.Velocity.Y > 0 && FindRubber(VerticalCollision(way: 1, length: 10)) is { } ceiling)
            HitRubber(ceiling);

        if (!jumped && (AnySide || bottomColliding && IsJumpAllowanceAtMax())) currentPlayerAnimator.EndRolling();
        (oldLeftColliding, oldRightColliding, oldBottomColliding) = (leftColliding, rightColliding, bottomColliding);
        jumped = false;
        fallingTime = rb.Velocity.Y > 0 ? 0 : fallingTime + Clock.Step;
    }

    /// <summary>
    /// On the ground he runs. Who was thrown runs on as fast as he landed, but what a belt gives or takes lasts until the next
    /// firm ground.
    /// </summary>
    private void KeepPace()
    {
        bool belt = slowed || quickened;
        // A flipper throws him between two steps, while he still counts as standing on it.
        if (impulseFlipperActive || IsHalted) return;
        if (!belt && !beltSpeed && MathF.Abs(rb.Velocity.X) >= HorizontalVelocity)
        {
            // His next jump goes that way too. Who is thrown up turns in the air.
            if (rb.Velocity.Y <= 0) currentHorizontalVelocity = HorizontalVelocity * SignOf(rb.Velocity.X);
            return;
        }
        SetSpeedX((quickened ? 1.5f : slowed ? 0.5f : 1) * cachedHorizontalVel * SignOf(currentHorizontalVelocity));
        beltSpeed = belt;
    }

    private void SetSpeedX(float x) => rb.Velocity = rb.Velocity with { X = x };
    private void SetSpeedY(float y) => rb.Velocity = rb.Velocity with { Y = y };

    private bool IsOnConveyor()
    {
        foreach (var collider in collidersToDisable)
            if (collider.Object.Layer == Layers.heels && Scene.Physics.Touches(collider, Layers.Mask(Layers.conveyor)))
                return true;
        return false;
    }

    // ---- rubber

    /// <summary>Rubber walls take his jumps, and in the air they throw him back.</summary>
    /// <returns>The side on which he has met one: -1 or 1, or 0 for none.</returns>
    private int MeetRubberWalls()
    {
        float vx = rb.Velocity.X;
        int side = Meet(1) ? 1 : Meet(-1) ? -1 : 0;
        if (bottomColliding) return side;
        currentHorizontalVelocity = HorizontalVelocity * SignOf(Object.LocalScale.X);
        SetSpeedX(vx);
        return side;

        bool Meet(int way)
        {
            var (lower, upper) = SideCollision(way);
            return Bounce(lower, -way) | Bounce(upper, -way);
        }

        bool Bounce(Hit hit, int away)
        {
            if (hit.Collider is not { Tag: "Rubber" } rubber) return false;
            jumpAllowance = 0;
            bounced = true;
            vx = away * HorizontalVelocity;
            HitRubber(rubber);
            return true;
        }
    }

    private static Collider? FindRubber((Hit First, Hit Second) hits)
        => hits.First.Collider?.Tag == "Rubber" ? hits.First.Collider
        : hits.Second.Collider?.Tag == "Rubber" ? hits.Second.Collider : null;

    private static void HitRubber(Collider rubber)
    {
        SoundManager.instance.playSound("rubber", 1);
        if (rubber.Object.Get<AnimatedElement>() is { started: false } wobble) wobble.start();
    }

    // ---- ground and walls

    private void RefillJumps()
    {
        if (!bottomColliding && !AnySide)
        {
            collidingTime = 0;
            return;
        }
        collidingTime++;
        if (!periodicFootDust.Playing && !IsAnyStopFlagOn() && !mudStuck && !beaming) periodicFootDust.Play(true);
        if (collidingTime < refillSteps) return;
        if (!stuck) ReplenishJumpCount();
        collidingTime = 0;
    }

    /// <summary>Whatever stops a runner turns him round, at any height and whether his probes see it or not.</summary>
    private void TurnAtWalls(int cushion, bool runs)
    {
        int stop = cushion;
        // What gives way leaves him some speed.
        if (footing != null && hindrance != null && MathF.Abs(rb.Velocity.X) < 1 && !IsAnyStopFlagOn()) stop = HinderedWay;
        footing = hindrance = null;
        if (IsHalted) return;
        if (runs && (rightColliding || stop > 0)) Turn(-1, rightTurnDelay);
        else if (runs && (leftColliding || stop < 0)) Turn(1, leftTurnDelay);
        else sideCollidedTime = 0;

        void Turn(int way, int delay)
        {
            if (sideCollidedTime <= delay && oldBottomColliding)
            {
                sideCollidedTime++;
                return;
            }
            currentHorizontalVelocity = way * HorizontalVelocity;
            SetSpeedX(currentHorizontalVelocity);
            Position += new Vector2(way, 0);
            sideCollidedTime = 1;
        }
    }

    private void SlideDownWall((Hit, Hit) left, (Hit, Hit) right)
    {
        float vx = rb.Velocity.X;
        SceneObject? wall = null;
        Body? wallBody = null;
        bool holds = false;
        var (lower, upper) = leftColliding ? left : right;
        Look(lower);
        Look(upper);
        if (holds) return;

        metLowerEnd = !lower && (metLowerEnd || slidingTime == 0);
        float speed = SpeedAlongWall(wall, wallBody, vx);
        if (speed == 0) speed = rb.Velocity.X;
        if (wallBody == null && (leftColliding && speed < 0 || rightColliding && speed > 0))
        {
            // Walls stand on the grid, and so does who slides down them.
            Position = Position with { X = MathExt.RoundToNearestMultiple(Position.X - 8, 16) + 8 };
            speed = 0;
        }
        float vy = rb.Velocity.Y;
        if (_iceSliding) SlideOnIce(wall, vy);
        else if (!impulseFlipperActive) rb.Velocity = new Vector2(speed, vy + (stickyVelocity - vy) * wallGrip);
        slidingTime++;

        void Look(Hit hit)
        {
            if (hit.Collider == null) return;
            if (hit.Collider.Object.Get<Spring>() != null) holds = true;
            if (hit.Collider.Object.Get<StickyBlock>() is { } sticky)
            {
                holds = true;
                sticky.StickPlayer();
            }
            wall = hit.Collider.Object;
            if (wallBody == null || wallBody.Velocity.X == 0) wallBody = hit.Collider.Body;
        }
    }

    /// <summary>
    /// A ledge that he brushes in a jump takes his pace. Once he has risen past it he runs on over it; if his head has met its
    /// lower end, he flies on under it. Else he would hang in the air there and fall straight down.
    /// </summary>
    /// <param name="clearsBasket">
    /// It was the rim of a balloon's basket, and his feet have just come over it. A basket gives way, and so leaves him a little
    /// of his pace.
    /// </param>
    private void RunOnPastLedge(int way, bool clearsBasket)
    {
        bool hasPace = MathF.Abs(rb.Velocity.X) >= 1 && !clearsBasket;
        if (rb.Velocity.Y <= 0 && !metLowerEnd || hasPace || IsAnyStopFlagOn()) return;
        currentHorizontalVelocity = way * HorizontalVelocity;       // a jump from here goes that way too
        SetSpeedX(currentHorizontalVelocity);
    }

    private float SpeedAlongWall(SceneObject? wall, Body? body, float vx)
    {
        if (body != null)
        {
            if (body.Object.Get<Vacuum>() == null) return body.Velocity.X;
            return body.Velocity.X * vx > -100 ? Towards(body.Object) : vx;
        }
        if (wall?.Get<Vacuum>() != null) return Towards(wall);
        return slidingTime >= 1 && (leftColliding ? vx > 0 : vx < 0) ? 0 : vx;

        float Towards(SceneObject vacuum) => vacuum.Position.X < Position.X ? -vacuumPull : vacuumPull;
    }

    private void SlideOnIce(SceneObject? wall, float vy)
    {
        if (slidingTime == 0) _iceBoost = vy > 0 ? 0.11f * vy : 0;
        else _iceBoost *= topColliding ? 0.9f * 0.99f : 0.99f;
        vy += (stickyVelocity - vy) * 0.1f;
        if (vy <= 0) _iceBoost *= 0.97f;
        if (slidingTime <= 2 && wall?.Get<BoxCollider>() is { } box)
        {
            if (rightColliding && !leftColliding) Position = Position with { X = box.Min.X - (halfWidth + 0.1f) };
            else if (leftColliding && !rightColliding) Position = Position with { X = box.Max.X + halfWidth + 0.1f };
        }
        rb.Velocity = new Vector2(0, vy + _iceBoost);
    }

    private void MarkIce((Hit First, Hit Second) down, (Hit First, Hit Second) left, (Hit First, Hit Second) right)
    {
        _iceSkid = false;
        if (AnySide && !bottomColliding)
        {
            _iceSliding = false;
            if (leftColliding)
            {
                if (rb.Velocity.X < 100)
                {
                    Wall(left.First, -90);
                    Wall(left.Second, -90);
                }
            }
            else if (rb.Velocity.X > -100)
            {
                Wall(right.First, 90);
                Wall(right.Second, 90);
            }
        }
        else if (!AnySide && bottomColliding)
        {
            if (bottomCollidedTime == 5) TakeAwayDoubleJumpInvincibility();
            Floor(down.First);
            Floor(down.Second);
        }

        void Wall(Hit hit, float angle)
        {
            if (hit.Collider?.Object.Get<IceTile>() == null) return;
            _iceSliding = true;
            float edge = angle < 0 ? hit.Collider.Max.X : hit.Collider.Min.X;
            EmitSkidMark(new Vector2(edge - 5, Position.Y), angle);
        }

        void Floor(Hit hit)
        {
            if (hit.Collider?.Object.Get<IceTile>() == null) return;
            _iceSkid = true;
            EmitSkidMark(new Vector2(Position.X, hit.Collider.Position.Y), 0);
        }
    }

    private void Land()
    {
        TakeAwayDoubleJumpInvincibility();
        slidingTime = 0;
        metLowerEnd = false;
        float foot = 8 * Object.LocalScale.X;
        EmitDust(count: 10, x: (foot, foot), y: (-8, -4), xSpeed: (-50, 50), ySpeed: (0, 0));
        if (bounced || FindRubber(VerticalCollision(way: -1, length: 6)) is not { } floor) return;
        bounced = true;
        SetSpeedY(200);
        HitRubber(floor);
    }
}
